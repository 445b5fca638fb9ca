#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Data
{

// An older form of a language's texts: a JSON document. The game itself never reads one.
class LocalizationDataOld
{
public:
    std::string version_data;
    int revision = 0;
    std::string languageCode;
    std::vector<int> keys;
    std::vector<std::string> values; // in the order of the keys
    std::map<int, std::string> texts;

    static LocalizationDataOld Read(std::string_view document); // JSON; the texts come from the keys and values

    template<class Io> void Fields(Io& field)
    {
        field("version_data", version_data);
        field("revision", revision);
        field("languageCode", languageCode);
        field("keys", keys);
        field("values", values);
    }
};

}
