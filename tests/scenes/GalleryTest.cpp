#include "scenes/gallery/Gallery.h"

#include "content/language/Localization.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Pool.h"
#include "engine/core/Random.h"
#include "engine/core/Stage.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/input/Onlooker.h"
#include "engine/letters/Label.h"
#include "island/build/BuildView.h"
#include "island/forage/ForageView.h"
#include "island/labor/LaborView.h"
#include "island/people/PersonView.h"
#include "rules/helpers/LockExtension.h"
#include "scenes/Register.h"
#include "services/ads/AdsManager.h"
#include "support/StandingStill.h"

#include <gtest/gtest.h>
#include <set>
#include <sstream>

using namespace Engine;
using namespace ThornwakeIsland;

namespace
{

// What is wrong with all that a player sees of a page.
std::string Faults(const Node& page)
{
    std::string faults;
    Onlooker player;
    for (const Label* label : page.AllBelow<Label>())
    {
        if (!player.Sees(*label->Object)) continue;
        if (label->Plain() == "NA") faults += "  a text is missing on " + label->Object->Parent()->Name + "\n";
        if (!label->Fits()) faults += "  no room for \"" + label->Plain() + "\" on " + label->Object->Parent()->Name + "\n";
    }
    for (const Image* image : page.AllBelow<Image>())
        if (player.Sees(*image->Object) && (image->Override ? image->Override : image->Picture) == Sprites::Placeholder())
            faults += "  a picture is missing on " + image->Object->Parent()->Name + "\n";
    return faults;
}

}

TEST(Gallery, NothingIsMissingOrCutOffInAnyLanguage)
{
    std::string complaints;
    Trackable listener;
    RegisterScenes();
    Log::Line.Add(&listener,
                  [&](Log::Level level, const std::string& line)
                  {
                      if (level != Log::Level::Info) complaints += line + "\n";
                  });
    Stage stage;
    stage.Load("gallery");
    Gallery& gallery = *stage.Find("gallery")->Get<Gallery>();
    for (const Localization::Language& language : Localization::Languages)
    {
        if (Assets::Path("localization/lang_" + std::string(language.Code)).empty()) continue; // nobody has written it yet
        Localization::SetLanguage(language.Code);
        for (size_t page = 0; page < gallery.Pages().size(); ++page)
        {
            gallery.Turn(page);
            stage.Run(1.2);
            EXPECT_EQ(Faults(*stage.Find("gallery/page")), "") << gallery.Pages()[page].Name << ", " << language.Code;
        }
    }
    Localization::SetLanguage("en");
    EXPECT_EQ(complaints, "");
}

TEST(Gallery, RemembersWhatWasAgreedTo)
{
    RegisterScenes();
    Stage stage;
    stage.Load("gallery");
    stage.Find("gallery")->Get<Gallery>()->Turn("ConsentView first start");
    stage.Run(1);
    EXPECT_FALSE(AdsManager::UserChoice());
    stage.Tap(*stage.Find("consent/body/accept"));
    stage.Run(1);
    EXPECT_FALSE(stage.Sees("consent/body/accept"));
    Preferences::Reload();
    EXPECT_TRUE(AdsManager::UserChoice());
}

// Folding phones, split screens, and everybody who pulls at a window.
TEST(Gallery, LooksAsBeforeWhenTheWindowHadAnotherShapeMeanwhile)
{
    RegisterScenes();
    Stage stage;
    Screen::SetWindow({560, 960});
    stage.Load("gallery");
    Gallery& gallery = *stage.Find("gallery")->Get<Gallery>();
    for (size_t page = 0; page < gallery.Pages().size(); ++page)
    {
        const std::string name = gallery.Pages()[page].Name;
        if (name == "RuntimeLog" || name == "GardenPopupPack") continue; // one grows with each page that is turned, one shuffles cards
        Random::Shared().Seed(1);
        gallery.Turn(page);
        stage.Run(2);
        StandingStill before(stage);
        Random::Shared().Seed(1);
        gallery.Turn(page); // anew: some end by themselves
        for (Vec2 shape : {Vec2{1600, 900}, Vec2{420, 900}, Vec2{560, 960}})
        {
            stage.Run(0.3);
            Screen::SetWindow(shape);
        }
        stage.Run(1.4);
        EXPECT_EQ(before.Missing(), "") << name;
    }
}

template<class Card, class Object> static void ShowEach(Stage& stage, const char* group, const char* kind)
{
    Node& page = *stage.Find("gallery/page");
    for (Object* object : Data::Collection::GetGroup<Object>(group))
    {
        if constexpr (std::same_as<Object, Data::Labor>)
            if (!object->ItemModifier) continue; // cages and crews have cards of their own
        Card& card = *Pool::Named("views").Spawn<Card>(kind, &page);
        card.Init();
        card.SetModel(object);
        if constexpr (requires { card.SetSeen(true); }) card.SetSeen(true);
        stage.Step();
        ASSERT_TRUE(Onlooker().Sees(*card.Object));
        EXPECT_EQ(Faults(page), "") << object->Id.Value() << ", " << Localization::CurrentCode();
        card.Clear();
        Pool::Named("views").Return(card.Object);
    }
}

// The gallery has a few cards of each kind; the island has hundreds.
TEST(Gallery, EveryCardHasRoomForItsWordsInEveryLanguage)
{
    RegisterScenes();
    Stage stage;
    stage.Load("gallery");
    for (const Localization::Language& language : Localization::Languages)
    {
        Localization::SetLanguage(language.Code);
        stage.Find("gallery")->Get<Gallery>()->Turn(0);
        stage.Step(); // the page before has gone
        for (Node* child : stage.Find("gallery/page")->Children()) child->SetActive(false);
        for (const char* group : {"person", "forage", "labor", "build"})
            for (auto* object : Data::Collection::GetGroup<Data::Base>(group)) Logic::LockExtension::Unlock(object);
        ShowEach<PersonView, Data::Person>(stage, "person", "PersonView");
        ShowEach<ForageView, Data::Forage>(stage, "forage", "ForageView");
        ShowEach<LaborView, Data::Labor>(stage, "labor", "LaborView");
        ShowEach<BuildView, Data::Build>(stage, "build", "BuildView");
    }
    Localization::SetLanguage("en");
}

TEST(Gallery, ShowsEveryTemplateThatTheGameHas)
{
    RegisterScenes();
    Stage stage;
    stage.Load("FirstMap"); // registers what its screens need
    stage.Load("gallery");
    std::set<std::string> shown;
    for (const Gallery::Page& page : stage.Find("gallery")->Get<Gallery>()->Pages())
    {
        std::istringstream names(page.Name);
        for (std::string name; std::getline(names, name, ' ');) shown.insert(name);
    }
    for (const char* pool : {"views", "stats"})
        for (const std::string& name : Pool::Named(pool).Names()) EXPECT_TRUE(shown.contains(name)) << "no page shows " << name;
}
