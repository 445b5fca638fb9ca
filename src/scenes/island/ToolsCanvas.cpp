#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/Slider.h"
#include "engine/input/TextField.h"
#include "game/tools/Debugger.h"
#include "game/tools/DeveloperTools.h"
#include "game/tools/GetMarbleDev.h"
#include "game/tools/ResourceTester.h"
#include "game/tools/RuntimeLog.h"
#include "game/tools/SaveGameManager.h"
#include "game/tools/StoryTester.h"
#include "game/tools/TimeSkip.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/ToolKeys.h"
#include "services/ads/InterstitialAds.h"
#include "services/ads/RewardedVideo.h"
#include "services/backend/BackendConnection.h"
#include "services/social/SocialManager.h"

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

// A sheet below the tools, for lists.
Label& AddSheet(Node& panel, const char* name)
{
    Node& sheet = Piece(panel, "card", {0, -214}, {264, 250});
    sheet.Name = name;
    Label& list = Words(sheet, "", {}, {248, 236}, Ink, 8);
    list.Alignment = Align::Left;
    return list;
}

void ShowTestAd()
{
    RewardedVideo::Show("Test Rewarded Ad", "No Reward", {});
}

// Asks for the reward of a postcard, as if the player had looked at one.
void TestParadropAd()
{
    if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->GetAdReward();
}

void ShowInterstitialAd()
{
    if (auto* ads = InterstitialAds::instance.Get()) ads->TryShowInterstitialAd("Test Interstitial Ad", "No Reward");
}

}

void AddTools(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "tools canvas", cameras.Main, 2000);
    canvas.Get<Canvas>()->Layer = SortLayer::Top;
    Node& panel = Piece(canvas, "card", {0, -139}, {264, 168});
    panel.Name = "tools";
    panel.SetAnchors({0.5f, 1}, {0.5f, 1});
    canvas.Add<DeveloperTools>().panel = &panel;
    constexpr float First = -96, Second = -40, Third = 16, Fourth = 96;

    TimeSkip& time = panel.Add<TimeSkip>();
    time.slider = &AddSlider(panel, {-28, 65}, 180);
    time.durationText = &Words(panel, "", {Fourth, 48}, {62, 62}, Ink, 8);
    AddTool(panel, "+ day", {First, 37}).Add(&time, &TimeSkip::SkipDay);
    AddTool(panel, "+ hour", {Second, 37}).Add(&time, &TimeSkip::SkipHour);
    AddTool(panel, "+ minute", {Third, 37}).Add(&time, &TimeSkip::SkipMinute);

    AddTool(panel, "fill", {First, 10}).Add(&ResourceTester::FillAll);
    AddTool(panel, "empty", {Second, 10}).Add(&ResourceTester::EmptyAll);
    AddTool(panel, "marble", {Third, 10}).Add(&GetMarbleDev::GainMarble);

    SaveGameManager& saves = panel.Add<SaveGameManager>();
    saves.list = &AddSheet(panel, "save list");
    AddTool(panel, "save", {First, -17}).Add(&saves, &SaveGameManager::Save);
    AddTool(panel, "saves", {Second, -17}).Add(&saves, &SaveGameManager::Toggle);
    AddTool(panel, "ad", {Third, -17}).Add(&ShowTestAd);
    AddTool(panel, "between", {Fourth, -17}).Add(&ShowInterstitialAd);

    Debugger& log = panel.Add<Debugger>();
    log.text = &AddSheet(panel, "log lines");
    log.go = log.text->Object->Parent();
    AddTool(panel, "log", {Fourth, -44}).Add(&log, &Debugger::Toggle);
    AddTool(panel, "pop up", {Fourth, 10}).Add(&RuntimeLog::Listen);

    StoryTester& tester = panel.Add<StoryTester>();
    AddTool(panel, "gift", {First, -67}).Add(&TestParadropAd);
    Words(panel, std::string("story, place:"), {First, -44}, {60, 14}, Ink, 9);
    tester.storyInputField = &AddField(panel, "story id", {-17, -44});
    tester.locationInputField = &AddField(panel, "place id", {-17, -67});
    AddTool(panel, "go", {Fourth, -67}).Add(&tester, &StoryTester::OnClick);
}

}
