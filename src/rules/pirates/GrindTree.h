#pragma once

#include "content/reading/StoryElement.h"

#include <vector>

namespace Engine
{
class Random;
}

namespace ThornwakeIsland
{

struct GrindPartData;

// A page of a lucky dip, or what can be picked there, with all that lies behind it.
struct GrindBranch
{
    GrindBranch* parent = nullptr;
    std::vector<GrindBranch*> children; // none: something is found here
    StoryElement node;                  // a <story> or <choice> in a document of its own
    bool isCorrect = false;             // it is a coin
    bool isVisited = false;
};

// The pages of a lucky dip. They are put together by chance, and from the same record they are always the same: only what was
// seen is kept.
class GrindTree
{
public:
    explicit GrindTree(const GrindPartData& data);
    GrindTree(const GrindTree&) = delete;

    GrindBranch* Root() { return branches.empty() ? nullptr : branches.front().get(); } // null when the content has none
    GrindBranch* At(int position);                                                      // the root when there is none
    int PositionOf(const GrindBranch& branch) const;

    void Visit(GrindBranch& branch); // a page is seen when everything behind it was
    std::vector<int> Visited() const;

    int Coins() const; // that were found
    int Target() const { return target; }
    bool IsWon() const { return Coins() >= target; }

private:
    GrindBranch& Add(GrindBranch* parent, size_t level);
    void Expand(GrindBranch& branch, size_t level);
    void HideCoins(const GrindPartData& data, Engine::Random& random);

    std::vector<pugi::xml_node> levels;                 // of the template, from which used answers are taken
    std::vector<std::unique_ptr<GrindBranch>> branches; // in the order in which they were made: each before those behind it
    Engine::Random* random = nullptr;                   // while it grows
    int target = 0;
};

}
