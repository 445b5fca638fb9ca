#pragma once

#include "engine/core/Node.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

// Shows a picture with words in it, as the player's language has it.
class LocalizedImage : public Engine::Component
{
public:
    struct LocalizedImageData
    {
        std::string languageCode;
        Engine::Sprite* sprite = nullptr; // null: the English one, where that stands
        Engine::Vec2 offset;              // where the picture stands
        bool disable = false;             // nothing is shown in this language
    };
    std::vector<LocalizedImageData> sprites;

    void SwitchImage(std::string_view languageCode); // a language that isn't in the list changes nothing

    void OnCreate() override;
    void OnEnable() override;

private:
    void OnLocalization();

    Engine::Image* image = nullptr;
};

}
