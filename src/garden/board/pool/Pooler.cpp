/*
 * Keeps a pool of ready nodes for each name, and lends them out instead of building new ones each
 * time. Take picks a waiting item or makes one, Place puts it under its new parent, and Despawn
 * brings it back. The isPooled flag tells the two states apart. All of this goes through one
 * instance, and without it Take gives null and Despawn does nothing.
 */
#include "garden/board/pool/Pooler.h"

#include <utility>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void Poolable::Destroy()
{
    Pooler::Despawn(this);
}

// ---- The pools ----

void Pooler::OnCreate()
{
    // The first pooler stays in charge, and a later one creates no pools.
    if (instance) return;
    instance = this;
    for (const PoolDefinition& definition : PoolDefinitions) CreatePool(definition);
}

void Pooler::OnDestroy()
{
    if (instance == this) Destroy();
}

Pooler::Pool* Pooler::Find(std::string_view key)
{
    auto found = pools.find(key);
    return found == pools.end() ? nullptr : &found->second;
}

bool Pooler::CreatePool(const PoolDefinition& definition)
{
    Pooler* pooler = instance.Get();
    if (!pooler || definition.name.empty() || !definition.build || pooler->Find(definition.name)) return false;
    Pool& pool = pooler->pools[definition.name];
    pool.Definition = definition;
    pool.Waiting.reserve(size_t(std::max(definition.initialInstanceCount, definition.maxInstanceCount)));
    for (int i = 0; i < definition.initialInstanceCount; ++i)
        if (Poolable* item = pooler->Make(pool)) pool.Waiting.push_back(item);
    return true;
}

void Pooler::DestroyPool(std::string_view key)
{
    Pooler* pooler = instance.Get();
    if (!pooler) return;
    auto pool = pooler->pools.find(key);
    if (pool == pooler->pools.end()) return;
    // Only waiting items are destroyed here, not those in use.
    for (Poolable* item : pool->second.Waiting) item->Object->Destroy();
    pooler->pools.erase(pool);
}

void Pooler::Destroy()
{
    Pooler* pooler = instance.Get();
    if (!pooler) return;
    while (!pooler->pools.empty()) DestroyPool(std::string(pooler->pools.begin()->first));
    instance = nullptr;
}

// ---- What is in them ----

Poolable* Pooler::Make(const Pool& pool)
{
    Node& node = Object->AddChild(pool.Definition.name,
                                  [&](Node& made)
                                  {
                                      pool.Definition.build(made);
                                      // The node is switched off inside the callback, before
                                      // AddChild returns.
                                      made.SetActive(false);
                                  });
    auto* item = node.Get<Poolable>();
    if (!item)
    {
        Log::Warn("Cannot instantiate object from pool: " + pool.Definition.name);
        node.Destroy();
        return nullptr;
    }
    item->poolKey = pool.Definition.name;
    // New items start out as waiting, even those that Take asked for; it clears the flag for both
    // kinds.
    item->isPooled = true;
    return item;
}

Poolable* Pooler::Take(std::string_view key)
{
    Pooler* pooler = instance.Get();
    Pool* pool = pooler ? pooler->Find(key) : nullptr;
    if (!pool) return nullptr;
    Poolable* item = nullptr;
    if (pool->Waiting.empty())
        item = pooler->Make(*pool);
    else
    {
        // Items leave at the front and return at the back, so the one that has waited longest goes
        // first.
        item = pool->Waiting.front();
        pool->Waiting.erase(pool->Waiting.begin());
    }
    if (item) item->isPooled = false;
    return item;
}

void Pooler::Place(Poolable& item, Node* parent)
{
    item.Object->SetParent(parent);
    item.Object->SetPosition({});
    item.Object->SetAngle(0);
    item.Object->SetScale({1, 1});
    // It is switched on last, when nothing of the former place, angle and scale is left.
    item.Object->SetActive(true);
}

void Pooler::Despawn(Poolable* item)
{
    Pooler* pooler = instance.Get();
    if (!pooler || !item || item->isPooled) return;
    Pool* pool = pooler->Find(item->poolKey);
    if (!pool) return;
    // The maximum limits how many wait, not how many exist: with a maximum of 10 and 10 waiting,
    // the next one to return is destroyed.
    if (int(pool->Waiting.size()) >= pool->Definition.maxInstanceCount) return item->Object->Destroy();
    // The flag is set before the node is switched off, so a second Despawn from there on ends at
    // the check above.
    item->isPooled = true;
    pool->Waiting.push_back(item);
    item->Object->SetActive(false);
    item->Object->SetParent(pooler->Object);
}

}
