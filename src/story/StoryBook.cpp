#include "story/StoryBook.h"

#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/sound/Sound.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/managers/PartSearch.h"
#include "rules/wants/WantManager.h"
#include "services/analytics/AnalyticsManager.h"
#include "story/ChoiceHandler.h"
#include "story/Garden.h"
#include "story/StoryManager.h"
#include "story/StoryPart.h"
#include "story/StoryReader.h"
#include "story/StoryWriter.h"
#include "story/fight/Fight.h"
#include "story/fight/FightView.h"
#include "story/logbook/LogbookView.h"
#include "ui/views/GameMember.h"

#include <utility>

namespace ThornwakeIsland
{

using Data::Collection;

StoryBook::StoryBook(Data::Story* story)
    : id(story->Id.Value()), order(story->Progress), location(story->Location), people(story->People.Items()),
      context(story->Generated.Value()), hasInteruptable(!story->IgnoreInterupt), story(story), writer(std::make_shared<StoryWriter>()),
      reader(std::make_unique<StoryReader>()), handler(std::make_unique<ChoiceHandler>())
{
    reader->onOpen.Add(this, &StoryBook::OnReaderOpen);
    reader->onStart.Add(this, &StoryBook::OnReaderStart);
    reader->onRead.Add(this, &StoryBook::OnReaderRead);
    reader->onEnd.Add(this, &StoryBook::OnReaderEnd);
    handler->onChoice.Add(this, &StoryBook::OnChoice);
    writer->onRequestContent.Add(this, &StoryBook::OnWriterRequestContent);
    Listen();
}

StoryBook::StoryBook(std::string id, std::shared_ptr<StoryWriter> writer, Data::Location* location, std::vector<Data::Person*> people,
                     float progress, bool interuptable)
    : id(std::move(id)), order(progress), location(location), people(std::move(people)), hasInteruptable(interuptable),
      writer(std::move(writer))
{
    Listen();
}

StoryBook::~StoryBook() = default;

void StoryBook::Listen()
{
    writer->onStart.Add(this, &StoryBook::OnWriterStart);
    writer->onPage.Add(this, &StoryBook::OnWriterPage);
    writer->onEnd.Add(this, &StoryBook::LeaveScreen);
}

bool StoryBook::IsStarted() const
{
    return writer->IsStarted();
}

bool StoryBook::IsEnded() const
{
    return writer->IsEnded();
}

bool StoryBook::HasContent() const
{
    return !isInterupted && !writer->PageQueue.empty();
}

void StoryBook::SetIsInterupted(bool value)
{
    if (!hasInteruptable || isInterupted == value) return;
    isInterupted = value;
    if (!value || IsEnded()) return;
    LeaveGame();
    if (IsStarted()) LeaveScreen();
}

void StoryBook::Open()
{
    if (!reader || reader->IsReading()) return writer->StartStory();
    people = story->People.Items(); // more may have joined it while it waited
    hasInteruptable = !story->IgnoreInterupt;
    story->IsNew = false;
    try
    {
        Logic::PartSearch::Translate(story);
        reader->Open(story);
    }
    catch (...)
    {
        Fail();
    }
}

void StoryBook::Consume()
{
    while (HasContent())
    {
        std::function<void()> step = std::move(writer->PageQueue.front());
        writer->PageQueue.pop_front();
        step();
    }
}

void StoryBook::RequestContent()
{
    writer->onRequestContent.Raise();
}

void StoryBook::Destroy(bool isOnScreen)
{
    if (hasInteruptable && !isInterupted && !IsEnded()) LeaveGame();
    if (isOnScreen) LeaveForGood();
    writer->PageQueue.clear();
    writer->onStart.RemoveAll(this);
    writer->onPage.RemoveAll(this);
    writer->onEnd.RemoveAll(this);
    writer->onRequestContent.RemoveAll(this);
    writer->Reset();
    story = nullptr;
    if (!reader) return;
    reader->onRead.Clear();
    reader->onEnd.Clear();
    reader->Close();
    handler->ClosePage();
}

// ---- Reading ----

void StoryBook::OnReaderOpen()
{
    reader->Start();
    AnalyticsManager::StoryStart(context, id);
}

void StoryBook::OnReaderStart()
{
    writer->StartStory();
}

void StoryBook::OnReaderRead()
{
    page = nullptr;
    handler->ClosePage();
    try
    {
        Interpret();
    }
    catch (...)
    {
        Fail();
    }
}

void StoryBook::Interpret()
{
    std::string_view element = reader->telling.Node.name();
    if (element == "fight") return Fight::Interpret(*reader, *writer, *handler);
    if (element == "garden") return Garden::Interpret(*reader, *writer, *handler);
    if (element != "story")
    {
        if (reader->telling) Finish();
        return reader->End();
    }
    StoryPart::Interpret(*reader, *writer, *handler);
    if (!writer->page->Choices.empty()) return;
    Finish(); // a page without answers: the writer has ended the story
    LeaveGame();
}

// The story is over, and its place has other things to offer again.
void StoryBook::Finish()
{
    reader->Save({});
    Logic::LocationExtension::RemoveStory(location, story);
}

void StoryBook::OnReaderEnd()
{
    AnalyticsManager::StoryEnd(context, id, "complete");
    LeaveGame();
    if (IsStarted())
        writer->EndStory();
    else
        writer->Close();
    GameMember::Redraw(Place::ExploreView);
    GameMember::Redraw(Place::PeopleView);
}

void StoryBook::Fail()
{
    Engine::Log::CaughtIn("the story " + id + " can't be told");
    hasFailed = true;
    if (IsStarted()) LeaveForGood();
    writer->PageQueue.clear();
}

// ---- Answers ----

// Fights and gardens write down how they stand, in their own element. A shortcut leads to a copy, so that they begin anew.
static StoryElement Copy(const StoryElement& element)
{
    auto document = std::make_shared<pugi::xml_document>();
    return {document, document->append_copy(element.Node)};
}

void StoryBook::OnChoice(StoryChoice& choice)
{
    page = nullptr;
    StoryManager::onChoice.Raise(choice);
    if (!story) return; // a listener has done away with the story

    if (choice.HasFlag(ChoiceType::End)) Finish();
    if (choice.HasFlag(ChoiceType::End | ChoiceType::Escape))
    {
        LeavePeople();
        return reader->End();
    }
    StoryElement next;
    if (auto* element = choice.GetContent<StoryElement>(ChoiceHandler::NEXT)) next = *element;
    if (auto* shortcut = choice.GetContent<std::string>(ChoiceHandler::SHORTCUT); shortcut && choice.HasFlag(ChoiceType::Shortcut))
    {
        auto found = reader->shortcuts.find(*shortcut);
        if (found != reader->shortcuts.end()) next = Copy(found->second);
    }
    if (next) reader->Save(next);
    reader->Read(next);
}

// Those who were in the story have done their part, as after any work. If it was work that brought the story, that has counted.
void StoryBook::LeavePeople()
{
    const bool isWork = !story->Memory.Contains(Logic::Stories::EARNED);
    for (Data::Person* person : std::vector(people))
        Engine::Log::Guard("the end of " + id + " for somebody", this,
                           [&]
                           {
                               Logic::WantManager::TriggerWants(person, person);
                               if (isWork || Logic::PersonExtension::IsDead(person)) Logic::PersonExtension::UseCharge(person);
                           });
}

// ---- Showing ----

void StoryBook::OnWriterStart()
{
    if (LogbookView::instance) LogbookView::instance->AddLogStart();
}

void StoryBook::OnWriterPage(const std::shared_ptr<StoryPage>& shown)
{
    page = shown;
    if (!LogbookView::instance) return;
    LogbookView::instance->Show();
    LogbookView::instance->AddPage(*shown);
    Engine::Sound::Play("page_turn");
}

void StoryBook::OnWriterRequestContent()
{
    reader->Read(reader->telling);
}

// A page without an answer is told again when the story goes on, so the logbook needn't keep it.
void StoryBook::LeaveScreen()
{
    if (page && !page->Choices.empty()) LogbookView::ForgetPage();
    LeaveForGood();
}

// The logbook keeps the last page: it isn't told again.
void StoryBook::LeaveForGood()
{
    if (std::shared_ptr<StoryPage> left = std::exchange(page, nullptr))
        for (const std::shared_ptr<StoryChoice>& choice : left->Choices) choice->Withdraw(); // nor is what one lacks sold any more
    if (handler) handler->ClosePage();
    LogbookView::Leave();
    FightView::Interupt(*this);
}

void StoryBook::LeaveGame()
{
    if (story && Collection::GameData()->Stories.Get(id) == story) Collection::RemoveStory(id);
}

}
