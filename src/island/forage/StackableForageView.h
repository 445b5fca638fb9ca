#pragma once

#include "island/forage/ForageView.h"

#include <vector>

namespace ThornwakeIsland
{

// One card for all potions that lie about. It shows the oldest of them, and how many there are.
class StackableForageView : public ForageView
{
public:
    Engine::Label* counterText = nullptr; // set by the template

    void Add(Data::Forage* potion);
    void Remove(Data::Forage* potion);
    int Count() const { return int(list.size()); }

    void Refresh() override;
    void Clear() override;

protected:
    std::string_view Name() const override;

private:
    std::vector<Data::Forage*> list;
};

}
