/*
 * Fills a Growth from a table of tab-separated lines and answers questions about it. GrowthReader
 * reads line by line, and the first cell chooses the method for the rest. The order of lines
 * carries meaning: steps belong to the last state, payments to the last step, states to the last
 * plant, and frames must be defined before they are used. When all lines are read, Join adds the
 * seeds to their ground and gives the steps the picture of the state they lead to. The getters of
 * Growth then search the finished lists.
 */
#include "rules/garden/Growth.h"

#include "content/language/Localization.h"
#include "content/reading/Numbers.h"
#include "content/reading/TakeUntil.h"
#include "engine/core/Log.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/draw/pictures/Sprites.h"
#include "rules/garden/Utilities.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <stdexcept>

namespace ThornwakeIsland::Gardens
{

using Engine::Sprite;

// Reads the table, whose head says what its lines are.
class GrowthReader
{
public:
    explicit GrowthReader(Growth& garden) : garden(garden) {}

    // A line that throws is logged with its number and the reading goes on. Blank lines and
    // comments are counted too, so that the number agrees with an editor.
    void Read(std::string_view table)
    {
        int line = 0;
        while (!table.empty())
        {
            std::string_view text = Data::TakeUntil(table, '\n');
            if (text.ends_with('\r')) text.remove_suffix(1);
            ++line;
            if (text.empty() || text.starts_with('#')) continue;
            try
            {
                ReadLine(text);
            }
            catch (const std::exception& error)
            {
                Engine::Log::Error(fmt::format("What grows in the garden, line {}: {}", line, error.what()));
            }
        }
        // Joining has to wait for the last line, because a plant may name a ground, and a step a
        // state, that comes further down.
        Join();
    }

private:
    using Frames = std::vector<Sprite*>;

    void ReadLine(std::string_view line)
    {
        cells.clear();
        while (!line.empty())
        {
            std::string_view cell = Data::TakeUntil(line, '\t');
            // A lone "-" stands for an empty cell, which keeps the columns after it in their
            // places.
            cells.push_back(cell == "-" ? "" : cell);
        }
        static const std::map<std::string_view, void (GrowthReader::*)()> Kinds = {
            {"frames", &GrowthReader::ReadFrames}, {"addition", &GrowthReader::ReadAddition}, {"always", &GrowthReader::ReadAlways},
            {"state", &GrowthReader::ReadState},   {"step", &GrowthReader::ReadStep},         {"pays", &GrowthReader::ReadPays},
            {"plant", &GrowthReader::ReadPlant},   {"special", &GrowthReader::ReadPlant},     {"goal", &GrowthReader::ReadGoal},
            {"reward", &GrowthReader::ReadReward}, {"feature", &GrowthReader::ReadFeature}};
        // Read passes no empty line, so there is at least one cell here.
        auto kind = Kinds.find(cells[0]);
        if (kind == Kinds.end()) throw std::runtime_error(fmt::format("there is no \"{}\"", cells[0]));
        (this->*kind->second)();
    }

    // Lines may end early: a cell beyond the last one counts as empty, and the defaults of the
    // readers apply.
    std::string_view Cell(size_t index) const { return index < cells.size() ? cells[index] : std::string_view(); }
    // Text that isn't a number gives the default as well, without an error.
    int Number(size_t index, int otherwise = 0) const { return Data::Numbers::ReadInt(Cell(index)).value_or(otherwise); }
    Sprite* Picture(size_t index) const { return Cell(index).empty() ? nullptr : Engine::Sprites::Get(Cell(index)); }

    float Chance(size_t index) const
    {
        // An empty cell means that the step is certain, not that it never happens.
        if (Cell(index).empty()) return 1;
        std::optional<float> chance = Data::Numbers::ReadFloat(Cell(index));
        if (!chance || *chance < 0 || *chance > 1)
            throw std::runtime_error(fmt::format("{} is no chance: one in four is 0.25", Cell(index)));
        return *chance;
    }

    // A text by its number, or the words themselves.
    void ReadWords(size_t index, int& i18n, std::string& words) const
    {
        // Only one of the two is set. With a number the words stay empty; with words i18n keeps
        // its -1, by which LevelText and Name know that they should use the words.
        if (std::optional<int> number = Data::Numbers::ReadInt(Cell(index)))
            i18n = *number;
        else
            words = Cell(index);
    }

