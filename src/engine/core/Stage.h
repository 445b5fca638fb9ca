#pragma once
#include "engine/core/FrameList.h"
#include "engine/core/Node.h"
#include "engine/core/Pointers.h"
#include "engine/core/Routines.h"
#include "engine/core/Time.h"
namespace Engine
{
class Stage
{
public:
    Stage();
    ~Stage();
    static Stage* Current() { return current; }

    template<class F> Node& Add(std::string name, F build)
    {
        Node& n = Node::Make(std::move(name));
        n.sizeDelta = {280, 480};
        build(n);
        roots.push_back(&n);
        n.Wake();
        return n;
    }
    const std::vector<Node*>& Roots() const { return roots; }
    bool IsRoot(const Node* n) const { return std::ranges::find(roots, n) != roots.end(); }

    void Step(double seconds = 1 / 60.0);
    void Run(double seconds)
    {
        for (int n = int(std::ceil(seconds * 60 - 0.001)); n > 0; --n) Step();
    }
    template<class F> bool RunUntil(F f, double limit)
    {
        for (double t = 0; t < limit; t += 1 / 60.0)
        {
            if (f()) return true;
            Step();
        }
        return f();
    }
    void Press(Vec2 at)
    {
        finger = at;
        pointers.Post(Pointers::Kind::Press, at);
        Step();
    }
    void Move(Vec2 to, double seconds = 0)
    {
        int frames = std::max(1, int(std::lround(seconds * 60)));
        Vec2 from = finger;
        for (int i = 1; i <= frames; ++i)
        {
            finger = from + (to - from) * (float(i) / float(frames));
            pointers.Post(Pointers::Kind::Move, finger);
            Step();
        }
    }
    void Release()
    {
        pointers.Post(Pointers::Kind::Release, finger);
        Step();
    }
    void Tap(const Node& n)
    {
        Rect r = n.LocalRect();
        Press(n.ToWorld({r.X + r.Width / 2, r.Y + r.Height / 2}));
        Release();
    }

    void Tell(Component* c);

    FrameList frames;
    Routines routines;
    Pointers pointers;
    std::vector<Ref<Node>> dying;
private:
    void DestroyStep();
    static inline Stage* current = nullptr;
    std::vector<Node*> roots;
    Vec2 finger;
};
}
