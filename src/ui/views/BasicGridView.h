#pragma once

#include "engine/core/Pool.h"
#include "engine/layout/GridLayout.h"
#include "ui/views/BasicView.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

namespace ThornwakeIsland
{

// A wanted number of entries from the pool, spread over the width of the grid: closer together, or one over the other, when
// there are many.
template<class T> class BasicGridView : public BasicView
{
public:
    // Set by the scene.
    std::string itemName;
    Engine::GridLayout* gridLayout = nullptr;
    int maxSpacing = 3, minSpacing = -200;
    bool calculateSpacing = false; // else the layout's own stays

    int totalItems = 0; // as many there are after the next Refresh

    void Refresh() override
    {
        Engine::Pool& pool = Engine::Pool::Named("views");
        for (; int(items.size()) > totalItems; items.pop_back()) pool.Return(items.back()->Object);
        while (int(items.size()) < totalItems)
        {
            T* item = pool.Spawn<T>(itemName, Object);
            if (!item) return;
            item->Object->SetScale({1, 1});
            item->Init();
            items.push_back(item);
        }
        if (calculateSpacing) gridLayout->Spacing.X = SpacingNow();
    }

    void Clear() override
    {
        for (T* item : items) item->Clear();
        totalItems = 0;
        for (; !items.empty(); items.pop_back()) Engine::Pool::Named("views").Return(items.back()->Object);
    }

protected:
    std::vector<T*> items;

private:
    float SpacingNow() const
    {
        float spacing = (Object->SizeDelta().X - gridLayout->CellSize.X * float(totalItems)) / float(totalItems - 1);
        if (!(spacing > float(minSpacing))) spacing = float(minSpacing); // also when there is nothing to spread
        return std::floor(std::min(spacing, float(maxSpacing)));
    }
};

}
