#pragma once

#include "island/map/ExploreView.h"

#include <memory>

namespace Engine
{
class PixelTexture;
class RawImage;
}

namespace ThornwakeIsland
{

struct FriendConnection;

// The marker of a friend's island. Its stamp shows their picture, and until that has come, a castaway's face.
class FriendItemView : public ExploreView
{
public:
    Engine::RawImage* rawImage = nullptr; // set by the template

    void SetConnection(FriendConnection* person);

    void Refresh() override; // hidden while the island has no place on the map
    void Clear() override;

private:
    void OnImageUpdated(FriendConnection& person);
    void ShowFace();
    void StopWaiting();

    FriendConnection* connection = nullptr;
    std::shared_ptr<Engine::PixelTexture> picture;
};

}
