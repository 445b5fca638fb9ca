#include "story/StoryChoice.h"

#include "content/records/recipes/Story.h"
#include "story/ChoiceHandler.h"

#include <stdexcept>

namespace ThornwakeIsland
{

static constexpr const char* NoContent = "Content is not Dictionary<string, object>";

void StoryChoice::Select(const ResultCallback& delayedCallback)
{
    if (handler) handler->Select(shared_from_this(), delayedCallback);
}

void StoryChoice::Callback(const StoryChoiceResult& result)
{
    if (handler) handler->DefaultCallbackHandler(result);
}

void StoryChoice::Refresh()
{
    if (handler) handler->Refresh(*this);
}

bool StoryChoice::HasContent(std::string_view key) const
{
    return content && content->contains(key);
}

void StoryChoice::AddContent(std::string key, std::any value)
{
    if (!content) throw std::runtime_error(NoContent);
    auto [place, isNew] = content->try_emplace(std::move(key), std::move(value));
    if (!isNew) throw std::runtime_error("the choice has " + place->first + " twice");
}

void StoryChoice::RemoveContent(std::string_view key)
{
    if (!content) return;
    auto found = content->find(key);
    if (found != content->end()) content->erase(found);
}

void StoryChoice::AddMeta(std::string key, std::any value)
{
    if (key.empty()) throw std::runtime_error("Key is null");
    if (!value.has_value()) throw std::runtime_error("Object is null");
    if (!HasContent(ChoiceHandler::META)) AddContent(ChoiceHandler::META, Content());
    auto [place, isNew] = GetContent<Content>(ChoiceHandler::META)->try_emplace(std::move(key), std::move(value));
    if (!isNew) throw std::runtime_error("the choice has the meta " + place->first + " twice");
}

std::any StoryChoice::GetMeta(std::string_view key)
{
    if (!content) throw std::runtime_error(NoContent);
    Content* meta = GetContent<Content>(ChoiceHandler::META);
    if (!meta) throw std::runtime_error("Meta doesn't exist");
    auto found = meta->find(key);
    return found == meta->end() ? std::any() : found->second;
}

const StoryChoice::Attributes* StoryChoice::FindMeta(std::string_view key)
{
    Content* meta = GetContent<Content>(ChoiceHandler::META);
    if (!meta) return nullptr;
    auto found = meta->find(key);
    return found == meta->end() ? nullptr : std::any_cast<Attributes>(&found->second);
}

std::string StoryChoice::ValueOf(const Attributes& meta, std::string_view name)
{
    auto found = meta.find(name);
    return found == meta.end() ? "" : found->second;
}

Data::Story* StoryChoice::Story()
{
    auto* origin = GetContent<Data::Base*>(ChoiceHandler::ORIGIN);
    return origin ? As<Data::Story>(*origin) : nullptr;
}

}
