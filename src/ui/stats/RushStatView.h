#pragma once

#include "content/records/Modifier.h"
#include "ui/stats/StatView.h"

#include <functional>
#include <optional>

namespace ThornwakeIsland
{

enum class RushType : int32_t
{
    Default,
    Half,
    All
};

// The button that finishes work at once, with its price in gems. It asks before many gems go, and offers gems that are missing.
class RushStatView : public StatView
{
public:
    static constexpr const char* Template = "RushStatView";

    // Set by the owner after every Init.
    std::function<std::optional<Data::ItemModifier>()> Calculate; // the price now; none: there is nothing to rush
    std::function<void(const Data::ItemModifier&)> Rush;          // pays it, and finishes the work
    RushType rushType = RushType::Default;

    void Show();
    void Hide();
    bool IsShown() const { return shown; } // or is about to be

    void OnClick();
    void CommitRush(bool commit);

    using StatView::Refresh;
    void Init() override;
    void Refresh() override;
    void Clear() override;

private:
    bool shown = false;
};

}
