#include "tools/content/UrlSourceData.h"

#include "content/reading/Xml.h"
#include "engine/device/Web.h"

#include <chrono>
#include <stdexcept>
#include <thread>

namespace ThornwakeIsland::Tools
{

using Engine::Web;

static std::string Fetch(const std::string& url)
{
    Engine::WebCall call = Web::Get(url);
    for (; !call.IsDone(); Web::Step()) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    const Engine::WebAnswer& answer = call.Answer();
    if (answer.IsGood() && !answer.Bytes.empty()) return answer.Bytes;
    throw std::runtime_error(url + " isn't there: " + (answer.Error.empty() ? std::to_string(answer.Status) : answer.Error));
}

// Takes the stories out of the document that they came in.
static std::string TakeStories(std::string& data)
{
    pugi::xml_document document = Data::Factory::CreateXmlDocument(data);
    pugi::xml_node content = document.document_element(), stories = content.child("stories");
    std::string text = stories ? Data::Factory::OuterXml(stories) : "<stories/>";
    content.remove_child(stories);
    data = Data::Factory::OuterXml(document);
    return text;
}

Compiled UrlSourceData::Load(const TextTable& english) const
{
    std::string data = Fetch(DataUrl), map = Fetch(MapUrl), camp = Fetch(CampUrl), stories = TakeStories(data);
    Findings findings;
    Content content({{"data.xml", data}, {"stories.xml", stories}, {"map.xml", map}, {"camp.xml", camp}}, findings);
    if (!content.HasErrors()) CheckContent(content, english);
    std::string errors;
    for (const std::string& error : findings.Errors) errors += error + '\n';
    if (!errors.empty()) throw std::runtime_error(errors);
    return Compiled(Documents(content));
}

}
