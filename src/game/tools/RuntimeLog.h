#pragma once

#include "ui/dialogs/DialogView.h"

#include <string>

namespace Engine
{
class Label;
class ScrollView;
}

namespace ThornwakeIsland
{

// For developers: a window with the log. Once it listens it opens at each line, whatever the player is doing.
class RuntimeLog : public DialogView
{
public:
    static inline Engine::Ref<RuntimeLog> instance;

    // Set by the scene.
    Engine::Label* content = nullptr;
    Engine::ScrollView* scrollrect = nullptr;

    static void Listen(); // until the scene ends

    void OnCreate() override;

private:
    void Add(const char* type, const std::string& line);

    std::string builder;
    bool isListening = false;
};

}
