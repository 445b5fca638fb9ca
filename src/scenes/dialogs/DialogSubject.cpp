#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Confirmation, Popups, Toasts;
extern const Subject DialogSubject{&Confirmation, &Popups, &Toasts};

}
