#include "engine/core/Node.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"

namespace Engine
{
static auto& idleLists = *new std::vector<std::vector<Node*>*>;
NodeList::NodeList(const std::vector<Node*>& from)
{
    if (idleLists.empty())
        list = new std::vector<Node*>;
    else
    {
        list = idleLists.back();
        idleLists.pop_back();
    }
    list->assign(from.begin(), from.end());
}
NodeList::~NodeList()
{
    if (list) idleLists.push_back(list);
}

template<class F> static void Guard(Component* c, const char* what, F f)
{
    try
    {
        f();
    }
    catch (...)
    {
        Log::CaughtIn(what + Log::NameOf(typeid(*c)) + " on " + (c->Object ? c->Object->Name : ""));
    }
}

// ---- components ----
void Component::SetEnabled(bool on)
{
    if (enabled == on) return;
    enabled = on;
    if (Object) Stage::Current()->Tell(this);
}
RoutineHandle Component::Run(Routine routine)
{
    if (!Object || !Object->IsShown())
    {
        Log::Error("routine not run: " + Log::NameOf(typeid(*this)) + " isn't shown");
        return {};
    }
    return Stage::Current()->routines.Start(*this, std::move(routine));
}
void Component::Run(RoutineHandle& slot, Routine routine)
{
    slot.Stop();
    slot = {};
    if (!Object || !Object->IsShown())
    {
        Log::Error("routine not run: " + Log::NameOf(typeid(*this)) + " isn't shown");
        return;
    }
    Stage::Current()->routines.Start(*this, std::move(routine), &slot);
}
void Component::StopRoutines()
{
    if (routines) Stage::Current()->routines.StopAll(*this);
}

void Node::Adopt(Component* c)
{
    if (life == Life::Building || life == Life::Dying) return;
    c->created = true;
    Stage::Current()->frames.Add(c);
    Guard(c, "creation of ", [&] { c->OnCreate(); });
    if (life == Life::Alive) Stage::Current()->Tell(c);
}

// ---- tree ----
Node& Node::Make(std::string name)
{
    Node* n = new Node;
    n->Name = std::move(name);
    return *n;
}
Node& Node::AddChild(std::string name)
{
    Node& n = Make(std::move(name));
    n.parent = this;
    n.life = life;
    n.shown = shown;
    children.push_back(&n);
    return n;
}
void Node::Join(Node* to)
{
    parent = to;
    if (to) to->children.push_back(this);
    if (to && to->life == Life::Building) return; // its tree wakes it
    Wake();
}
void Node::Wake()
{
    Mark(Life::Creating);
    std::vector<Component*> none;
    Flip(parent ? parent->shown : Stage::Current()->IsRoot(this), none);
    Create();
    if (parent && parent->life == Life::Creating) return;
    Mark(Life::Alive);
    for (Component* c : AllBelow<Component>()) Stage::Current()->Tell(c);
}
void Node::Create()
{
    for (size_t i = 0; i < components.size(); ++i)
        if (Component* c = components[i].get(); !c->created)
        {
            c->created = true;
            Stage::Current()->frames.Add(c);
            Guard(c, "creation of ", [&] { c->OnCreate(); });
        }
    for (Node* c : Children()) c->Create();
}
void Node::Flip(bool above, std::vector<Component*>& changed)
{
    bool now = active && above;
    if (now == shown) return;
    shown = now;
    if (!now) ++hiddenTimes;
    for (auto& c : components) changed.push_back(c.get());
    for (Node* c : children) c->Flip(now, changed);
}
void Node::Show()
{
    if (life == Life::Building || life == Life::Dying) return;
    static auto& idle = *new std::vector<std::vector<Component*>>;
    std::vector<Component*> changed;
    if (!idle.empty())
    {
        changed = std::move(idle.back());
        idle.pop_back();
    }
    Flip(parent ? parent->shown : Stage::Current()->IsRoot(this), changed);
    bool hidden = !shown;
    if (hidden)
        for (Component* c : changed) c->StopRoutines();
    if (hidden && !changed.empty()) Stage::Current()->pointers.Hidden();
    for (Component* c : changed) Stage::Current()->Tell(c);
    changed.clear();
    idle.push_back(std::move(changed));
}
void Node::SetActive(bool on)
{
    if (active == on || life == Life::Dying) return;
    active = on;
    Show();
}
void Node::Detach()
{
    if (parent) std::erase(parent->children, this);
    parent = nullptr;
}
void Node::SetParent(Node* to, bool keepPlace)
{
    for (Node* n = to; n; n = n->parent)
        if (n == this)
        {
            Log::Error(Name + " can't go below itself");
            return;
        }
    if (life == Life::Dying) return;
    if (!to)
    {
        Log::Error(Name + " needs a parent");
        return;
    }
    Vec2 place = WorldPosition();
    Detach();
    parent = to;
    to->children.push_back(this);
    if (keepPlace) SetWorldPosition(place);
    if (life == Life::Building && to->life != Life::Building)
        Wake();
    else
        Show();
}
int Node::SiblingIndex() const
{
    return parent ? int(std::ranges::find(parent->children, this) - parent->children.begin()) : 0;
}
void Node::SetSiblingIndex(int index)
{
    if (!parent) return;
    auto& all = parent->children;
    auto from = std::ranges::find(all, this), to = all.begin() + std::clamp(index, 0, int(all.size()) - 1);
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}
Node* Node::Find(std::string_view path) const
{
    size_t cut = path.find('/');
    for (Node* c : children)
        if (c->Name == path.substr(0, cut))
        {
            if (cut == path.npos) return c;
            if (Node* n = c->Find(path.substr(cut + 1))) return n;
        }
    return nullptr;
}
void Node::Destroy()
{
    if (life != Life::Dying) Stage::Current()->dying.push_back(this);
}

// ---- frame steps ----
void FrameList::Start()
{
    for (size_t done = 0; done < newcomers.size();)
    {
        size_t end = newcomers.size();
        for (Turn turn : {Turn::First, Turn::Normal, Turn::Last})
            for (size_t i = done; i < end; ++i)
                if (Component* c = newcomers[i]; c && c->turn == turn && c->told && !c->started)
                {
                    c->started = true;
                    Guard(c, "start of ", [&] { c->OnStart(); });
                }
        done = end;
    }
    newcomers.clear();
}
void FrameList::Pass(std::vector<Component*>* lists, void (Component::*step)(), uint64_t Component::* last, const char* what)
{
    if (holes)
    {
        for (auto* l : {frame, late})
            for (int i = 0; i < 3; ++i) std::erase(l[i], nullptr);
        holes = false;
    }
    do {
        more = false;
        Start();
        for (int t = 0; t < 3; ++t)
            for (size_t i = 0; i < lists[t].size(); ++i)
                if (Component* c = lists[t][i]; c && c->told && c->*last != Time::Frame())
                {
                    if (!c->started)
                    {
                        more = true;
                        continue;
                    }
                    c->*last = Time::Frame();
                    Guard(c, what, [&] { (c->*step)(); });
                }
    } while (more);
}
}
