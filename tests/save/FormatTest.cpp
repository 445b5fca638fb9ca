#include "save/GameDataSerializer.h"
#include "save/Hex.h"
#include "save/TypeKeys.h"
#include "save/format/RecordWriter.h"
#include "save/records/LocationFields.h"
#include "save/records/ObjectFields.h"
#include "save/records/RootFields.h"
#include "save/records/ValueFields.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Data;
using Format::FormatError;

// A record with these members has these bytes, and the bytes give the same record.
template<class T> static void ExpectBytes(const char* what, std::string_view hex, std::function<void(T&)> fill)
{
    GameDataSerializer serializer;
    T* record = New<T>();
    fill(*record);
    EXPECT_EQ(Hex(serializer.Write(*record)), hex) << what;
    T* again = serializer.Read<T>(FromHex(hex));
    ASSERT_TRUE(again) << what;
    EXPECT_EQ(Hex(serializer.Write(*again)), hex) << what << ", read back";
}

static TimeSpan Days(int days)
{
    return {TimeSpan::PerSecond * 86400 * days};
}

TEST(Format, WritesAndReadsValuesToTheByte)
{
    Engine::RecordScope scope;
    ExpectBytes<CookBookVersion>("nothing set", "", [](auto&) {});
    ExpectBytes<CookBookVersion>("numbers", "08 03 10 02", [](auto& v) { v.Version = 3, v.Revision = 2; });
    ExpectBytes<Duration>("a negative number", "08 FF FF FF FF FF FF FF FF FF 01", [](auto& d) { d.Days = -1; });
    ExpectBytes<VersionOverride>("an enumeration", "20 01", [](auto& v) { v.RushType = RushType::Half; });
    ExpectBytes<PercentReduction>("a double", "08 01 11 00 00 00 00 00 00 49 40", [](auto& r) { r.Enabled = true, r.Percent = 50; });
    ExpectBytes<IconInfo>("an empty text", "0A 00 12 01 69", [](auto& i) { i.IconId = "", i.GroupIconId = "i"; });
    ExpectBytes<GardenData>("numbers, each by itself", "A0 01 05 A0 01 00", [](auto& g) { g.Goals = {5, 0}; });

    ExpectBytes<Health>("a kind", "B2 22 00 15 00 00 C8 42 1D 00 00 48 42", [](auto& h) { h.Max = 100, h.RawCurrent = 50; });
    ExpectBytes<ItemAmount>("a kind with fields", "C2 22 05 15 00 00 00 3F 1D 00 00 40 40",
                            [](auto& a) { a.Chance = 0.5f, a.RawCurrent = 3; });
    ExpectBytes<Skill>("a skill without a type", "CA 22 02 08 00", [](auto&) {});
    ExpectBytes<SkillModifier>("a modifier without a type", "B2 1F 00", [](auto&) {});

    ExpectBytes<Base>("no time", "A2 01 04 08 01 10 0F", [](auto&) {});
    ExpectBytes<Base>("1970", "A2 01 00", [](auto& b) { b.CreationTime = Engine::UnixEpoch; });
    ExpectBytes<Base>("2020", "A2 01 04 08 AC 9D 02", [](auto& b) { b.CreationTime = Engine::UnixEpoch + Days(18262); });
    ExpectBytes<Base>("the last moment", "A2 01 04 08 02 10 0F", [](auto& b) { b.CreationTime.Ticks = DateTime::MaxTicks; });
    ExpectBytes<World>("90 minutes", "B2 04 05 08 B4 01 10 02 BA 04 00",
                       [](auto& w) { w.TimeOffset.Ticks = 90 * 60 * TimeSpan::PerSecond, w.GameStart = Engine::UnixEpoch; });
    ExpectBytes<World>("90 minutes back", "B2 04 05 08 B3 01 10 02 BA 04 00",
                       [](auto& w) { w.TimeOffset.Ticks = -90 * 60 * TimeSpan::PerSecond, w.GameStart = Engine::UnixEpoch; });
    ExpectBytes<World>("a tick", "B2 04 04 08 02 10 05 BA 04 00", [](auto& w) { w.TimeOffset.Ticks = 1, w.GameStart = Engine::UnixEpoch; });
}

