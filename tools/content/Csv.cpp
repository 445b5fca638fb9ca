#include "tools/content/Csv.h"

#include <stdexcept>

namespace ThornwakeIsland::Tools
{

std::vector<std::vector<std::string>> ReadCsv(const std::string& text)
{
    std::vector<std::vector<std::string>> rows(1, std::vector<std::string>(1));
    bool isQuoted = false;
    for (size_t at = 0; at < text.size(); ++at)
    {
        char c = text[at];
        if (c == '"' && isQuoted && at + 1 < text.size() && text[at + 1] == '"')
            rows.back().back() += text[++at]; // a doubled quote is one
        else if (c == '"')
            isQuoted = !isQuoted;
        else if (isQuoted)
            rows.back().back() += c;
        else if (c == ',')
            rows.back().emplace_back();
        else if (c == '\n')
            rows.push_back({""});
        else if (c != '\r')
            rows.back().back() += c;
    }
    if (isQuoted) throw std::invalid_argument("a quote is never closed");
    if (rows.back() == std::vector<std::string>{""}) rows.pop_back();
    return rows;
}

}
