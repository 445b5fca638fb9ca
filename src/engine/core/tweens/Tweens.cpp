#include "engine/core/tweens/Tweens.h"
#include "engine/core/Node.h"
#include "engine/core/tweens/TweenRecord.h"

#include <algorithm>

namespace Engine
{

// ---- Nodes ----

Tween Tweens::Move(Node* node, Vec2 to, float seconds)
{
    return TweenOf<Node, [](Node& n) { return n.Position(); }, [](Node& n, TweenValue v) { n.SetPosition(v); }>(node, to, seconds);
}

Tween Tweens::MoveX(Node* node, float to, float seconds)
{
    return TweenOf<Node, [](Node& n) { return n.Position().X; }, [](Node& n, TweenValue v) { n.SetPosition({v.N[0], n.Position().Y}); }>(
        node, to, seconds);
}

Tween Tweens::MoveY(Node* node, float to, float seconds)
{
    return TweenOf<Node, [](Node& n) { return n.Position().Y; }, [](Node& n, TweenValue v) { n.SetPosition({n.Position().X, v.N[0]}); }>(
        node, to, seconds);
}

Tween Tweens::MoveWorld(Node* node, Vec2 to, float seconds)
{
    return TweenOf<Node, [](Node& n) { return n.WorldPosition(); }, [](Node& n, TweenValue v) { n.SetWorldPosition(v); }>(node, to,
                                                                                                                          seconds);
}

Tween Tweens::MoveBy(Node* node, Vec2 delta, float seconds)
{
    Tween tween = Move(node, delta, seconds);
    if (TweenRecord* record = tween.Record()) record->Relative = true;
    return tween;
}

Tween Tweens::Scale(Node* node, Vec2 to, float seconds)
{
    return TweenOf<Node, [](Node& n) { return n.Scale(); }, [](Node& n, TweenValue v) { n.SetScale(v); }>(node, to, seconds);
}

Tween Tweens::Size(Node* node, Vec2 to, float seconds)
{
    return TweenOf<Node, [](Node& n) { return n.Size(); }, [](Node& n, TweenValue v) { n.SetSize(v); }>(node, to, seconds);
}

Tween Tweens::SizeDelta(Node* node, Vec2 to, float seconds)
{
    return TweenOf<Node, [](Node& n) { return n.SizeDelta(); }, [](Node& n, TweenValue v) { n.SetSizeDelta(v); }>(node, to, seconds);
}

Tween Tweens::Anchors(Node* node, Vec2 min, Vec2 max, float seconds)
{
    return TweenOf<Node, [](Node& n) { return TweenValue(n.AnchorMin().X, n.AnchorMin().Y, n.AnchorMax().X, n.AnchorMax().Y); },
                   [](Node& n, TweenValue v) { n.SetAnchors({v.N[0], v.N[1]}, {v.N[2], v.N[3]}); }>(node, {min.X, min.Y, max.X, max.Y},
                                                                                                    seconds);
}

Tween Tweens::Rotate(Node* node, float degrees, float seconds)
{
    return TweenOf<Node, [](Node& n) { return n.Angle(); }, [](Node& n, TweenValue v) { n.SetAngle(v.N[0]); }>(node, degrees, seconds);
}

// ---- Along a path ----

namespace
{
// A curve through points. It is measured once, so that it can be followed at constant speed.
class Path
{
public:
    explicit Path(std::vector<Vec2> points) : points(std::move(points)) {}

    void Begin(Vec2 start)
    {
        points.insert(points.begin(), start);
        Vec2 last = start;
        for (size_t i = 1; i <= Pieces(); ++i)
        {
            Vec2 next = Curve(float(i) / float(Pieces()));
            lengths.push_back((lengths.empty() ? 0 : lengths.back()) + (next - last).Length());
            last = next;
        }
    }
    bool HasBegun() const { return !lengths.empty(); }

