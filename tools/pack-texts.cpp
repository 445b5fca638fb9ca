#include "tools/content/TextCheck.h"
#include "tools/content/WholeFile.h"

#include "content/language/Localization.h"
#include "save/LanguagePack.h"

#include <iostream>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Tools;

static void Pack(const TextTable& table, const std::string& version, const std::string& target)
{
    Data::LocalizationData pack;
    pack.LanguageCode = table.Language;
    pack.DataVersion = version;
    pack.Revision = table.Revision;
    for (const auto& [id, entry] : table.Texts) pack.Entries.Add(id, entry.Text);
    WriteFile(target, LanguagePack::Write(pack));
}

// pack-texts CONTENT FONTS TARGET [LATER]: checks the texts of all subjects and packs them for the game, a file a language. A
// mistake fails the build. What is wrong with translations only goes into the file LATER, if one is named: players then read
// English where a text is missing.
int main(int count, char** arguments)
try
{
    if (count != 4 && count != 5) throw std::runtime_error("usage: pack-texts CONTENT FONTS TARGET [LATER]");
    std::string content = arguments[1], fonts = ReadFile(arguments[2]), target = arguments[3];
    Findings findings, later;
    std::vector<TextTable> tables;
    for (const Localization::Language& language : Localization::Languages) // English comes first
    {
        std::string code(language.Code);
        tables.push_back(TextTable::Read(code, ReadSubjects(content, {"texts." + code + ".tsv"}), findings));
        CheckTexts(tables.back(), Letters(fonts, code), findings);
        if (tables.size() > 1) CheckTranslation(tables.front(), tables.back(), count == 5 ? later : findings);
    }
    if (int code = findings.Print()) return code;
    std::string list;
    for (const std::string& line : later.Errors) list += line + "\n";
    if (count == 5) WriteFile(arguments[4], list);
    for (const TextTable& table : tables) Pack(table, tables.front().Version, target + "/lang_" + table.Language);
    return 0;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
