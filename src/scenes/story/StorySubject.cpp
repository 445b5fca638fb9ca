#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit StoryPages;
extern const Subject StorySubject{&StoryPages};

}