    // The place at a share of the whole way.
    Vec2 At(float share) const
    {
        float way = share * lengths.back();
        size_t piece = size_t(std::ranges::lower_bound(lengths, way) - lengths.begin());
        if (piece >= lengths.size()) return points.back();
        float before = piece > 0 ? lengths[piece - 1] : 0, length = lengths[piece] - before;
        return Curve((float(piece) + (length > 0 ? (way - before) / length : 0)) / float(Pieces()));
    }

private:
    size_t Pieces() const { return (points.size() - 1) * 16; }

    // Through all points, each at an equal share of t. How strongly a neighbour bends the way depends on its distance, so
    // that the curve makes no loops where points stand close together.
    Vec2 Curve(float t) const
    {
        size_t last = points.size() - 1;
        float place = std::clamp(t, 0.f, 1.f) * float(last);
        size_t i = std::min(size_t(place), last - 1);
        Vec2 a = points[i], b = points[i + 1];
        Vec2 before = i > 0 ? points[i - 1] : a * 2 - b, after = i + 2 <= last ? points[i + 2] : b * 2 - a;
        auto apart = [](Vec2 p, Vec2 q) { return std::max(std::sqrt((q - p).Length()), 0.001f); };
        float d0 = apart(before, a), d1 = apart(a, b), d2 = apart(b, after);
        Vec2 leaving = ((a - before) / d0 - (b - before) / (d0 + d1) + (b - a) / d1) * d1;
        Vec2 arriving = ((b - a) / d1 - (after - a) / (d1 + d2) + (after - b) / d2) * d1;
        float u = place - float(i), v = 1 - u;
        return a * (v * v * (1 + 2 * u)) + b * (u * u * (1 + 2 * v)) + (leaving * v - arriving * u) * (u * v);
    }

    std::vector<Vec2> points;
    std::vector<float> lengths; // of the way up to the end of each piece
};
}

Tween Tweens::MoveAlong(Node* node, std::vector<Vec2> points, float seconds)
{
    if (points.empty()) return Tween();
    return Run(node, 0, 1, seconds,
               [node, path = Path(std::move(points))](float share) mutable
               {
                   if (!path.HasBegun()) path.Begin(node->WorldPosition());
                   node->SetWorldPosition(path.At(share));
               });
}

// ---- Punches ----

template<auto get, auto set> static Tween Punch(Node* node, Vec2 by, float seconds, int vibrato, float elasticity)
{
    struct Swing
    {
        Node* Object;
        Vec2 By, Home;
        float Count, Elasticity;
        bool Begun;

        void operator()(float t)
        {
            if (!std::exchange(Begun, true)) Home = get(*Object);
            float place = t * Count, swing = std::floor(place);
            float strength = (1 - swing / Count) * std::sin((place - swing) * std::numbers::pi_v<float>);
            if (std::fmod(swing, 2.f) == 1) strength *= -Elasticity;
            set(*Object, t >= 1 ? Home : Home + By * strength);
        }
    };
    float count = std::max(1.f, Round(float(vibrato) * seconds));
    return Tweens::Run(node, 0, 1, seconds, Swing{node, by, {}, count, elasticity, false}).SetEase(Ease::Linear);
}

Tween Tweens::PunchPosition(Node* node, Vec2 by, float seconds, int vibrato, float elasticity)
{
    return Punch<[](Node& n) { return n.Position(); }, [](Node& n, Vec2 v) { n.SetPosition(v); }>(node, by, seconds, vibrato, elasticity);
}

Tween Tweens::PunchScale(Node* node, Vec2 by, float seconds, int vibrato, float elasticity)
{
    return Punch<[](Node& n) { return n.Scale(); }, [](Node& n, Vec2 v) { n.SetScale(v); }>(node, by, seconds, vibrato, elasticity);
}

// ---- Anything else ----

Tween Tweens::Run(Trackable* owner, float from, float to, float seconds, Action<float> step)
{
    TweenRecord* record = TweenRecord::Start(owner, seconds);
    if (!record) return Tween();
    record->From = from;
    record->FromIsSet = true;
    record->To = to;
    record->Function = std::move(step);
    return Tween(record);
}

Sequence Tweens::Sequence(Trackable* target)
{
    TweenRecord* record = TweenRecord::Start(target, 0);
    if (record) record->IsSequence = true;
    return Engine::Sequence(record);
}

}
