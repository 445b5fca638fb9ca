#include "engine/core/Stage.h"
#include "engine/core/Log.h"
#include "engine/core/Pool.h"
#include "engine/core/Random.h"
#include "engine/core/Tweens.h"
#include "engine/device/Web.h"
#include "engine/device/Worker.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ClipPlayer.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Screen.h"
#include "engine/input/Onlooker.h"
#include "engine/sound/Soundboard.h"

#include <stdexcept>

namespace Engine
{

Stage::Stage(std::unique_ptr<PretendDevice> pretended) : device(std::move(pretended))
{
    current = this;
    Time::clock = {};
    Random::Shared().Seed(1);
    Screen::SetWindow({280, 480});
    Screen::SetDesignSize({280, 480});
}

Stage::~Stage()
{
    for (bool more = true; more;) // last steps may still return something to a pool
    {
        for (Node* root : roots) root->Destroy();
        for (auto& pool : Pool::All())
            for (auto& kind : pool->templates)
                for (Node* idle : kind->Idle) idle->Destroy();
        more = !dying.empty();
        DestroyStep();
    }
    Tweens::KillAll();
    Tweens::Step();
    while (!parts.empty()) parts.pop_back();
    current = nullptr;
}

// ---- Frames ----

void Stage::Step(double seconds)
{
    Time::clock.Advance(seconds);
    if (device) device->Pass(seconds);
    Soundboard::Current().Step();
    scenes.Step();
    Worker::Step();
    Web::Step();
    Keys::Step();
    pointers.Step();
    frames.Frames();
    ClipPlayer::StepAll();
    Tweens::Step();
    routines.Step();
    frames.LateFrames();
    DestroyStep();
    for (int rounds = 0; rounds < 4; ++rounds) // who hears of a new size may change others
        if (!(int(layout.Run()) | int(frames.Sizes()))) break;
    Drawing::Current().Step();
    routines.EndFrame();
}

void Stage::Run(double seconds)
{
    for (int frames = int(std::ceil(seconds * 60 - 0.001)); frames > 0; --frames) Step();
}

void Stage::Pause(bool paused)
{
    Soundboard::Current().Hide(paused);
    std::vector<Ref<Component>> all; // one of them may destroy another
    for (Node* root : roots)
        for (Component* component : root->AllBelow<Component>()) all.push_back(component);
    for (auto& component : all)
        if (component) Log::Guard("pause of ", component.Get(), [&] { component->OnPause(paused); });
}

void Stage::Tell(Component& component)
{
    Node& node = *component.Object;
    if (node.life != Node::Life::Alive && !component.told) return;
    bool on = node.shown && component.enabled && node.life == Node::Life::Alive;
    if (on == component.told) return;
    component.told = on;
    if (on) frames.Enabled(component);
    Log::Guard(on ? "enabling of " : "disabling of ", &component, [&] { on ? component.OnEnable() : component.OnDisable(); });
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
                for (size_t k = 0; k < all[i]->components.size(); ++k) Tell(*all[i]->components[k]);
        };
        for (auto& top : tops)
            if (Node* n = top.Get(); n && n->life != Node::Life::Dying) condemn(n);
        std::vector<Component*> gone;
        for (size_t i = 0; i < all.size(); ++i)
        {
            for (size_t k = 0; k < all[i]->components.size(); ++k)
            {
                Component* c = all[i]->components[k].get();
                if (c->created) Log::Guard("end of ", c, [&] { c->OnDestroy(); });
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
            if (n->root || (n->parent && n->parent->life != Node::Life::Dying)) n->Detach();
            if (n->idle && n->origin) std::erase(n->origin->Idle, n);
        }
        for (Component* c : gone) frames.Forget(*c);
        for (Node* n : all) layout.Forget(*n);
        for (Node* n : all) n->components.clear();
        for (Node* n : all) delete n;
    }
}

// ---- What is on it ----

void Stage::AddRoot(Node& node)
{
    node.root = true;
    roots.push_back(&node);
}

void Stage::RemoveRoot(Node& node)
{
    Scenes::Keep(node);
    std::erase(roots, &node);
    node.root = false;
}

void Stage::Load(std::string_view scene)
{
    SceneLoad load = Scenes::Load(scene);
    if (!RunUntil([&] { return load.IsDone(); }, 60))
        throw std::runtime_error("scene " + std::string(scene) + " isn't loaded after a minute");
}

Node* Stage::Find(std::string_view path) const
{
    Node* hidden = nullptr;
    std::string_view first = path.substr(0, path.find('/'));
    auto look = [&](auto& look, Node& node) -> Node*
    {
        if (node.Name == first)
        {
            Node* found = first == path ? &node : node.Find(path.substr(first.size() + 1));
            if (found && found->IsShown()) return found;
            if (found && !hidden) hidden = found;
        }
        for (Node* child : node.children)
            if (Node* found = look(look, *child)) return found;
        return nullptr;
    };
    for (Node* root : roots)
        if (Node* found = look(look, *root)) return found;
    return hidden;
}

// ---- A player's finger ----

static Vec2 ToPixels(Vec2 world)
{
    Vec2 onScreen = Camera::View(Camera::Main())(world);
    return (onScreen + Vec2{1, 1}) * 0.5f * Screen::PixelSize();
}

void Stage::Press(Vec2 at)
{
    finger = at;
    pointers.Post(Pointers::Kind::Press, ToPixels(at));
    Step();
}

void Stage::Move(Vec2 to, double seconds)
{
    int frames = std::max(1, int(std::lround(seconds * 60)));
    Vec2 from = finger;
    for (int i = 1; i <= frames; ++i)
    {
        finger = from + (to - from) * (float(i) / float(frames));
        pointers.Post(Pointers::Kind::Move, ToPixels(finger));
        Step();
    }
}

void Stage::Release()
{
    pointers.Post(Pointers::Kind::Release, ToPixels(finger));
    Step();
}

void Stage::Tap(const Node& node)
{
    Vec2 at = Onlooker().Reach(node);
    pointers.Post(Pointers::Kind::Press, at);
    Step();
    pointers.Post(Pointers::Kind::Release, at);
    Step();
}

bool Stage::Sees(std::string_view name) const
{
    return Onlooker().Sees(name);
}

std::string Stage::TextOf(std::string_view name) const
{
    Onlooker eyes;
    Node* node = eyes.Find(name);
    return node ? eyes.TextOf(*node) : "";
}

std::vector<std::string> Stage::Sounds()
{
    return std::exchange(Soundboard::Current().Begun, {});
}

void Stage::Key(Engine::Key key)
{
    Keys::Press(key);
    Keys::Release(key);
    Step();
}

bool Stage::Picture(const std::filesystem::path& file)
{
    return Drawing::Current().Save(file);
}

}
