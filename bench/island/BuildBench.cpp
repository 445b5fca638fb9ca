/*
 * Measures the build dial and the camp with 100 and with 200 buildings. The content is written as
 * text and installed, then a yard puts up the scene, loads the manager and the views, and lets the
 * stage run for a second. The first yard is asked for its worst frame while opening, then for the
 * cost of staying open. The second is asked what a refresh costs with the dial closed and then
 * open. Each yard has its own block, so the first is gone before the next installs its content.
 */
#include "Measure.h"
#include "Played.h"

#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/driver/Drawing.h"
#include "island/build/BuildDialView.h"
#include "island/camp/CampView.h"
#include "rules/managers/BuildManager.h"
#include "rules/shop/ShopManager.h"
#include "scenes/island/Canvases.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;

// So many buildings on one page, with two things to pay for each.
static void Install(int count)
{
    std::string content;
    for (const char* id : {"gem", "wood", "rope"})
        content += fmt::format("<resource id='resource_{0}'><amount max='900'/><iconInfo><icon id='resource_{0}'/>"
                               "<groupIcon id='resource_{0}'/></iconInfo></resource>",
                               id);
    for (int i = 0; i < count; ++i)
        content += fmt::format("<build id='build{}'><tier id='line{}' level='1' category='Utility' visible='true'/><amount max='90'/>"
                               "<duration minutes='9'/><iconInfo><icon id='build_house_1'/></iconInfo>"
                               "<descriptionInfo><title i18n='30502'/><description i18n='30503'/></descriptionInfo>"
                               "<cost><itemAmount id='resource_wood' max='20'/><itemAmount id='resource_rope' max='20'/></cost></build>",
                               i, i);
    // Wood and rope can be bought, 40 for 10 gems, so that both things in a building's cost have
    // an offer in the shop.
    for (const char* id : {"wood", "rope"})
        content += fmt::format("<shopItem id='{0}' type='resource'><cost><itemModifier id='resource_gem' current='-10'/></cost>"
                               "<gain id='resource_{0}' value='40'><itemModifier id='resource_{0}' current='40'/></gain></shopItem>",
                               id);
    content += "<init><unlock><all id='build'/><all id='resource'/></unlock></init>";

    // The content goes in first: neither of the two calls after it is handed any, so they depend
    // on what is installed by then.
    Bench::InstallIsland(content);
    Collection::AddIcons();
    ShopManager::Load();
}

// A camp, its dial, and nothing else.
struct Yard
{
    // Declared first, so the stage is there before the content is installed and outlives the
    // manager.
    Stage stage;
    Logic::BuildManager manager;
    BuildDialView* dial = nullptr;

    explicit Yard(int buildings)
    {
        Install(buildings);
        stage.Add("island",
                  [](Node& root)
                  {
                      Camera& main = root.AddChild("main camera").Add<Camera>();
                      // There is no map in this scene, hence no camera for it.
                      IslandScreen::Cameras cameras{.Main = &main, .Map = nullptr, .Build = &root.AddChild("build camera").Add<Camera>()};
                      IslandScreen::AddCamp(root, cameras);
                      IslandScreen::AddCanvas(root, "resource canvas", &main, 2);
                      IslandScreen::AddBuild(root, cameras);
                      IslandScreen::AddOverlays(root, cameras);
                  });
        manager.Load();
        // The dial can be found only once the scene above has been added, and it is kept because
        // Open and Refresh both use it.
        dial = GameMember::Find<BuildDialView>();
        dial->Init();
        dial->Load();
        GameMember::Find<CampView>()->Load();
        stage.Run(1);
    }
    // The body runs before the members are destroyed, so the navigation goes while stage and
    // manager still exist.
    ~Yard() { GameNavigation::Destroy(); }

    // The longest frame while the dial opens.
    double Open()
    {
        double longest = 0;
        dial->Open();
        // Each frame is timed once and the worst is kept, since an average would hide a hitch: one
        // frame of 18 ms among 59 of 1 ms comes to only 1.3 ms.
        for (int frame = 0; frame < 60; ++frame) longest = std::max(longest, Bench::Once([&] { stage.Step(); }));
        return longest;
    }

    // The late frame is called by hand after each refresh, so that work which a view puts off
    // until then is counted too.
    void Refresh()
    {
        dial->Refresh();
        dial->OnLateFrame();
        GameMember::Find<CampView>()->Refresh();
        GameMember::Find<CampView>()->OnLateFrame();
    }
};

MEASURE(Build)
{
    {
        Yard yard(100);
        Bench::AtMost("the longest frame while the dial opens on 100 buildings", yard.Open(), "ms", 20);
        Bench::AtMost("a frame of the open dial", Bench::Milliseconds([&] { yard.stage.Step(); }), "ms", 0.5);
        // Three indices make a triangle, so the limit stands for 9,000 indices.
        Bench::AtMost("what it is drawn with", double(Drawing::Current().Shown().Indices().size() / 3), "triangles", 3000);
        Bench::AtMost("how often that asks for memory", Bench::Allocations([&] { yard.stage.Step(); }), "times", 0);
    }
    {
        Yard yard(200);
        auto refresh = [&] { yard.Refresh(); };
        Bench::AtMost("dial and camp looked at anew, with 200 buildings", Bench::Milliseconds(refresh), "ms", 0.3);
        // Asked after the timed rounds, so that what is made only the first time doesn't count.
        Bench::AtMost("how often that asks for memory", Bench::Allocations(refresh), "times", 0);
        yard.Open();
        Bench::AtMost("the same while the dial is open", Bench::Milliseconds(refresh), "ms", 0.5);
    }
}
