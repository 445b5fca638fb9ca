#include "content/records/Amount.h"
#include "content/records/Assignment.h"
#include "content/records/game/CookBook.h"
#include "content/records/game/GameData.h"
#include "content/records/game/LocalizationData.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "save/GameDataSerializer.h"
#include "save/format/FormatError.h"

#include <cstring>

using namespace ThornwakeIsland;

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

// A game with people at work, from which other inputs are made.
static std::string Seed()
{
    Engine::RecordScope scope;
    auto* game = New<Data::GameData>();
    auto* person = New<Data::Person>();
    auto* place = New<Data::Explore>();
    auto* work = New<Data::Assignment>();
    work->People = {person};
    work->Location = place;
    work->TimeStamps.Add(person, Engine::UnixEpoch);
    person->Assignment = place->Assignment = work;
    person->Skills = {New<Data::Skill>()};
    person->_LegacyCanEat = {"nut", "nut"};
    game->Assignments = {work};
    game->Objects = {{"adam", person}, {"beach", place}};
    game->Groups.Add("person", {person});
    return std::string(GameDataSerializer().Write(*game));
}

extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned int seed)
{
    static const std::string game = Seed();
    if (seed % 64 == 0 && game.size() <= maxSize) std::memcpy(data, game.data(), size = game.size());
    return LLVMFuzzerMutate(data, size, maxSize);
}

template<class T> static std::string ReadAndWrite(std::string_view bytes)
{
    Engine::RecordScope scope;
    T* record = GameDataSerializer::Read<T>(bytes);
    return record ? std::string(GameDataSerializer().Write(*record)) : "";
}

// What can be read can be written, unless its references now follow one another too deep. From the second time on it stays the
// same; before that, a zero may become the value that a new record has.
template<class T> static void Try(std::string_view bytes)
{
    std::string first;
    try
    {
        first = ReadAndWrite<T>(bytes);
    }
    catch (const Format::FormatError&)
    {
        return;
    }
    std::string second = ReadAndWrite<T>(first);
    if (ReadAndWrite<T>(second) != second) __builtin_trap();
}

// Whatever stands in a save, the content or a language table is read or refused.
extern "C" int LLVMFuzzerTestOneInput(const char* data, size_t size)
{
    Try<Data::GameData>({data, size});
    Try<Data::CookBook>({data, size});
    Try<Data::LocalizationData>({data, size});
    return 0;
}
