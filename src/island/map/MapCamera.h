#pragma once

#include "engine/input/Touches.h"

#include <span>
#include <vector>

namespace ThornwakeIsland
{

// Where the map lies under the screen: how fingers drag and pinch it, how it glides on when they let go, and how far it goes.
// Places are seen from the middle of the screen, y upwards.
class MapCamera
{
public:
    Engine::Vec2 Position; // of the map's upper left corner
    float Scale = 1;
    Engine::Vec2 ViewSize, MapSize;
    Engine::Rect Bounds; // what may stand in the middle of the screen: pixels of the map from its upper left corner, y downwards

    void Follow(std::span<const Engine::Touch> fingers); // once a frame. Three and more do nothing
    void Glide();                                        // once a frame, after it

    // Places the map so that a point of it stands in the middle. The point counts like the markers' places, y upwards.
    void LookAt(Engine::Vec2 point);
    Engine::Vec2 Middle() const { return -Position / Scale; }

    // How far a position lies beyond the bounds, and the position that a finger reaches which pulls it there: beyond the
    // bounds the map follows less and less.
    Engine::Vec2 CameraOffset(Engine::Vec2 position) const;
    Engine::Vec2 CameraBind(Engine::Vec2 position) const;

    // The part of the map that is seen in an area which stands on the lower edge of the view: in shares of the map, y upwards.
    Engine::Rect Window(Engine::Vec2 size) const;

private:
    float Zoomed(float scale) const; // as near to it as allowed
    void CameraPosAdd();
    void Settle(); // on whole pixels of the design

    // How the map lay when the fingers came.
    size_t lastTouchCount = 0;
    Engine::Vec2 initialPosition, initialPress;
    float initialScale = 1, initialDistance = 1;

    std::vector<Engine::Vec2> cameraPos; // the last few of this drag
    Engine::Vec2 easeSpeed;              // a frame
    bool isEasing = false;               // from the end of a touch until the next one: the map also comes back when its bounds shrink
};

}
