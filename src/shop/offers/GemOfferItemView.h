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
    Engine::Node* goOnline = nullptr; // stands there instead of the time as long as there is no network

    void SetData(ValuePackGemData* pack, bool isOnline); // null hides the card

    void Refresh() override;
    void OnFrame() override;

private:
    ValuePackGemData* data = nullptr;
    bool online = true;
    std::vector<PackItemView*> lines;
};

}
