#include "hunt/CollectionView.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/layout/GridLayout.h"
#include "engine/letters/Label.h"
#include "hunt/HuntManager.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace ThornwakeIsland
{

using namespace Engine;

void CollectableView::SetContent(const Logic::EnemySpawn& enemy, int killCount)
{
    const auto* person = Data::Collection::GetObject<Data::Person>(enemy.Id);
    bool isMet = killCount > 0;
    for (Image* image : {shadowImage, mainImage})
    {
        image->Picture = Data::Collection::GetIcon(enemy.Id);
        image->SetNativeSize();
    }
    shadowImage->Object->SetActive(!isMet);
    mainImage->Object->SetActive(isMet);
    nameText->SetText(person && person->DescriptionInfo ? person->DescriptionInfo->Title.Or("") : "");
    nameText->Color = isMet ? metColor : unknownColor;
    flagContainer->SetActive(isMet);
    countText->SetText("×" + std::to_string(killCount));
}

void CollectionView::Init()
{
    HuntManager::onStateChange.RemoveAll(this);
    HuntManager::onStateChange.Add(this, &CollectionView::OnStateChange);
    OnStateChange(HuntManager::GetState());
}

void CollectionView::Clear()
{
    HuntManager::onStateChange.RemoveAll(this);
    for (CollectableView* each : collectables) Pool::Named("views").Return(each->Object);
    collectables.clear();
    shown.clear();
}

void CollectionView::Refresh()
{
    shown.clear(); // names follow the language
    OnStateChange(HuntManager::GetState());
}

// This is called every second, and mostly nothing has changed.
void CollectionView::OnStateChange(const Logic::HuntState& state)
{
    constexpr int Visits = 11616;
    if (!state.Settings || !state.Data || !face->IsActive()) return;
    const std::vector<Logic::EnemySpawn>& all = state.Settings->AllEnemies();
    const std::vector<int>& kills = state.Data->KillCount;
    std::vector<int> counts;
    for (const Logic::EnemySpawn& enemy : all)
        counts.push_back(enemy.Uid >= 0 && size_t(enemy.Uid) < kills.size() ? kills[size_t(enemy.Uid)] : 0);
    if (counts == shown) return;
    shown = std::move(counts);
    while (collectables.size() < all.size())
        collectables.push_back(Pool::Named("views").Spawn<CollectableView>("CollectableView", container->Object));
    OnResize();
    for (size_t i = 0; i < all.size(); ++i) collectables[i]->SetContent(all[i], shown[i]);
    const int visits = std::accumulate(shown.begin(), shown.end(), 0);
    collectionTitle->SetText(Localization::Get(Visits) + (visits ? ": " + DisplayUtil::ToStringWhole(float(visits)) : ""));
}

// As many householders to a row as there is room for, and together they fill it. The book is as high as its rows.
void CollectionView::OnResize()
{
    constexpr float Narrowest = 63;
    Vec2 room = container->Object->Size();
    float columns = std::max(std::floor(room.X / Narrowest), 1.0f);
    container->CellSize.X = std::floor(room.X / columns);
    float rows = std::ceil(float(collectables.size()) / columns);
    if (rows > 0) Object->SetSize(Object->Size() + Vec2{0, rows * container->CellSize.Y - room.Y});
}

}
