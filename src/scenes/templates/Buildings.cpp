#include "scenes/templates/Buildings.h"

#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "island/camp/CampItemView.h"
#include "ui/effects/FrameAnimation.h"

namespace ThornwakeIsland
{

using namespace Engine;

static void BuildCampItemView(Node& node)
{
    auto atCorner = [](Node& part)
    {
        part.SetAnchors({0, 0}, {0, 0});
        part.SetPivot({0, 0});
    };
    atCorner(node);
    CampItemView& item = node.Add<CampItemView>();
    Node& picture = node.AddChild("picture");
    atCorner(picture);
    item.image = &picture.Add<Image>();
    item.image->CatchesInput = false;
    item.image->SetEnabled(false);
    item.fire = &picture.Add<AnimationView>();
    item.fire->image = item.image;
    item.fire->fps = 8;
    item.fire->SetEnabled(false);
}

void RegisterBuildings()
{
    Pool::Named("views").Register("CampItemView", &BuildCampItemView);
}

}
