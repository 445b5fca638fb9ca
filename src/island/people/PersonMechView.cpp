/*
 * Has the rules recalculate a mech before its card shows the values.
 */
#include "island/people/PersonMechView.h"

#include "rules/helpers/PersonExtension.h"

namespace ThornwakeIsland
{

void PersonMechView::Refresh()
{
    if (!model) return;
    Logic::PersonExtension::Calculate(model);
    PersonView::Refresh();
}

}
