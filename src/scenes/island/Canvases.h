#pragma once

namespace Engine
{
class Camera;
class Node;
}

namespace ThornwakeIsland
{
class Game;
}

// The screen of the island, from back to front. Each function stands here or in its subject's folder, and adds its canvases to
// the root.
namespace ThornwakeIsland::IslandScreen
{

// All of them see the same world. The main camera slides while a dial at the side is open; the others rest until their
// screen opens.
struct Cameras
{
    Engine::Camera* Main;
    Engine::Camera* Map;
    Engine::Camera* Build;
};

Engine::Node& AddCamp(Engine::Node& root, const Cameras& cameras); // returns its scenery
void AddHud(Engine::Node& root, const Cameras& cameras, Game& game, Engine::Node& camp);
void AddSides(Engine::Node& root, const Cameras& cameras); // forage and labour
void AddMap(Engine::Node& root, const Cameras& cameras);
void AddBuild(Engine::Node& root, const Cameras& cameras);
void AddPeople(Engine::Node& root, const Cameras& cameras);
void AddShop(Engine::Node& root, const Cameras& cameras);
void AddNewcomers(Engine::Node& root, const Cameras& cameras);
void AddTutorial(Engine::Node& root, const Cameras& cameras);
void AddOverlays(Engine::Node& root, const Cameras& cameras); // bubbles, flights, effects, and all dialogs
void AddTools(Engine::Node& root, const Cameras& cameras);    // for developers

// A canvas as large as the screen.
Engine::Node& AddCanvas(Engine::Node& root, const char* name, Engine::Camera* camera, int order);

}
