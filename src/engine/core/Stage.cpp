#include "engine/core/Stage.h"
#include "engine/core/Log.h"
#include "engine/core/Pool.h"
#include "engine/core/Random.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/device/App.h"
#include "engine/device/Web.h"
#include "engine/device/Worker.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/input/Onlooker.h"
#include "engine/sound/Soundboard.h"

#include <random>
#include <stdexcept>

namespace Engine
{

Stage::Stage(std::unique_ptr<PretendDevice> pretended) : device(std::move(pretended))
{
    current = this;
    Begin();
}

Stage::~Stage()
{
    Clear();
    current = nullptr;
}

void Stage::Begin()
{
    Time::clock = {};
    pointers = {};
    Random::Shared().Seed(device ? 1 : std::random_device()());
    Screen::SetWindow({280, 480});
    Screen::SetDesignSize({280, 480});
}

void Stage::Clear()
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
    scenes = {};
    Tweens::KillAll();
    Tweens::Step();
    while (!parts.empty()) parts.pop_back();
}

void Stage::Restart()
{
    device->Disk.CutPowerAfter(0); // a program that is killed writes nothing more
    Clear();
    device->Restart();
    device->Disk.PowerUp(MemoryDisk::Loss::Nothing);
    Begin();
}

// ---- Frames ----

void Stage::Step(double seconds)
{
    // Time
    Time::clock.Advance(seconds);
    if (device) device->Pass(seconds);
    Soundboard::Current().Step();

    // Input
    scenes.Step();
    Worker::Step();
    Web::Step();
    Keys::Step();
    pointers.Step();

    frames.Frames();

    // Motion
    ClipPlayer::StepAll();
    Tweens::Step();

    routines.Step();
    frames.LateFrames();
    DestroyStep();

    // Layout, several times: an OnResize may change the size of other nodes.
    for (int rounds = 0; rounds < 4; ++rounds)
    {
        bool isPlaced = layout.Run();
        if (!frames.Sizes() && !isPlaced) break;
    }

    Drawing::Current().Step();
    routines.EndFrame();
}

void Stage::Run(double seconds)
{
    for (int frames = int(std::ceil(seconds * 60 - 0.001)); frames > 0; --frames) Step();
}

void Stage::Pause(bool paused)
{
    if (paused)
        for (const Touch& touch : pointers.All()) pointers.Post(Pointers::Kind::Lost, touch.Position, touch.Id);
    App::Paused.Raise(paused);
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

// ---- Destruction ----

void Stage::DestroyStep()
{
    while (!dying.empty()) // an OnDestroy may name further ones
    {
        std::vector<Node*> doomed; // parents first
        for (auto& node : std::exchange(dying, {}))
            if (node) Doom(*node, doomed);
        for (size_t i = 0; i < doomed.size(); ++i)
        {
            SayFarewell(*doomed[i]);
            if (i + 1 < doomed.size()) continue;
            for (size_t k = 0; k <= i; ++k) // what was put below them in the meantime goes too
                for (Node* child : doomed[k]->Children()) Doom(*child, doomed);
        }
        routines.DropOrphans();
        Free(doomed);
    }
}

// Marks a tree and tells it that it is hidden. From here on it can't be shown again.
void Stage::Doom(Node& top, std::vector<Node*>& doomed)
{
    if (top.life == Node::Life::Dying) return;
    size_t first = doomed.size();
    auto mark = [&](auto& mark, Node& node) -> void
    {
        if (node.life == Node::Life::Dying) return;
        node.life = Node::Life::Dying;
        doomed.push_back(&node);
        for (Node* child : node.children) mark(mark, *child);
    };
    top.active = false;
    top.Rearrange();
    std::vector<Component*> hidden;
    top.Flip(false, hidden);
    mark(mark, top);
    for (Component* component : hidden) component->StopRoutines();
    pointers.Hidden();
    for (size_t i = first; i < doomed.size(); ++i)
        for (size_t k = 0; k < doomed[i]->components.size(); ++k) Tell(*doomed[i]->components[k]);
}

// Calls OnDestroy of all its components. Afterwards no Ref leads to them or to the node any more.
void Stage::SayFarewell(Node& node)
{
    for (size_t i = 0; i < node.components.size(); ++i) // one of them may add another
    {
        Component& component = *node.components[i];
        if (component.created) Log::Guard("end of ", &component, [&] { component.OnDestroy(); });
        component.Forget();
    }
    node.Forget();
}

void Stage::Free(const std::vector<Node*>& doomed)
{
    for (Node* node : doomed)
    {
        bool staysAbove = node->parent && node->parent->life != Node::Life::Dying;
        if (node->root || staysAbove) node->Detach();
        if (node->idle) std::erase(node->origin->Idle, node);
        layout.Forget(*node);
        for (auto& component : node->components) frames.Forget(*component);
    }
    for (Node* node : doomed) node->components.clear(); // their destructors may still look at the nodes
    for (Node* node : doomed) delete node;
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
    Step();
}

bool Stage::Picture(const std::string& file)
{
    return Drawing::Current().Save(file);
}

}
