#include "content/reading/Json.h"
#include "content/records/Assignment.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Recipe.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "island/people/PeopleView.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/installation/Installation.h"
#include "rules/language/Gain.h"
#include "rules/managers/LocationManager.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "save/SaveLoad.h"
#include "story/StoryBook.h"
#include "story/StoryManager.h"
#include "story/fight/FightView.h"
#include "support/Belongings.h"
#include "ui/views/GameMember.h"
#include "year/AnyIsland.h"
#include "year/Books.h"
#include "year/NextContent.h"

#include <fmt/format.h>
#include <malloc.h>
#include <set>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

// A stretch of island time, lived by chance.
class AnyYear : public AnyIsland
{
protected:
    AnyYear()
    {
        Log::Line.Add(&books,
                      [this](Log::Level level, const std::string& line)
                      {
                          bool isPowerCut = line.find("Input/output error") != std::string::npos;
                          if (level == Log::Level::Error && !isPowerCut) errors += line + "\n";
                      });
    }

    // Answers what was wrong, if anything.
    std::string Live(uint64_t seed, int days)
    {
        chance.Seed(seed);
        Begin();
        for (day = 1; day <= days; ++day)
        {
            Log::Info(fmt::format("day {} of the year of seed {}: {} people, {} sites, gems {:.0f} earned and {:.0f} spent", day, seed,
                                  here.size(), Installation::Progress(), books.Earned, books.Spent));
            if (std::string faults = LiveDay(); !faults.empty())
                return fmt::format("seed {}, day {}:\n{}\nWhat was done last:\n{}", seed, day, faults, player.LastSteps());
        }
        return "";
    }

    Books books;

private:
    void Begin()
    {
        stage.SetUtc(*DateTime::Of(2026, 1, 1, 8) + TimeSpan::FromDays(chance.Range(0, 365)));
        constexpr const char* Older[] = {"fever", "cavern", "lamp", "all_found"};
        const int which = chance.Range(0, 8);
        Leave(which < 4 ? std::string("version_40/") + Older[which] : "");
        ComeAnew();
        if (chance.Value() < 0.7f) // a hero gets around more of the island within a year
            Logic::Gain::Parse("<gain><skillModifier type='Explore' current='300' max='300'><one id='person_adam'/></skillModifier>"
                               "<skillModifier type='Build' current='300' max='300'><one id='person_robert'/></skillModifier></gain>",
                               nullptr);
        books.Open(*Collection::GameData());
    }

    std::string ComeAnew()
    {
        std::string words = Come();
        Random::Shared().Seed(uint64_t(chance.Range(0, 1'000'000)));
        return words.empty() ? "" : "it doesn't start: " + words + "\n";
    }

    std::string LiveDay()
    {
        std::string faults;
        const double looks = chance.Range(1, 4);
        for (int look = 0; look < looks && faults.empty(); ++look)
        {
            bool isOffline = chance.Value() < 0.1f;
            if (isOffline) stage.SetNetwork(Network::None);
            player.Play(chance.Range(15.f, 90.f));
            stage.SetNetwork(Network::Local);
            faults = Faults() + (isOffline ? "" : ParcelFaults());
            if (faults.empty()) faults = LeaveAndComeBack(TimeSpan::FromHours(24 / looks));
        }
        return faults;
    }

    // ---- Away

    std::string LeaveAndComeBack(TimeSpan away)
    {
        if (chance.Value() < 0.05f)
        {
            player.Note("sets-the-clock");
            away = TimeSpan::FromHours(chance.Range(-48.f, 48.f));
        }
        const DateTime then = Clocks::UtcNow() + away;
        const float how = chance.Value();
        if (how < 0.4f)
        {
            player.Note("pauses");
            stage.Pause(true);
            stage.SetUtc(then);
            stage.Pause(false);
            return "";
        }
        MarkSave();
        left.clear();
        if (how < 0.6f)
        {
            player.Note("kills");
            player.Play(chance.Range(0.f, 10.f));
        }
        else if (how < 0.7f)
        {
            player.Note("cuts-power");
            stage.Disk().CutPowerAfter(chance.Range(0, 20));
            player.Play(chance.Range(1.f, 10.f));
            constexpr MemoryDisk::Loss Losses[] = {MemoryDisk::Loss::Names, MemoryDisk::Loss::Bytes, MemoryDisk::Loss::Nothing};
            stage.Disk().PowerUp(chance.OneOf(Losses));
        }
        else
        {
            player.Note("quits");
            App::Quitting.Raise();
            left = ListBelongings(*Collection::GameData());
        }
        Kill();
        std::string faults = SizeFaults();
        if (how > 0.97f)
        {
            player.Note("updates");
            content.Install(chance);
        }
        stage.SetUtc(then);
        return faults + ComeBack();
    }

    std::string ComeBack()
    {
        books.Close();
        {
            RecordScope scope;
            std::string bytes = NewestSave(), fault;
            Data::GameData* saved = SaveLoad::ReadGame(bytes, fault);
            if (!saved) return "the newest save can't be read: " + fault + "\n";
            if (!left.empty() && ListBelongings(*saved) != left) return "what is saved isn't what was left\n";
            books.Open(*saved);
        }
        std::string faults = ComeAnew();
        if (faults.empty() && Collection::TryGetInt("year") != marks) faults = "what was saved hasn't come back\n";
        return faults + books.Faults();
    }

    // Something to be known by, that is on the disk.
    void MarkSave()
    {
        Collection::TrySetInt("year", ++marks);
        Save();
    }

