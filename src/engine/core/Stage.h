#pragma once

#include "engine/core/FrameList.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/core/routines/Routines.h"
#include "engine/device/PretendDevice.h"
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/input/Pointers.h"
#include "engine/layout/LayoutStep.h"

#include <memory>

namespace Engine
{

// The engine's whole state: the program makes one, and so does each test. It begins with a screen of 280 x 480, no
// nodes, time 0 and chance from seed 1, and takes everything with it when it ends. A test's has a device of its own:
// without files and preferences, with a clock that moves with the frames.
class Stage
{
public:
    Stage() : Stage(std::make_unique<PretendDevice>()) {}
    explicit Stage(std::unique_ptr<PretendDevice> device); // null: the real one
    Stage(const Stage&) = delete;
    ~Stage();
    static Stage* Current() { return current; }

    // ---- Frames ----
    void Step(double seconds = 1 / 60.0);                        // one frame, in the order that docs/engine.md tells
    void Run(double seconds);                                    // frames of 1/60 s
    template<class Test> bool RunUntil(Test test, double limit); // answers whether it came true in time
    void Pause(bool paused);                                     // the program is hidden, or is back; step no frames while it is hidden

    // ---- What is on it ----
    void Load(std::string_view scene);                              // runs until it is loaded
    template<class Build> Node& Add(std::string name, Build build); // a tree of its own, such as a single template
    const std::vector<Node*>& Roots() const { return roots; }
    Node* Find(std::string_view path) const; // the first shown node of that name or path, else a hidden one, else null

    // ---- A player's finger. Each takes the frames it takes, at least one; places are world units ----
    void Press(Vec2 at);
    void Move(Vec2 to, double seconds = 0);
    void Release();
    void Tap(const Node& node); // at its centre; throws when it isn't there to be tapped, or something covers it
    void Key(Engine::Key key);

    // ---- A player's eyes. Nodes by name, path or the words on them ----
    bool Sees(std::string_view name) const;          // shown, inside the screen, not see-through, not masked away
    std::string TextOf(std::string_view name) const; // without marks; empty when it isn't seen
    std::vector<std::string> Sounds();               // what began to play since the last call, at most the last hundred

    // ---- What the device is and does; not with the real one ----
    void SetUtc(DateTime utc) { device->SetUtc(utc); }
    void SetNetwork(Network network) { device->SetNetwork(network); }
    void Answer(const std::string& url, const std::string& body, int status = 200) { device->Answer(url, body, status); }
    MemoryDisk& Disk() { return device->Disk; }
    void Restart(); // as if the program had been killed: an empty stage, with files and preferences as they were written

    // What a player sees now, drawn for real and saved as a PNG. False where there is no driver or no room for the file.
    bool Picture(const std::string& file);

    // ---- For the rest of the engine ----
    // State of a service that belongs to the stage: made when it is first asked for, gone with the stage.
    template<class T> T& Part();

    void Tell(Component& component); // of its being enabled or disabled, when that has changed
    void Condemn(Node& node) { dying.push_back(node); }
    FrameList frames;
    Routines routines;
    Pointers pointers;
    Scenes scenes;
    LayoutStep layout;

private:
    friend class Node;
    friend class Scenes;

    void Begin();
    void Clear();
    void AddRoot(Node& node);
    void RemoveRoot(Node& node);
    void DestroyStep();
    void Doom(Node& top, std::vector<Node*>& doomed);
    void SayFarewell(Node& node);
    void Free(const std::vector<Node*>& doomed);
    template<class T> static void* Key()
    {
        static char key;
        return &key;
    }

    static inline Stage* current = nullptr;
    std::unique_ptr<PretendDevice> device;
    std::vector<Node*> roots;
    std::vector<Ref<Node>> dying; // one may be named twice
    std::vector<std::pair<void*, std::shared_ptr<void>>> parts;
    Vec2 finger;
};

template<class Test> bool Stage::RunUntil(Test test, double limit)
{
    for (double end = Time::Now() + limit; !test(); Step())
        if (Time::Now() >= end) return false;
    return true;
}

template<class Build> Node& Stage::Add(std::string name, Build build)
{
    Node& node = Node::Make(std::move(name));
    node.sizeDelta = Screen::DesignSize();
    build(node);
    AddRoot(node);
    node.Begin();
    return node;
}

template<class T> T& Stage::Part()
{
    for (auto& [key, part] : parts)
        if (key == Key<T>()) return *static_cast<T*>(part.get());
    parts.emplace_back(Key<T>(), std::make_shared<T>());
    return *static_cast<T*>(parts.back().second.get());
}

}
