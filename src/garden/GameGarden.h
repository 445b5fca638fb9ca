#pragma once

#include "engine/core/Event.h"
#include "garden/GardenController.h"
#include "ui/widgets/SingleTaps.h"

#include <functional>
#include <optional>
#include <string>

namespace Engine
{
class Button;
class Image;
}

namespace ThornwakeIsland::Gardens
{

class GardenButton;
class GardenHand;
class GardenHeader;
class GardenPopup;

// Help that the player wants to buy. Ask isWanted before any gems are taken: by then the level may be over, or the garden closed.
struct GardenPurchase
{
    int amount = 0;
    std::string item, context;
    std::function<bool()> isWanted;
    std::function<void(bool isPaid)> callback;
};

// A garden from its first note to its last harvest: it opens a level, sells help, ends the level, pays for it and opens the next
// one. It knows nothing of the island. GardenHost, which opens it, listens to its events, and keeps what GetSaveGame answers.
class GameGarden : public GardenController
{
public:
    // ---- Set by the scene ----
    Season season = Season::Summer;
    Engine::Image* background = nullptr;
    GardenHeader* header = nullptr;
    Engine::Node* panel = nullptr; // with the buttons; it and the header slide in with the first level
    GardenPopup* popup = nullptr;
    Engine::Button* buttonPack = nullptr;
    GardenButton *buttonDiscard = nullptr, *buttonShovel = nullptr, *buttonMoves = nullptr; // summer has all three, winter only the first …
    GardenButton *buttonSun = nullptr, *buttonRain = nullptr;                               // … and these two

    // ---- What it asks for ----
    using RewardCallback = std::function<void(Engine::Node* view)>; // takes the card that is shown; may be null
    Engine::Event<> OnClose;
    Engine::Event<> OnPackEvent;
    Engine::Event<GardenRewardType, GardenRewardRarity, const RewardCallback&> OnReward; // to be given at once
    Engine::Event<Engine::Node*> OnRewardDestroy;                                        // the card has been seen
    Engine::Event<const GardenPurchase&> OnSpendGems;
    Engine::Event<const std::string&> OnStory;
    Engine::Event<> OnCageUnlock, OnCharactersUnlock;
    Engine::Event<bool> OnLevelCompleted; // the next level is there; or, with true, a winter garden's last one is done

    // ---- For GardenHost ----
    // A summer garden without a saved game goes on where this device remembers it, or begins anew. The group is that of a story's levels.
    void Init(std::optional<GardenSaveGame> save, const std::string& groupId = {});
    void Stop(); // it is closing: what is still on its way has been saved, and nothing begins any more
    void Destroy();

    std::optional<GardenSaveGame> GetSaveGame() const; // none while no level is there
    void SaveLocal() const;
    void AddSpecials(const GardenSaveGame& gift); // boosters
    bool IsBusy() const;                          // a note is open, or a level is being won: it can't be closed now

    // ---- For its notes ----
    bool HasPopup(std::string_view id) const { return model && model->popups.contains(id); }
    void AddPopup(std::string_view id, Engine::Node* data = nullptr, std::function<void()> whenClosed = {});
    void TriggerStory(const std::string& id);
    void DestroyRewardView(Engine::Node* view);
    void SpecialBuyMovesEnd();
    void SpecialBuyBombEnd();

    // What five moves, and a clean bed, cost in gems.
    int PriceOfMoves() const;
    int PriceOfBomb() const;

    // ---- For its buttons ----
    void OnCloseClick();
    void OnHelp() { AddPopup("help"); }
    void OnPack() { OnPackEvent.Raise(); }
    void SpecialBuyDiscard();
    void SpecialBuyShovel(); // summer: lettuce for the snails
    void SpecialBuyMoves();
    void SpecialBuySun(); // winter
    void SpecialBuyRain();

    bool IsUnlockled(GardenFeature feature) const;

    // ---- For developers ----
    bool noIntro = false; // levels begin without a note
    void Interrupt();     // whatever goes on here ends, and its note goes: another level is about to begin
    void LoadGame(const GardenSaveGame& save);
    Engine::Routine LoadLevelData(std::string url, bool reload); // takes newer levels from there; with `reload` this one begins anew

    // ---- For the bed ----
    IBlinkable* GetProduceTarget(GardenProduceType produce) override;
    void EndGame(EndGameType type) override;
    void TryCancelAllHighlights() override;
    void TryHighlightingSpecials() override;
    void TryHighlightingUseStorage() override;
    void TryHighlightingDragToStorage() override;
    void AnimateHand(Engine::Node& from, Engine::Node& to) override;
    void RemoveHand() override;

private:
    Engine::Routine Start(std::optional<GardenSaveGame> save, std::string groupId);
    void Connect();
    void Begin(int levelId);
    const char* NameOfGame() const;

    void OnLevelUpdate();
    Engine::Routine Introduce();
    void Teach();
    void OnTileDrop();
    void Park();
    void SlideIn();

    void Buy(int price, const char* item, int* owned, std::function<void()> apply);
    void BuyMoves(const char* item);
    void BuyBomb(const char* item);
    void UpdateSpecialButtons();
    void Resume();
    Engine::Routine CheckSoon();

    Engine::Routine End(EndGameType type);
    void Win();
    std::string WinNote() const;
    void ShowReward(Engine::Node* card);
    void Complete();
    void ReportEnd(std::string_view outcome) const;

    void Hint(Engine::Node* from, Engine::Node* to);
    Engine::Routine HintSoon(Engine::Ref<Engine::Node> from, Engine::Ref<Engine::Node> to);

    Engine::Vec2 headerHome, panelHome;
    GardenHand* hand = nullptr;
    Engine::Node* fingerPlace = nullptr; // where the hand leads to
    bool isHint = false;                 // the hand is a hint, and not the first level's lesson
    Engine::RoutineHandle hinting;
    bool isWinning = false, isLost = false, isClosing = false;
    SingleTaps moveTaps{0.7}, pieceTaps{0.5}; // who looks for a piece taps as soon as they have seen the last one
};

}
