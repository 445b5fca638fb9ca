#pragma once

#include "ui/views/BasicView.h"

#include <vector>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

class PackItemView;
class TimeStatView;
class ValuePackGemData;

// The parcels of gems among the offers, a line and a button for each.
class GemOfferItemView : public BasicView
{
public:
    // Set by the template.
    Engine::Label* title = nullptr;
    TimeStatView* timerView = nullptr;
    Engine::Node* itemContainer = nullptr;

    void SetData(ValuePackGemData* pack); // null hides the card

    void Refresh() override;
    void OnFrame() override;

private:
    ValuePackGemData* data = nullptr;
    std::vector<PackItemView*> lines;
};

}
