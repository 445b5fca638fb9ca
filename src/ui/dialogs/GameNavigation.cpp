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

// The bottom of the stack comes first. Sheets lie above all others, also above those that open later.
static std::vector<Ref<Node>> list, sheets;

static void DropDestroyed()
{
    for (auto* views : {&list, &sheets}) std::erase_if(*views, [](const Ref<Node>& view) { return !view; });
}

void Add(Node* view)
{
    if (view && std::ranges::find(list, view) == list.end()) list.emplace_back(view);
}

void AddSheet(Node* view)
{
    sheets.emplace_back(view);
}

void Remove(Node* view)
{
    std::erase(list, view);
    std::erase(sheets, view);
}

int Count()
{
    DropDestroyed();
    return int(list.size() + sheets.size());
}

Node* Highest()
{
    DropDestroyed();
    const auto& highest = sheets.empty() ? list : sheets;
    return highest.empty() ? nullptr : highest.back().Get();
}

void Back(Node* view)
{
    onBack.Raise(view ? view : Highest());
}

void Blocked()
{
    constexpr int OneMoment = 643;
    ToastView::AddToastMessage(Localization::Get(OneMoment));
}

void CloseSheets()
{
    for (const Ref<Node>& sheet : std::vector(sheets))
        if (sheet) Back(sheet.Get());
}

void Unload()
{
    list.clear();
    sheets.clear();
}

void Destroy()
{
    Unload();
    onBack.Clear();
}

}
