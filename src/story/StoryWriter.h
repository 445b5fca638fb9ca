#pragma once

#include "engine/core/Event.h"
#include "story/StoryPage.h"

#include <deque>
#include <functional>
#include <string_view>

namespace pugi
{
class xml_node;
}

namespace ThornwakeIsland
{

// Writes the pages of one story, block by block. What is written isn't shown at once: it queues up, and the story manager
// runs the queue when it is this story's turn. Timed events write their pages with one of their own.
class StoryWriter : public Engine::Trackable
{
public:
    using Page = std::shared_ptr<StoryPage>;

    Page page; // being written

    Engine::Event<> onStart;
    Engine::Event<const Page&> onPage; // to be shown now
    Engine::Event<> onEnd;
    Engine::Event<> onRequestContent; // the feature that writes these pages is to write the present one again

    std::deque<std::function<void()>> PageQueue;

    bool IsStarted() const { return started; }
    bool IsEnded() const { return ended; }

    void StartStory(); // comes before what is queued already
    void EndStory();   // comes after it
    void Close();      // ended, without another word
    void Reset();      // neither started nor ended

    void StartPage(Data::Base* owner);
    void UsePage(Page value) { page = std::move(value); }

    // Queues a page, null for the one being written. One without choices ends the story instead. When none of its choices can
    // be paid, one of them becomes free.
    void EndPage(Page ended = nullptr);

    // --- Blocks from elements. They are made, not added

    static StoryBlock CreateDescription(const pugi::xml_node& element);
    static StoryBlock CreateImage(const pugi::xml_node& element);
    static StoryBlock CreateAnimation(const pugi::xml_node& element);
    static StoryBlock CreateBlock(const pugi::xml_node& element); // <textBlock>

    // --- What is added to the page

    void AddBlock(StoryBlock block);
    void AddBlock(std::string_view description, std::string_view imageId, std::string_view imageType);
    void AddDescription(std::string_view text);
    void AddImage(std::string_view imageId, std::string_view imageType);
    void AddAnimation(std::string_view animationId);
    void AddChoice(std::shared_ptr<StoryChoice> choice);
    void CreateAddon(int pageType);
    void CreateAddon(const pugi::xml_node& element);

private:
    bool started = false;
    bool ended = false;
};

}
