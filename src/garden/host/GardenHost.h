#pragma once

#include "rules/garden/GardenSaveGame.h"
#include "rules/garden/GardenTypes.h"
#include "ui/device/AudioUtil.h"
#include "ui/dialogs/DialogView.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Engine
{
class Record;
}

namespace ThornwakeIsland
{

namespace Gardens
{
class GameGarden;
struct GardenPurchase;
}

// Stands between a garden and the island. It slides in with a garden of its own, answers what that asks for, keeps its progress,
// and brings home what was won. Each time it opens, the garden begins where it was left.
class GardenHost : public DialogView
{
public:
    Gardens::GameGarden& (*build)(Engine::Node& parent, Gardens::Season season) = nullptr; // set by the scene

    void Show() override;
    void Hide() override;
    void Unload() override;
    void OnCreate() override;
    void OnShadeClick() override {}

    Gardens::GameGarden* Opened() const { return game; } // null while there is none

protected:
    // What differs between the two gardens.
    struct Kind
    {
        Gardens::Season Season;
        AudioUtil::MusicLocation Music;
        const char* AdContext;
    };
    explicit GardenHost(const Kind& kind) : kind(kind) {}

    virtual void Start() = 0; // the garden goes on where it was left
    virtual void Leave() = 0; // the player leaves the garden
    virtual void OnLevelCompleted(bool isLast) = 0;

    std::optional<std::string> Progress() const; // of the garden that is open
    void ShowAd() const;

    void OnNavigation(Engine::Node* view) override;
    void OnHideEnd() override;

    const Kind kind;
    Gardens::GameGarden* game = nullptr;

private:
    Engine::Routine Open();
    void Listen();
    void Close();
    void Slide(float to, void (GardenHost::*whenThere)());

    void OnReward(Gardens::GardenRewardType type, Gardens::GardenRewardRarity rarity, const std::function<void(Engine::Node*)>& show);
    void OnRewardDestroy(Engine::Node* card);
    void OnSpendGems(const Gardens::GardenPurchase& purchase);
    void OnStory(const std::string& storyId);
    void OnCageUnlock();
    void OnEssenceUnlock();
    void AnimateRewards();

    std::vector<Engine::Record*> rewards; // since it was opened
    Engine::RoutineHandle opening;
    bool showBirdCagePopup = false;
};

}
