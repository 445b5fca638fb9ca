#include "engine/draw/Sight.h"

#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/Screen.h"

namespace Engine
{

static constexpr int Unseen = -1; // the view of a canvas that nobody looks at now

void Sight::Look(Camera* camera)
{
    only = camera;
    items.clear();
    found.clear();
    clips.clear();
    views.clear();
    sheets.clear();
    runs.clear();
    Node* subject = only ? only->Subject : nullptr;
    sheets.push_back({SortLayer::Normal, 0, ViewOf(subject ? only : nullptr)});
    Frame world;
    world.Sheet = 0;
    world.Size = Screen::DesignSize();
    if (subject)
        Walk(*subject, subject->Parent() ? FrameOf(*subject->Parent()) : world);
    else
        for (const Node* root : Stage::Current()->Roots()) Walk(*root, world);

    std::sort(runs.begin(), runs.end(),
              [this](const Run& a, const Run& b)
              {
                  const Sheet &x = sheets[a.Sheet], &y = sheets[b.Sheet];
                  return std::tuple(x.Layer, x.Order, a.First) < std::tuple(y.Layer, y.Order, b.First);
              });
    for (const Run& run : runs) items.insert(items.end(), found.begin() + run.First, found.begin() + run.First + run.Count);
}

Sight::Frame Sight::FrameOf(const Node& node)
{
    Frame frame;
    frame.Sheet = 0;
    Vec2 at = node.WorldPosition();
    frame.ToWorld = {node.ToWorld({1, 0}) - at, node.ToWorld({0, 1}) - at, at};
    frame.Size = node.Size();
    frame.Pivot = node.Pivot();
    return frame;
}

int Sight::ViewOf(Camera* camera)
{
    if (!camera) camera = Camera::Main();
    bool sees = !camera ? !only : only ? camera == only : camera->Enabled() && camera->Object->IsShown() && !camera->Target;
    if (!sees) return Unseen;
    for (size_t i = 0; i < views.size(); ++i)
        if (views[i].By == camera) return int(i);
    views.push_back({camera, Camera::View(camera)});
    return int(views.size()) - 1;
}

void Sight::Walk(const Node& node, const Frame& around)
{
    if (!node.active || node.scale.X == 0 || node.scale.Y == 0) return;

    Frame here = around;
    Vec2 span = node.anchorMax - node.anchorMin;
    Vec2 anchor = node.parent ? (node.anchorMin + span * node.pivot - around.Pivot) * around.Size : Vec2{};
    here.Size = around.Size * span + node.sizeDelta;
    here.Pivot = node.pivot;
    here.ToWorld =
        around.ToWorld * Transform{Turned({node.scale.X, 0}, node.angle), Turned({0, node.scale.Y}, node.angle), node.position + anchor};
    Rect area{-here.Pivot.X * here.Size.X, -here.Pivot.Y * here.Size.Y, here.Size.X, here.Size.Y};

    bool isMask = false;
    for (const auto& component : node.components) switch (component->Enabled() ? Visual::KindOf(*component) : VisualKind::None)
        {
        case VisualKind::Canvas:
        {
            const Canvas& canvas = static_cast<const Canvas&>(*component);
            Sheet sheet = sheets[here.Sheet];
            if (canvas.Layer != SortLayer::Normal || canvas.Order != 0)
            {
                sheet.Layer = canvas.Layer;
                sheet.Order = canvas.Order;
            }
            if (canvas.View && !(only && only->Subject)) sheet.View = ViewOf(canvas.View);
            here.Sheet = int(sheets.size());
            sheets.push_back(sheet);
            break;
        }
        case VisualKind::CanvasGroup:
        {
            const CanvasGroup& group = static_cast<const CanvasGroup&>(*component);
            here.Alpha *= std::clamp(group.Alpha, 0.0f, 1.0f);
            here.CatchesInput &= group.CatchesInput;
            break;
        }
        case VisualKind::RectMask:
            clips.push_back({here.Clip, here.ToWorld, area, nullptr, here.Size});
            here.Clip = int(clips.size()) - 1;
            break;
        case VisualKind::Mask: isMask = true; break;
        default:
            // A canvas that is switched off hides everything below it.
            if (Visual::KindOf(*component) == VisualKind::Canvas) return;
            break;
        }

    Graphic* last = nullptr;
    for (const auto& component : node.components)
        if (Visual::KindOf(*component) == VisualKind::Graphic && component->Enabled())
        {
            last = static_cast<Graphic*>(component.get());
            const Sheet& sheet = sheets[here.Sheet];
            if (sheet.View == Unseen) continue;
            if (runs.empty() || runs.back().Sheet != here.Sheet) runs.push_back({here.Sheet, uint32_t(found.size()), 0});
            ++runs.back().Count;
            found.push_back({last, here.ToWorld, here.Size, here.Alpha, sheet.View, here.Clip, here.CatchesInput && last->CatchesInput});
        }
    if (isMask && last)
    {
        clips.push_back({here.Clip, here.ToWorld, area, last, here.Size});
        here.Clip = int(clips.size()) - 1;
    }
    for (const Node* child : node.children) Walk(*child, here);
}

bool Sight::IsClipped(const Item& item, Vec2 world) const
{
    for (int i = item.Clip; i >= 0; i = clips[i].Around)
        if (!clips[i].Area.Contains(clips[i].ToWorld.Inverse()(world))) return true;
    return false;
}

Sight::Target Sight::Under(Vec2 pixels)
{
    static Sight sight;
    sight.Look();
    Vec2 size = Screen::PixelSize(), screen{pixels.X / size.X * 2 - 1, pixels.Y / size.Y * 2 - 1};
    for (size_t i = sight.items.size(); i-- > 0;)
    {
        const Item& item = sight.items[i];
        const View& view = sight.views[item.View];
        if (!item.CatchesInput || view.FromWorld.Area() == 0) continue;
        Vec2 world = view.FromWorld.Inverse()(screen);
        if (item.What->Object->LocalRect().Contains(item.ToWorld.Inverse()(world)) && !sight.IsClipped(item, world))
            return {item.What, view.By};
    }
    return {};
}

}