TEST(Format, WritesAndReadsGraphsToTheByte)
{
    Engine::RecordScope scope;
    auto aged = [](Base& object) { object.CreationTime = Engine::UnixEpoch; };

    ExpectBytes<HuntExplore>("each step down its class is a message inside the one before", "82 19 08 C2 25 05 92 27 00 18 07 A2 01 00",
                             [&](auto& e) { e.SlotId = 7, aged(e); });
    ExpectBytes<Base>("a lock", "1A 06 10 01 52 02 08 01 A2 01 00", [&](auto& b) { b.Lock = New<Lock>(), aged(b); });
    ExpectBytes<Forage>("a record that comes again is a number",
                        "82 19 1E CA 25 13 0A 11 10 01 52 0D C2 22 05 15 00 00 80 3F 1D 00 00 40 40 3B 08 01 3C 3B 08 01 3C A2 01 00",
                        [&](auto& f)
                        {
                            f.ItemAmount = New<ItemAmount>();
                            f.ItemAmount->RawCurrent = 3;
                            f.Cost = {f.ItemAmount, f.ItemAmount};
                            aged(f);
                        });
    ExpectBytes<Person>("a list is groups", "92 19 0B 43 10 01 53 CA 22 02 08 00 54 44 A2 01 00",
                        [&](auto& p) { p.Skills = {New<Skill>()}, aged(p); });
    ExpectBytes<Person>("equal legacy texts are one", "92 19 11 52 07 10 01 52 03 6E 75 74 52 02 08 01 52 02 08 01 A2 01 00",
                        [&](auto& p) { p._LegacyCanEat = {"nut", "nut", "nut"}, aged(p); });
    ExpectBytes<Camp>("a table of records", "B2 19 10 3A 0E 08 00 12 0A 10 01 52 06 A2 19 00 A2 01 00 A2 01 00",
                      [&](auto& c) { c.Slots.Add(0, New<Slot>()), aged(*c.Slots.At(0).Value), aged(c); });
}

TEST(Format, NamesTheClassOfWhatMayBeAnyItem)
{
    Engine::RecordScope scope;
    auto* cost = New<ItemAmount>();
    cost->Item = New<Resource>();
    cost->Item->Amount = cost;
    GameDataSerializer serializer;
    std::string bytes(serializer.Write(*cost));
    std::string name = "ThornwakeIsland.Data.Resource, GameData, Version=1.0.7529.22436, Culture=neutral, PublicKeyToken=null";
    EXPECT_NE(bytes.find("\x10\x01\x20\x02\x42" + std::string(1, char(name.size())) + name), bytes.npos) << Hex(bytes);

    auto* again = serializer.Read<ItemAmount>(bytes);
    ASSERT_TRUE(again && IsExactly<Resource>(again->Item));
    EXPECT_EQ(again->Item->Amount, again) << "what hangs from the root may lead back to it";

    // Another build stored another version; another library isn't ours.
    bytes.replace(bytes.find("1.0.7529"), 8, "2.1.7777");
    EXPECT_TRUE(serializer.Read<ItemAmount>(bytes));
    bytes.replace(bytes.find("GameData"), 8, "SomeData");
    EXPECT_THROW(serializer.Read<ItemAmount>(bytes), FormatError);
}

