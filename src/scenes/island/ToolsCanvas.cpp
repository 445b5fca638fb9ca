#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/Slider.h"
#include "engine/input/TextField.h"
#include "game/tools/Debugger.h"
#include "game/tools/DeveloperTools.h"
#include "game/tools/GenerateEnemy.h"
#include "game/tools/GetMarbleDev.h"
#include "game/tools/ResourceTester.h"
#include "game/tools/RuntimeLog.h"
#include "game/tools/SaveGameItem.h"
#include "game/tools/SaveGameManager.h"
#include "game/tools/StoryTester.h"
#include "game/tools/TimeSkip.h"
#include "game/tools/ValuePackInfoExtractor.h"
#include "island/map/ExploreMapView.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/ToolKeys.h"
#include "services/ads/InterstitialAds.h"
#include "services/ads/RewardedAds.h"
#include "services/ads/RewardedVideo.h"
#include "services/backend/BackendConnection.h"
#include "services/social/SocialManager.h"
#include "shop/offers/ValuePacks.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;
using namespace Pieces;
using namespace ToolKeys;

namespace
{

Slider& AddSlider(Node& parent, Vec2 place, float width)
{
    Node& track = Piece(parent, "bar", place, {width, 12});
    Slider& slider = track.Add<Slider>();
    slider.Handle = &Picture(track, "button_round");
    slider.SetValue(1, false);
    return slider;
}

// A sheet below the tools.
Node& AddSheet(Node& panel, const char* name)
{
    Node& sheet = Piece(panel, "card", {0, -214}, {264, 223});
    sheet.Name = name;
    return sheet;
}

void FillSaves(SaveGameManager& saves)
{
    constexpr int Most = 8;
    Node& sheet = *saves.panel;
    for (int row = 0; row < Most; ++row)
    {
        TextField& field = AddField(sheet, "save", {0, 98 - 21 * float(row)}, 248);
        SaveGameItem& item = field.Object->Add<SaveGameItem>();
        item.inputField = &field;
        item.background = field.Object->Get<Image>();
        item.autosaveColor = {1, 1, 1, 1};
        item.customColor = Honey;
        saves.viewList.push_back(&item);
    }
    Event<>& update = AddTool(sheet, "UPDATE XML", {0, -96}, 100);
    update.Add(&saves, &SaveGameManager::UpdateXML);
    saves.updateXMLButton = sheet.Find("UPDATE XML")->Get<Button>();
    saves.updateXMLText = saves.updateXMLButton->Object->GetBelow<Label>();
}

// For what is too long for a sheet.
void WriteFile(const char* name, const std::string& text)
{
    const std::string file = Files::Data() + "/" + name;
    FileError error = Files::WriteWhole(file, text);
    error ? Log::Error(file + " can't be written: " + error.Words()) : Log::Info("written: " + file);
}

void WriteEnemies()
{
    WriteFile("enemies.csv", GenerateEnemy::Table());
}

void WritePacks()
{
    std::string all;
    for (const auto& pack : MakeValuePacks()) all += ValuePackInfoExtractor::GetInfo(*pack) + "\n\n";
    WriteFile("packs.txt", all);
}

// Where no ad comes, the log tells how things stand.
void ShowTestAd()
{
    bool isShown = RewardedVideo::Show("Test Rewarded Ad", "No Reward", {});
    if (auto* ads = RewardedAds::instance.Get(); ads && !isShown) Log::Info(ads->ToString());
}

void SwitchFog()
{
    if (ExploreMapView* map = GameMember::Find<ExploreMapView>()) map->SetFogOfWar(!map->HasFogOfWar());
}

// Asks for the reward of a postcard, as if the player had looked at one.
void TestParadropAd()
{
    if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->GetAdReward();
}

void ShowInterstitialAd()
{
    auto* ads = InterstitialAds::instance.Get();
    if (ads && !ads->TryShowInterstitialAd("Test Interstitial Ad", "No Reward")) Log::Info(ads->ToString());
}

}

void AddTools(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "tools canvas", cameras.Main, 2000);
    canvas.Get<Canvas>()->Layer = SortLayer::Top;
    Node& panel = Piece(canvas, "card", {0, -153}, {264, 196});
    panel.Name = "tools";
    panel.SetAnchors({0.5f, 1}, {0.5f, 1});
    canvas.Add<DeveloperTools>().panel = &panel;
    constexpr float First = -96, Second = -40, Third = 16, Fourth = 96;

    TimeSkip& time = panel.Add<TimeSkip>();
    time.slider = &AddSlider(panel, {-40, 79}, 156);
    time.durationText = &Words(panel, "", {Fourth, 62}, {62, 62}, Ink, 8);
    constexpr float Narrow = 40;
    AddTool(panel, "+ day", {-103, 51}, Narrow).Add(&time, &TimeSkip::SkipDay);
    AddTool(panel, "+ hour", {-61, 51}, Narrow).Add(&time, &TimeSkip::SkipHour);
    AddTool(panel, "+ min", {-19, 51}, Narrow).Add(&time, &TimeSkip::SkipMinute);
    AddTool(panel, "+ sec", {23, 51}, Narrow).Add(&time, &TimeSkip::SkipSecond);

    AddTool(panel, "fill", {First, 24}).Add(&ResourceTester::FillAll);
    AddTool(panel, "empty", {Second, 24}).Add(&ResourceTester::EmptyAll);
    AddTool(panel, "marble", {Third, 24}).Add(&GetMarbleDev::GainMarble);
    AddTool(panel, "pop up", {Fourth, 24}).Add(&RuntimeLog::Listen);

    SaveGameManager& saves = panel.Add<SaveGameManager>();
    saves.panel = &AddSheet(panel, "save list");
    FillSaves(saves);
    AddTool(panel, "save", {First, -3}).Add(&saves, &SaveGameManager::Save);
    AddTool(panel, "save soon", {Second, -3}).Add(&Game::ScheduleAutoSave);
    AddTool(panel, "saves", {Third, -3}).Add(&saves, &SaveGameManager::Toggle);

    Debugger& log = panel.Add<Debugger>();
    log.go = &AddSheet(panel, "log lines");
    log.text = &Words(*log.go, "", {}, {248, 209}, Ink, 8);
    log.text->Alignment = Align::Left;
    AddTool(panel, "log", {Fourth, -3}).Add(&log, &Debugger::Toggle);

    AddTool(panel, "ad", {First, -30}).Add(&ShowTestAd);
    AddTool(panel, "between", {Second, -30}).Add(&ShowInterstitialAd);
    AddTool(panel, "gift", {Third, -30}).Add(&TestParadropAd);
    AddTool(panel, "enemies", {Fourth, -30}).Add(&WriteEnemies);

    StoryTester& tester = panel.Add<StoryTester>();
    Words(panel, std::string("story, place:"), {First, -57}, {60, 14}, Ink, 9);
    tester.storyInputField = &AddField(panel, "story id", {-17, -57});
    tester.locationInputField = &AddField(panel, "place id", {-17, -80});
    AddTool(panel, "fog", {First, -80}).Add(&SwitchFog);
    AddTool(panel, "packs", {Fourth, -57}).Add(&WritePacks);
    AddTool(panel, "go", {Fourth, -80}).Add(&tester, &StoryTester::OnClick);
}

}
