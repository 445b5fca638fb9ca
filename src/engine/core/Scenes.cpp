#include "engine/core/Scenes.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"

#include <algorithm>
#include <map>

namespace Engine
{

struct SceneLoad::State
{
    std::string Name;
    bool MayActivate = true;
    bool IsDone = false;
    uint64_t MadeIn = 0; // the frame
};

float SceneLoad::Progress() const
{
    return IsDone() ? 1 : 0.9f;
}

bool SceneLoad::IsDone() const
{
    return !state || state->IsDone;
}

void SceneLoad::SetMayActivate(bool may)
{
    if (state) state->MayActivate = may;
}

Node& Scene::Add(std::string name)
{
    Node& root = Node::Make(std::move(name));
    root.root = true; // its size is the screen's from now on
    root.Stretch();
    roots.push_back(&root);
    return root;
}

namespace
{
std::map<std::string, void (*)(Scene&), std::less<>>& Builders()
{
    static std::map<std::string, void (*)(Scene&), std::less<>> all;
    return all;
}
}

void Scenes::Register(std::string name, void (*build)(Scene&))
{
    Builders()[std::move(name)] = build;
}

SceneLoad Scenes::Load(std::string_view name)
{
    SceneLoad load;
    if (!Builders().contains(name))
    {
        Log::Error("no scene " + std::string(name));
        return load;
    }
    load.state = std::make_shared<SceneLoad::State>(SceneLoad::State{std::string(name), true, false, Time::Frame()});
    Stage::Current()->scenes.loading.push_back(load);
    return load;
}

void Scenes::Step()
{
    for (size_t i = 0; i < loading.size();)
    {
        SceneLoad load = loading[i];
        if (!load.state->MayActivate || load.state->MadeIn >= Time::Frame())
        {
            ++i;
            continue;
        }
        loading.erase(loading.begin() + ptrdiff_t(i));
        Activate(load.state->Name);
        load.state->IsDone = true;
    }
}

void Scenes::Activate(const std::string& name)
{
    Scene scene;
    scene.name = name;
    Builders().at(name)(scene);
    loaded.push_back(scene);
    for (auto& root : scene.roots) Stage::Current()->AddRoot(*root);
    for (auto& root : scene.roots) root->Begin();
}

void Scenes::Unload(std::string_view name)
{
    auto& loaded = Stage::Current()->scenes.loaded;
    auto last = std::ranges::find(loaded.rbegin(), loaded.rend(), name, &Scene::name);
    if (last == loaded.rend()) return Log::Error("no scene " + std::string(name) + " is loaded");
    for (auto& root : last->roots)
        if (root) root->Destroy();
    loaded.erase(std::next(last).base());
}

bool Scenes::IsLoaded(std::string_view name)
{
    auto& loaded = Stage::Current()->scenes.loaded;
    return std::ranges::find(loaded, name, &Scene::name) != loaded.end();
}

std::vector<Node*> Scenes::Roots(std::string_view name)
{
    std::vector<Node*> roots;
    for (Scene& scene : Stage::Current()->scenes.loaded)
        if (scene.name == name)
            for (auto& root : scene.roots)
                if (root) roots.push_back(root.Get());
    return roots;
}

void Scenes::Keep(Node& root)
{
    for (Scene& scene : Stage::Current()->scenes.loaded) std::erase(scene.roots, Ref<Node>(root));
}

}