    template<class E> E Type(size_t index) const
    {
        // An empty cell gives the member with the value 0, which is NONE for additions and
        // produce, but PIGEON for a reward and COMMON for its rarity.
        if (Cell(index).empty()) return E();
        if (std::optional<E> type = ReadType<E>(garden.season, Cell(index))) return *type;
        throw std::runtime_error(fmt::format("nobody knows \"{}\"", Cell(index)));
    }

    Frames FramesOf(size_t index) const
    {
        if (Cell(index).empty()) return {};
        auto found = frames.find(Cell(index));
        if (found == frames.end()) throw std::runtime_error(fmt::format("there are no frames \"{}\"", Cell(index)));
        return found->second;
    }

    void ReadFrames()
    {
        Frames& all = frames[std::string(Cell(1))];
        // Each picture is repeated as often as the third cell says, at least once. At 30 frames a
        // second, a count of 3 shows each for a tenth of a second, and "a b" with 2 becomes a, a,
        // b, b.
        std::string_view names = Cell(3);
        while (!names.empty()) all.insert(all.end(), size_t(std::max(Number(2), 1)), Engine::Sprites::Get(Data::TakeUntil(names, ' ')));
    }

    // Lines for additions, plants and specials share these columns, so moving one means changing
    // all three kinds of line.
    GardenAddition Addition() const { return {Type<GardenAdditionType>(1), Picture(2), Picture(3), Number(4)}; }
    void ReadAddition() { garden.additions.push_back(Addition()); }

    void ReadAlways()
    {
        // A name other than these three ends up at transitionNone.
        GardenStateTransition& always = Cell(1) == "SHOVEL"   ? garden.transitionShovel
                                        : Cell(1) == "VERMIN" ? garden.transitionVermin
                                        : Cell(1) == "RESET"  ? garden.transitionReset
                                                              : garden.transitionNone;
        always.state = Cell(2);
        always.animation = FramesOf(3);
    }

    void ReadState()
    {
        // Plants keep the address of this state, so garden.states must be a container that doesn't
        // move its elements when it grows.
        GardenState& state = garden.states.emplace_back();
        state.id = Cell(1);
        state.sprite = Picture(2);
        state.spriteAnimation = FramesOf(3);
        state.showBar = Number(4) == 1;
        state.showParticles = !Cell(5).empty();
        state.particleColor = Utilities::GetValue(Cell(5), Engine::Rgba());
        // An empty cell shows the state and 0 hides it, whereas the bar above needs an explicit 1.
        state.showInChain = Number(6, 1) == 1;
        state.positionOffset = Utilities::GetValue(Cell(7), state.positionOffset);
        state.spriteBack = Picture(8);
        // States that come before the first plant, such as the ground, belong to no chain.
        if (chain) chain->states.push_back(&state);
    }

    void ReadStep()
    {
        if (garden.states.empty()) throw std::runtime_error("a step without a state");
        GardenStateTransition step;
        // AUTO is no addition and would make Type throw. The addition of such a step remains NONE.
        step.autoTrigger = Cell(1) == "AUTO";
        if (!step.autoTrigger) step.addition = Type<GardenAdditionType>(1);
        step.state = Cell(2);
        step.loopTrigger = Number(3, -1);
        // The step's own line has room for one reward, of amount 1. Further ones, or several
        // pieces at once, come from the "pays" lines below it.
        if (!Cell(4).empty()) step.reward.push_back({Type<GardenProduceType>(4), Number(5)});
        step.animation = FramesOf(6);
        step.icon = Picture(7);
        step.spawnSpecial = Number(8) == 1;
        step.chanceTrigger = Chance(9);
        step.positionOffset = Utilities::GetValue(Cell(10), step.positionOffset);
        step.iconShow = Number(11, 1) == 1;
        // Both can hold at once: a cell that starts with REVERSE and ends with YOYO sets the two
        // flags.
        step.animationReverse = Cell(12).starts_with("REVERSE");
        step.animationYoyo = Cell(12).ends_with("YOYO");
        // The step is added only when it is complete, so a line that threw leaves no half-read
        // step behind.
        garden.states.back().transitions.push_back(std::move(step));
    }

    void ReadPays()
    {
        if (garden.states.empty() || garden.states.back().transitions.empty()) throw std::runtime_error("nothing pays this");
        garden.states.back().transitions.back().reward.push_back({Type<GardenProduceType>(1), Number(2), Number(3, 1)});
    }

