#include "tools/content/Compiled.h"

#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "rules/installation/Installation.h"
#include "save/GameDataSerializer.h"

namespace ThornwakeIsland::Tools
{

// The stories have files of their own only for those who write them.
Documents::Documents(const Content& content)
    : Map(ThornwakeIsland::Data::Factory::OuterXml(content.Map)), Camp(ThornwakeIsland::Data::Factory::OuterXml(content.Camp))
{
    pugi::xml_document data;
    data.reset(content.Data);
    data.document_element().append_copy(content.Stories.document_element());
    Data = ThornwakeIsland::Data::Factory::OuterXml(data);
}

Compiled::Compiled(const Documents& documents)
{
    Data::Installation::Init();
    Data::CookBook* cookBook = Data::Installation::CreateCookBook(documents.Data, documents.Map, documents.Camp);
    GameDataSerializer serializer;
    CookBookVersion = serializer.Write(Data::Factory::GetVersion(documents.Data));
    CookBookData = serializer.Write(*cookBook);
}

}
