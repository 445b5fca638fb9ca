#pragma once

#include "app/Answers.h"
#include "story/StoryManager.h"
#include "support/Castaways.h"

namespace ThornwakeIsland
{

class Fight;

// Castaways who tell each other the stories that their island has for them, and answer them at once.
class Storytellers : public Castaways
{
protected:
    Storytellers();

    // A fight is won by 1, lost by 2 and left by 3. Where nothing is said, or it can't be paid, it is the first choice that can be
    // taken.
    void Answer(std::string_view text) { answers.Add(text); }

    // Answers all that there is to answer.
    void TellStories() override;

    // Called for each page and fight: its id, and how many answers there are. Answers the one that is given.
    virtual int Decide(const std::string& id, int answers);

    virtual void BeforeAnswer() {} // also before each blow of a fight

private:
    bool AnswerPage();
    bool Attack();

    StoryManager stories;
    Answers answers;
    std::shared_ptr<Fight> fight;
};

}