    // The states that follow are its own.
    void ReadPlant()
    {
        const bool isSpecial = cells[0] == "special";
        // The pointer is used until the next plant replaces it, so it doesn't matter if that one
        // makes the list move its elements.
        chain = &(isSpecial ? garden.specials : garden.chains).emplace_back();
        chain->addition = Addition();
        chain->sourceState = Cell(5);
        // Once the seed is copied to its ground, Fits compares this addition with what falls, and
        // GetSpecialTransition searches by it.
        chain->sourceTransition.addition = chain->addition.type;
        chain->sourceTransition.state = Cell(6);
        chain->sourceTransition.animation = FramesOf(7);
        ReadWords(8, chain->i18n, chain->name);
        chain->sourceTransition.chanceTrigger = Chance(9);
        chain->sourceTransition.addSourceTransitionToState = Number(10, 1) == 1;
    }

    void ReadGoal()
    {
        GardenProduceConfig& goal = garden.produce.emplace_back();
        goal.type = Type<GardenProduceType>(1);
        goal.icon = goal.iconMini = Picture(2);
        ReadWords(3, goal.levelI18n, goal.levelText);
    }

    void ReadReward()
    {
        GardenRewardConfig& reward = garden.rewards.emplace_back();
        // In winter the first cell is the id and the second the icon. Summer needs two cells for
        // type and rarity, so its third serves as both icon and header.
        if (garden.IsWinter())
            reward.unlockId = Cell(1);
        else
            reward.type = Type<GardenRewardType>(1), reward.rarity = Type<GardenRewardRarity>(2);
        reward.icon = Picture(garden.IsWinter() ? 2 : 3);
        reward.iconHeader = Picture(3);
        ReadWords(4, reward.levelI18n, reward.levelText);
        ReadWords(5, reward.levelSubI18n, reward.levelTextSub);
        // The new reward is in the list already, hence more than one. GetRewardConfig would stop
        // at the earlier one with the same id and never reach this.
        if (garden.IsWinter() && std::ranges::count(garden.rewards, reward.unlockId, &GardenRewardConfig::unlockId) > 1)
            throw std::runtime_error("nobody will see " + reward.ToString());
    }

    void ReadFeature() { garden.features.push_back({Type<GardenFeature>(1), Number(2)}); }

    // A seed is one more step of the ground that it grows on.
    void Join()
    {
        // Seeds are appended behind the steps that the ground has itself, so those are tried
        // first; after them come plants and then specials, in the order of the table.
        for (auto* all : {&garden.chains, &garden.specials})
            for (GardenChain& grown : *all)
            {
                // A plant without an addition can't fall on anything, so it is neither listed nor
                // added to a ground.
                if (grown.addition.type == GardenAdditionType::NONE) continue;
                garden.additions.push_back(grown.addition);
                if (!grown.sourceTransition.addSourceTransitionToState) continue;
                if (auto ground = std::ranges::find(garden.states, grown.sourceState, &GardenState::id); ground != garden.states.end())
                    ground->transitions.push_back(grown.sourceTransition);
            }
        // This has to follow the loop above, so that the copied seeds get their picture too. The
        // originals in the chains are separate objects and are done afterwards.
        for (GardenState& state : garden.states)
            for (GardenStateTransition& step : state.transitions) ShowNext(step, state.ToString());
        for (auto* all : {&garden.chains, &garden.specials})
            for (GardenChain& grown : *all) ShowNext(grown.sourceTransition, "a seed");
        for (auto* always : {&garden.transitionShovel, &garden.transitionVermin, &garden.transitionReset}) ShowNext(*always, "each state");
    }

    void ShowNext(GardenStateTransition& step, std::string_view whose)
    {
        auto next = std::ranges::find(garden.states, step.state, &GardenState::id);
        // A step without a state is left as it is, without an error; only a name that no state
        // bears is logged.
        if (next != garden.states.end())
            step.spriteBack = next->sprite;
        else if (!step.state.empty())
            Engine::Log::Error(
                fmt::format("What grows in the garden: there is no such state. {} of {}", step.ToString(garden.season), whose));
    }

