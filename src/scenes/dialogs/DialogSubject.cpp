#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Confirmation, LogWindow, Popups, Toasts;
extern const Subject DialogSubject{&Confirmation, &LogWindow, &Popups, &Toasts};

}
