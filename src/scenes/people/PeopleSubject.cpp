/*
 * Joins two exhibits, by their addresses, into a single subject.
 */
#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit PeopleCards, PeoplePages;
extern const Subject PeopleSubject{&PeopleCards, &PeoplePages};

}