    Growth& garden;
    // Views into the table that Read was given; whatever is kept longer is copied into strings.
    std::vector<std::string_view> cells;
    // The transparent comparison lets a string_view be looked up without building a string.
    std::map<std::string, Frames, std::less<>> frames;
    GardenChain* chain = nullptr; // that the next states belong to
};

// ---- Its records ----

const std::string& GardenProduceConfig::LevelText() const
{
    return levelI18n == -1 ? levelText : Localization::Get(levelI18n);
}

const std::string& GardenRewardConfig::LevelText() const
{
    return levelI18n == -1 ? levelText : Localization::Get(levelI18n);
}

const std::string& GardenRewardConfig::LevelTextSub() const
{
    return levelSubI18n == -1 ? levelTextSub : Localization::Get(levelSubI18n);
}

std::string GardenRewardConfig::ToString() const
{
    return fmt::format("[GardenRewardConfig: UnlockId={}, LevelText={}, LevelTextSub={}]", unlockId, LevelText(), LevelTextSub());
}

std::string GardenReward::ToString() const
{
    return fmt::format("[GardenReward unlockId={}]", unlockId);
}

// ---- What grows ----

void Growth::ReadGrowth(Season which, std::string_view table)
{
    // The season must be set before reading, as it decides which names are known and how the cells
    // of a reward are laid out.
    season = which;
    GrowthReader(*this).Read(table);
}

void Growth::ReadGrowth(Season which)
{
    ReadGrowth(which, Engine::Assets::Text(which == Season::Winter ? "content/garden/winter_growth.tsv" : "content/garden/growth.tsv"));
}

// Gives the first match as a pointer into the list, or null; it stays valid only as long as the
// list doesn't move its elements.
template<class List, class V, class Member> static const typename List::value_type* Find(const List& list, const V& value, Member member)
{
    auto found = std::ranges::find(list, value, member);
    return found == list.end() ? nullptr : &*found;
}

const GardenState* Growth::GetState(std::string_view id) const
{
    // An empty id means that there is no state to look for, so it isn't worth a warning.
    if (id.empty()) return nullptr;
    const GardenState* state = Find(states, id, &GardenState::id);
    if (!state) Engine::Log::Warn(fmt::format("Cannot find state: {}", id));
    return state;
}

const GardenAddition* Growth::GetAddition(GardenAdditionType type) const
{
    const GardenAddition* addition = Find(additions, type, &GardenAddition::type);
    if (!addition) Engine::Log::Warn(fmt::format("Cannot find addition: {}", NameOf(season, type)));
    return addition;
}

const GardenProduceConfig* Growth::GetProduce(GardenProduceType type) const
{
    return Find(produce, type, &GardenProduceConfig::type);
}

const GardenChain* Growth::GetChain(GardenAdditionType type) const
{
    return Find(chains, type, [](const GardenChain& chain) { return chain.addition.type; });
}

const GardenStateTransition* Growth::GetSpecialTransition(GardenAdditionType type) const
{
    const GardenChain* special = Find(specials, type, [](const GardenChain& chain) { return chain.sourceTransition.addition; });
    if (special) return &special->sourceTransition;
    Engine::Log::Warn(fmt::format("Cannot find source transition: {}", NameOf(season, type)));
    return nullptr;
}

const GardenRewardConfig* Growth::GetRewardConfig(const GardenReward& reward) const
{
    auto isFor = [&](const GardenRewardConfig& config)
    { return IsWinter() ? config.unlockId == reward.unlockId : config.type == reward.type && config.rarity == reward.rarity; };
    if (auto found = std::ranges::find_if(rewards, isFor); found != rewards.end()) return &*found;
    // A winter reward whose id begins with "C_U" but has no line of its own falls back on the
    // general line "C_U"; an exact match was tried before.
    if (IsWinter() && reward.unlockId.starts_with("C_U")) return Find(rewards, "C_U", &GardenRewardConfig::unlockId);
    Engine::Log::WarnOnce("Nobody can see " + reward.ToString());
    return nullptr;
}

int Growth::GetUnlockLevel(GardenFeature feature) const
{
    const GardenFeatureUnlock* unlock = Find(features, feature, &GardenFeatureUnlock::feature);
    // -1 tells a feature without a line from one that is open from level 0.
    return unlock ? unlock->unlockLevel : -1;
}

// Changes the points of steps in the states of plants, which are the same objects as in the list
// of states. The amounts stay as they are, and neither the specials nor states outside a plant are
// touched.
void Growth::SetRewardPoints(GardenProduceType type, int points)
{
    for (GardenChain& chain : chains)
        for (GardenState* state : chain.states)
            for (GardenStateTransition& step : state->transitions)
                for (GardenStateReward& reward : step.reward)
                    if (reward.produce == type) reward.points = points;
}

}