TEST(Format, BeginsANewGameAsEverySaveDoes)
{
    Engine::RecordScope scope;
    GameDataSerializer serializer;
    auto* game = New<GameData>();
    game->Garden.Add("garden", "{}");
    std::string bytes = Hex(serializer.Write(*game));
    EXPECT_TRUE(bytes.starts_with("1A 08 10 01 52 04 08 28 10 01 82 05 06 10 02 52 02 10 01 D2 05")) << bytes;
    EXPECT_NE(bytes.find("A2 06 00 AA 06 04 10"), bytes.npos) << "the empty id, then the settings: " << bytes;
    EXPECT_TRUE(bytes.ends_with("D3 0C 0A 06 67 61 72 64 65 6E 12 02 7B 7D D4 0C")) << bytes;
}

TEST(Format, BringsBackTheValuesOfANewRecordForWhatIsNotStored)
{
    Engine::RecordScope scope;
    GameDataSerializer serializer;
    auto* game = New<GameData>();
    game->Recipes = nullptr;
    game->Triggers = nullptr;
    game->World->Map = nullptr;
    game->World->PermanentTimerReduction = nullptr;
    game->Tutorial->Enabled = false;
    game->Tutorial->Index = 1000;
    game->CookBookVersion->Version = 41;
    game->CookBookVersion->Revision = 0;
    auto* story = New<Story>();
    story->Progress = 0;
    game->Stories.Add("story", story);

    auto* copy = serializer.Copy(*game);
    EXPECT_TRUE(copy->Recipes.IsAbsent());
    EXPECT_TRUE(!copy->Triggers.IsAbsent() && copy->World->Map && copy->World->PermanentTimerReduction->Percent == 0.5);
    EXPECT_TRUE(copy->Tutorial->Enabled && copy->Tutorial->Index == 1000);
    EXPECT_EQ(copy->CookBookVersion->Revision, 1);
    EXPECT_EQ((*copy->Stories.Find("story"))->Progress, 1);
    EXPECT_EQ(story->Progress, 0);
}

TEST(Format, TakesFieldsInAnyOrderAndForm)
{
    Engine::RecordScope scope;
    GameDataSerializer serializer;
    auto read = [&]<class T>(std::type_identity<T>, const char* hex) { return serializer.Read<T>(FromHex(hex)); };

    EXPECT_EQ(read(std::type_identity<Energy>(), "15 00 00 C8 42 BA 22 00")->Max, 100) << "the kind after the base's own fields";
    EXPECT_EQ(read(std::type_identity<Duration>(), "BB 3E 0B 08 01 0C BC 3E 08 07 BA 3E 01 00")->Days, 7) << "unknown fields of all forms";
    EXPECT_EQ(read(std::type_identity<GardenData>(), "A2 01 03 05 06 07 08 01 A0 01 08")->Goals, (List<int>{5, 6, 7, 8}))
        << "packed numbers";
    EXPECT_EQ(read(std::type_identity<Settings>(), "12 05 0A 01 61 10 02")->Ints.Get("a"), 2) << "an entry as a message";
    EXPECT_EQ(read(std::type_identity<Base>(), "A1 01 00 C0 69 2A C9 00 00 00")->CreationTime, Engine::UnixEpoch + Days(1))
        << "plain ticks";
}

struct Damage
{
    const char* What;
    const char* Hex;
};

