#pragma once

#include "content/records/game/LocalizationData.h"
#include "engine/core/Asked.h"
#include "engine/core/Event.h"

#include <array>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace ThornwakeIsland
{

// Every text that the player sees, by its number, in the chosen language. What that language lacks is shown in English.
class Localization
{
public:
    static constexpr std::string_view LANGUAGE_ENGLISH = "en";
    static constexpr std::string_view LANGUAGE_GERMAN = "de";
    static constexpr std::string_view LANGUAGE_SPANISH = "es";
    static constexpr std::string_view LANGUAGE_FRENCH = "fr";
    static constexpr std::string_view LANGUAGE_ITALIAN = "it";
    static constexpr std::string_view LANGUAGE_PORTOGUESE = "pt";
    static constexpr std::string_view LANGUAGE_RUSSIAN = "ru";
    static constexpr std::string_view LANGUAGE_TURKISH = "tr";
    static constexpr std::string_view LANGUAGE_KOREAN = "ko";
    static constexpr std::string_view LANGUAGE_CHINESE = "zh";
    static constexpr std::string_view DEFAULT = LANGUAGE_ENGLISH;

    // How the texts of a language are read from the bytes of a file (save/LanguagePack.h). Throws for bytes that are none.
    static inline Engine::Asked<Data::LocalizationData(std::string_view bytes)> ReadPack;

    struct Language
    {
        std::string_view Code;
        int Name; // the text that says what the language is called, in its own letters
    };
    static constexpr std::array Languages = {
        Language{LANGUAGE_ENGLISH, 197}, Language{LANGUAGE_GERMAN, 198},  Language{LANGUAGE_SPANISH, 199},
        Language{LANGUAGE_FRENCH, 200},  Language{LANGUAGE_ITALIAN, 201}, Language{LANGUAGE_PORTOGUESE, 202},
        Language{LANGUAGE_RUSSIAN, 678}, Language{LANGUAGE_TURKISH, 679}, Language{LANGUAGE_KOREAN, 746},
        Language{LANGUAGE_CHINESE, 752},
    };

    // Languages for which the ordinary font has no letters.
    static constexpr std::array Replacables = {LANGUAGE_KOREAN, LANGUAGE_CHINESE};

    // The text of a number; "NA", and a line in the log, when there is none. It stays until the language changes.
    static const std::string& Get(int id);

    // Puts values into the places {0}, {1} and so on, in the text of a number or in any text. Places without a value stay as they are.
    static std::string Format(int id, std::initializer_list<std::string_view> values) { return Fill(Get(id), values); }
    static std::string Fill(std::string_view text, std::initializer_list<std::string_view> values);

    // What stands between two texts in one line.
    static const char* Space() { return currentCode == LANGUAGE_CHINESE ? "" : " "; }

    // Whether a text is the same in English, as names usually are.
    static bool IsEnglish(int id);

    // Does nothing when the language is set already, unless it is forced to read the texts again. An unknown code means English. When the
    // texts can't be read, the language before stays.
    static void SetLanguage(std::string_view code, bool forceReload = false);

    // The code of the device's language, or English.
    static std::string_view GetLocale();
    static std::string_view ValidateCode(std::string_view code);

    // Raised after another language, or newer texts, have come.
    static inline Engine::Event<> OnUpdate;

    // Reads the English texts. The first Get does it, too.
    static void Init();

    static const std::string& CurrentCode() { return currentCode; } // empty before Init
    static const Text& CurrentVersion() { return currentVersion; }  // of the shipped English texts
    static int Revision();
    static Text VersionData();

    // Where a newer table of a language is kept. One that doesn't fit the shipped texts is deleted when it is read.
    static std::string CacheFile(std::string_view code);

private:
    using Table = std::optional<Data::LocalizationData>;
    static Table LoadLanguage(std::string_view code);
    static Table LoadUpdate(std::string_view code);
    static Table LoadShipped(std::string_view code);

    static inline Table texts;
    static inline Table textsDefault; // English
    static inline std::string currentCode;
    static inline Text currentVersion;
};

}
