#pragma once

#include "shop/rewards/ParadropData.h"
#include "ui/dialogs/DialogView.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

// Shows the crate that came with a postcard. Closing it takes what is inside; until then the game remembers the
// crate, and shows it again at the next start. When another one comes meanwhile, the first is unpacked at once.
class RewardView : public DialogView
{
public:
    static inline Engine::Ref<RewardView> instance;

    // Set by the scene.
    Engine::Image* icon = nullptr;
    Engine::Label* amount = nullptr;

    // Brings the crate that a gift describes. A gift that makes no sense brings nothing.
    static void Paradrop(const std::string& gift);

    void Hide() override;
    void OnCreate() override;

private:
    static std::optional<ParadropData> Waiting(); // what the game remembers
    static void Claim();
    void ShowWaiting();
    Engine::Routine ShowInTurn(); // when nothing else is open
    void Forget();

    Engine::RoutineHandle coming;
};

}
