#include "rules/managers/PartSearch.h"

#include "content/language/Localization.h"
#include "content/reading/TakeUntil.h"
#include "content/reading/Xml.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/device/App.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/stories/Stories.h"
#include "rules/work/Hourglass.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <pugixml.hpp>

namespace ThornwakeIsland::Logic::PartSearch
{

using Data::Collection;
using Data::Factory::Escape;
using Engine::Random;

namespace
{

struct Find
{
    const Data::Item* Item;
    float Amount; // whole
};
using Finds = std::vector<Find>;

constexpr std::string_view Context = "Part Search";

// Texts.
constexpr int PartFound = 337, GemsFound = 338, ResourcesFound = 339, PartFoundEnd = 340, TakeIt = 2539;

float Percent(GlobalSettings::Category setting)
{
    return float(GlobalSettings::GetValue(setting)) / 100;
}

// One look for a part. Each takes its share of the chances, also when none of it is left.
Data::ItemAmount* LookForPart(const Data::Search* search)
{
    float drawn = Random::Shared().Value();
    float from = 0;
    for (Data::ItemAmount* part : search->Parts)
    {
        float to = from + part->Chance;
        if (from <= drawn && drawn <= to && !BaseExtension::IsEmpty(part)) return part;
        from = to;
    }
    return nullptr;
}

Finds FindPart(const Data::Search* search, size_t searchers)
{
    for (size_t i = 0; i < searchers; ++i)
        if (Data::ItemAmount* part = LookForPart(search)) return {{part->Item, BaseExtension::Change(part, {.Current = -1}).Current}};
    return {};
}

Finds FindGems(float hours)
{
    float chance = std::clamp(hours * 0.01f + 0.01f, 0.01f, 0.3f);
    auto* gem = Collection::GetObject<Data::Item>(ResourceId::GEM);
    if (Random::Shared().Value() >= chance || !gem) return {};
    float spread = Percent(GlobalSettings::SEARCH_GEM_RANDOM_PERCENT);
    float base = float(GlobalSettings::GetValue(GlobalSettings::SEARCH_GEM_BASE_AMOUNT));
    return {{gem, std::ceil(Random::Shared().Range(1 - spread, 1 + spread) * base)}};
}

// A share of what can be stored, larger after long searches.
Finds FindResources(double hours)
{
    std::vector<Data::Resource*> known = Collection::GetGroup<Data::Resource>("resource");
    std::erase_if(known, [](auto* resource)
                  { return resource->Id == ResourceId::GEM || resource->Id == ResourceId::ESSENCE || LockExtension::IsSealed(resource); });

    float random = Percent(GlobalSettings::SEARCH_RESOURCE_RANDOM_PERCENT);
    float least = Percent(GlobalSettings::SEARCH_RESOURCE_MIN_PERCENT), most = Percent(GlobalSettings::SEARCH_RESOURCE_MAX_PERCENT);
    float longer = hours > 1 ? float(std::pow(hours, double(random))) : 1;
    float alone = known.size() < 2 ? 2 : 1;
    Finds finds;
    for (size_t left = std::min(known.size(), size_t(2)); left > 0; --left)
    {
        Data::Resource* drawn = Random::Shared().TakeOne(known);
        float amount = longer * alone * drawn->Amount->Max;
        amount *= Random::Shared().Range(least, most);
        amount *= Random::Shared().Range(1 - random, 1 + random);
        finds.push_back({drawn, std::ceil(amount)});
    }
    return finds;
}

// One line of a text: the next time at this place it is another one.
std::string Line(int text, const Data::Explore* site)
{
    const std::string words = Localization::Get(text);
    std::vector<std::string_view> lines;
    for (std::string_view left = words; !left.empty();) lines.push_back(Data::TakeUntil(left, '\n'));
    return lines.empty() ? "" : std::string(lines[size_t(site->Amount->Sequence) % lines.size()]);
}

std::string Describe(const Finds& finds, const Data::Explore* site)
{
    if (std::ranges::any_of(finds, [](const Find& find) { return Is<Data::Part>(find.Item); }))
        return Line(PartFound, site) + Localization::Space() + Line(PartFoundEnd, site);
    bool areGems = std::ranges::any_of(finds, [](const Find& find) { return find.Item->Id == ResourceId::GEM; });
    return Line(areGems ? GemsFound : ResourcesFound, site);
}

std::string Write(const Text& storyId, const Finds& finds, const Data::Explore* site)
{
    std::string text = fmt::format(R"(<story id="{}"><description>{}</description>\n)", storyId.Value(), Escape(Describe(finds, site)));
    for (const Find& find : finds)
        text += fmt::format("<textBlock background=\"true\">\n\t\t\t\t\t\t\t\t\t<description>+{:.0f}</description>"
                            "\n\t\t\t\t\t\t\t\t\t<image type=\"icon\" id=\"{}\" />\n\t\t\t\t\t\t\t\t</textBlock>",
                            find.Amount, find.Item->Id.Value());
    text += fmt::format("<choice id=\"next\">\n\t\t\t\t\t\t<title>{}</title>\n\t\t\t\t\t\t<gain>", Escape(Line(TakeIt, site)));
    for (const Find& find : finds) text += fmt::format(R"(<itemModifier id="{}" current="{:.0f}" />)", find.Item->Id.Value(), find.Amount);
    text += "</gain></choice>";
    if (!site->Search->Parts.IsAbsent()) text += R"(<addon type="PartShop" />)";
    return text + "</story>";
}

Finds FindsOf(const Data::Story* story)
{
    Finds finds;
    const pugi::xml_document page = Data::Factory::CreateXmlDocument(story->Content.View());
    for (const pugi::xml_node& find : page.document_element().child("choice").child("gain").children("itemModifier"))
        if (auto* item = Collection::GetObject<Data::Item>(find.attribute("id").value()))
            finds.push_back({item, find.attribute("current").as_float()});
    return finds;
}

// Finds that nobody has read of yet share a page, as far as it has room. Answers whether these could join one.
bool Join(const Work::People& people, const Finds& finds)
{
    constexpr size_t Most = 4;
    for (Data::Story* story : Collection::GetStories())
    {
        auto* site = As<Data::Explore>(story->Location);
        if (story->Generated != Context || !story->IsNew || !site) continue;
        Finds all = FindsOf(story);
        for (const Find& find : finds)
        {
            auto same = std::ranges::find(all, find.Item, &Find::Item);
            same == all.end() ? void(all.push_back(find)) : void(same->Amount += find.Amount);
        }
        if (all.size() > Most) continue;
        story->Content = story->Telling = Write(story->Id, all, site);
        story->IgnoreInterupt = true; // what comes from elsewhere isn't lost when this place closes
        for (Data::Person* person : people)
            if (!story->People.Contains(person)) story->People.Add(person);
        return true;
    }
    return false;
}

void Tell(Data::Explore* site, const Work::People& people, const Finds& finds)
{
    if (Join(people, finds)) return;
    auto* story = New<Data::Story>();
    story->Id = "story_part_" + Engine::App::NewId();
    story->Group = "story";
    story->Lock = New<Data::Lock>();
    story->CreationTime = Data::Hourglass::ProjectedNow();
    story->IsNew = true;
    story->Memory = {Stories::EARNED};
    story->Content = story->Telling = Write(story->Id, finds, site);
    Stories::CreateStory(story, site, people, story->Progress, story->IgnoreInterupt, Context);
}

}

void Search(Data::Explore* site, const Work::People& people)
{
    double hours = DurationExtension::Countdown(site->Search->Duration).TotalHours();
    Finds finds = FindPart(site->Search, people.size());
    if (finds.empty()) finds = FindGems(float(hours));
    if (finds.empty()) finds = FindResources(hours);
    Tell(site, people, finds);
}

void Translate(Data::Story* story)
{
    auto* site = As<Data::Explore>(story->Location);
    if (story->Generated != Context || !site || story->Telling.IsAbsent()) return;
    const pugi::xml_document page = Data::Factory::CreateXmlDocument(story->Telling.View());
    std::string_view answer = page.document_element().child("choice").child("title").text().get();
    bool isTranslated = Localization::Get(TakeIt).find(answer) != std::string::npos;
    if (!isTranslated) story->Content = story->Telling = Write(story->Id, FindsOf(story), site);
}

}
