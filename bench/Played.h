#pragma once

#include <string>

namespace Engine
{
class Stage;
}

// The games that are measured.
namespace Bench
{

// Begins a new game on that stage, as a player's start does, and waits until it can be played.
void BeginGame(Engine::Stage& stage);

// How often the driver is asked to draw in a second of play.
int PicturesOfASecond(Engine::Stage& stage);

// Installs a new game on an island that has these elements of content, and nothing else.
void InstallIsland(const std::string& elements);

// Installs content and a game from their bytes, as each start of the program does. Without a game a new one begins.
void Install(const std::string& content, const std::string& save = {});

}
