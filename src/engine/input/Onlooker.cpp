#include "engine/input/Onlooker.h"

#include "engine/core/Stage.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/Screen.h"
#include "engine/letters/Label.h"

#include <fmt/format.h>
#include <stdexcept>
#include <typeinfo>

namespace Engine
{

static Rect Around(const Transform& toPixels, Rect area)
{
    Vec2 corners[] = {area.Min(), {area.X, area.Max().Y}, area.Max(), {area.Max().X, area.Y}};
    Vec2 low = toPixels(corners[0]), high = low;
    for (Vec2 corner : corners)
    {
        Vec2 at = toPixels(corner);
        low = {std::min(low.X, at.X), std::min(low.Y, at.Y)};
        high = {std::max(high.X, at.X), std::max(high.Y, at.Y)};
    }
    return Rect::Between(low, high);
}

static Rect Common(Rect a, Rect b)
{
    Vec2 low{std::max(a.X, b.X), std::max(a.Y, b.Y)}, high{std::min(a.Max().X, b.Max().X), std::min(a.Max().Y, b.Max().Y)};
    return Rect::Between(low, {std::max(low.X, high.X), std::max(low.Y, high.Y)});
}

static bool ShowsSomething(const Graphic& graphic)
{
    if (auto* label = dynamic_cast<const Label*>(&graphic); label && label->Content().empty()) return false;
    return graphic.Color.A > 0 && typeid(graphic) != typeid(Graphic);
}

Onlooker::Onlooker()
{
    sight.Look();
    Vec2 size = Screen::PixelSize();
    Transform toPixels{{size.X / 2, 0}, {0, -size.Y / 2}, size / 2};
    for (const Sight::Item& item : sight.Items())
    {
        if (item.Alpha <= 0 || !ShowsSomething(*item.What)) continue;
        Transform view = toPixels * sight.Views()[item.View].FromWorld;
        Rect area = Common(Around(view * item.ToWorld, item.What->Object->LocalRect()), {0, 0, size.X, size.Y});
        for (int i = item.Clip; i >= 0; i = sight.Clips()[i].Around)
            area = Common(area, Around(view * sight.Clips()[i].ToWorld, sight.Clips()[i].Area));
        if (area.Width <= 0 || area.Height <= 0) continue;
        for (const Node* node = item.What->Object; node; node = node->Parent())
        {
            auto [place, isNew] = seen.try_emplace(node, area);
            Rect& all = place->second;
            Vec2 low{std::min(all.X, area.X), std::min(all.Y, area.Y)};
            if (!isNew) all = Rect::Between(low, {std::max(all.Max().X, area.Max().X), std::max(all.Max().Y, area.Max().Y)});
        }
    }
}

// ---- By name ----

static bool IsAt(const Node* node, std::string_view path)
{
    for (;;)
    {
        size_t slash = path.rfind('/');
        if (!node || node->Name != path.substr(slash + 1)) return false;
        if (slash == path.npos) return true;
        path = path.substr(0, slash);
        node = node->Parent();
    }
}

template<class Test> Node* Onlooker::First(const Node& node, const Test& test) const
{
    if (!Sees(node)) return nullptr;
    if (test(node)) return const_cast<Node*>(&node);
    for (Node* child : node.LiveChildren())
        if (Node* found = First(*child, test)) return found;
    return nullptr;
}

template<class Test> Node* Onlooker::First(const Test& test) const
{
    for (Node* root : Stage::Current()->Roots())
        if (Node* found = First(*root, test)) return found;
    return nullptr;
}

Node* Onlooker::Find(std::string_view name) const
{
    if (Node* node = First([&](const Node& n) { return IsAt(&n, name); })) return node;
    auto says = [&](const Node& n)
    {
        auto* label = n.Get<Label>();
        return label && label->Plain() == name;
    };
    if (Node* node = First(says)) return node;

    std::string_view kind = name.substr(0, name.find(' ')), which = name.substr(std::min(kind.size() + 1, name.size()));
    auto isThatOne = [&](const Node& n) { return n.Name == kind && (n.Find(which) || TextOf(n).find(which) != std::string::npos); };
    if (!which.empty())
        if (Node* node = First(isThatOne)) return node;
    return Stage::Current()->Find(name);
}

bool Onlooker::Sees(std::string_view name) const
{
    Node* node = Find(name);
    return node && Sees(*node);
}

// ---- What it says ----

std::string Onlooker::TextOf(const Node& node) const
{
    std::string text;
    for (Label* label : node.AllBelow<Label>())
        if (Sees(*label->Object)) text += (text.empty() ? "" : " ") + label->Plain();
    return text;
}

void Onlooker::List(const Node& node, int depth, std::string& tree) const
{
    auto found = seen.find(&node);
    if (found == seen.end()) return;
    Rect area = found->second;
    tree += fmt::format("{:{}}{}  {:.0f},{:.0f} {:.0f}x{:.0f}", "", depth * 2, node.Name, area.X, area.Y, area.Width, area.Height);
    if (auto* label = node.Get<Label>()) tree += "  \"" + label->Plain() + '"';
    tree += '\n';
    for (Node* child : node.LiveChildren()) List(*child, depth + 1, tree);
}

std::string Onlooker::Tree() const
{
    std::string tree;
    for (Node* root : Stage::Current()->Roots()) List(*root, 0, tree);
    return tree;
}

// ---- For a finger ----

static bool IsAtOrBelow(const Node* node, const Node* top)
{
    while (node && node != top) node = node->Parent();
    return node;
}

Vec2 Onlooker::Middle(const Node& node) const
{
    auto& items = sight.Items();
    auto shown = std::ranges::find_if(items, [&](const Sight::Item& item) { return IsAtOrBelow(item.What->Object, &node); });
    if (shown == items.end()) throw std::runtime_error(node.Name + " isn't shown");
    Vec2 middle = sight.Views()[shown->View].FromWorld(node.ToWorld(node.LocalRect().Center()));
    return (middle + Vec2{1, 1}) * 0.5f * Screen::PixelSize();
}

Vec2 Onlooker::Reach(const Node& node) const
{
    Vec2 place = Middle(node), size = Screen::PixelSize();
    if (!Rect{0, 0, size.X, size.Y}.Contains(place)) throw std::runtime_error(node.Name + " is outside the screen");
    Graphic* top = Sight::Under(place).What;
    if (top && !IsAtOrBelow(top->Object, &node) && Pointers::ClickedThrough(*top->Object) != Pointers::ClickedThrough(node))
        throw std::runtime_error(node.Name + " is covered by " + top->Object->Name);
    return place;
}

}
