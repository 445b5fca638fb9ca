#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Consent, Languages, Permissions, Settings, StartAgain;
extern const Subject SettingSubject{&Consent, &Languages, &Permissions, &Settings, &StartAgain};

}
