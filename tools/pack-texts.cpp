#include "tools/content/TextCheck.h"

#include "content/language/LanguagePack.h"
#include "engine/device/Files.h"

#include <iostream>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Tools;

namespace
{

// Each language is written with its own font and, where that lacks a letter, with the ordinary one.
std::vector<std::string> FontsOf(const std::string& language)
{
    std::string folder = "/usr/share/fonts/truetype/";
    std::vector<std::string> fonts = {folder + "comfortaa/Comfortaa-Bold.ttf"};
    if (language == "ko") fonts.push_back(folder + "nanum/NanumSquareRoundB.ttf");
    if (language == "zh") fonts.push_back(folder + "droid/DroidSansFallbackFull.ttf");
    return fonts;
}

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

// pack-texts TARGET ENGLISH [OTHER…]: checks tables of texts and packs those that the game reads. A mistake fails the build.
int main(int count, char** arguments)
try
{
    if (count < 3) throw std::runtime_error("usage: pack-texts TARGET ENGLISH [OTHER…]");
    Findings findings;
    std::vector<TextTable> tables;
    for (int i = 2; i < count; ++i)
    {
        tables.push_back(TextTable::Read(arguments[i], ReadFile(arguments[i]), findings));
        CheckTexts(tables.back(), Letters(FontsOf(tables.back().Language)), findings);
        if (i > 2) CheckTranslation(tables.front(), tables.back(), findings);
    }
    if (int code = findings.Print()) return code;
    for (const TextTable& table : tables) Pack(table, tables.front().Version, arguments[1] + ("/lang_" + table.Language));
    return 0;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
