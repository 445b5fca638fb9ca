#pragma once

#include "tools/content/Findings.h"
#include "tools/content/Subjects.h"

#include <map>

namespace ThornwakeIsland::Tools
{

// All texts of one language, as translators write them in texts.LANGUAGE.tsv, one of each subject: one a line, an id, a tab and
// the text, in which "\n" is a new line. Lines that begin with # are remarks. "same" behind another tab says that a text
// may be equal to the English one: in the English table for a name, elsewhere for a word that is the same there.
class TextTable
{
public:
    struct Entry
    {
        std::string Text;
        std::string Place; // file and line
        bool MaySame = false;
    };

    // The tables that the subjects have for a language, as one. What can't be read is found wrong and left out.
    static TextTable Read(std::string_view language, const std::vector<Document>& files, Findings& findings);

    std::string Language;
    std::string Version; // of the ids and what they mean; only the English table has it, and it holds for all
    int Revision = 0;    // of the wording; a newer one may reach players without a new game
    std::map<int, Entry> Texts;

private:
    void Add(const Document& file, Findings& findings);
};

}
