#include "support/Storytellers.h"

#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "story/ChoiceHandler.h"
#include "story/StoryBook.h"
#include "story/StoryPage.h"
#include "story/StoryReader.h"
#include "story/fight/Fight.h"

#include <algorithm>

namespace ThornwakeIsland
{

Storytellers::Storytellers()
{
    Fight::onFightStart.Add(&stories, [this](const std::shared_ptr<Fight>& begun) { fight = begun; });
    Data::Collection::OnBeforeLoaded.Add(&stories,
                                         [this]
                                         {
                                             stories.Unload();
                                             fight = nullptr;
                                         });
}

int Storytellers::Decide(const std::string& id, int)
{
    auto answer = answers.find(id);
    return answer == answers.end() ? 1 : answer->second;
}

void Storytellers::TellStories()
{
    for (bool isTold = false; !isTold; isTold = !Attack() && !AnswerPage())
    {
        BeforeAnswer();
        Engine::Time::clock.Advance(1 / 60.0);
        stories.Serve();
    }
}

bool Storytellers::AnswerPage()
{
    const StoryBook* book = stories.Current();
    std::shared_ptr<StoryPage> page = book ? book->Page() : nullptr;
    if (!page) return false;
    auto isTaken = [&](StoryChoice& choice)
    {
        choice.Select();
        return book->Page() != page;
    };
    int answer = Decide(book->Reader()->telling.Node.attribute("id").value(), int(page->Choices.size()));
    return isTaken(*page->Choices.at(size_t(answer) - 1)) ||
           std::ranges::any_of(page->Choices, [&](auto& choice) { return isTaken(*choice); });
}

bool Storytellers::Attack()
{
    std::shared_ptr<Fight> running = fight;
    if (!running) return false;
    int answer = Decide(running->telling.Node.attribute("id").value(), 3);
    if (answer == 3)
    {
        fight = nullptr;
        running->escape->Select();
        return true;
    }
    Engine::Random::Shared().Feed({answer == 1 ? 1.f : 0.f});
    FightState state = running->Attack();
    if (!state.fightEnemyWin && !state.fightPeopleWin) return true;
    fight = nullptr;
    running->storyReader->Read(state.fightEnemyWin ? running->lose : running->win);
    return true;
}

}
