#pragma once

#include "engine/core/Node.h"
#include "rules/garden/GardenPop.h"

#include <functional>
#include <vector>

namespace Engine
{
class Button;
class CanvasGroup;
class Image;
class Label;
class ScrollView;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;
class GardenPopupReward;
class Poolable;
struct GardenChain;

// The note over the bed. It shows one page of a note at a time; its button turns the page, does what the page says, or closes it.
// While there is anything on it the garden waits.
class GardenPopup : public Engine::Component
{
public:
    // A button that sells what brings a lost level back.
    struct BuyButton
    {
        Engine::Button* button = nullptr;
        Engine::Label* text = nullptr;
        Engine::Label* priceText = nullptr;
        Engine::Image* resource = nullptr; // gems
    };

    Engine::CanvasGroup* canvasGroup = nullptr;
    Engine::Node* popupHead = nullptr;
    Engine::Label* popupHeadText = nullptr;
    Engine::ScrollView* popupScrollRect = nullptr;
    Engine::Image* shade = nullptr;
    Engine::Button* buttonOk = nullptr;
    Engine::Label* buttonOkText = nullptr;
    Engine::Button* buttonClose = nullptr;
    BuyButton buttonBuyMoves, buttonBuyBomb;

    void Init(GameGarden& controller);
    void Destroy();

    // The card is one that the player has won, or null. `whenClosed` runs once, when the note has gone.
    void AddContent(const GardenPop& note, Engine::Node* card, std::function<void()> whenClosed);
    void Show();
    void Hide();
    bool TryClose(); // as its X does; false when it has none, or can't be left now
    void ShowShade();
    void HideShade();
    void ClearCloseCallback() { callbackClose = {}; }
    bool HasContent() const { return !items.empty(); }

    void OnOkClick();

private:
    using Content = std::vector<GardenPopContent>::const_iterator;
    void ShowPage(Content from);
    bool Add(Content element); // false ends the page
    void EndPage(Content element);
    void ShowTitle(const std::string& text);
    void ShowOk(const std::string& text);
    void AddText(const std::string& text);
    void AddChain(const GardenChain& chain);
    void AddGrowing(const GardenChain& chain);
    void AddRecipes(const std::string& format);
    void AddLevelStart();
    void AddReward(const std::string& button);
    void Leave(const std::string& story);
    void Offer(BuyButton& offer, int owned, int price, int ofGems, int ofOwn);
    void Fit();
    void ClearItems();
    template<class T> T* AddPrefab(std::string_view key);

    GameGarden* garden = nullptr;
    GardenPop content;
    GardenPopupReward* wonCard = nullptr; // on this page
    std::vector<Poolable*> items;
    std::function<void()> callback, callbackClose; // of the button on this page; of the whole note
    Engine::Node* data = nullptr;
    bool isHiding = false;
};

}
