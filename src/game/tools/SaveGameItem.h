#pragma once

#include "engine/core/Maths.h"
#include "ui/views/BasicView.h"

#include <string>

namespace Engine
{
class Image;
class TextField;
}

namespace ThornwakeIsland
{

// A save in the list for developers. Those that the game has numbered have another colour than those with a name of their own.
class SaveGameItem : public BasicView
{
public:
    // Set by the scene.
    Engine::Image* background = nullptr;
    Engine::TextField* inputField = nullptr;
    Engine::Rgba autosaveColor, customColor;

    void SetPath(std::string file);
    const std::string& Path() const { return path; }
    const std::string& SaveGameName() const { return saveGameName; }
    bool IsAutosave() const { return isAutosave; }

    void Refresh() override;

private:
    std::string path, saveGameName;
    bool isAutosave = false;
};

}
