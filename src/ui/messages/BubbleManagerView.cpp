#include "ui/messages/BubbleManagerView.h"

#include "engine/core/Pool.h"
#include "ui/messages/SpeechBubble.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

void BubbleManagerView::OnCreate()
{
    GameMember::Join(Place::Bubbles, this);
}

void BubbleManagerView::AddBubble(const std::string& text, Node* target)
{
    BubbleManagerView* layer = GameMember::Find<BubbleManagerView>();
    if (!layer || !target) return;
    if (auto* bubble = Pool::Named("views").Spawn<SpeechBubble>("SpeechBubble", layer->Object)) bubble->Open(text, *target, 0.3f);
}

void BubbleManagerView::RemoveAllBubbles()
{
    if (BubbleManagerView* layer = GameMember::Find<BubbleManagerView>())
        for (Node* bubble : layer->Object->Children()) bubble->Get<SpeechBubble>()->Remove();
}

}
