#pragma once

#include "engine/core/Node.h"

#include <memory>

namespace Engine
{

// A scene while it is built: a function adds its roots, which begin to live when all of them stand.
class Scene
{
public:
    // A root stands at the origin and has the size of the screen.
    Node& Add(std::string name);

private:
    friend class Scenes;
    friend class Stage;
    std::string name;
    std::vector<Ref<Node>> roots;
};

// The loading of a scene, as its starter sees it.
class SceneLoad
{
public:
    float Progress() const;        // 0.9 until it may begin to live, then 1: pictures are read when they are first drawn
    bool IsDone() const;           // its roots live; also when there is no such scene
    void SetMayActivate(bool may); // false holds the scene back; true is the default

private:
    friend class Scenes;
    struct State;
    std::shared_ptr<State> state;
};

// The scenes of the program by name, and those that are loaded. Several may be, also of one name.
class Scenes
{
public:
    // Once for the whole program.
    static void Register(std::string name, void (*build)(Scene&));

    // Adds a scene to those that are loaded, in the next frame at the earliest. An unknown name is logged.
    static SceneLoad Load(std::string_view name);

    // Destroys the roots of the scene of that name that was loaded last; they are gone in the next frame.
    static void Unload(std::string_view name);

    static bool IsLoaded(std::string_view name);
    static std::vector<Node*> Roots(std::string_view name); // of all scenes of that name, in order of loading

    // Takes a root out of its scene: it stays when the scene is unloaded.
    static void Keep(Node& root);

private:
    friend class Stage;

    void Step(); // brings in what is ready
    void Activate(const std::string& name);

    std::vector<SceneLoad> loading;
    std::vector<Scene> loaded; // in order of loading
};

}
