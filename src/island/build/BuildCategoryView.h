#pragma once

#include "content/records/places/Build.h"
#include "ui/views/BasicView.h"

#include <compare>
#include <vector>

namespace Engine
{
class ScrollView;
}

namespace ThornwakeIsland
{

class BuildTabView;
class BuildView;

// A page of the build dial: the cards of a few categories, with a line between one category and the next.
class BuildCategoryView : public BasicView
{
public:
    // Set by the scene.
    std::vector<Data::BuildCategory> categories; // from top to bottom
    Engine::ScrollView* scrollRect = nullptr;
    BuildTabView* tab = nullptr;
    Engine::Node* notice = nullptr; // may stand there before there are cards; may be missing

    Engine::Node* Content() const; // the parent of its cards
    bool Has(Data::BuildCategory category) const;

    void SetOpen(bool open);
    void ScrollTo(const BuildView& card); // unless it can be seen well

    // Puts the cards in order by category, level and place within the level; then as the game has them.
    void Clear() override { rows.clear(); }
    void Add(BuildView& card, int place);
    void Arrange();

    void Init() override;
    void OnEnable() override;
    void OnLateFrame() override;

private:
    int PlaceOf(Data::BuildCategory category) const;

    struct Row
    {
        int Category, Level, Order, Place;
        BuildView* Card;
        auto operator<=>(const Row&) const = default;
    };
    std::vector<Row> rows;
    std::vector<Engine::Node*> separators; // one after each category but the last
};

}
