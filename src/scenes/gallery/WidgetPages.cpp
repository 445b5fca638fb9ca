#include "scenes/gallery/Gallery.h"

#include "content/language/Localization.h"
#include "engine/core/Pool.h"
#include "scenes/templates/Widgets.h"
#include "ui/widgets/ButtonToggle.h"
#include "ui/widgets/TutorialMessageItem.h"

namespace ThornwakeIsland
{

using Engine::Node;

static void ShowSwitches(Node& screen)
{
    for (bool isOn : {true, false})
    {
        float y = isOn ? 0.f : -40.f;
        ButtonToggle& sound = AddSwitch(screen, "sound", {-64, y}, {116, 30});
        sound.SetText(Localization::Get(101), Localization::Get(102));
        sound.Set(isOn);
        ButtonToggle& notes = AddSwitch(screen, "notifications", {64, y}, {116, 30});
        notes.SetText(Localization::Get(693), Localization::Get(694));
        notes.Set(isOn);
    }
}

static void ShowTutorialMessages(Node& screen)
{
    float y = 150;
    for (int id : {30700, 30701, 30704})
    {
        auto* message = Engine::Pool::Named("views").Spawn<TutorialMessageItem>("TutorialMessageItem", &screen);
        message->SetText(Localization::Get(id));
        message->Object->SetPosition({0, y -= 80});
    }
}

std::span<const Gallery::Page> WidgetPages()
{
    static constexpr Gallery::Page Pages[] = {
        {"ButtonToggle", &ShowSwitches},
        {"TutorialMessageItem", &ShowTutorialMessages},
    };
    return Pages;
}

}
