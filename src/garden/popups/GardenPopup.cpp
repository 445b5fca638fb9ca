#include "garden/popups/GardenPopup.h"

#include "content/language/Localization.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/Layout.h"
#include "engine/letters/Label.h"
#include "garden/GameGarden.h"
#include "garden/board/pool/Pooler.h"
#include "garden/cards/CardViews.h"
#include "garden/popups/GardenPopupButton.h"
#include "garden/popups/GardenPopupImage.h"
#include "garden/popups/GardenPopupLevelStart.h"
#include "garden/popups/GardenPopupReward.h"
#include "garden/popups/GardenPopupScore.h"
#include "garden/popups/GardenPopupText.h"
#include "garden/popups/GardenPopupTileIcon.h"
#include "garden/popups/GardenPopupTileIcons.h"
#include "rules/garden/GardenHelper.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

// ---- Opening and closing ----

void GardenPopup::Init(GameGarden& controller)
{
    garden = &controller;
    Object->SetActive(false);
    shade->Color = {0, 0, 0, 0};
    shade->Object->SetActive(false);
}

void GardenPopup::Destroy()
{
    StopRoutines();
    ClearItems();
    Tweens::Kill(shade);
    Tweens::Kill(Object);
    callback = callbackClose = {};
    garden = nullptr;
}

void GardenPopup::AddContent(const GardenPop& note, Node* card, std::function<void()> whenClosed)
{
    content = note;
    data = card;
    callbackClose = std::move(whenClosed);
    Object->SetActive(true);
    ShowPage(content.content.begin());
}

// Beside the screen, as far as it takes.
static float Beside(const Node& note)
{
    return (note.Parent()->Size().X + note.Size().X) / 2 + 10;
}

void GardenPopup::Show()
{
    ShowShade();
    isHiding = false;
    Tweens::Kill(Object);
    Object->SetPosition({Beside(*Object), 0});
    Tweens::Move(Object, {0, 0}, 0.5f).SetEase(Ease::OutBack).SetDelay(0.3f);
}

void GardenPopup::Hide()
{
    if (isHiding || !Object->IsActive()) return;
    isHiding = true;
    canvasGroup->CatchesInput = false; // nothing is bought from a note that goes
    StopRoutines();
    Tweens::Kill(Object);
    Tweens::Move(Object, {-Beside(*Object), 0}, 0.5f)
        .SetEase(Ease::InBack)
        .OnEnd(this,
               [this]
               {
                   isHiding = false;
                   HideShade();
                   ClearItems();
                   Object->SetActive(false);
                   if (auto call = std::exchange(callbackClose, {})) call();
               });
}

bool GardenPopup::TryClose()
{
    if (isHiding || !buttonClose->Object->IsShown() || !canvasGroup->CatchesInput) return false;
    Hide();
    return true;
}

void GardenPopup::ShowShade()
{
    shade->Object->SetActive(true);
    Tweens::Kill(shade);
    Tweens::Fade(shade, 0.7f, 0.2f);
}

void GardenPopup::HideShade()
{
    Tweens::Kill(shade);
    Tweens::Fade(shade, 0, 0.2f).OnEnd(this, [this] { shade->Object->SetActive(false); });
}

void GardenPopup::OnOkClick()
{
    if (auto call = callback)
        call();
    else
        Hide();
}

// ---- Pages ----

void GardenPopup::ClearItems()
{
    wonCard = nullptr;
    for (Poolable* item : std::exchange(items, {})) item->Destroy();
}

template<class T> T* GardenPopup::AddPrefab(std::string_view key)
{
    T* item = Pooler::Spawn<T>(key, popupScrollRect->Content);
    if (item) items.push_back(item);
    return item;
}

void GardenPopup::ShowPage(Content from)
{
    canvasGroup->CatchesInput = true;
    callback = {};
    ClearItems();
    popupHead->SetActive(false);
    Tweens::Kill(buttonOk->Object);
    buttonOk->Object->SetScale({1, 1});
    buttonOk->Object->SetActive(true);
    buttonClose->Object->SetActive(std::ranges::find(from, content.content.end(), "buttonStory", &GardenPopContent::type) ==
                                   content.content.end()); // nobody is to miss a story that was won
    buttonBuyMoves.button->Object->SetActive(false);
    buttonBuyBomb.button->Object->SetActive(false);
    while (from != content.content.end() && Add(from)) ++from;
    Fit();
    popupScrollRect->SetNormalized({0, 1});
}

// As high as what stands on it, whatever the language, if its author doesn't want it higher. What doesn't fit on the screen can be
// scrolled.
void GardenPopup::Fit()
{
    constexpr float Shortest = 120, Above = 30;
    const float frame = -popupScrollRect->Object->SizeDelta().Y, highest = std::max(Object->Parent()->Size().Y - 2 * Above, Shortest);
    Object->SetSize({float(content.width), highest});
    Layout::Now(*popupScrollRect->Content);
    const float wanted = popupScrollRect->Content->Size().Y + frame;
    Object->SetSize({float(content.width), std::clamp(wanted, std::clamp(float(content.height), Shortest, highest), highest)});
}

