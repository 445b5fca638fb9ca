#include "tools/content/Content.h"
#include "tools/content/WholeFile.h"

#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/store/Collection.h"
#include "save/GameDataSerializer.h"

#include <iostream>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Tools;

// The stories have files of their own only for those who write them.
static void Compile(const Content& content, const std::string& target)
{
    pugi::xml_document data;
    data.reset(content.Data);
    data.document_element().append_copy(content.Stories.document_element());
    std::string text = Data::Factory::OuterXml(data);

    Data::Collection::Init();
    Data::CookBook* cookBook =
        Data::Collection::CreateCookBook(text, Data::Factory::OuterXml(content.Map), Data::Factory::OuterXml(content.Camp));
    GameDataSerializer serializer;
    WriteFile(target + "/CookBookVersion", serializer.Write(Data::Factory::GetVersion(text)));
    WriteFile(target + "/CookBookData", serializer.Write(*cookBook));
}

// compile-content CONTENT TARGET: checks the documents of all subjects and compiles them into the two files that the game
// starts from. A mistake fails the build.
int main(int count, char** arguments)
try
{
    if (count != 3) throw std::runtime_error("usage: compile-content CONTENT TARGET");
    std::string documents = arguments[1], target = arguments[2];

    Findings findings;
    Content content(
        ReadSubjects(documents, {"data.xml", "stories.xml", "templates.xml", "map.xml", "camp.xml", "popups.xml", "winter_popups.xml"}),
        findings);
    TextTable english = TextTable::Read(ReadSubjects(documents, {"texts.en.tsv"}), findings);
    if (findings.Errors.empty()) CheckContent(content, english);
    if (int code = findings.Print()) return code;
    Compile(content, target);
    return 0;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
