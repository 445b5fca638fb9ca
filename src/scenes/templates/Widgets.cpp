#include "scenes/templates/Widgets.h"

#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "scenes/templates/Pieces.h"
#include "ui/widgets/ButtonToggle.h"
#include "ui/widgets/CampViewReminderController.h"
#include "ui/widgets/TutorialMessageItem.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

ButtonToggle& AddSwitch(Node& parent, const char* name, Vec2 place, Vec2 size)
{
    ButtonToggle* toggle = nullptr;
    parent.AddChild(name,
                    [&](Node& node)
                    {
                        node.SetPosition(place);
                        node.SetSize(size);
                        toggle = &node.Add<ButtonToggle>();
                        toggle->graphicOff = Piece(node, "button_disabled", {}, size).Get<Image>();
                        toggle->graphic = Piece(node, "button", {}, size).Get<Image>();
                        toggle->buttonText = &Words(node, "", {0, 1}, size - Vec2{12, 8});
                    });
    return *toggle;
}

CampViewReminderController& AddCampReminder(Node& parent, Vec2 place)
{
    Node& node = Picture(parent, "build_campfire", place);
    node.Name = "camp reminder";
    CampViewReminderController& reminder = node.Add<CampViewReminderController>();
    reminder.graphic = node.Get<Image>();
    reminder.graphic->Color.A = 0;
    reminder.button = &node.Add<Button>();
    return reminder;
}

static void BuildTutorialMessageItem(Node& node)
{
    node.SetPivot({0.5f, 0}); // grows out of what it points at
    Piece(node, "tag", {}, {}).Stretch();
    Node& point = Picture(node, "tag_point", {0, 1});
    point.SetAnchors({0.5f, 0}, {0.5f, 0});
    point.SetPivot({0.5f, 1});
    Label& words = Words(node, "", {}, {});
    words.TooLong = Overflow::Show;
    words.Object->Stretch();
    words.Object->SetSizeDelta({-18, -12});
    node.Add<TutorialMessageItem>().text = &words;
}

void RegisterWidgets()
{
    Pool::Named("views").Register("TutorialMessageItem", &BuildTutorialMessageItem);
}

}
