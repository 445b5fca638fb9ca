#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Census, HuntMarker;
extern const Subject HuntSubject{&Census, &HuntMarker};

}
