#include "tools/content/Csv.h"
#include "tools/content/Findings.h"
#include "tools/content/XMLRemaper.h"

#include "engine/device/Files.h"

#include <filesystem>
#include <iostream>
#include <sstream>
#include <stdexcept>

using namespace ThornwakeIsland::Tools;

namespace
{

constexpr const char* Document = "assets/content/data.xml";

void Write(const std::string& file, const std::string& text)
{
    if (Engine::FileError error = Engine::Files::WriteWhole(std::filesystem::absolute(file), text))
        throw std::runtime_error(file + ": " + error.Words());
}

void Export(const pugi::xml_document& document, const std::string& folder)
{
    for (const XMLRemaper::Sheet& sheet : XMLRemaper::Sheets())
    {
        std::string text = "id";
        for (const XMLRemaper::Column& column : sheet.Columns) text += "," + column.Path;
        for (const XMLRemaper::Row& row : XMLRemaper::Extract(sheet, document))
        {
            text += "\n" + row[0];
            for (size_t i = 1; i < row.size(); ++i) text += "," + row[i];
        }
        Write(folder + "/" + sheet.Name + ".csv", text + "\n");
    }
}

void Import(pugi::xml_document& document, const std::string& folder)
{
    for (const XMLRemaper::Sheet& sheet : XMLRemaper::Sheets())
    {
        std::string file = folder + "/" + sheet.Name + ".csv";
        if (!std::filesystem::exists(file)) continue;
        try
        {
            XMLRemaper::Assemble(sheet, document, ReadCsv(ReadFile(file)));
        }
        catch (const std::invalid_argument& error)
        {
            throw std::runtime_error(file + ": " + error.what());
        }
    }
    std::ostringstream text;
    document.save(text, "", pugi::format_raw | pugi::format_no_declaration);
    Write(Document, text.str());
}

}

// remap-sheets export|import FOLDER: writes the balancing sheets of the data document, or puts changed ones back. Nothing is
// written when a sheet can't be read.
int main(int count, char** arguments)
try
{
    std::string what = count == 3 ? arguments[1] : "";
    if (what != "export" && what != "import") throw std::runtime_error("usage: remap-sheets export|import FOLDER");
    pugi::xml_document document;
    constexpr unsigned AsItStands = pugi::parse_full | pugi::parse_ws_pcdata | pugi::parse_fragment; // with remarks and line breaks
    pugi::xml_parse_result result = document.load_file(Document, AsItStands);
    if (!result) throw std::runtime_error(std::string(Document) + ": " + result.description());
    what == "export" ? Export(document, arguments[2]) : Import(document, arguments[2]);
    return 0;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
