#include "Measure.h"
#include "content/records/Amount.h"
#include "content/records/recipes/Want.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "support/LateGame.h"

#include "Saves.pb.h"

#include <filesystem>
#include <stdexcept>
#include <zlib.h>

using namespace ThornwakeIsland;

static void ReadGenerated(generated::GameData& game, std::string_view bytes)
{
    google::protobuf::io::CodedInputStream in(reinterpret_cast<const uint8_t*>(bytes.data()), int(bytes.size()));
    in.SetRecursionLimit(10'000); // the usual 100 refuses real games
    if (!game.ParseFromCodedStream(&in)) throw std::runtime_error("generated code can't read a save");
}

MEASURE(Saves)
{
    Engine::RecordScope scope;
    SaveLoad store;
    GameDataSerializer serializer;
    Data::GameData* game = MakeLateGame();
    std::string bytes = *store.GameDataToByteArray(game);
    auto* saved = serializer.Read<Data::GameData>(bytes);
    std::printf("a late game: %d objects, %zu bytes\n", game->Objects.Count(), bytes.size());

    // Both know everything in it: they write as much as they read. (The others put the fields in another order, and would carry along
    // what Saves.proto.in lacks.)
    generated::GameData generated;
    ReadGenerated(generated, bytes);
    generated.DiscardUnknownFields();
    std::string generatedBytes = generated.SerializeAsString();
    if (generatedBytes.size() != bytes.size()) throw std::runtime_error("bench/save/Saves.proto.in lacks a field");
    if (serializer.Write(*saved) != bytes) throw std::runtime_error("a save that is read and written again is another one");

    auto write = [&] { Bench::Keep(serializer.Write(*saved)); };
    auto read = [&]
    {
        Engine::RecordScope inner;
        Bench::Keep(serializer.Read<Data::GameData>(bytes));
    };
    auto writeGenerated = [&] { generated.SerializeToString(&generatedBytes); };
    auto readGenerated = [&]
    {
        generated::GameData read;
        ReadGenerated(read, bytes);
    };
    Bench::Compare("writing and reading it", [&] { write(), read(); }, "generated code", [&] { writeGenerated(), readGenerated(); }, 1);
    Bench::Compare("  writing", write, "generated code", writeGenerated, 1);
    Bench::Compare("  reading", read, "generated code", readGenerated, 1);

    std::string packed(compressBound(bytes.size()), '\0');
    auto pack = [&]
    {
        uLongf size = packed.size();
        compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size(), 9);
    };
    Bench::Compare("packing it for the cloud", [&] { Bench::Keep(SaveLoad::Encode(bytes)); }, "bare zlib", pack, 1.1);
}

// Content whose wants are those of a late game, because a save notes what is left of each.
static void InstallWants(const Data::GameData& game)
{
    auto* content = New<Data::CookBook>();
    for (const auto& [id, amount] : game.WantAmounts)
    {
        auto* want = New<Data::Want>();
        want->Id = id;
        want->Amount = amount;
        content->Wants.Add(content->Wants.Count(), want);
    }
    Data::Installation::SetCookBook(content);
}

// Sixteen small games, four larger ones, a huge one: all the same amount of memory, far more than the caches hold, as it is
// when an autosave comes in the middle of play.
MEASURE(SaveInPlay)
{
    double perByte = 0;
    for (int size : {1, 4, 16})
    {
        Engine::RecordScope scope;
        SaveLoad store;
        std::vector<Data::GameData*> games;
        size_t bytes = 0;
        for (int i = 0; i < 16 / size; ++i)
        {
            games.push_back(MakeLateGame(size));
            bytes += store.GameDataToByteArray(games.back())->size();
        }
        InstallWants(*games.front());
        double time = Bench::Milliseconds(
            [&]
            {
                for (Data::GameData* game : games) Bench::Keep(store.GameDataToByteArray(game));
            });
        Data::Installation::SetCookBook(nullptr);
        if (size == 1)
        {
            perByte = time / double(bytes);
            Bench::AtMost("an autosave's share of the frame", time / double(games.size()), "ms", 8);
        }
        else
            Bench::AtMost("  per byte, with " + std::to_string(size) + " times the game", time / double(bytes) / perByte, "times", 1.5);
    }
}

// When the player leaves, the game is saved before the system may end it.
MEASURE(SaveOnPause)
{
    Engine::RecordScope scope;
    Engine::Files::SetRoot((std::filesystem::temp_directory_path() / "thornwake-bench").string());
    {
        SaveLoadConfig config;
        config.Prefix = "island";
        SaveLoad store;
        store.Init(config);
        Data::GameData* game = MakeLateGame();
        Bench::AtMost("saving on pause, until it is safe on the disk",
                      Bench::Milliseconds([&] { store.SaveGame(*store.GameDataToByteArray(game)); }), "ms", 8);
        if (!store.errorMessage.empty()) throw std::runtime_error(store.errorMessage);
    }
    std::filesystem::remove_all(Engine::Files::Data());
    Engine::Files::SetRoot("");
}

// What the content needs for each of its wants when it is installed.
MEASURE(SaveCopies)
{
    Engine::RecordScope scope;
    SaveLoad store;
    auto* amount = New<Data::Amount>();
    amount->Max = 3;
    auto copy = [&]
    {
        Engine::RecordScope inner;
        for (int i = 0; i < 1500; ++i) Bench::Keep(store.DeepClone(amount));
    };
    Bench::AtMost("copying 1,500 amounts", Bench::Milliseconds(copy), "ms", 0.5);
    Bench::AtMost("  and asking for memory", Bench::Allocations(copy), "times", 20); // a block holds many records
}
