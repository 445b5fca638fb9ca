#include "tools/content/Compiled.h"
#include "tools/content/WholeFile.h"

#include <iostream>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Tools;

// compile-content CONTENT TARGET [SERVER]: checks the documents of all subjects and compiles them into the two files that the game
// starts from. A mistake fails the build. SERVER is a folder for the three documents that a server can offer for trying them out.
int main(int count, char** arguments)
try
{
    if (count != 3 && count != 4) throw std::runtime_error("usage: compile-content CONTENT TARGET [SERVER]");
    std::string documents = arguments[1], target = arguments[2];

    Findings findings;
    Content content(
        ReadSubjects(documents, {"data.xml", "stories.xml", "templates.xml", "map.xml", "camp.xml", "popups.xml", "winter_popups.xml"}),
        findings);
    TextTable english = TextTable::Read("en", ReadSubjects(documents, {"texts.en.tsv"}), findings);
    if (findings.Errors.empty()) CheckContent(content, english);
    if (int code = findings.Print()) return code;

    Documents joined(content);
    Compiled compiled(joined);
    WriteFile(target + "/CookBookVersion", compiled.CookBookVersion);
    WriteFile(target + "/CookBookData", compiled.CookBookData);
    if (count == 3) return 0;
    std::string server = arguments[3];
    WriteFile(server + "/data.xml", joined.Data);
    WriteFile(server + "/map.xml", joined.Map);
    WriteFile(server + "/camp.xml", joined.Camp);
    return 0;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
