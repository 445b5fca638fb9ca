/*
 * Makes a round key and puts on its node a SettingsButton that takes the tap, a counter and a
 * gate. RoundKey has already added the Button that is fetched here for the listener.
 */
#include "scenes/settings/SettingsKey.h"

#include "engine/input/Button.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Widgets.h"
#include "settings/SettingsButton.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

Node& AddSettingsKey(Node& screen, Vec2 place)
{
    Node& node = *RoundKey(screen, "settings key", "icons_settings", place).Object;
    SettingsButton& button = node.Add<SettingsButton>();
    button.settingsCounter = &AddCounter(node);
    node.Get<Button>()->Clicked.Add(&button, &SettingsButton::OnClick);
    AddGate(node, "settings");
    return node;
}

}
