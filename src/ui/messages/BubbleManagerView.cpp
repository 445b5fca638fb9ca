#include "ui/messages/BubbleManagerView.h"

#include "engine/core/Pool.h"
#include "ui/messages/SpeechBubble.h"

namespace ThornwakeIsland
{

using namespace Engine;

void BubbleManagerView::AddBubble(const std::string& text, Node* target)
{
    if (!instance || !target) return;
    if (auto* bubble = Pool::Named("views").Spawn<SpeechBubble>("SpeechBubble", instance->Object)) bubble->Open(text, *target, 0.3f);
}

void BubbleManagerView::RemoveAllBubbles()
{
    if (!instance) return;
    for (Node* bubble : instance->Object->Children()) bubble->Get<SpeechBubble>()->Remove();
}

}
