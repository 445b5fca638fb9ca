/*
 * Keeps at most one pooled tag for each target in a map; Mark adds or removes it as the target
 * becomes new or stops being so.
 */
#include "ui/views/BasicTagManager.h"

#include "engine/core/Pool.h"

namespace ThornwakeIsland
{

using Engine::Pool;

static const char* TemplateOf(TagType type)
{
    switch (type)
    {
    case TagType::Hunt: return "TagHunt";
    case TagType::Pirates: return "TagPirates";
    default: return "TagNormal";
    }
}

Tag* BasicTagManager::AddTag(TagType type, const BasicView* target, Engine::Node* parent)
{
    if (!parent) return nullptr;
    auto found = tags.find(target);
    if (found != tags.end())
    {
        // Only the shared tag is fitted to its parent again. A target's own tag comes back as it
        // is, even if another type is asked for now.
        if (!target) found->second->SetSize(*parent);
        return found->second;
    }
    Tag* tag = Pool::Named("views").Spawn<Tag>(TemplateOf(type), parent);
    if (!tag) return nullptr;
    tag->Init();
    tag->SetSize(*parent);
    return tags[target] = tag;
}

void BasicTagManager::Mark(bool isNew, const BasicView* target, Engine::Node& parent, const TagPlace& place, TagType type)
{
    if (!isNew) return RemoveTag(target);
    Tag* tag = AddTag(type, target, &parent);
    if (!tag) return;
    tag->SetOrientation(place.Side);
    tag->SetOffset(place.Offset);
    tag->SetPadding(place.Least, place.Most);
}

void BasicTagManager::RemoveTag(const BasicView* target)
{
    auto found = tags.find(target);
    if (found == tags.end()) return;
    Tag* tag = found->second;
    // Leaves the map before going back to the pool, so that the next AddTag spawns a tag instead
    // of finding a returned one.
    tags.erase(found);
    tag->Clear();
    Pool::Named("views").Return(tag->Object);
}

}
