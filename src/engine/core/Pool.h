#pragma once

#include "engine/core/Node.h"

namespace Engine
{

// Keeps objects that come and go, such as rows and cards, for the next time. Templates are registered once for the
// whole program; the objects belong to the current stage. The one that was returned last is given out first.
class Pool
{
public:
    static Pool& Named(std::string_view name); // "views", "stats"; made when there is none yet

    // How an object of that name is built when no idle one is left.
    void Register(std::string name, void (*build)(Node&));
    bool Has(std::string_view name) const;
    std::vector<std::string> Names() const; // of all that are registered

    // An active object, last under the parent, with its own rectangle, scale and angle as the template made them.
    // Fields of its components keep what they held: views restore themselves. Null for an unknown name or no parent.
    Node* Spawn(std::string_view name, Node* parent);
    template<class T> T* Spawn(std::string_view name, Node* parent)
    {
        Node* node = Spawn(name, parent);
        return node ? node->Get<T>() : nullptr;
    }

    // Deactivates an object and takes it out of the tree. Does nothing with a node that isn't in use, or isn't from this pool.
    void Return(Node* node);
    bool IsSpawned(const Node* node) const; // made by this pool and in use

    // Builds idle objects ahead of time. Their OnCreate still waits for the first Spawn.
    void Prepare(std::string_view name, int count);

private:
    friend class Stage;

    static std::vector<std::unique_ptr<Pool>>& All();
    Template* Find(std::string_view name) const;
    Node& Make(Template& kind);

    std::string name;
    std::vector<std::unique_ptr<Template>> templates;
};

// What a pool knows of one kind of object.
struct Template
{
    std::string Name;
    void (*Build)(Node&) = nullptr;
    std::vector<Node*> Idle;
    Vec2 AnchorMin, AnchorMax, Pivot, Position, SizeDelta, Scale;
    float Angle = 0;
};

}
