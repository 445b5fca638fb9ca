#include "island/camp/CampItemView.h"

#include "content/records/IconInfo.h"
#include "content/records/places/Slot.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "ui/motion/FrameAnimation.h"

namespace ThornwakeIsland
{

using namespace Engine;

void CampItemView::Place(const Data::Slot& plot, bool isNew)
{
    constexpr float CampHeight = 416; // plots are measured from the upper edge, the view from the lower one
    Object->SetPosition({plot.PosX, plot.PosY + CampHeight});
    if (isNew && shown) Run(dust, RaiseDust());
}

// Pictures hang from the point that stands on the plot's corner.
static void Hang(Image& image, Sprite* picture)
{
    image.Picture = picture;
    image.SetEnabled(picture);
    if (!picture) return;
    image.SetNativeSize();
    image.Object->SetPivot(picture->Pivot / picture->Size);
}

void CampItemView::Refresh()
{
    Sprite* icon = Data::Collection::FindIcon(model->IconInfo->IconId, "camp");        // some look different there than on their cards
    if (icon) icon = Data::Collection::FindIcon(icon->Name, Data::Collection::Flavor); // … and in a season
    LetItSnow();
    if (!icon || icon == shown) return;
    shown = icon;
    Hang(*image, icon);
    fire->SetEnabled(model->IconInfo->IconId == "build_campfire");
}

// Shows the snow on those buildings for which it was drawn.
void CampItemView::LetItSnow()
{
    const std::string name = "snow_" + model->IconInfo->IconId.Value();
    Hang(*snow, IsWinter ? Data::Collection::FindIcon(name, "") : nullptr);
}

void CampItemView::Clear()
{
    dust.Stop();
    Pool::Named("views").Return(cloud.Get());
    fire->SetEnabled(false);
    image->SetEnabled(false);
    shown = nullptr;
}

Routine CampItemView::RaiseDust()
{
    cloud = Pool::Named("views").Spawn("CloudAnimation", image->Object);
    if (!cloud) co_return;
    image->SetEnabled(false);
    co_await Wait(0.5f);
    image->SetEnabled(true);
    co_await Wait(2.4f);
    Pool::Named("views").Return(cloud.Get());
}

}
