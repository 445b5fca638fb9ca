#pragma once

#include "content/records/Base.h"
#include "content/records/Modifier.h"
#include "ui/stats/StatView.h"
#include "ui/widgets/FirstSight.h"

#include <functional>
#include <optional>

namespace Engine
{
class LayoutElement;
}

namespace ThornwakeIsland
{
namespace Data
{
enum class RushType : int32_t;
}

// The button that finishes work at once, with its price in gems. It asks before many gems go, and offers gems that are missing.
class RushStatView : public StatView
{
public:
    static constexpr const char* Template = "RushStatView";
    using Price = std::optional<Data::ItemModifier>;

    // Set by the template.
    Engine::Node* content = nullptr;
    Engine::LayoutElement* layout = nullptr; // its height grows and shrinks with the button; may be missing
    bool smallText = false;

    // What there is to finish, how its price is worked out, and what pays that and finishes it.
    // Init and Clear forget all of it. When there is no price, there is nothing to finish any more.
    void Offer(const Data::Base* what, std::function<Price()> calculate, std::function<void(const Data::ItemModifier&)> rush,
               Data::RushType type = {});

    // Shows the button while there is work to finish, and hides it again. While the tutorial doesn't allow its use, it stays hidden.
    void ShowWhile(bool isBusy);
    void Show();
    void Hide();
    void Vanish();                         // hides it at once: something else takes its room
    bool IsShown() const { return shown; } // false as soon as it begins to hide

    void OnClick();

    void OnCreate() override;
    void OnEnable() override;
    void Init() override;
    void Refresh() override;
    void Clear() override;

private:
    Engine::Routine UpdatePrice();
    void Buy();

    const Data::Base* target = nullptr;
    std::function<Price()> calculate;
    std::function<void(const Data::ItemModifier&)> rush;
    Data::RushType rushType{};
    Price price;
    bool shown = false;
    bool rushingInProgress = false; // it is paid, and the work will end at the next tick
    FirstSight button;
};

}
