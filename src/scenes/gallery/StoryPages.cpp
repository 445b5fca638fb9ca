#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/input/ScrollView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Fight.h"
#include "scenes/templates/Logbook.h"
#include "scenes/templates/Pieces.h"
#include "story/ChoiceHandler.h"
#include "story/StoryPart.h"
#include "story/StoryReader.h"
#include "story/StoryWriter.h"
#include "story/fight/Fight.h"
#include "story/fight/FightView.h"
#include "story/logbook/LogbookView.h"
#include "ui/dialogs/DialogCanvas.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

namespace
{

// A story that is open on the page.
struct Sample
{
    Data::Story* Story;
    StoryReader Reader;
    StoryWriter Writer;
    ChoiceHandler Handler;

    Sample(std::string_view id, std::string_view place)
        : Story(As<Data::Story>(Data::Factory::Create(Collection::CookBook()->GetRecipe(id))))
    {
        Story->Location = Collection::GetObject<Data::Location>(place);
        for (const char* person : {"person_adam", "person_robert"}) Story->People.Add(Collection::GetObject<Data::Person>(person));
        Reader.Open(Story);
    }
};
std::unique_ptr<Sample> sample;

LogbookView& OpenLogbook(Node& screen)
{
    AddLogbook(*screen.GetBelow<DialogCanvas>());
    LogbookView::instance->Show();
    return *LogbookView::instance;
}

// What would slide in is there at once.
void Settle(LogbookView& logbook)
{
    Tweens::Complete(logbook.Object);
    for (Node* entry : logbook.scrollRect->Content->Children()) Tweens::Complete(entry);
}

void ShowPage(Node& screen, const char* story, const char* place)
{
    LogbookView& logbook = OpenLogbook(screen);
    sample = std::make_unique<Sample>(story, place);
    logbook.AddLogStart();
    logbook.AddPage(*StoryPart::Interpret(sample->Reader.telling, sample->Writer, sample->Handler, sample->Story));
    Settle(logbook);
}

// All looks that an answer has, and all that can be told.
void ShowAnswers(Node& screen)
{
    LogbookView& logbook = OpenLogbook(screen);
    sample = std::make_unique<Sample>("story_larder_badger", "build_lighthouse");
    StoryElement page;
    page.Document = std::make_shared<pugi::xml_document>(Data::Factory::CreateXmlDocument(R"(
        <story>
          <animation id="StoryEnding"/>
          <textBlock><description i18n="31184"/><image id="resource_metal"/></textBlock>
          <choice><title i18n="31181"/><continue/></choice>
          <choice><title i18n="31064"/><cost><itemModifier id="resource_food" current="-5"/><itemModifier id="part_bell" current="-1"/></cost><continue/></choice>
          <choice><title i18n="31081"/><fight/></choice>
          <choice><title i18n="31143"/><escape/></choice>
          <choice><title i18n="31147"/></choice>
          <choice><title i18n="31145"/><continue/><ad/></choice>
        </story>)"));
    page.Node = page.Document->document_element();
    std::shared_ptr<StoryPage> shown = StoryPart::Interpret(page, sample->Writer, sample->Handler, sample->Story);
    logbook.AddPage(*shown);
    Settle(logbook);
}

// What a search has brought, and the stall with what it hasn't.
void ShowPartShop(Node& screen)
{
    LogbookView& logbook = OpenLogbook(screen);
    auto* ridge = Collection::GetObject<Data::Explore>("explore_ridge");
    ridge->Search->Parts.First()->RawCurrent = 0;
    StoryPage page{.Owner = ridge, .Type = StoryPageType::Choice | StoryPageType::PartShop, .Blocks = {}, .Choices = {}};
    sample = std::make_unique<Sample>("story_ridge_slip", "explore_ridge");
    StoryPage told = *StoryPart::Interpret(sample->Reader.telling, sample->Writer, sample->Handler, sample->Story);
    page.Choices = told.Choices;
    logbook.AddPage(page);
    Settle(logbook);
}

void ShowEnd(Node& screen)
{
    LogbookView& logbook = OpenLogbook(screen);
    logbook.AddLogStart();
    Settle(logbook);
}

void ShowFight(Node& screen)
{
    AddFight(*screen.GetBelow<DialogCanvas>());
    sample = std::make_unique<Sample>("story_toll_crab", "explore_reef");
    sample->Reader.telling = sample->Reader.shortcuts["story_toll_crab_fight"];
    Fight::Interpret(sample->Reader, sample->Writer, sample->Handler);
    Tweens::Complete(FightView::instance->Object);
}

}

extern const Exhibit StoryPages{.Pages = {
                                    {"LogbookViewItemLocation LogbookViewItemChoice LogbookViewSeparator",
                                     [](Node& screen) { ShowPage(screen, "story_second_delivery", "explore_palms"); }},
                                    {"LogbookChoiceButton LogbookViewItemAnimation StoryEnding", &ShowAnswers},
                                    {"LogbookPartShopAddon", &ShowPartShop},
                                    {"LogbookViewItemClose", &ShowEnd},
                                    {"EnemyItemView PersonItemView", &ShowFight},
                                }};

}
