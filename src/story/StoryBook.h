#pragma once

#include "engine/core/Event.h"

#include <memory>
#include <string>
#include <vector>

namespace ThornwakeIsland::Data
{
class Location;
class Person;
class Story;
}

namespace ThornwakeIsland
{

class ChoiceHandler;
class StoryChoice;
class StoryReader;
class StoryWriter;
struct StoryPage;

// One story being told. It reads the story's elements, lets each become a page, a fight or a garden, shows that, and changes the
// game by what the player answers. The story manager makes the books and says whose turn it is.
class StoryBook : public Engine::Trackable
{
public:
    explicit StoryBook(Data::Story* story);

    // A story whose pages are written by another feature, through the writer that it hands over.
    StoryBook(std::string id, std::shared_ptr<StoryWriter> writer, Data::Location* location, std::vector<Data::Person*> people,
              float progress, bool interuptable);

    ~StoryBook() override;

    const std::string& Id() const { return id; }
    float Order() const { return order; }
    Data::Location* Location() const { return location; }
    const std::vector<Data::Person*>& People() const { return people; }
    const std::string& Context() const { return context; }     // the feature that made the story up; empty for those of the island
    const StoryReader* Reader() const { return reader.get(); } // null when another feature writes the pages

    // What waits for the player's answer. Null in a fight, and when there is nothing to answer.
    const std::shared_ptr<StoryPage>& Page() const { return page; }

    bool IsStarted() const;
    bool IsEnded() const;
    bool HasFailed() const { return hasFailed; } // it can't be read. It is passed over until the game is loaded again
    bool HasContent() const;                     // something to show

    // A story may have to wait: its place is closed, its hunt is over. It then leaves the screen and is no running story any
    // more; if it is free again before the program ends, it goes on.
    bool HasInteruptable() const { return hasInteruptable; }
    bool IsInterupted() const { return isInterupted; }
    void SetIsInterupted(bool value);

    void Open();
    void Consume();        // shows all that is to be shown
    void LeaveScreen();    // its page, fight or garden is asked for again when its turn comes
    void RequestContent(); // the present page again: something else was on the screen

    // Nothing comes from it any more. One that may be interrupted is no running story afterwards.
    void Destroy(bool isOnScreen);

private:
    void Listen();
    void OnReaderOpen();
    void OnReaderStart();
    void OnReaderRead();
    void OnReaderEnd();
    void OnChoice(StoryChoice& choice);
    void OnWriterStart();
    void OnWriterPage(const std::shared_ptr<StoryPage>& shown);
    void OnWriterRequestContent();

    void Interpret();
    void Finish();
    void LeavePeople();
    void LeaveForGood();
    void LeaveGame();
    void Fail();

    std::string id;
    float order;
    Data::Location* location;
    std::vector<Data::Person*> people;
    std::string context;
    bool hasInteruptable;
    bool isInterupted = false;
    bool hasFailed = false;

    Data::Story* story = nullptr;
    std::shared_ptr<StoryWriter> writer;
    std::unique_ptr<StoryReader> reader;
    std::unique_ptr<ChoiceHandler> handler;
    std::shared_ptr<StoryPage> page;
};

}
