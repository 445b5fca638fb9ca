#pragma once

#include "engine/core/Node.h"

#include <string>
#include <vector>

namespace Engine
{
class Button;
class Label;
}

namespace ThornwakeIsland
{

class SaveGameItem;

// For developers: which saves there are, the newest first; and whether the content still lies where this program has got it from.
class SaveGameManager : public Engine::Component
{
public:
    static inline std::string Url; // the document; empty in a program that plays its own content

    // Set by the scene.
    Engine::Node* panel = nullptr;
    std::vector<SaveGameItem*> viewList; // as many as there may be saves
    Engine::Button* updateXMLButton = nullptr;
    Engine::Label* updateXMLText = nullptr;

    void Toggle();
    void Save();      // the game as it is now
    void UpdateXML(); // asks once; the key says again what it is for when there was an answer

    void OnCreate() override;

private:
    void Refresh();
};

}
