#include "shop/offers/ValuePackContent.h"

#include "content/records/items/Item.h"
#include "shop/offers/PackItemView.h"
#include "shop/offers/ValuePackData.h"
#include "shop/tiles/CharacterTile.h"

namespace ThornwakeIsland
{

void ValuePackContent::UpdateContent(const ValuePackData& pack)
{
    Clear();
    ShowPerson(pack);
    PackItemView::Show(items, pack.PackItems(), "PackGoodsView", itemContainer);
}

void ValuePackContent::ShowPerson(const ValuePackData& pack)
{
    const Data::Person* person = pack.Person();
    tile->Object->SetActive(person);
    if (!person) return;
    model.emplace(*person);
    luggage = {};
    for (Data::Item* item : pack.Wears())
    {
        if (auto* hat = As<Data::Hat>(item)) luggage.Hat = hat;
        if (auto* tool = As<Data::Tool>(item)) luggage.Tool = tool;
    }
    model->Equipment = &luggage;
    tile->SetModel(&*model);
}

void ValuePackContent::Clear()
{
    tile->Clear();
    PackItemView::Show(items, {}, "", itemContainer);
}

}
