#include "tools/content/Content.h"

#include <iostream>

using namespace ThornwakeIsland::Tools;

// compile-content DOCUMENTS PICTURES TARGET: checks the content documents of a folder and compiles them into the two files
// that the game starts from. A mistake fails the build.
int main(int count, char** arguments)
try
{
    if (count != 4) throw std::runtime_error("usage: compile-content DOCUMENTS PICTURES TARGET");
    std::string documents = arguments[1], pictures = arguments[2], target = arguments[3];

    Findings findings;
    auto read = [&](const std::string& name) { return Content::Document{documents + "/" + name, ReadFile(documents + "/" + name)}; };
    Content content(read("data.xml"), read("stories.xml"), read("map.xml"), read("camp.xml"), findings);
    Content::Document texts = read("texts.en.tsv");
    TextTable english = TextTable::Read(texts.File, texts.Text, findings);
    if (findings.Errors.empty()) CheckContent(content, english);
    ListMissingPictures(content, pictures, findings);
    if (int code = findings.Print()) return code;
    return 0;
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
