#pragma once

#include "content/reading/StoryElement.h"
#include "engine/core/Event.h"
#include "story/StoryChoice.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace ThornwakeIsland::Data
{
class Base;
}

namespace ThornwakeIsland
{

// Makes the choices of a story and carries out the one that is taken: pays its price and gives its gain, offers what is
// missing, or shows an ad. Timed events use one of their own.
class ChoiceHandler : public Engine::Trackable
{
public:
    // Keys of a choice's content.
    static constexpr const char* ORIGIN = "origin";            // Data::Base*: the story, or what else the page belongs to
    static constexpr const char* CONTENT = "content";          // StoryElement: the <choice>
    static constexpr const char* COST_GAIN = "costGain";       // std::shared_ptr<Logic::CostGain>
    static constexpr const char* NEXT = "next";                // StoryElement: what is read then
    static constexpr const char* SHORTCUT = "shortcut";        // std::string: the id of what is read then
    static constexpr const char* TITLE = "title";              // std::string: with icons
    static constexpr const char* META = "meta";                // StoryChoice::Content: attributes by the key of each <meta>
    static constexpr const char* META_KEY = "key";             // the attribute
    static constexpr const char* HUNT_PAYLOAD = "huntPayload"; // StoryRewardItem

    Engine::Event<StoryChoice&> onChoice; // a choice was taken, and its price is paid

    // A mere title, which leads nowhere.
    std::shared_ptr<StoryChoice> Create(const std::string& title, int type);

    // What a <choice> says. `telling` is the element that it is read with: "continue" and "escape" come back to it.
    std::shared_ptr<StoryChoice> Create(const StoryElement& telling, const pugi::xml_node& node, Data::Base* origin);

    // Its look tells whether the price can be paid, and stocks change while the page is open.
    void Refresh(StoryChoice& choice);

    void Select(const std::shared_ptr<StoryChoice>& choice, const StoryChoice::ResultCallback& delayedCallback);
    void DefaultCallbackHandler(const StoryChoiceResult& result);

    // All choices made so far are void: one was taken, or the story reads on.
    void ClosePage();

private:
    using Answer = std::function<void(StoryChoiceState)>;

    bool IsOpen(const StoryChoice& choice) const { return choice.page == page; }
    StoryChoiceState WatchAd(const std::shared_ptr<StoryChoice>& choice, const Answer& answer);
    void Disable(const std::shared_ptr<StoryChoice>& choice);
    void Wake();

    int page = 1;
    std::vector<std::pair<std::shared_ptr<StoryChoice>, int>> asleep; // choices that wait until there is an ad, each with its look
};

}
