#include "content/language/Localization.h"
#include "engine/core/Stage.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Camera.h"
#include "engine/input/Onlooker.h"
#include "scenes/templates/Dialogs.h"
#include "settings/LanguageView.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/dialogs/GameNavigation.h"

#include <gmock/gmock.h>

using namespace Engine;
using namespace ThornwakeIsland;
using testing::ElementsAre;
using testing::HasSubstr;

namespace
{

class StandardDialogs : public testing::Test
{
protected:
    StandardDialogs()
    {
        stage.Add("game",
                  [](Node& root)
                  {
                      root.AddChild("camera").Add<Camera>();
                      AddDialogs(root);
                  });
    }
    ~StandardDialogs() override { Localization::SetLanguage("en"); }

    void Tap(const char* what)
    {
        stage.Tap(*Onlooker().Find(what));
        stage.Run(0.6);
    }

    Stage stage;
};

// Asks for 30 gems, and writes down each answer.
class Question : public StandardDialogs
{
protected:
    Question()
    {
        Ask();
        stage.Run(0.6);
    }

    void Ask()
    {
        ConfirmationView::Show([this](bool yes) { answers.push_back(yes); }, [this] { return price; });
    }

    int price = 30;
    std::vector<bool> answers;
};

}

TEST_F(Question, ShowsThePriceAsItFallsAndTakesOneAnswer)
{
    EXPECT_THAT(stage.TextOf("confirmation"), HasSubstr("30"));
    price = 25;
    stage.Run(1);
    EXPECT_THAT(stage.TextOf("confirmation"), HasSubstr("25"));

    const Node& yes = *stage.Find("confirmation/body/yes");
    stage.Tap(yes);
    stage.Tap(yes);
    stage.Run(0.6);
    EXPECT_THAT(answers, ElementsAre(true));
    EXPECT_FALSE(stage.Sees("confirmation"));
}

TEST_F(Question, MayAskAnotherOne)
{
    ConfirmationView::Show([this](bool) { Ask(); }, [] { return 40; });
    stage.Run(0.6);
    Tap("confirmation/body/yes");
    EXPECT_THAT(stage.TextOf("confirmation"), HasSubstr("30"));
    EXPECT_THAT(answers, ElementsAre());
    Tap("confirmation/body/no");
    EXPECT_THAT(answers, ElementsAre(false));
    EXPECT_FALSE(stage.Sees("confirmation"));
}

TEST_F(Question, HowElseItEnds)
{
    GameNavigation::Back();
    stage.Run(0.6);
    EXPECT_THAT(answers, ElementsAre()) << "going back is no answer";

    Ask();
    stage.Run(57);
    EXPECT_THAT(answers, ElementsAre());
    stage.Run(2.1);
    EXPECT_THAT(answers, ElementsAre(false)) << "nobody thinks for longer than a minute";

    ConfirmationView::Show([this](bool yes) { answers.push_back(yes); }, {});
    EXPECT_THAT(answers, ElementsAre(false, false)) << "what has no price isn't bought";

    Ask();
    price = 0;
    stage.Run(1.1);
    EXPECT_THAT(answers, ElementsAre(false, false, false)) << "what it was for has ended";
}

TEST_F(StandardDialogs, ALanguageIsChosenAndKept)
{
    LanguageView::instance->Show();
    stage.Run(0.6);
    Tap("Deutsch");
    EXPECT_EQ(Preferences::GetString("language"), "de");
    EXPECT_FALSE(stage.Sees("languages"));

    LanguageView::instance->Show();
    stage.Run(0.6);
    Tap("languages/body/list/rows/LanguageItem");
    EXPECT_FALSE(Preferences::Has("language")) << "it follows the device again";
    EXPECT_EQ(Localization::CurrentCode(), "en");
}
