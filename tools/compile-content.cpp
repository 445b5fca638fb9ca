#include "tools/content/Content.h"

#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/store/Collection.h"
#include "engine/device/Files.h"
#include "save/GameDataSerializer.h"

#include <iostream>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Tools;

namespace
{

void Write(const std::string& file, std::string_view bytes)
{
    if (Engine::FileError error = Engine::Files::WriteWhole(file, bytes)) throw std::runtime_error(file + ": " + error.Words());
}

// The stories have a file of their own only for those who write them.
void Compile(const Content& content, const std::string& target)
{
    pugi::xml_document data;
    data.reset(content.Data.Xml);
    data.document_element().append_copy(content.Stories.Xml.document_element());

    Data::Collection::Init();
    Data::CookBook* cookBook = Data::Collection::CreateCookBook(Data::Factory::OuterXml(data), content.Map.Text, content.Camp.Text);
    GameDataSerializer serializer;
    Write(target + "/CookBookVersion", serializer.Write(Data::Factory::GetVersion(content.Data.Text)));
    Write(target + "/CookBookData", serializer.Write(*cookBook));
}

}

// compile-content DOCUMENTS TARGET: checks the content documents of a folder and compiles them into the two files
// that the game starts from. A mistake fails the build.
int main(int count, char** arguments)
try
{
    if (count != 3) throw std::runtime_error("usage: compile-content DOCUMENTS TARGET");
    std::string documents = arguments[1], target = arguments[2];

    Findings findings;
    auto read = [&](const std::string& name) { return Content::Document{documents + "/" + name, ReadFile(documents + "/" + name)}; };
    Content content(read("data.xml"), read("stories.xml"), read("map.xml"), read("camp.xml"), findings);
    Content::Document texts = read("texts.en.tsv");
    TextTable english = TextTable::Read(texts.File, texts.Text, findings);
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
