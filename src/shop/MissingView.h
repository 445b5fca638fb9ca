#pragma once

#include "rules/shop/MissingManager.h"
#include "ui/dialogs/DialogView.h"
#include "ui/widgets/FirstSight.h"

#include <vector>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

class MissingItemView;

// Shows what a price lacks, and sells it: for gems, or the gems first when they are short. It closes when everything is there.
class MissingView : public DialogView
{
public:
    static inline Engine::Ref<MissingView> instance;

    Engine::Node* itemsContainter = nullptr;
    Engine::Node* placeView = nullptr; // the place or the person that it is for, above the items; hidden when it is neither
    Engine::Image* placeImage = nullptr;
    Engine::Label *placeName = nullptr, *placeText = nullptr;
    Engine::Node *foot = nullptr, *remark = nullptr; // the button; and below it the remark that somebody is out gathering
    Engine::Label* buttonText = nullptr;
    Engine::Image* buttonImage = nullptr;
    Engine::Sprite *payButtonSprite = nullptr, *buyGemsSprite = nullptr;
    Engine::Rgba payTextColor, buyGemsTextColor;

    // Does nothing when what is missing can't be bought.
    static void Show(const MissingManager::Info& info);
    static void Close(); // if it is open

    void Purchase();

    void Hide() override;
    void OnCreate() override;
    void OnFrame() override;

protected:
    using DialogView::Show;
    void OnHideEnd() override;

private:
    float Height() const;
    void OnChange(MissingInfo& info);
    void ShowPlace();
    void ShowRemark();
    void AddItems();
    void AddItem(const MissingItem& item, int price);
    void ClearItems();
    void ShowPrice();

    MissingManager::Info currentInfo;
    std::vector<MissingItemView*> viewList;
    FirstSight offer; // it may come where a price was tapped
};

}