TEST(Format, RefusesDamagedBytes)
{
    Engine::RecordScope scope;
    for (const Damage& row : {
             Damage{"a number is cut off", "08"},
             Damage{"a text is cut off", "A2 06 05 61"},
             Damage{"a text of two gigabytes", "A2 06 FF FF FF FF 07 61"},
             Damage{"a message is longer than the one around it", "82 05 04 52 09 10 01"},
             Damage{"a group isn't closed", "E3 03 0A 01 61"},
             Damage{"another group is closed", "E3 03 0A 01 61 DC 03"},
             Damage{"a group ends that didn't begin", "E4 03"},
             Damage{"an unknown group ends as another one", "BB 3E 0B 0C 0C"},
             Damage{"a field without a number", "00 01"},
             Damage{"a form that doesn't exist", "0F"},
             Damage{"a text stored as a number", "A0 06 01"},
             Damage{"a key twice", "D3 0C 0A 01 61 D4 0C D3 0C 0A 01 61 D4 0C"},
             Damage{"an entry without a key", "D3 0C 12 01 61 D4 0C"},
             Damage{"a reference to nothing", "82 05 02 08 05"},
             Damage{"a reference to another kind of record", "1A 02 10 01 1A 06 10 01 52 02 08 01 82 05 02 08 01"},
             Damage{"a number beyond the bytes", "82 05 07 10 FF FF FF FF 0F 52 00"},
             Damage{"a recipe that is an item", "0B 0A 01 61 12 07 10 01 52 03 8A 19 00 0C"},
             Damage{"an element without a record", "13 10 01 14"},
             Damage{"a state that has no meaning", "13 10 01 53 08 03 54 14"},
             Damage{"a time that can't be told", "13 10 01 53 12 04 08 02 10 07 54 14"},
             Damage{"a time after the year 9999", "13 10 01 53 12 06 08 FE FF FF FF 0F 54 14"},
         })
    {
        EXPECT_THROW(GameDataSerializer().Read<GameData>(FromHex(row.Hex)), FormatError) << row.What;
    }
}

TEST(Format, SurvivesEverySingleChangedByteAndEveryCut)
{
    std::string bytes;
    {
        Engine::RecordScope scope;
        auto* game = New<GameData>();
        auto* person = New<Person>();
        auto* place = New<Explore>();
        auto* work = New<Assignment>();
        person->Id = "adam";
        person->Skills = {New<Skill>()};
        person->_LegacyCanEat = {"nut", "nut"};
        work->Location = place;
        work->People = {person};
        work->TimeStamps.Add(person, Engine::UnixEpoch);
        place->Assignment = person->Assignment = work;
        game->Assignments = {work};
        game->Objects = {{"adam", person}, {"beach", place}};
        game->Groups.Add("person", {person});
        game->Settings->Ints.Add("a", 0);
        bytes = GameDataSerializer().Write(*game);
    }
    auto read = [](std::string_view changed)
    {
        Engine::RecordScope scope;
        try
        {
            if (auto* game = GameDataSerializer().Read<GameData>(changed)) GameDataSerializer().Write(*game);
            return true;
        }
        catch (const FormatError&)
        {
            return false;
        }
    };
    EXPECT_TRUE(read(bytes));
    for (size_t at = 0; at < bytes.size(); ++at)
    {
        read(std::string_view(bytes).substr(0, at));
        std::string changed = bytes;
        for (int flip : {0x01, 0x02, 0x04, 0x10, 0x80, 0xFF})
        {
            changed[at] = char(bytes[at] ^ flip);
            read(changed);
        }
    }
}

TEST(Format, LimitsHowDeepReferencesGo)
{
    Engine::RecordScope scope;
    GameDataSerializer serializer;
    auto chain = [](int people)
    {
        auto* first = New<Person>();
        for (auto* person = first; people > 1; --people)
        {
            auto* work = New<Assignment>();
            person->Assignment = work;
            person = New<Person>();
            work->People = {person};
        }
        return first;
    };
    EXPECT_TRUE(serializer.Copy(*chain(900)));
    EXPECT_THROW(serializer.Write(*chain(1100)), FormatError);

    std::string deep;
    for (int i = 0; i < 5000; ++i) deep += FromHex("3B 53"); // a person's work, in groups that never end
    EXPECT_THROW(serializer.Read<Base>(deep), FormatError);
    EXPECT_THROW(serializer.Read<Base>(std::string(1'000'000, '\x0B')), FormatError);
}

