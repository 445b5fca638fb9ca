#include "services/backend/SaveListeners.h"

#include "ui/game/Game.h"

#include <algorithm>
#include <iterator>
#include <vector>

namespace ThornwakeIsland::SaveListeners
{

namespace
{

struct Listener
{
    int Save; // the number of the first save that contains what it waits for
    Answer<Done> Then;
};
std::vector<Listener> listeners; // in the order in which they came
int lastSave = 0;

}

void Save(Answer<Done> then)
{
    if (!Game::IsLoaded()) return Tell(std::move(then), Result<Done>::Failed("there is no game"));
    listeners.push_back({lastSave + 1, std::move(then)});
    Game::ScheduleAutoSave();
}

int Begin()
{
    return ++lastSave;
}

void End(int save, const std::string& error)
{
    auto last = std::ranges::find_if(listeners, [save](const Listener& listener) { return listener.Save > save; });
    std::vector<Listener> told(std::make_move_iterator(listeners.begin()), std::make_move_iterator(last));
    listeners.erase(listeners.begin(), last);
    for (Listener& listener : told) listener.Then(error.empty() ? Result<Done>(Done()) : Result<Done>::Failed(error));
}

void Forget()
{
    End(lastSave + 1, "the game has gone");
}

}
