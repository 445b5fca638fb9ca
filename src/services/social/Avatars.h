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

// Calls then with the picture, or with null if there is no address. If the picture can't be loaded, then is never called.
void Load(const std::string& id, const std::string& url, Then then);

}