TEST(Format, SaysWhatCannotBeSaved)
{
    Engine::RecordScope scope;
    auto* game = New<GameData>();
    auto* adam = New<Person>();
    adam->Id = "person_adam";
    game->Objects.Add("person_adam", adam);
    auto failure = [&]() -> std::string
    {
        try
        {
            GameDataSerializer().Write(*game);
            return "";
        }
        catch (const FormatError& error)
        {
            return error.what();
        }
    };
    EXPECT_EQ(failure(), "");
    adam->Skills = {New<Skill>(), New<Skill>(), nullptr};
    EXPECT_EQ(failure(), "person_adam: Skill[2] is missing (field 8 of Person)");
    adam->Skills = {New<Skill>()};
    adam->Skills[0]->Type = SkillType(6);
    EXPECT_EQ(failure(), "person_adam: field 1 of Skill holds 6, which has no meaning");
}

// Visits a table as readers and writers do, and keeps its numbers.
struct FieldNumbers
{
    std::vector<int> All;

    void operator()(int field, auto&&) { All.push_back(field); }
    void Always(int field, auto&&) { All.push_back(field); }
    void When(bool, int field, auto&&) { All.push_back(field); }
    void Named(int field, auto&&) { All.push_back(field); }
    void Messages(int field, auto&&) { All.push_back(field); }
    void Plain(int field, auto&&) { All.push_back(field); }
    void Numbered(int field, auto&&) { All.push_back(field); }
    void FromContent(int field, auto&&) { All.push_back(field); }
    void FromRecipe(int field, auto&&) { All.push_back(field); }
    template<int First, class... Kinds> void Add(Format::KindsFrom<First, Kinds...>) { All.push_back(First); }
};

template<class T> static void ExpectRisingNumbers()
{
    if constexpr (std::derived_from<T, Engine::Record>)
    {
        FieldNumbers numbers;
        T record;
        Format::Stored<T>::Fields(numbers, record);
        if constexpr (requires { typename Format::Stored<T>::Kinds; }) numbers.Add(typename Format::Stored<T>::Kinds());
        auto twice = std::ranges::adjacent_find(numbers.All, std::ranges::greater_equal());
        EXPECT_TRUE(twice == numbers.All.end()) << "field " << twice[1] << " follows " << *twice << " in " << typeid(T).name();
    }
}

// Of two fields with one number the second would be lost without a word.
TEST(Format, GivesEachFieldANumberOfItsOwn)
{
    Engine::RecordScope scope;
    []<class... T>(Format::Types<T...>) { (ExpectRisingNumbers<T>(), ...); }(Format::KnownTypes());
}

TEST(Format, WritesARecordThatIsNotOnTheHeap)
{
    CookBookVersion version;
    version.Version = 3;
    EXPECT_EQ(Hex(GameDataSerializer().Write(version)), "08 03");
}

TEST(Format, WritesSingleValuesUnderTheirKeys)
{
    auto write = [](auto value)
    {
        Format::RecordWriter writer;
        writer.Start();
        GameDataSerializer::Serialize(Format::KeyOf<decltype(value)>, &value, writer);
        return Hex(writer.Finish());
    };
    EXPECT_EQ(GameDataSerializer::GetKeyImpl(Hat::Class), 53);
    EXPECT_EQ(GameDataSerializer::GetKeyImpl({}), -1);
    EXPECT_EQ(write(RarityType::Common), "08 00");
    EXPECT_THROW(write(RarityType(3)), FormatError);
    EXPECT_EQ(write(SlotType(24)), "08 18");
    EXPECT_EQ(write(Format::Pair<Text, int>{"a", 0}), "0A 01 61 10 00");

    RarityType rarity = RarityType::Common;
    GameDataSerializer::Deserialize(58, &rarity, FromHex("08 02"));
    EXPECT_EQ(rarity, RarityType::Epic);
    EXPECT_THROW(GameDataSerializer::Deserialize(58, &rarity, FromHex("08 03")), FormatError);
    EXPECT_EQ(GameDataSerializer::Deserialize(104, &rarity, ""), nullptr);
}
