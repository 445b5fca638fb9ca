#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{
namespace Data
{
class Person;
}

// Several things that the shop sells together. Each kind of pack has a class of its own.
class ValuePackData
{
public:
    virtual ~ValuePackData() = default;
};

// The panel that shows what is in a pack.
class ValuePackContent : public Engine::Component
{
public:
    ValuePackData* RawData() const { return rawData; }

    virtual void UpdateContent(ValuePackData* pack) { rawData = pack; }
    virtual void StartBuyAnimation(Data::Person*) {} // the pack was bought, and brings somebody

private:
    ValuePackData* rawData = nullptr;
};

// One for a kind of pack.
template<class T> class ValuePackContentOf : public ValuePackContent
{
public:
    T* Data() const { return data; } // null when it shows a pack of another kind

    void UpdateContent(ValuePackData* pack) override
    {
        ValuePackContent::UpdateContent(pack);
        data = dynamic_cast<T*>(pack);
    }

private:
    T* data = nullptr;
};

}
