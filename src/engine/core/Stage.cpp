#include "engine/core/Stage.h"
#include "engine/core/Log.h"
#include "engine/core/Pool.h"
#include "engine/core/Tween.h"
namespace Engine
{
std::vector<std::unique_ptr<Pool>>& AllPools();
Stage::Stage()
{
    current = this;
    Time::now = 0;
    Time::frame = 0;
}
Stage::~Stage()
{
    for (bool more = true; more;) // the last steps may still return something to a pool
    {
        for (Node* r : roots) r->Destroy();
        for (auto& p : AllPools())
            for (auto& t : p->templates)
                for (Node* n : t->Idle) n->Destroy();
        more = !dying.empty();
        DestroyStep();
    }
    Tweens::KillAll();
    ++Time::frame;
    Tweens::Step();
    current = nullptr;
}

void Stage::Tell(Component* c)
{
    Node& n = *c->Object;
    if (n.life != Node::Life::Alive && !c->told) return;
    bool want = n.shown && c->enabled && n.life == Node::Life::Alive;
    if (want == c->told) return;
    c->told = want;
    if (want) frames.Enabled(c);
    try
    {
        want ? c->OnEnable() : c->OnDisable();
    }
    catch (...)
    {
        Log::CaughtIn("switching " + Log::NameOf(typeid(*c)));
    }
}

void Stage::Step(double seconds)
{
    Time::delta = std::min(seconds, 0.25);
    Time::now += Time::delta;
    ++Time::frame;
    pointers.Step();
    frames.Frames();
    Tweens::Step();
    routines.Step();
    frames.LateFrames();
    DestroyStep();
    routines.EndFrame();
}

void Stage::DestroyStep()
{
    while (!dying.empty())
    {
        std::vector<Ref<Node>> tops = std::move(dying);
        std::vector<Node*> all;
        dying.clear();
        auto collect = [&](auto& self, Node* x) -> void
        {
            if (x->life == Node::Life::Dying) return;
            x->life = Node::Life::Dying;
            all.push_back(x);
            for (Node* c : x->children) self(self, c);
        };
        auto condemn = [&](Node* n) // from here on it can't be shown again
        {
            size_t first = all.size();
            n->active = false;
            std::vector<Component*> changed;
            n->Flip(false, changed);
            collect(collect, n);
            for (Component* c : changed) c->StopRoutines();
            pointers.Hidden();
            for (size_t i = first; i < all.size(); ++i)
                for (size_t k = 0; k < all[i]->components.size(); ++k) Tell(all[i]->components[k].get());
        };
        for (auto& top : tops)
            if (Node* n = top.Get(); n && n->life != Node::Life::Dying) condemn(n);
        std::vector<Component*> gone;
        for (size_t i = 0; i < all.size(); ++i)
        {
            for (size_t k = 0; k < all[i]->components.size(); ++k)
            {
                Component* c = all[i]->components[k].get();
                if (c->created) try
                    {
                        c->OnDestroy();
                    }
                    catch (...)
                    {
                        Log::CaughtIn("end of " + Log::NameOf(typeid(*c)));
                    }
                gone.push_back(c);
                c->Forget(); // from here on nobody reaches it
            }
            all[i]->Forget();
            if (i + 1 == all.size()) // what was put below in the meantime goes too
                for (size_t k = 0, n = all.size(); k < n; ++k)
                    for (size_t m = 0; m < all[k]->children.size(); ++m)
                        if (Node* x = all[k]->children[m]; x->life != Node::Life::Dying) condemn(x);
        }
        routines.DropOrphans();
        for (Node* n : all)
        {
            if (n->parent && n->parent->life != Node::Life::Dying) n->Detach();
            std::erase(roots, n);
            if (n->idle && n->origin) std::erase(n->origin->Idle, n);
        }
        for (Component* c : gone) frames.Forget(c);
        for (Node* n : all) n->components.clear();
        for (Node* n : all) delete n;
    }
}
}
