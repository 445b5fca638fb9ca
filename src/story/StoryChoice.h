#pragma once

#include "content/reading/EnumNames.h"
#include "content/records/RecordClasses.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace ThornwakeIsland::Data
{
class Story;
}

namespace ThornwakeIsland
{

class ChoiceHandler;
class StoryChoice;

// What a choice does, to be put together. The look of a choice is one of them.
namespace ChoiceType
{
enum : int
{
    None = 0,
    End = 2,      // the story ends
    Continue = 4, // the same page again
    Fight = 8,
    Story = 16,
    Shortcut = 32,
    TheEnd = 64,
    Restart = 128,
    Escape = 256, // the story ends for now and waits at its place
    Cost = 512,
    Gain = 1024,
    Garden = 2048,
    HuntEnd = 4096,
    GrindEnd = 8192,
    Disabled = 16384, // can't be taken. As a look it only says so: the tap then offers what is missing
    Default = 32768,
    Ad = 65536, // taken by watching an ad
    NoIcon = 131072,
    RemovableAd = 262144
};
}

enum class StoryChoiceState
{
    None,    // not taken
    Instant, // taken now
    Delayed  // an ad is playing, the result follows
};

}
template<> inline constexpr std::string_view ThornwakeIsland::Data::EnumNames<ThornwakeIsland::StoryChoiceState> = "None Instant Delayed";
namespace ThornwakeIsland
{

struct StoryChoiceResult
{
    std::shared_ptr<StoryChoice> choice;
    StoryChoiceState state = StoryChoiceState::None;
};

// One answer that a page offers, or a fight: how it looks and what it leads to. It belongs to the page it was made for. When
// another choice of that page was taken, or the page has gone, it does nothing any more.
class StoryChoice : public std::enable_shared_from_this<StoryChoice>
{
public:
    using Content = std::map<std::string, std::any, std::less<>>;
    using Attributes = std::map<std::string, std::string, std::less<>>; // of a <meta>, without its key
    using ResultCallback = std::function<void(const StoryChoiceResult&)>;

    struct ChoiceLook
    {
        int Type = ChoiceType::None;
        Engine::Text Text;       // the title as it was written; absent without one
        std::string RefinedText; // for the button: with icons and price
    };

    ChoiceLook look;
    Engine::Event<> OnLook; // it has changed
    int type = ChoiceType::None;
    std::optional<Content> content; // by the keys of ChoiceHandler, and whatever others add. None for a mere title

    bool HasFlag(int flags) const { return type & flags; } // any of them
    void AddFlag(int flags) { type |= flags; }
    void RemoveFlag(int flags) { type &= ~flags; }

    // Takes this choice. A callback is told the result; perhaps once more later, when an ad was watched
    // or what was missing is bought. It must pass the result on to Callback, or the story doesn't move.
    void Select(const ResultCallback& delayedCallback = nullptr);
    void Callback(const StoryChoiceResult& result);
    void Refresh();               // its look, when stocks have changed
    void Withdraw() { page = 0; } // the choice is offered no more

    bool HasContent(std::string_view key) const;
    void AddContent(std::string key, std::any value); // throws when the key is there already
    void RemoveContent(std::string_view key);

    // Null when there is none, or when it is no T.
    template<class T> T* GetContent(std::string_view key)
    {
        if (!content) return nullptr;
        auto found = content->find(key);
        return found == content->end() ? nullptr : std::any_cast<T>(&found->second);
    }

    // What listeners of other features find at a choice, by the key that the <meta> has. GetMeta throws when the choice has no
    // meta at all; for a key that isn't there it answers an empty value.
    void AddMeta(std::string key, std::any value);
    std::any GetMeta(std::string_view key);
    const Attributes* FindMeta(std::string_view key);                          // null when there is none
    static std::string ValueOf(const Attributes& meta, std::string_view name); // "" without such an attribute

    // The running story that it belongs to, with its place and people. Null when another feature writes the page.
    Data::Story* Story();

private:
    friend class ChoiceHandler;

    Engine::Ref<ChoiceHandler> handler; // gone with its story
    int page = 0;                       // of the handler
};

}
