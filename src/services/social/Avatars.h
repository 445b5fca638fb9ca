#pragma once

#include "engine/core/Action.h"

#include <memory>
#include <string>

namespace Engine
{
class PixelTexture;
}

// The pictures of friends. They are kept on the device for twelve days.
namespace ThornwakeIsland::Avatars
{

using Then = Engine::Action<std::shared_ptr<Engine::PixelTexture>>;

// Tells when the picture is there, or that there is none because there is no address. Says nothing when it can't be had.
void Load(const std::string& id, const std::string& url, Then then);

}
