#pragma once

#include "engine/core/Log.h"
#include "garden/board/pool/Poolable.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Gardens
{

// One kind of object that a garden uses again and again.
struct PoolDefinition
{
    std::string name;                       // by which it is asked for
    void (*build)(Engine::Node&) = nullptr; // puts a Poolable on the node
    int initialInstanceCount = 0;           // made at once
    int maxInstanceCount = 1;               // how many may wait; what comes back beyond them is destroyed
};

// The pools of the garden that is open. Each garden has a Pooler and takes its pools with it when it
// closes; until then no other Pooler makes any. The object that has waited longest is used first.
class Pooler : public Engine::Component
{
public:
    std::vector<PoolDefinition> PoolDefinitions; // the first one of a name counts

    static inline Engine::Ref<Pooler> instance; // null while no garden is open

    // False without a name or a template, without an open garden, and when there is one of that name.
    static bool CreatePool(const PoolDefinition& definition);

    // In the middle of its parent's anchors, upright and in its own size. Null for an unknown name.
    template<class T> static T* Spawn(std::string_view key, Engine::Node* parent)
    {
        Poolable* item = Take(key);
        if (!item) return nullptr;
        if (T* wanted = dynamic_cast<T*>(item)) return Place(*item, parent), wanted;
        Engine::Log::Error("a " + item->poolKey + " is something else than was asked for");
        Despawn(item);
        return nullptr;
    }
    static void Despawn(Poolable* item);
    static void DestroyPool(std::string_view key);
    static void Destroy(); // all of them; what is in use stays where it is

    void OnCreate() override;
    void OnDestroy() override;

private:
    struct Pool
    {
        PoolDefinition Definition;
        std::vector<Poolable*> Waiting; // the longest first
    };

    Pool* Find(std::string_view key);
    Poolable* Make(const Pool& pool);
    static Poolable* Take(std::string_view key);
    static void Place(Poolable& item, Engine::Node* parent);

    std::map<std::string, Pool, std::less<>> pools;
};

}
