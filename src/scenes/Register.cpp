#include "scenes/Register.h"

#include "engine/core/Scenes.h"
#include "engine/draw/driver/Sides.h"
#include "scenes/DemoScene.h"
#include "scenes/GameScene.h"
#include "scenes/IntroScene.h"
#include "scenes/LoaderScene.h"
#include "scenes/StoriesScene.h"
#include "scenes/gallery/Gallery.h"
#include "scenes/services/BannerScene.h"
#include "scenes/templates/Pieces.h"
#include "ui/text/FontManager.h"

namespace ThornwakeIsland
{

void RegisterScenes()
{
    FontManager::FillPalette();
    Engine::Sides::Color = Pieces::Ink;
    Engine::Sides::PatternName = "side";
    Engine::Sides::EdgeName = "side_rope";
    Engine::Scenes::Register("demo", &BuildDemoScene);
    Engine::Scenes::Register("Loader", &BuildLoaderScene);
    Engine::Scenes::Register("Intro", &BuildIntroScene);
    Engine::Scenes::Register("FirstMap", &BuildGameScene);
    Engine::Scenes::Register("Reload", &BuildReloadScene);
    Engine::Scenes::Register("gallery", &BuildGalleryScene);
    Engine::Scenes::Register("banners", &BuildBannerScene);
    Engine::Scenes::Register("stories", &BuildStoriesScene);
}

}
