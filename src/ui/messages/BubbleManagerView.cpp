#include "ui/messages/BubbleManagerView.h"

#include "engine/core/Pool.h"
#include "shell/game/Game.h"
#include "ui/messages/SpeechBubble.h"

namespace ThornwakeIsland
{

using namespace Engine;

void BubbleManagerView::OnCreate()
{
    GameMember::Join(Place::Bubbles, this);
}

void BubbleManagerView::AddBubble(const std::string& text, Node* target)
{
    BubbleManagerView* layer = Game::BubbleView();
    if (!layer || !target) return;
    if (auto* bubble = Pool::Named("views").Spawn<SpeechBubble>("SpeechBubble", layer->Object)) bubble->Open(text, *target, 0.3f);
}

void BubbleManagerView::RemoveAllBubbles()
{
    if (BubbleManagerView* layer = Game::BubbleView())
        for (Node* bubble : layer->Object->Children()) bubble->Get<SpeechBubble>()->Remove();
}

}
