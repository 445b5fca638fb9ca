#include "services/outside/EventFile.h"

#include "content/reading/Json.h"

namespace ThornwakeIsland
{

void EventFile::Send(const std::string& name, const EventFields& fields)
{
    Data::Json line;
    line.Set("event", name);
    for (const auto& [key, value] : fields) line.Set(key, value);
    file << line.Write() << std::endl;
}

}
