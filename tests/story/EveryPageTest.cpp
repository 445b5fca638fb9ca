#include "content/language/Localization.h"
#include "content/reading/Xml.h"
#include "content/records/game/CookBook.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/draw/Screen.h"
#include "engine/input/ScrollView.h"
#include "engine/letters/Label.h"
#include "story/ChoiceHandler.h"
#include "story/StoryPart.h"
#include "story/StoryScreen.h"
#include "story/StoryWriter.h"
#include "story/fight/FightView.h"
#include "story/logbook/LogbookView.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using Data::Collection;

// All that stories show, on a small phone. This one has the largest letters and the least room for them.
class EveryPage : public StoryScreen
{
protected:
    EveryPage()
    {
        Engine::Screen::SetWindow({480, 800});
        stage.Step();
        story->Location = Collection::GetObject<Data::Location>("explore_reef");
    }

    ~EveryPage() override { Localization::SetLanguage("en"); }

    // What a page of the logbook has no room for.
    std::string LayOut(const StoryElement& page)
    {
        LogbookView& logbook = *LogbookView::instance;
        logbook.Unload();
        logbook.AddPage(*StoryPart::Interpret(page, writer, handler, story));
        logbook.Show();
        const Engine::Node& content = *logbook.scrollRect->Content;
        float missing = content.Size().Y - logbook.scrollRect->Object->Size().Y;
        std::string faults = missing > 0 ? fmt::format("a page is {} too long\n", missing) : "";
        for (const Engine::Label* label : content.AllBelow<Engine::Label>()) faults += Measure(*label);
        return faults;
    }

    // … and the buttons of a fight.
    std::string LayOutFight(const StoryElement& fight)
    {
        FightView& view = *FightView::instance;
        std::string faults;
        for (const pugi::xml_node& node : fight.Node.children("choice"))
        {
            std::shared_ptr<StoryChoice> choice = handler.Create(fight, node, nullptr);
            Engine::Label& button = choice->HasFlag(ChoiceType::Escape) ? *view.escapeText : *view.attackText;
            button.SetText(choice->look.Text.View());
            faults += Measure(button);
        }
        view.attackTextIntro->SetText(view.attackText->Content());
        return faults + Measure(*view.attackTextIntro);
    }

    static std::string Measure(const Engine::Label& label) { return label.Fits() ? "" : "no room for \"" + label.Plain() + "\"\n"; }

    Data::Story* story = New<Data::Story>();
    StoryWriter writer;
    ChoiceHandler handler;
};

TEST_F(EveryPage, FindsRoomInEveryLanguage)
{
    for (const Localization::Language& language : Localization::Languages)
    {
        Localization::SetLanguage(language.Code);
        for (const auto& [id, recipe] : Collection::CookBook()->Recipes)
        {
            auto document = std::make_shared<pugi::xml_document>(Data::Factory::CreateXmlDocument(recipe->Content.View()));
            std::string faults;
            for (const pugi::xpath_node& page : document->select_nodes("//story")) faults += LayOut({document, page.node()});
            for (const pugi::xpath_node& fight : document->select_nodes("//fight")) faults += LayOutFight({document, fight.node()});
            EXPECT_EQ(faults, "") << id.View() << ", " << language.Code;
            stage.Step(); // what went is put away
        }
    }
}

}
