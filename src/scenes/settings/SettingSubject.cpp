#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Consent, Languages, Permissions;
extern const Subject SettingSubject{&Consent, &Languages, &Permissions};

}
