/*
 * Carries balancing values from the data documents to CSV files and back. Sources loads and parses
 * every document first; Export then gathers the rows of all documents into one file a sheet, while
 * Import puts each sheet into all documents in memory and saves them at the end. Heading ties both
 * ways together, as Import accepts only the line that Export writes.
 */
#include "tools/content/Csv.h"
#include "tools/content/Subjects.h"
#include "tools/content/WholeFile.h"
#include "tools/content/XMLRemaper.h"

#include <filesystem>
#include <iostream>
#include <sstream>
#include <stdexcept>

using namespace ThornwakeIsland::Tools;

namespace
{

// The data documents of all subjects, with remarks and line breaks.
struct Sources
{
    // Must stay before Documents, which takes its size from it. Files[i] and Documents[i] belong
    // together, and Import relies on that when saving.
    std::vector<Document> Files = ReadSubjects("assets/content", {"data.xml"});
    std::vector<pugi::xml_document> Documents{Files.size()};

    Sources()
    {
        for (size_t i = 0; i < Files.size(); ++i)
        {
            // Keeps comments, the declaration and text of mere white space, so that saving without
            // formatting retains the layout. A fragment may also lack a root element.
            constexpr unsigned AsItStands = pugi::parse_full | pugi::parse_ws_pcdata | pugi::parse_fragment;
            pugi::xml_parse_result result = Documents[i].load_string(Files[i].Text.c_str(), AsItStands);
            if (!result) throw std::runtime_error(Files[i].File + ": " + result.description());
        }
    }
};

std::string Heading(const XMLRemaper::Sheet& sheet)
{
    std::string text = "id";
    for (const XMLRemaper::Column& column : sheet.Columns) text += "," + column.Path;
    return text;
}

void Export(const Sources& sources, const std::string& folder)
{
    for (const XMLRemaper::Sheet& sheet : XMLRemaper::Sheets())
    {
        std::string text = Heading(sheet);
        for (const pugi::xml_document& document : sources.Documents)
            for (const XMLRemaper::Row& row : XMLRemaper::Extract(sheet, document))
            {
                text += "\n" + row[0];
                // Text cells bring their quotes along from Extract, so only commas are added.
                for (size_t i = 1; i < row.size(); ++i) text += "," + row[i];
            }
        WriteFile(folder + "/" + sheet.Name + ".csv", text + "\n");
    }
}

void Import(Sources& sources, const std::string& folder)
{
    for (const XMLRemaper::Sheet& sheet : XMLRemaper::Sheets())
    {
        std::string file = folder + "/" + sheet.Name + ".csv";
        // A folder may hold just the sheets that were changed.
        if (!std::filesystem::exists(file)) continue;
        try
        {
            std::string heading = Heading(sheet);
            std::vector<XMLRemaper::Row> rows = ReadCsv(ReadFile(file));
            // Both lines go through ReadCsv, so cells are compared and not the raw text. This also
            // stops a sheet whose columns were moved, which would put values into the wrong
            // places.
            if (rows.empty() || rows.front() != ReadCsv(heading + "\n").front())
                throw std::invalid_argument("the first line must be " + heading + " (with commas between the columns)");
            // Each document gets the rows of all of them and picks its own by id; objects without
            // a row stay.
            for (pugi::xml_document& document : sources.Documents) XMLRemaper::Assemble(sheet, document, rows);
        }
        catch (const std::invalid_argument& error)
        {
            throw std::runtime_error(file + ": " + error.what());
        }
    }
    // Starts only after the last sheet went in, and writes all documents, changed or not.
    for (size_t i = 0; i < sources.Files.size(); ++i)
    {
        std::ostringstream text;
        // Raw output adds no indentation to the white space kept by parsing, and no declaration is
        // added where the file had none.
        sources.Documents[i].save(text, "", pugi::format_raw | pugi::format_no_declaration);
        WriteFile(sources.Files[i].File, text.str());
    }
}

}

// remap-sheets export|import FOLDER: writes the balancing sheets of all data documents, or puts changed ones back. Nothing is
// written when a sheet can't be read.
int main(int count, char** arguments)
try
{
    // A wrong count leaves this empty, so the check below also covers missing arguments, before
    // any document is loaded.
    std::string what = count == 3 ? arguments[1] : "";
    if (what != "export" && what != "import") throw std::runtime_error("usage: remap-sheets export|import FOLDER");
    Sources sources;
    what == "export" ? Export(sources, arguments[2]) : Import(sources, arguments[2]);
    return 0;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