    static std::string NewestSave()
    {
        std::string newest, bytes;
        int number = -1;
        const std::string folder = Files::Data() + "/island/autosave";
        for (const FileInfo& file : Files::List(folder))
            if (int own = -1; std::sscanf(file.Name.c_str(), "sg_%d.pb", &own) == 1 && file.Name.ends_with(".pb") && own > number)
                newest = file.Name, number = own;
        Files::Read(folder + "/" + newest, bytes);
        return bytes;
    }

    // ---- What must always hold

    std::string Faults()
    {
        return books.Faults() + std::exchange(errors, {}) + std::exchange(player.Stuck, {}) + PeopleFaults() + WorkFaults();
    }

    static bool MayLeave(const Data::Person* person)
    {
        if (person->Charge || Is<Data::Mech>(person)) return true; // one without a crew is parked
        std::string upgrade = "<upgrade from=\"" + person->Id.Value() + "\"";
        auto sends = [&](const Text& content) { return content.View().find(upgrade) != std::string_view::npos; };
        for (const auto& [id, recipe] : Collection::CookBook()->Recipes)
            if (sends(recipe->Content)) return true;
        for (const auto& [id, want] : Collection::CookBook()->Wants)
            if (sends(want->Content)) return true;
        return false;
    }

    // What was paid for at the counter arrives: none of it waits there, or with the post, for two looks.
    std::string ParcelFaults()
    {
        std::string orders, goods;
        Files::Read(Files::Data() + "/store.json", orders);
        Files::Read(Files::Data() + "/gifts.json", goods);
        std::set<std::string> before = std::exchange(parcels, {});
        const Data::Json counter = Data::Json::Read(orders), post = Data::Json::Read(goods);
        for (const Data::Json& order : counter["orders"].Items()) parcels.insert(order.Write());
        for (const Data::Json& gift : post.Items()) parcels.insert(gift.Write());
        std::string faults;
        for (const std::string& parcel : parcels)
            if (before.contains(parcel)) faults += "this parcel doesn't arrive: " + parcel + "\n";
        return faults;
    }

    // What is left of a program that has ended, and what it has saved, grows no more once a month has been played.
    std::string SizeFaults()
    {
        const Sizes now{mallinfo2().uordblks, NewestSave().size()};
        if (day < 30) return "";
        if (!sizes.Memory) sizes = now;
        constexpr size_t Most = 150; // percent
        std::string faults;
        if (now.Memory * 100 > sizes.Memory * Most) faults += fmt::format("memory has grown from {} to {}\n", sizes.Memory, now.Memory);
        if (now.Save * 100 > sizes.Save * Most) faults += fmt::format("saves have grown from {} to {}\n", sizes.Save, now.Save);
        return faults;
    }

    std::string PeopleFaults()
    {
        std::string faults;
        std::set<std::string> now;
        for (const Data::Person* person : Collection::GetGroup<Data::Person>("person"))
        {
            const std::string id = person->Id.Value();
            if (Logic::PersonExtension::IsAvailable(person)) now.insert(id);
            if (here.contains(id) && !now.contains(id) && !MayLeave(person)) faults += id + " has left without a word\n";
            if (!now.contains(id)) continue;
            if (person->Assignment && !Logic::Work::Verify(person)) faults += id + " works where nobody knows of it\n";
            if (!person->Assignment && Logic::PersonExtension::IsDead(person)) faults += id + " lies there, and nobody looks after them\n";
        }
        for (const std::string& id : here)
            if (!Collection::GetObject(id) && !id.starts_with("bird")) faults += id + " is gone\n";
        here = now;
        return faults;
    }

    template<class T> static bool IsTaken(Data::Person* person, const char* group)
    {
        auto takes = [=](T* place)
        {
            return !Logic::LockExtension::IsLocked(place) && !Logic::LockExtension::IsBlacklisted(place) &&
                   !Logic::LocationManager<T>::Instance()->Refuse(place, person);
        };
        return std::ranges::any_of(Collection::GetGroup<T>(group), takes);
    }

    static std::string WorkFaults()
    {
        std::string faults;
        auto isUnderWay = [](const Data::Assignment* work)
        { return work->State == Data::AssignmentState::Working && work->Type == Data::AssignmentType::Duration; };
        // Who is back in a while makes room.
        const bool isAnybodyAway = std::ranges::any_of(Collection::Assignments(), isUnderWay);
        for (Data::Person* person : GameMember::Find<PeopleView>()->Group().VisibleModels())
            if (!isAnybodyAway && !IsTaken<Data::Forage>(person, "forage") && !IsTaken<Data::Labor>(person, "labor") &&
                !IsTaken<Data::Explore>(person, "explore") && !IsTaken<Data::Build>(person, "build"))
                faults += person->Id.Value() + " can go nowhere, and everybody waits\n";
        const DateTime now = Data::Hourglass::ProjectedNow();
        for (const Data::Assignment* work : Collection::Assignments())
            if (isUnderWay(work) && work->End + TimeSpan::FromSeconds(30) < now)
                faults += fmt::format("work at {} doesn't end\n", work->Location ? work->Location->Id.View() : "nowhere");
        return faults;
    }

    struct Sizes
    {
        size_t Memory = 0, Save = 0;
    };

    Sizes sizes; // after a month
    NextContent content;
    std::set<std::string> here;    // everybody on the island
    Belongings left;               // when the program was last ended in peace
    std::set<std::string> parcels; // that were on their way at the last look
    std::string errors;
    int day = 0, marks = 0;
};

TEST_F(AnyYear, LosesNobodyAndNothing)
{
    const char* seed = getenv("YEAR"); // for ./check year
    std::string faults = seed ? Live(std::stoull(seed), 365) : Live(1, 21);
    if (seed)
        for (const auto& [what, times] : player.Done) fmt::print("{:6} {}\n", times, what);
    EXPECT_TRUE(faults.empty()) << faults;
}

}
