/*
 * Joins six exhibits, each from its own source, into one subject.
 */
#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Achievements, Consent, Languages, Permissions, Settings, StartAgain;
extern const Subject SettingSubject{&Achievements, &Consent, &Languages, &Permissions, &Settings, &StartAgain};

}
