#include "tools/content/TextCheck.h"

#include "content/language/LanguagePack.h"
#include "engine/device/Files.h"

#include <iostream>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Tools;

namespace
{

void Pack(const TextTable& table, const std::string& version, const std::string& target)
{
    Data::LocalizationData pack;
    pack.LanguageCode = table.Language;
    pack.DataVersion = version;
    pack.Revision = table.Revision;
    for (const auto& [id, entry] : table.Texts) pack.Entries.Add(id, entry.Text);
    if (Engine::FileError error = Engine::Files::WriteWhole(target, LanguagePack::Write(pack)))
        throw std::runtime_error(target + ": " + error.Words());
}

}

// pack-texts CONTENT FONTS TARGET: checks the texts of all subjects and packs them for the game, a file a language. A mistake
// fails the build.
int main(int count, char** arguments)
try
{
    if (count != 4) throw std::runtime_error("usage: pack-texts CONTENT FONTS TARGET");
    std::string content = arguments[1], fonts = ReadFile(arguments[2]), target = arguments[3];
    Findings findings;
    std::vector<TextTable> tables;
    for (const char* language : {"en", "de", "es", "fr", "it", "ko", "pt", "ru", "tr", "zh"})
    {
        tables.push_back(TextTable::Read(ReadSubjects(content, {std::string("texts.") + language + ".tsv"}), findings));
        CheckTexts(tables.back(), Letters(fonts, language), findings);
        if (tables.size() > 1) CheckTranslation(tables.front(), tables.back(), findings);
    }
    if (int code = findings.Print()) return code;
    for (const TextTable& table : tables) Pack(table, tables.front().Version, target + "/lang_" + table.Language);
    return 0;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
