#pragma once

#include "content/records/places/Build.h"
#include "content/records/places/Slot.h"
#include "ui/views/ContainerView.h"

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

class AnimationView;

// A building in the camp. A new one appears when the dust settles.
class CampItemView : public ContainerView<Data::Build>
{
public:
    // Set by the template.
    Engine::Image* image = nullptr;
    AnimationView* fire = nullptr; // plays on the same picture
    Engine::Image* snow = nullptr; // lies on it in winter

    static inline bool IsWinter = false;

    void Place(const Data::Slot& plot, bool isNew);

    void Refresh() override;
    void Clear() override;

private:
    Engine::Routine RaiseDust();
    void LetItSnow();

    Engine::Sprite* shown = nullptr;
    Engine::Ref<Engine::Node> cloud;
    Engine::RoutineHandle dust;
};

}
