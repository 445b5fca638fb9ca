#pragma once
#include "engine/core/Node.h"
#include <string_view>
namespace Engine
{
struct Template
{
    std::string Name;
    void (*Build)(Node&) = nullptr;
    std::vector<Node*> Idle;
    Vec2 AnchorMin, AnchorMax, Pivot, Position, SizeDelta, Scale;
    float Angle = 0;
};
class Pool
{
public:
    static Pool& Named(std::string_view name);
    void Register(std::string name, void (*build)(Node&));
    Node* Spawn(std::string_view name, Node* parent);
    template<class T> T* Spawn(std::string_view name, Node* parent)
    {
        Node* n = Spawn(name, parent);
        return n ? n->Get<T>() : nullptr;
    }
    void Return(Node* node);
    bool IsSpawned(const Node* node) const;
    void Prepare(std::string_view name, int count);
private:
    friend class Stage;
    Node* Make(Template& t);
    Template* Find(std::string_view name);
    std::string name;
    std::vector<std::unique_ptr<Template>> templates;
};
}
