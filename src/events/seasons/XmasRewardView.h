#pragma once

#include "ui/dialogs/DialogView.h"
#include "ui/widgets/SingleTaps.h"

#include <array>

namespace Engine
{
class Button;
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{
namespace Data
{
class Person;
class ShopItem;
}

class CharacterTile;

// Hires one elf after the other, for socks. It tells how many socks there are, and how many more each elf finds.
class XmasRewardView : public DialogView
{
public:
    static inline Engine::Ref<XmasRewardView> instance;

    // Set by the scene.
    Engine::Label *normalSockCount = nullptr, *goldenSockCount = nullptr;
    CharacterTile *previous = nullptr, *current = nullptr; // the elf who came last, and the one who could come next
    Engine::Node* previousCard = nullptr;
    Engine::Node* skills = nullptr;             // between the two cards
    std::array<Engine::Label*, 4> skillTexts{}; // exploring, foraging, building, fighting
    Engine::Label *prevGainsText = nullptr, *currGainsText = nullptr;
    Engine::Label* timerDescription = nullptr; // what the last one has told the next
    Engine::Label *priceText = nullptr, *packText = nullptr;
    Engine::Image *buyImage = nullptr, *packImage = nullptr; // the one to press next is honey-coloured
    Engine::Sprite *leads = nullptr, *waits = nullptr;

    void Show() override; // does nothing while Christmas isn't on
    void Open();
    void OnBuyClick();
    void ShowBuyPack();
    void OnShadeClick() override {} // players compare prices, and hit the shade

    void OnCreate() override;

protected:
    void OnHideEnd() override;

private:
    Engine::Routine Count();
    void Refresh();
    void ShowOffer(const Data::ShopItem& item);

    const Data::ShopItem* currentShopItem = nullptr;
    SingleTaps hires{0.5}; // the next elf stands there at once, where the finger still is
    Engine::RoutineHandle counting;
};

}
