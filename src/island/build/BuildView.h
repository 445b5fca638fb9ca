#pragma once

#include "content/records/places/Build.h"
#include "engine/core/Heap.h"
#include "engine/input/Handlers.h"
#include "rules/shop/MissingManager.h"
#include "ui/views/LocationViews.h"
#include "ui/widgets/CardTaps.h"
#include "ui/widgets/FirstSight.h"

namespace Engine
{
class Button;
class Particles;
class Toggle;
}

namespace ThornwakeIsland
{

class AmountStatView;
class LocationPartsView;
class PeopleStatView;
class RushStatView;
class TimeStatView;

// The card of a building that can still be built. A press chooses it, and a quick tap closes the dial, too. It also sells the
// building at once: pearls and medicine for what they cost, everything else for gems. While nothing is for sale, or the
// player asks, the card describes the building.
class BuildView : public DialLocationView<Data::Build>,
                  public Engine::PressHandler,
                  public Engine::ClickHandler,
                  public Engine::IHeapItem<BuildView>
{
public:
    // Set by the template.
    Engine::Node* face = nullptr; // all that is seen
    Engine::Node* selectorImage = nullptr;
    Engine::Node* costsContainer = nullptr;
    Engine::Node* costTitle = nullptr;
    Engine::Node* statsArea = nullptr; // all figures; the medal takes their place when the building is finished
    Engine::Node* medal = nullptr;
    Engine::Node* tagContainer = nullptr; // where the dial marks it as new
    Engine::Label* descriptionText = nullptr;
    Engine::Toggle* toggle = nullptr; // whether to describe it
    Engine::Image* toggleImage = nullptr;
    Engine::Sprite* toggleOffSprite = nullptr; // what toggleImage shows while the building is described
    Engine::Button* buyNow = nullptr;
    Engine::Label *buyNowText = nullptr, *buyNowPrice = nullptr;
    Engine::Sprite *buyGemSprite = nullptr, *buyResourceSprite = nullptr;
    Engine::Rgba gemColor, resourcesColor; // of the words on these
    PeopleStatView* peopleStatView = nullptr;
    LocationPartsView* partsView = nullptr;
    Engine::Particles *rushParticleSystem = nullptr, *rushEndParticleSystem = nullptr; // while the time runs down, and then

    void SetSeen(bool seen); // a card out of sight is neither drawn nor kept up to date
    void NewEffect();        // shows that its price has changed

    int CompareTo(const BuildView& other) const override; // by their places within a category; of two equal ones, either is greater

    void OnCreate() override;
    void OnEnable() override { price.Begin(); } // the list slides in below the finger that has opened it
    void OnLateFrame() override { taps.Follow(*Object); }
    void OnPointerDown(Engine::PointerEvent& finger) override;
    void OnPointerUp(Engine::PointerEvent& finger) override;
    void OnPointerLost(Engine::PointerEvent& finger) override { OnPointerUp(finger); }
    void OnPointerClick(Engine::PointerEvent&) override;

    void Init() override;
    void Refresh() override;
    void Clear() override;

protected:
    void OnModelChange() override;

private:
    bool IsConsumable() const { return !model->Generated.IsEmpty(); }

    void ShowWords();
    void ShowWork();
    void ShowOffer();
    void ShowDescription();
    void OnToggleView(bool isOn);

    // The button that sells the building. Players may have to buy gems first, or to think about it.
    // Later makes a callback for that: it goes on with a step if the card still shows the same building.
    using Step = void (BuildView::*)();
    std::function<void()> Later(Step step);
    void OnBuyNow();
    void BuyPotion();
    void BuyBuilding();
    std::function<int()> PriceNow(); // of finishing this building at once, for a question that stays open; 0 when it stands
    void Commit();
    void OfferMissing(const MissingManager::Info& info, Step then);
    void Finish();
    void RushEnded();

    AmountStatView* amountStatView = nullptr;
    TimeStatView* timeStatView = nullptr;
    RushStatView* rushButton = nullptr;
    bool canBuy = false;
    CardTaps taps;
    FirstSight price; // the next pearl stands there at once
};

}