bool GardenPopup::Add(Content element)
{
    const std::string &type = element->type, &text = element->Text();
    if (type == "title") ShowTitle(text);
    if (type == "text") AddText(text);
    if (type == "image")
        if (auto* item = AddPrefab<GardenPopupImage>("GardenPopupImage")) item->Init(text, element->background, element->value == "half");
    if (type == "chain" || type == "chainAnimate")
    {
        std::optional<GardenAdditionType> seed = ReadType<GardenAdditionType>(garden->season, text);
        const GardenChain* chain = seed ? garden->growth.GetChain(*seed) : nullptr;
        if (chain) type == "chain" ? AddChain(*chain) : AddGrowing(*chain);
    }
    if (type == "recipes") AddRecipes(text);
    if (type == "levelstart") AddLevelStart();
    if (type == "reward") AddReward(text);
    if (type == "score")
        if (auto* score = AddPrefab<GardenPopupScore>("GardenPopupScore")) score->Init(*garden);
    if (type == "buttonOk")
        if (auto* item = AddPrefab<GardenPopupButton>("GardenPopupButton")) item->Init(text, [this] { Hide(); });
    if (type == "button") ShowOk(text);
    if (type == "buttonStory")
    {
        ShowOk(text);
        callback = [this, story = element->value] { Leave(story); };
    }
    const bool isLast = type == "page" || type == "buttonBuyMoves" || type == "buttonBuyBomb";
    if (isLast) EndPage(element);
    return !isLast;
}

// What follows this element waits for the button.
void GardenPopup::EndPage(Content element)
{
    constexpr int Buy = 540, Use = 714, ThrowLettuce = 44174;
    callback = [this, next = element + 1] { ShowPage(next); };
    if (element->type == "page") return ShowOk(element->Text());
    buttonOk->Object->SetActive(false);
    if (element->type == "buttonBuyMoves")
        Offer(buttonBuyMoves, garden->model->specialFiveMoves, garden->PriceOfMoves(), Buy, Use);
    else
    {
        const int clear = garden->growth.IsWinter() ? Buy : ThrowLettuce; // trees are carried away
        Offer(buttonBuyBomb, garden->model->specialBombCount, garden->PriceOfBomb(), clear, clear);
    }
}

void GardenPopup::Offer(BuyButton& offer, int owned, int price, int ofGems, int ofOwn)
{
    offer.button->Object->SetActive(true);
    offer.resource->Object->SetActive(owned == 0);
    offer.priceText->SetText(owned > 0 ? fmt::format("{}x", owned) : fmt::format("{}", price));
    offer.text->SetText(Localization::Get(owned > 0 ? ofOwn : ofGems));
}

void GardenPopup::ShowTitle(const std::string& text)
{
    popupHead->SetActive(true);
    popupHeadText->SetText(text);
}

void GardenPopup::ShowOk(const std::string& text)
{
    buttonOkText->SetText(text);
}

void GardenPopup::AddText(const std::string& text)
{
    if (auto* item = AddPrefab<GardenPopupText>("GardenPopupText")) item->textfield->SetText(text);
}

void GardenPopup::AddChain(const GardenChain& chain)
{
    if (auto* item = AddPrefab<GardenPopupTileIcons>("GardenPopupTileIcons")) item->Init(*garden, chain);
}

void GardenPopup::AddGrowing(const GardenChain& chain)
{
    if (auto* item = AddPrefab<GardenPopupTileIcon>("GardenPopupTileIcon")) item->Init(garden->growth, chain);
}

// Everything that the player knows how to grow.
void GardenPopup::AddRecipes(const std::string& format)
{
    for (const GardenChain& chain : garden->growth.chains)
    {
        if (!garden->IsKnown(&chain.addition) || (garden->growth.IsWinter() && chain.states[0]->id.starts_with('C'))) continue;
        AddText(Localization::Fill(format, {chain.Name()}));
        AddChain(chain);
    }
}

void GardenPopup::AddLevelStart()
{
    constexpr int LevelCaption = 536;
    const GardenModel& model = *garden->model;
    std::string level = fmt::format("{}", model.level->level);
    if (garden->growth.IsWinter()) level = fmt::format("{}", model.LevelInGroup());
    if (!model.level->groupId.empty()) level += fmt::format(" / {}", model.TotalLevelsInGroup());
    ShowTitle(fmt::format("{} {}", Localization::Get(LevelCaption), level));
    if (auto* goals = AddPrefab<GardenPopupLevelStart>("GardenPopupLevelStart")) goals->AddGoals(*garden);
    if (auto* reward = AddPrefab<GardenPopupLevelStart>("GardenPopupLevelStart")) reward->AddReward(*garden);
}

// The card with a line about it. The button comes when the card has landed.
void GardenPopup::AddReward(const std::string& button)
{
    wonCard = AddPrefab<GardenPopupReward>("GardenPopupReward");
    if (!wonCard) return;
    wonCard->Init(*garden, data);
    const GardenReward& won = garden->model->level->reward;
    if (data) AddText(CardViews::LineOf(Logic::GardenHelper::GetCard(won.type, won.rarity)));
    ShowOk(button);
    callback = [this] { Leave({}); };
    if (!data) return;
    buttonOk->Object->SetScale({0, 0});
    Tweens::Scale(buttonOk->Object, {1, 1}, 0.3f).SetEase(Ease::OutBack).SetDelay(GardenPopupReward::Landed);
}

// First the card flies to the header, then the note goes, and a story may begin.
void GardenPopup::Leave(const std::string& story)
{
    auto go = [this, story]
    {
        if (!story.empty()) garden->TriggerStory(story);
        Hide();
    };
    if (!wonCard) return go();
    canvasGroup->CatchesInput = false; // once
    wonCard->Animate(go);
}

}
