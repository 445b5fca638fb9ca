#include "rules/pirates/GrindTree.h"

#include "engine/core/Random.h"
#include "rules/pirates/Pirates.h"
#include "rules/stories/StoryTemplate.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace ThornwakeIsland
{

using Engine::Random;

GrindTree::GrindTree(const GrindPartData& data)
{
    size_t kind = size_t(data.templateIndex) % Pirates::Grinds.size();
    pugi::xml_document document = StoryTemplate::Read(Pirates::Grinds[kind]);
    for (const pugi::xml_node& level : document.first_child().child("branches").children()) levels.push_back(level);
    if (levels.empty()) return;
    Random source(uint64_t(data.seed));
    random = &source;
    Expand(Add(nullptr, 0), 1);
    HideCoins(data, source);
    random = nullptr;
    levels.clear();
    for (const auto& branch : branches)
        if (branch->children.empty())
            branch->node.Node.append_copy(document.first_child().child(branch->isCorrect ? "correct" : "wrong").child("story"));
    if (data.visited.size() == branches.size())
        for (size_t i = 0; i < branches.size(); ++i) branches[i]->isVisited = data.visited[i] > 0;
}

// ---- It grows ----

static int Count(const pugi::xml_node& list)
{
    return int(std::distance(list.begin(), list.end()));
}

// A page of that level, with an entry of each of its lists filled in. Lists with a key are used up.
static StoryElement Mature(pugi::xml_node level, Random& random)
{
    StoryElement page{.Document = std::make_shared<pugi::xml_document>(), .Node = {}};
    pugi::xml_node pattern = level.find_child(
        [](const pugi::xml_node& node) { return node.name() == std::string_view("story") || node.name() == std::string_view("choice"); });
    page.Node = page.Document->append_copy(pattern);
    for (pugi::xml_node list : level.children("list"))
    {
        int drawn = random.Range(0, Count(list));
        pugi::xml_node entry = list.first_child();
        while (drawn-- > 0) entry = entry.next_sibling();
        std::string_view name = list.attribute("id").value();
        StoryTemplate::Fill(page.Node, name, StoryTemplate::QuoteText(entry));
        if (*list.attribute("key").value()) list.remove_child(entry);
    }
    return page;
}

GrindBranch& GrindTree::Add(GrindBranch* parent, size_t level)
{
    GrindBranch& branch = *branches.emplace_back(std::make_unique<GrindBranch>());
    branch.parent = parent;
    branch.node = Mature(levels[level], *random);
    if (parent) parent->children.push_back(&branch);
    return branch;
}

// Two or three answers, as long as there are enough left for that level.
void GrindTree::Expand(GrindBranch& branch, size_t level)
{
    if (level >= levels.size()) return;
    int left = Count(levels[level].find_child([](const pugi::xml_node& node) { return bool(node.attribute("key")); }));
    int answers = random->Range(std::min(left, 2), std::min(left, 4));
    for (int i = 0; i < answers; ++i) Expand(Add(&branch, level), level + 1);
}

// So many that whoever looks here and there needs about as many tries as are set; but always enough.
static int64_t CoinsFor(const GrindPartData& data, int leaves, int target)
{
    constexpr std::array<std::array<float, 2>, 3> Curves = {
        {{2.8005548f, -1.0302752f}, {3.7950995f, -1.0267575f}, {4.825177f, -1.0231751f}}};
    auto [a, exponent] = Curves[size_t(std::clamp(data.tier, 0, 2))];
    int64_t coins = data.numberOfTries > 0 ? int64_t(float(leaves) * std::pow(float(data.numberOfTries) / a, exponent)) : 0;
    return coins < target ? target : std::min<int64_t>(coins, leaves - 1);
}

void GrindTree::HideCoins(const GrindPartData& data, Random& source)
{
    std::vector<GrindBranch*> first, last;
    for (const auto& branch : branches)
        if (branch->children.empty()) (source.Range(0, 100) < 50 ? last : first).push_back(branch.get());
    first.insert(first.end(), last.begin(), last.end());
    int leaves = int(first.size());
    target = std::min(3 + std::clamp(data.tier, 0, 2), leaves); // never more than there can be
    int64_t coins = std::max<int64_t>(CoinsFor(data, leaves, target), target);
    for (int i = 0; i < leaves; ++i) first[size_t(i)]->isCorrect = i < coins;
}

// ---- Somebody walks through it ----

GrindBranch* GrindTree::At(int position)
{
    return position > 0 && size_t(position) < branches.size() ? branches[size_t(position)].get() : Root();
}

int GrindTree::PositionOf(const GrindBranch& branch) const
{
    return int(std::ranges::find(branches, &branch, &std::unique_ptr<GrindBranch>::get) - branches.begin());
}

void GrindTree::Visit(GrindBranch& branch)
{
    branch.isVisited = true;
    for (GrindBranch* above = branch.parent; above && std::ranges::all_of(above->children, &GrindBranch::isVisited); above = above->parent)
        above->isVisited = true;
}

std::vector<int> GrindTree::Visited() const
{
    std::vector<int> visited;
    for (const auto& branch : branches) visited.push_back(branch->isVisited);
    return visited;
}

int GrindTree::Coins() const
{
    return int(std::ranges::count_if(branches, [](const auto& branch) { return branch->isCorrect && branch->isVisited; }));
}

}
