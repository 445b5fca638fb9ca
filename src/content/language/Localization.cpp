/*
 * Finds the text of a number in two tables: texts for the chosen language, and textsDefault, the
 * English one, for what the first lacks. A table comes from the cache file if its version fits the
 * shipped English texts, else from the shipped pack. Init sets currentVersion, by which cache
 * files are measured, so it has to run before one is read. SetLanguage swaps the table, then has
 * the records localized, and raises OnUpdate last.
 */
#include "content/language/Localization.h"

#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/draw/pictures/Assets.h"

#include <algorithm>

namespace ThornwakeIsland
{

using Engine::Files;
namespace Log = Engine::Log;

void Localization::Init()
{
    if (textsDefault) return;
    if (currentCode.empty()) currentCode = DEFAULT;
    Table shipped = LoadShipped(DEFAULT);
    // Has to be set before LoadUpdate, which compares the cached table with it and deletes the
    // file when they differ.
    currentVersion = shipped ? shipped->DataVersion : Text();
    textsDefault = LoadUpdate(DEFAULT);
    if (!textsDefault) textsDefault = std::move(shipped);
}

const std::string& Localization::Get(int id)
{
    static const std::string NotAvailable = "NA";
    if (!textsDefault) Init();
    // An empty text counts as missing here and falls through to English. In the English table an
    // empty text is answered as it is.
    if (texts && currentCode != DEFAULT)
        if (const Text* text = texts->Entries.Find(id); text && !text->IsEmpty()) return text->Value();
    if (textsDefault)
        if (const Text* text = textsDefault->Entries.Find(id)) return text->Value();
    Log::WarnOnce("Missing translation for default language: en, id: " + std::to_string(id) + ". Returning N/A.");
    return NotAvailable;
}

bool Localization::IsEnglish(int id)
{
    const std::string& text = Get(id);
    const Text* english = textsDefault ? textsDefault->Entries.Find(id) : nullptr;
    return english && *english == text;
}

std::string Localization::Fill(std::string_view text, std::initializer_list<std::string_view> values)
{
    std::string filled;
    while (!text.empty())
    {
        // A character below '0' becomes a huge size_t, so one comparison guards both ends. With
        // the values "3" and "5", "{0} of {2}" becomes "3 of {2}", since 2 isn't below 2. Inserted
        // values aren't searched for places.
        bool isPlace = text.size() > 2 && text[0] == '{' && text[2] == '}' && size_t(text[1] - '0') < values.size();
        filled += isPlace ? values.begin()[text[1] - '0'] : text.substr(0, 1);
        text.remove_prefix(isPlace ? 3 : 1);
    }
    return filled;
}

void Localization::SetLanguage(std::string_view code, bool forceReload)
{
    if (!forceReload && currentCode == code) return;
    std::string valid(ValidateCode(code));
    Log::Info("loading language " + valid);
    Table table = LoadLanguage(valid);
    if (!table) return;

    texts = std::move(table);
    currentCode = valid;
    if (forceReload && valid == DEFAULT) textsDefault.reset(); // the next text reads them anew
    Data::Collection::Localize();
    OnUpdate.Raise();
}

std::string_view Localization::GetLocale()
{
    // ValidateCode turns an unknown code into English, so comparing its answer with the question
    // tells the two apart. For "sv", "de" the first gives "en" and is passed over, and "de" is
    // answered.
    for (const std::string& code : Engine::App::Languages())
        if (std::string_view known = ValidateCode(code); known == code) return known;
    return DEFAULT;
}

std::string_view Localization::ValidateCode(std::string_view code)
{
    auto known = std::ranges::find(Languages, code, &Language::Code);
    return known == Languages.end() ? DEFAULT : known->Code;
}

int Localization::Revision()
{
    return texts ? texts->Revision : textsDefault ? textsDefault->Revision : 0;
}

Text Localization::VersionData()
{
    return texts ? texts->DataVersion : textsDefault ? textsDefault->DataVersion : Text();
}

std::string Localization::CacheFile(std::string_view code)
{
    return Files::Cache() + "/lang_" + std::string(code) + ".bytes";
}

Localization::Table Localization::LoadLanguage(std::string_view code)
{
    Table update = LoadUpdate(code);
    return update ? std::move(update) : LoadShipped(code);
}

Localization::Table Localization::LoadUpdate(std::string_view code)
{
    std::string file = CacheFile(code), bytes;
    if (!Files::Exists(file)) return std::nullopt;
    try
    {
        // Read answers an error, so true means that it failed. That, another version and a thrown
        // exception all end at the Delete below, and the shipped texts are used.
        if (Files::Read(file, bytes))
            Log::Error("Cannot load updated Language: " + std::string(code) + ". Deleting file...");
        else if (Data::LocalizationData table = ReadPack(bytes); table.DataVersion == currentVersion)
            return table;
        else
            Log::Warn("Error: Updated language is empty/old. Deleting file...");
    }
    catch (const std::exception& error)
    {
        Log::Warn(std::string("Error loading updated language: ") + error.what());
    }
    Files::Delete(file);
    return std::nullopt;
}

Localization::Table Localization::LoadShipped(std::string_view code)
{
    std::string name = "localization/lang_" + std::string(code);
    try
    {
        return ReadPack(Engine::Assets::Text(name));
    }
    catch (const std::exception& error)
    {
        Log::Error("Cannot load Language: " + name + ": " + error.what());
        return std::nullopt;
    }
}

}
