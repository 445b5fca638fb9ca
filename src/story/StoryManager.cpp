#include "story/StoryManager.h"

#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "services/backend/RecoveryView.h"
#include "shell/LaborTrackerView.h"
#include "story/StoryBook.h"
#include "story/StoryWriter.h"
#include "story/logbook/LogbookView.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using Data::Collection;

// ---- Starting and ending ----

std::shared_ptr<StoryBook> StoryManager::CreateStory(std::string_view storyId, std::shared_ptr<StoryWriter> writer,
                                                     Data::Location* location, const People& people, float progress, bool ignoreInterupt)
{
    if (!instance || instance->Find(storyId)) return nullptr;
    instance->OpenBooks(); // stories that were created before come first
    auto book = std::make_shared<StoryBook>(std::string(storyId), std::move(writer), location, people, progress, !ignoreInterupt);
    return instance->books.emplace_back(std::move(book));
}

void StoryManager::DestroyStory(std::string_view storyId)
{
    if (!instance) return;
    if (std::shared_ptr<StoryBook> book = instance->Find(storyId)) instance->RemoveBook(book);
}

void StoryManager::RemoveStory(std::string_view storyId, Data::Location* location)
{
    DestroyStory(storyId);
    Collection::RemoveStory(storyId);
    Logic::LocationExtension::RemoveStory(location, storyId);
}

std::shared_ptr<StoryBook> StoryManager::Find(std::string_view id) const
{
    auto found = std::ranges::find(books, id, &StoryBook::Id);
    return found == books.end() ? nullptr : *found;
}

void StoryManager::RemoveBook(std::shared_ptr<StoryBook> book)
{
    removed.push_back(book);
    bool isCurrent = current == book.get();
    if (isCurrent) current = nullptr;
    book->Destroy(isCurrent && !book->IsEnded());
    std::erase(books, book);
    seenStories.reset(); // another story of that id may have waited for its end
}

// ---- Waiting ----

void StoryManager::AddInteruptable(Engine::Trackable* owner, Predicate predicate)
{
    if (instance) instance->interuptables.push_back({owner, std::move(predicate)});
}

void StoryManager::RemoveInteruptable(const Engine::Trackable* owner)
{
    if (instance) std::erase_if(instance->interuptables, [=](const Interrupter& one) { return one.Owner == owner; });
}

bool StoryManager::MustWait(const StoryBook& book) const
{
    return Logic::LockExtension::IsBlacklisted(book.Location()) ||
           std::ranges::any_of(interuptables, [&](const Interrupter& one) { return one.Owner && one.Holds(book); });
}

bool StoryManager::HasStoryies()
{
    return instance && std::ranges::any_of(instance->books, [](auto& book) { return !book->IsInterupted() && !book->HasFailed(); });
}

bool StoryManager::IsAnythingTold()
{
    return HasStoryies() || LogbookView::IsShown();
}

// ---- Serving ----

void StoryManager::OnCreate()
{
    GameMember::Join(Place::Stories, this);
}

void StoryManager::Load()
{
    Run(update, ServeEveryFrame());
}

void StoryManager::Unload()
{
    update.Stop();
    books.clear();
    removed.clear();
    seenStories.reset();
}

Engine::Routine StoryManager::ServeEveryFrame()
{
    while (true)
    {
        co_await Engine::Until([] { return Game::IsReady() && !Game::IsSaving() && LaborTrackerView::IsDone(); });
        Serve();
        co_await Engine::EndOfFrame();
    }
}

void StoryManager::Serve()
{
    removed.clear();
    if (RecoveryView::IsShown()) return TakeTurn(nullptr); // the player chooses between two islands; the story may be of the wrong one
    OpenBooks();
    for (size_t i = 0; i < books.size(); ++i)
        if (std::shared_ptr<StoryBook> book = books[i]; Serve(*book)) break;
    RemoveEnded();
}

void StoryManager::OpenBooks()
{
    if (seenStories == Collection::StoriesAdded()) return;
    seenStories = Collection::StoriesAdded();
    for (Data::Story* story : Collection::GetStories())
        if (!Find(story->Id)) books.push_back(std::make_shared<StoryBook>(story));
}

// Answers whether it is this story's turn. Those behind it aren't even opened.
bool StoryManager::Serve(StoryBook& book)
{
    if (!book.IsStarted() && !book.IsEnded() && !book.IsInterupted() && !book.HasFailed()) book.Open();
    if (!book.IsStarted() || book.HasFailed()) return false;
    if (book.HasContent())
    {
        lastStoryId = book.Id();
        TakeTurn(&book);
        book.Consume();
        return true;
    }
    book.SetIsInterupted(book.HasInteruptable() && MustWait(book));
    if (book.IsInterupted())
    {
        if (current == &book) current = nullptr;
        return false;
    }
    if (current != &book) // another story was on the screen meanwhile
    {
        TakeTurn(&book);
        book.RequestContent();
    }
    return true;
}

// The story that is on the screen makes room.
void StoryManager::TakeTurn(StoryBook* book)
{
    if (current && current != book && !current->IsEnded()) current->LeaveScreen();
    current = book;
}

void StoryManager::RemoveEnded()
{
    for (size_t i = books.size(); i-- > 0;)
        if (books[i]->IsEnded())
        {
            RemoveBook(books[i]);
            Game::ScheduleAutoSave();
        }
}

}
