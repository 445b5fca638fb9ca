#pragma once

#include "content/reading/StoryElement.h"
#include "content/records/recipes/Story.h"
#include "engine/core/Event.h"

#include <map>
#include <string>

namespace ThornwakeIsland
{

// Keeps the place in a story: the element that is being told, and where its shortcuts lead. What is told next is written
// into the running story, so that a saved game goes on there.
class StoryReader : public Engine::Trackable
{
public:
    Data::Story* story = nullptr; // null until it is opened
    StoryElement telling;         // null when the story is over
    std::map<std::string, StoryElement, std::less<>> shortcuts;

    Engine::Event<StoryReader&> onOpen;
    Engine::Event<StoryReader&> onClose;
    Engine::Event<StoryReader&> onStart;
    Engine::Event<StoryReader&> onRead;
    Engine::Event<StoryReader&> onEnd;

    bool IsReading() const { return story && telling; }

    // Throws XmlError when the story can't be read.
    void Open(Data::Story* value);
    void Start();
    void Read(StoryElement element); // null: the story is over
    void End();
    void Close(); // forgets an open story, which goes on where it was saved

    // Stores where the story goes on after a restart; null when it doesn't.
    void Save(const StoryElement& element);
};

}
