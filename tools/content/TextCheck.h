#pragma once

#include "tools/content/TextTable.h"

#include <memory>

namespace ThornwakeIsland::Tools
{

// The letters that a language can be shown with: those of all faces that its font has in the list of fonts.
class Letters
{
public:
    Letters(const std::string& fonts, const std::string& language);
    ~Letters();
    bool Has(char32_t letter) const;

private:
    struct Faces;
    std::unique_ptr<Faces> faces;
};

// Finds letters that can't be shown, marks that don't exist or aren't closed, and codes left open.
void CheckTexts(const TextTable& table, const Letters& letters, Findings& findings);

// Finds texts that are missing, left over or still English, and those that lost a {0}, a mark or a sprite.
void CheckTranslation(const TextTable& english, const TextTable& translation, Findings& findings);

}
