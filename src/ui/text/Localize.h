#pragma once

#include "engine/core/Node.h"

#include <string>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// Keeps the label beside it, or another one, in the player's language.
class Localize : public Engine::Component
{
public:
    // 0: no text, and the label stays as it is. A format has {0} for the text.
    explicit Localize(int translationId = 0, std::string format = "") : translationId(translationId), format(std::move(format)) {}

    Engine::Label* targetText = nullptr;

    void SetText(int translationId, std::string format = "");
    void SetFormat(std::string format);

    // Writes that text on a label, if there are both.
    static void Write(Engine::Label* label, int translationId, const std::string& format);

    void OnCreate() override;
    void OnEnable() override { UpdateTexts(); }

private:
    void UpdateTexts();

    int translationId;
    std::string format;
};

}
