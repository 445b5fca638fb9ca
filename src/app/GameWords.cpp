#include "app/Script.h"

namespace ThornwakeIsland
{

void AddGameWords(Script&) {}

}
