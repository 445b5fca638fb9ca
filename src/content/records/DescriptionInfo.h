#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// The texts of an object. A text with an id comes from the language tables; one with id 0 stands as it is.
class DescriptionInfo : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("DescriptionInfo");

    void Localize(); // reads those with an id in the player's language

    // Sets the texts that have an id aside, and brings them back.
    void RemoveStrings();
    void AddStrings();

    Text Title;
    Text Description;
    Text Subtitle;
    bool IsTip = false;
    int TitleId = 0;
    int DescriptionId = 0;
    int SubtitleId = 0;

private:
    Text tempTitle;
    Text tempDescription;
    Text tempSubtitle;
};

}
