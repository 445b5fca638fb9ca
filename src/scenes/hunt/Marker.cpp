#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "hunt/HuntItemView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Map.h"
#include "scenes/templates/Pieces.h"
#include "ui/motion/FrameAnimation.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static Node* AddFlame(Node& marker, float aside)
{
    Node& flame = Picture(marker, "hunt_flame_1", {aside, 4});
    flame.Get<Image>()->CatchesInput = false;
    FrameAnimation::On(flame, {"hunt_flame_1", "hunt_flame_2", "hunt_flame_3"}, 6);
    return &flame;
}

static void BuildHuntItemView(Node& node)
{
    HuntItemView& marker = node.Add<HuntItemView>();
    FillMarker(marker, {0, 0});
    marker.fight = Sprites::Get("marker_fight");

    Node& enemy = node.AddChild("enemy"); // behind the stamp
    enemy.SetPivot({0.5f, 0});
    enemy.SetPosition({0, -4});
    marker.enemyImage = &enemy.Add<Image>(); // fingers may touch all of it: it is taller than the reach of a stamp
    enemy.ToBack();
    marker.leftFlame = AddFlame(node, -35);
    marker.rightFlame = AddFlame(node, 35);

    Node& time = Piece(node, "slot", {0, -26}, {96, 16});
    time.Name = "time";
    marker.timerIcon = &Picture(time, "icons_clock", {-27, 0});
    marker.timerText = &Words(time, "", {4, 0}, {}, Cream, 8);
    marker.timerText->Object->SetAnchors({0, 0}, {1, 1});
    marker.timerText->Object->SetSizeDelta({-16, -4});
}

static void RegisterMarker()
{
    Pool::Named("views").Register("HuntItemView", &BuildHuntItemView);
}

// Three markers: the householder is at home; will be; and the server's time is unknown.
static void ShowMarkers(Node& screen)
{
    static Logic::HuntData data;
    data.Enemy.Id = "hunt_golem";
    float x = 70;
    for (Logic::HuntStateType type : {Logic::HuntStateType::Active, Logic::HuntStateType::Waiting, Logic::HuntStateType::None})
    {
        auto* marker = Pool::Named("views").Spawn<HuntItemView>("HuntItemView", &screen);
        marker->Init();
        marker->SetModel(New<Data::HuntExplore>());
        marker->Object->SetPosition({x, -300});
        marker->SetState({type, TimeSpan::FromMinutes(134), {}, &data, nullptr});
        x += 110;
    }
}

extern const Exhibit HuntMarker{.Register = &RegisterMarker, .Pages = {{"HuntItemView", &ShowMarkers}}};

}
