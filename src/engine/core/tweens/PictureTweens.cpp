#include "engine/core/tweens/TweenRecord.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/driver/Material.h"
#include "engine/layout/LayoutElement.h"

namespace Engine
{

Tween Tweens::Color(Graphic* graphic, Rgba to, float seconds)
{
    return TweenOf<Graphic, [](Graphic& g) { return g.Color; }, [](Graphic& g, TweenValue v) { g.Color = v; }>(graphic, to, seconds);
}

Tween Tweens::Fade(Graphic* graphic, float alpha, float seconds)
{
    return TweenOf<Graphic, [](Graphic& g) { return g.Color.A; }, [](Graphic& g, TweenValue v) { g.Color.A = v.N[0]; }>(graphic, alpha,
                                                                                                                        seconds);
}

Tween Tweens::Fade(CanvasGroup* group, float alpha, float seconds)
{
    return TweenOf<CanvasGroup, [](CanvasGroup& g) { return g.Alpha; }, [](CanvasGroup& g, TweenValue v) { g.Alpha = v.N[0]; }>(
        group, alpha, seconds);
}

Tween Tweens::Value(Material* material, const char* property, float to, float seconds)
{
    TweenRecord* record = TweenRecord::Start(material, seconds);
    if (!record) return Tween();
    record->Object = &material->Place(property);
    record->Get = [](void* value) -> TweenValue { return *static_cast<float*>(value); };
    record->Set = [](void* value, const TweenValue& to) { *static_cast<float*>(value) = to.N[0]; };
    record->To = to;
    return Tween(record);
}

Tween Tweens::Flexible(LayoutElement* element, Vec2 size, float seconds)
{
    return TweenOf<LayoutElement, [](LayoutElement& e) { return e.Flexible; }, [](LayoutElement& e, TweenValue v) { e.Flexible = v; }>(
        element, size, seconds);
}

Tween Tweens::Preferred(LayoutElement* element, Vec2 size, float seconds)
{
    return TweenOf<LayoutElement, [](LayoutElement& e) { return e.Preferred; }, [](LayoutElement& e, TweenValue v) { e.Preferred = v; }>(
        element, size, seconds);
}

}
