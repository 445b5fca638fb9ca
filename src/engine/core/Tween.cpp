#include "engine/core/Tween.h"
#include "engine/core/Log.h"
#include "engine/core/Node.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Graphic.h"

namespace Engine
{
float Ease::At(Kind kind, float t)
{
    constexpr float pi = std::numbers::pi_v<float>;
    float s = TweenDefaults::Overshoot, u = 1 - t;
    switch (kind)
    {
    case Linear: return t;
    case InSine: return 1 - std::cos(t * pi / 2);
    case OutSine: return std::sin(t * pi / 2);
    case InOutSine: return (1 - std::cos(t * pi)) / 2;
    case InQuad: return t * t;
    case OutQuad: return 1 - u * u;
    case InOutQuad: return t < 0.5f ? 2 * t * t : 1 - 2 * u * u;
    case InBack: return t * t * ((s + 1) * t - s);
    case OutBack: return 1 - u * u * ((s + 1) * u - s);
    case InOutBack:
    {
        s *= 1.525f;
        float d = 2 * t;
        if (d < 1) return d * d * ((s + 1) * d - s) / 2;
        d -= 2;
        return (d * d * ((s + 1) * d + s) + 2) / 2;
    }
    case OutElastic: return t <= 0 ? 0 : t >= 1 ? 1 : std::pow(2.f, -10 * t) * std::sin((t - 0.075f) * 2 * pi / 0.3f) * s + 1;
    }
    return t;
}

struct TweenRecord
{
    uint32_t serial = 1;
    bool over = true, begun = false, paused = false, snap = false, fromSet = false, inner = false, relative = false, endless = false;
    int busy = 0; // its own callback or step runs
    Ease::Kind ease = Ease::OutQuad;
    LoopKind loopKind = LoopKind::Restart;
    int loops = 1;
    uint64_t madeIn = 0;
    double since = 0, pausedAt = 0, at = -1;
    int turn = 0;
    float delay = 0, seconds = 0;
    Ref<Trackable> target;
    void* object = nullptr; // the target as its own type
    TweenValue (*get)(void*) = nullptr;
    void (*set)(void*, const TweenValue&) = nullptr;
    TweenValue from, to, last;
    Action<float> step;
    Action<> end;
    struct Part
    {
        float start;
        Tween tween;
        Action<> call;
    };
    std::vector<Part> parts; // a sequence
    bool sequence = false;
    float joinAt = 0;
};

static auto &running = *new std::vector<TweenRecord*>, &idle = *new std::vector<TweenRecord*>;
static bool dirty = false;

static TweenRecord* Of(const Tween& t)
{
    return t.record && t.record->serial == t.serial && !t.record->over ? t.record : nullptr;
}
bool Tween::IsRunning() const
{
    return Of(*this);
}

static Tween Make(Trackable* target, void* object, float seconds)
{
    if (!target) return {};
    TweenRecord* r;
    if (idle.empty())
        r = new TweenRecord;
    else
    {
        r = idle.back();
        idle.pop_back();
    }
    uint32_t serial = r->serial;
    auto parts = std::move(r->parts);
    *r = TweenRecord();
    r->parts = std::move(parts);
    r->serial = serial;
    r->over = false;
    r->madeIn = Time::Frame();
    r->since = Time::Now();
    r->ease = TweenDefaults::Ease;
    r->seconds = std::max(seconds, 0.f);
    r->target = target;
    r->object = object;
    running.push_back(r);
    Tween t;
    t.record = r;
    t.serial = serial;
    return t;
}
static void Free(TweenRecord* r)
{
    ++r->serial;
    r->step.Clear();
    r->end.Clear();
    r->target = nullptr;
    r->parts.clear();
    idle.push_back(r);
}

static void Kill(TweenRecord* r)
{
    if (r->over) return;
    r->over = true;
    dirty = true;
    for (auto& p : r->parts)
        if (TweenRecord* i = Of(p.tween)) Kill(i);
}
template<class A, class... V> static void Call(TweenRecord* r, A& action, V... v)
{
    if (!action) return;
    ++r->busy;
    try
    {
        action(v...);
    }
    catch (...)
    {
        Log::CaughtIn("callback of a tween");
    }
    --r->busy;
}

// Puts the target where the tween is after `at` seconds of movement (delay not counted).
static void Apply(TweenRecord* r, float at)
{
    if (!r->begun)
    {
        r->begun = true;
        if (r->get && !r->fromSet && !r->relative) r->from = r->get(r->object);
    }
    if (!r->set && !r->step) return;
    float t = 1;
    if (r->seconds > 0)
    {
        float turns = at / r->seconds;
        int n = int(turns);
        if (r->loops >= 0 && n >= r->loops)
        {
            n = r->loops - 1;
            t = 1;
        }
        else
            t = turns - float(n);
        if (r->loopKind == LoopKind::Yoyo && n % 2) t = 1 - t;
    }
    else if (r->loopKind == LoopKind::Yoyo && r->loops % 2 == 0)
        t = 0;
    float e = t >= 1 ? 1 : t <= 0 ? 0 : Ease::At(r->ease, t);
    TweenValue v;
    for (int i = 0; i < 4; ++i)
    {
        v.N[i] = e == 1 ? r->to.N[i] : r->from.N[i] + (r->to.N[i] - r->from.N[i]) * e;
        if (r->snap) v.N[i] = std::nearbyint(v.N[i]);
    }
    if (r->relative)
    {
        TweenValue now = r->get(r->object);
        for (int i = 0; i < 4; ++i) now.N[i] += v.N[i] - r->last.N[i];
        r->last = v;
        r->set(r->object, now);
    }
    else if (r->set)
        r->set(r->object, v);
    if (r->step) Call(r, r->step, v.N[0]);
}

static void Finish(TweenRecord* r, bool call)
{
    Action<> end = std::move(r->end); // it may start the next one, or set another
    r->over = true;
    dirty = true;
    if (call) Call(r, end);
}

static float Length(const TweenRecord* r)
{
    return r->loops < 0 ? INFINITY : r->seconds * float(r->loops);
}
static void Place(TweenRecord* r, double at, bool calls);

// Moves a sequence's own clock from where it was to `to`, forwards or backwards, through everything that lies between.
static void Travel(TweenRecord* r, double to, bool calls)
{
    double from = std::exchange(r->at, to);
    auto visit = [&](TweenRecord::Part& p)
    {
        if (p.call)
        {
            if (calls && (from < p.start) != (to < p.start)) Call(r, p.call);
            return;
        }
        TweenRecord* t = Of(p.tween);
        if (!t) return;
        if (!t->target)
        {
            Kill(t);
            return;
        }
        double begin = p.start + t->delay, end = begin + Length(t), low = std::min(from, to), high = std::max(from, to);
        if (begin > high || end < low) return;
        Place(t, std::clamp(to, begin, end) - begin, calls);
        if (calls && from < end && to >= end) Call(t, t->end);
    };
    if (to >= from)
        for (size_t i = 0; i < r->parts.size() && !r->over; ++i) visit(r->parts[i]);
    else
        for (size_t i = r->parts.size(); i-- > 0 && !r->over;) visit(r->parts[i]);
}
static void Place(TweenRecord* r, double at, bool calls)
{
    if (!r->sequence) return Apply(r, float(at));
    double length = r->seconds;
    int turn = length > 0 ? int((at + Time::Tolerance) / length) : 0;
    if (r->loops >= 0) turn = std::min(turn, r->loops - 1);
    bool yoyo = r->loopKind == LoopKind::Yoyo;
    while (r->turn < turn && !r->over)
    {
        Travel(r, yoyo && r->turn % 2 ? 0 : length, calls);
        ++r->turn;
        if (!yoyo)
        {
            Travel(r, 0, false);
            r->at = -1;
        }
    }
    if (r->over) return;
    double local = std::clamp(at - turn * length, 0.0, length);
    Travel(r, yoyo && turn % 2 ? length - local : local, calls);
}
static bool Advance(TweenRecord* r, double at, bool calls)
{
    if (!r->target)
    {
        Kill(r);
        return false;
    }
    at -= r->delay;
    if (at < -Time::Tolerance) return false;
    bool ends = at >= Length(r) - Time::Tolerance;
    ++r->busy;
    Place(r, ends ? Length(r) : at, calls);
    --r->busy;
    if (ends && !r->over)
    {
        for (auto& p : r->parts)
            if (auto* t = Of(p.tween)) Kill(t);
        Finish(r, calls);
    }
    return ends;
}

void Tweens::Step()
{
    for (size_t i = 0; i < running.size(); ++i)
    {
        TweenRecord* r = running[i];
        if (r->over || r->inner || r->paused || r->madeIn >= Time::Frame()) continue;
        Advance(r, Time::Now() - r->since, true);
    }
    if (!dirty) return;
    dirty = false;
    std::erase_if(running,
                  [](TweenRecord* r)
                  {
                      if (!r->over) return false;
                      if (r->busy)
                      {
                          dirty = true;
                          return false;
                      }
                      Free(r);
                      return true;
                  });
}
size_t Tweens::Count()
{
    return running.size();
}

Tween Tween::SetEase(Ease::Kind e)
{
    if (auto* r = Of(*this)) r->ease = e;
    return *this;
}
Tween Tween::SetDelay(float s)
{
    if (auto* r = Of(*this)) r->delay = s;
    return *this;
}
Tween Tween::SetLoops(int n, LoopKind k)
{
    if (auto* r = Of(*this))
    {
        r->loops = n;
        r->loopKind = k;
    }
    return *this;
}
Tween Tween::Snap()
{
    if (auto* r = Of(*this)) r->snap = true;
    return *this;
}
Tween Tween::From(TweenValue v)
{
    if (auto* r = Of(*this))
    {
        r->from = v;
        r->fromSet = true;
        if (r->set && !r->relative) r->set(r->object, v);
    }
    return *this;
}
void Tween::Pause()
{
    if (auto* r = Of(*this); r && !r->paused)
    {
        r->paused = true;
        r->pausedAt = Time::Now();
    }
}
void Tween::Play()
{
    if (auto* r = Of(*this); r && r->paused)
    {
        r->paused = false;
        r->since += Time::Now() - r->pausedAt;
    }
}
void Tween::Restart()
{
    if (auto* r = Of(*this))
    {
        r->since = r->pausedAt = Time::Now();
        r->madeIn = Time::Frame();
        if (r->sequence)
        {
            Travel(r, 0, false);
            r->at = -1;
            r->turn = 0;
        }
    }
}
void Tween::ChangeValues(TweenValue from, TweenValue to)
{
    if (auto* r = Of(*this))
    {
        r->from = from;
        r->to = to;
        r->fromSet = true;
    }
}
void Tween::Kill()
{
    if (auto* r = Of(*this)) Engine::Kill(r);
}
void Tween::Complete(bool call)
{
    if (auto* r = Of(*this); r && r->loops >= 0) Advance(r, double(r->delay) + Length(r), call);
}
Action<float>* Tween::StepAction()
{
    auto* r = Of(*this);
    return r ? &r->step : nullptr;
}
Action<>* Tween::EndAction()
{
    auto* r = Of(*this);
    return r ? &r->end : nullptr;
}

Sequence Sequence::Insert(float at, Tween t)
{
    TweenRecord *r = Of(*this), *i = Of(t);
    if (!r || !i) return *this;
    i->inner = true;
    r->joinAt = at;
    auto place = std::ranges::upper_bound(r->parts, at, {}, &TweenRecord::Part::start);
    r->parts.insert(place, {at, t, {}});
    r->seconds = std::max(r->seconds, at + i->delay + Length(i));
    return *this;
}
Sequence Sequence::Append(Tween t)
{
    auto* r = Of(*this);
    return r ? Insert(r->seconds, t) : *this;
}
Sequence Sequence::Join(Tween t)
{
    auto* r = Of(*this);
    return r ? Insert(r->joinAt, t) : *this;
}
Sequence Sequence::Interval(float s)
{
    if (auto* r = Of(*this)) r->seconds += s;
    return *this;
}
void Sequence::AddCall(Action<> a)
{
    if (auto* r = Of(*this)) r->parts.push_back({r->seconds, {}, std::move(a)});
}

template<class O, auto Get, auto Set> static Tween On(O* o, TweenValue to, float seconds)
{
    Tween t = Make(o, o, seconds);
    if (!t.record) return t;
    t.record->get = [](void* p) -> TweenValue { return Get(*static_cast<O*>(p)); };
    t.record->set = [](void* p, const TweenValue& v) { Set(*static_cast<O*>(p), v); };
    t.record->to = to;
    return t;
}
Tween Tweens::Move(Node* n, Vec2 to, float s)
{
    return On<Node, [](Node& n) { return n.Position(); }, [](Node& n, TweenValue v) { n.SetPosition(v); }>(n, to, s);
}
Tween Tweens::MoveWorld(Node* n, Vec2 to, float s)
{
    return On<Node, [](Node& n) { return n.WorldPosition(); }, [](Node& n, TweenValue v) { n.SetWorldPosition(v); }>(n, to, s);
}
Tween Tweens::MoveBy(Node* n, Vec2 by, float s)
{
    Tween t = Move(n, by, s);
    if (t.record) t.record->relative = true;
    return t;
}
Tween Tweens::Scale(Node* n, Vec2 to, float s)
{
    return On<Node, [](Node& n) { return n.Scale(); }, [](Node& n, TweenValue v) { n.SetScale(v); }>(n, to, s);
}
Tween Tweens::Rotate(Node* n, float to, float s)
{
    return On<Node, [](Node& n) { return n.Angle(); }, [](Node& n, TweenValue v) { n.SetAngle(v.N[0]); }>(n, to, s);
}
Tween Tweens::Fade(Graphic* g, float to, float s)
{
    return On<Graphic, [](Graphic& g) { return g.Color.A; }, [](Graphic& g, TweenValue v) { g.Color.A = v.N[0]; }>(g, to, s);
}
Tween Tweens::Fade(CanvasGroup* g, float to, float s)
{
    return On<CanvasGroup, [](CanvasGroup& g) { return g.Alpha; }, [](CanvasGroup& g, TweenValue v) { g.Alpha = v.N[0]; }>(g, to, s);
}
Tween Tweens::Run(Trackable* o, float from, float to, float s, Action<float> f)
{
    Tween t = Make(o, o, s);
    if (t.record)
    {
        t.record->from = from;
        t.record->fromSet = true;
        t.record->to = to;
        t.record->step = std::move(f);
    }
    return t;
}
Sequence Tweens::Sequence(Trackable* o)
{
    Engine::Sequence s;
    static_cast<Tween&>(s) = Make(o, o, 0);
    if (s.record) s.record->sequence = true;
    return s;
}
void Tweens::Kill(const Trackable* o)
{
    for (size_t i = 0; i < running.size(); ++i)
        if (running[i]->target == o && o) Engine::Kill(running[i]);
}
bool Tweens::IsRunning(const Trackable* o)
{
    for (auto* r : running)
        if (!r->over && o && r->target == o) return true;
    return false;
}
void Tweens::Complete(const Trackable* o, bool call)
{
    for (size_t i = 0, n = running.size(); i < n; ++i)
        if (TweenRecord* r = running[i]; o && !r->over && !r->inner && r->target == o && r->loops >= 0)
            Advance(r, double(r->delay) + Length(r), call);
}
void Tweens::KillAll()
{
    for (auto* r : running) Engine::Kill(r);
}
}
