#pragma once

namespace ThornwakeIsland
{

}
