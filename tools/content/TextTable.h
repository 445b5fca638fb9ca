#pragma once

#include "tools/content/Findings.h"

#include <map>

namespace ThornwakeIsland::Tools
{

// All texts of one language, as translators write them in assets/content/texts.LANGUAGE.tsv: one a line, an id, a tab and
// the text, in which "\n" is a new line. Lines that begin with # are remarks. "same" behind another tab says that a text
// may be equal to the English one: in the English table for a name, elsewhere for a word that is the same there.
class TextTable
{
public:
    struct Entry
    {
        std::string Text;
        int Line = 0;
        bool MaySame = false;
    };

    // What can't be read is found wrong and left out.
    static TextTable Read(const std::string& file, const std::string& content, Findings& findings);

    std::string File;
    std::string Language;
    std::string Version; // of the ids and what they mean; only the English table has it, and it holds for all
    int Revision = 0;    // of the wording; a newer one may reach players without a new game
    std::map<int, Entry> Texts;
};

}
