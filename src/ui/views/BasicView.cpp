/*
 * Refreshes a view between two waits, each left out when it is 0.
 */
#include "ui/views/BasicView.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine BasicView::RefreshDelay(float preDelay, float postDelay)
{
    if (preDelay != 0) co_await Wait(preDelay);
    Refresh();
    if (postDelay != 0) co_await Wait(postDelay);
}

}
