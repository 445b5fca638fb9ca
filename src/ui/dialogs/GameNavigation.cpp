#include "ui/dialogs/GameNavigation.h"

#include "content/language/Localization.h"
#include "engine/core/Node.h"
#include "ui/messages/ToastView.h"

#include <algorithm>
#include <vector>

namespace ThornwakeIsland::GameNavigation
{

using namespace Engine;

Event<Node*> onBack;

// The bottom of the stack comes first.
static std::vector<Ref<Node>> list;

static void DropDestroyed()
{
    std::erase_if(list, [](const Ref<Node>& view) { return !view; });
}

void Add(Node* view)
{
    if (view && std::ranges::find(list, view) == list.end()) list.emplace_back(view);
}

void Remove(Node* view)
{
    std::erase(list, view);
}

int Count()
{
    DropDestroyed();
    return int(list.size());
}

void Back(Node* view)
{
    DropDestroyed();
    if (!view && !list.empty()) view = list.back().Get();
    onBack.Raise(view);
}

void Blocked()
{
    constexpr int OneMoment = 643;
    ToastView::AddToastMessage(Localization::Get(OneMoment));
}

void Unload()
{
    list.clear();
}

void Destroy()
{
    Unload();
    onBack.Clear();
}

}
