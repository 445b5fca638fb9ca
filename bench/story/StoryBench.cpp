#include "Measure.h"
#include "Played.h"

#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/device/Files.h"
#include "engine/device/Worker.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/installation/Installation.h"
#include "save/format/FormatError.h"
#include "story/StoryBook.h"
#include "story/StoryManager.h"
#include "story/fight/Fight.h"
#include "story/logbook/LogbookFile.h"

#include <filesystem>
#include <fmt/format.h>
#include <stdexcept>
#include <unistd.h>

// What stories cost: their share of every frame, what the map asks about them, a blow in a fight, and the logbook's file.
namespace ThornwakeIsland
{

using Data::Collection;

using Data::Installation;

namespace
{

// 20 castaways, and a hundred places with a story each. Every story holds a fight; together with what comes after it, one is a
// text of 20 KB.
class Tales
{
public:
    static constexpr int Count = 100;

    Tales()
    {
        Bench::InstallIsland(Content());
        Fight::onFightStart.Add(&manager, [this](const std::shared_ptr<Fight>& begun) { fight = begun; });
    }
    ~Tales() { Installation::Init(); }

    void Tell(const std::string& id, int place)
    {
        StoryManager::CreateStory(id, Place(place), Collection::GetGroup<Data::Person>("person"));
    }

    static Data::Explore* Place(int place) { return Collection::GetObject<Data::Explore>(fmt::format("place_{}", place)); }

    StoryManager manager;
    std::shared_ptr<Fight> fight;

private:
    static std::string Content()
    {
        std::string bout = "<fight><enemy id='person_0'><power/><toughness value='1000'/></enemy>"
                           "<win><story><choice/></story></win><lose><story>{}<choice/></story></lose></fight>";
        std::string content, text(180, 'a');
        for (int i = 0; i < 20; ++i)
            content += fmt::format("<person id='person_{}'><energy max='9999999' current='9999999'/><skills>"
                                   "<skill type='fight' current='5' max='9'/></skills><vanilla/></person>",
                                   i);
        for (int i = 0; i < Count; ++i)
            content +=
                fmt::format("<explore id='place_{0}'/><story id='story_{0}'><description>{1}</description><choice>{2}</choice></story>", i,
                            text, fmt::format(fmt::runtime(bout), ""));
        std::string pages;
        for (int i = 0; i < 100; ++i) pages += fmt::format("<description>{}</description>", text);
        content += "<story id='saga'><choice/>" + fmt::format(fmt::runtime(bout), pages) + "</story>";
        return content + "<init><gain><unlock><all id='person'/></unlock></gain></init>";
    }
};

LogbookHistory FullLogbook()
{
    LogbookHistory history(LogbookFile::MaxEntries);
    for (LogbookData& entry : history)
    {
        entry.text = std::string(200, 'a');
        entry.personId = "person_adam";
    }
    return history;
}

}

MEASURE(StoryFrame)
{
    Tales tales;
    for (int i = 0; i < Tales::Count; ++i) tales.Tell(fmt::format("story_{}", i), i);
    auto serve = [&] { tales.manager.Serve(); };
    serve();
    if (!tales.manager.Current() || !tales.manager.Current()->Page()) throw std::logic_error("no story is told");
    Bench::AtMost("a frame of 100 running stories, at rest", Bench::Milliseconds(serve) * 1000, "us", 1.2);
    Bench::AtMost("  memory asked for in it", Bench::Allocations(serve), "times", 0);
}

MEASURE(StoryMarkers)
{
    Tales tales;
    for (int i = 0; i < 60; ++i) tales.Tell(fmt::format("story_{}", i), i);
    std::vector<Data::Explore*> places;
    for (int i = 0; i < 60; ++i) places.push_back(Tales::Place(i));
    auto look = [&]
    {
        for (const Data::Explore* place : places)
        {
            if (!Logic::LocationExtension::GetEnemy(place)) throw std::logic_error("there is no enemy");
            Bench::Keep(Logic::LocationExtension::GetGarden(place));
        }
    };
    Bench::AtMost("who waits at 60 places with stories", Bench::Milliseconds(look), "ms", 0.5);
}

MEASURE(FightExchange)
{
    Tales tales;
    tales.Tell("saga", 0);
    Data::Story* saga = Collection::GetStories()[0];
    std::string text = saga->Content.Value();
    size_t begin = text.find("<fight"), end = text.rfind("</story>");
    saga->Telling = text.substr(begin, end - begin);
    tales.manager.Serve();
    if (!tales.fight || saga->Telling.Value().size() < 20'000) throw std::logic_error("there is no long fight");
    Bench::AtMost("a blow in a fight with 20 KB of text", Bench::Milliseconds([&] { tales.fight->Attack(); }), "ms", 0.15);
}

MEASURE(LogbookFile)
{
    LogbookHistory history = FullLogbook();
    std::string folder = std::filesystem::temp_directory_path() / fmt::format("thornwake-logbook-{}", getpid());
    Engine::Files::SetRoot(folder);
    LogbookFile::Save(history);
    if (LogbookFile::Load().size() != history.size()) throw std::logic_error("the logbook can't be written");
    Bench::AtMost("closing the logbook: its share of the frame", Bench::Milliseconds([&] { LogbookFile::Save(history); }), "ms", 0.1);
    Engine::Worker::Finish();
    Engine::Files::SetRoot("");
    std::filesystem::remove_all(folder);

    // A good one that ends too soon, and one that is nothing but as many objects as fit.
    std::string cut = LogbookFile::Write(history), flood = cut.substr(0, 17);
    cut.pop_back();
    for (int32_t id = 0; flood.size() < 1'000'000; ++id)
    {
        flood += '\x06';
        flood.append(reinterpret_cast<const char*>(&id), sizeof id);
        flood += '\0';
    }
    struct Broken
    {
        const char* What;
        const std::string& Bytes;
        double Budget;
    };
    for (const auto& [what, bytes, budget] : {Broken{"reading a damaged logbook", cut, 0.4}, {"reading a flood of objects", flood, 2.5}})
    {
        auto read = [&]
        {
            try
            {
                LogbookFile::Read(bytes);
                throw std::logic_error("it was read");
            }
            catch (const Format::FormatError&)
            {
            }
        };
        Bench::AtMost(what, Bench::Milliseconds(read), "ms", budget);
        Bench::AtMost("  largest piece of memory asked for", Bench::LargestAllocation(read), "bytes", double(bytes.size()));
    }
}

}
