#include "story/logbook/LogbookView.h"

#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/RawImage.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/Layout.h"
#include "engine/sound/Sound.h"
#include "services/backend/FetchedGame.h"
#include "story/StoryPage.h"
#include "story/logbook/LogbookFile.h"
#include "story/logbook/LogbookItems.h"
#include "ui/game/Game.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using LogbookFile::MaxEntries;

void LogbookView::OnCreate()
{
    StoryDialog::OnCreate();
    instance = this;
    GameMember::Join(Place::Logbook, this);
    scrollRect->Held.Add(this, &LogbookView::OnHeld);
}

// A finger that pulls the page stops its movement. After a small pull it goes on, so that the next answers are seen whole.
void LogbookView::OnHeld(bool isHeld)
{
    constexpr float Small = 30;
    Node* page = scrollRect->Content;
    if (isHeld)
    {
        stoppedAt = Tweens::IsRunning(page) ? std::optional(page->Position().Y) : std::nullopt;
        Tweens::Kill(page);
    }
    else if (stoppedAt && std::abs(page->Position().Y - *stoppedAt) < Small)
    {
        scrollRect->Velocity = {};
        Tweens::MoveY(page, 0, 0.5f);
    }
}

// The logbook reaches the disk before the game that it belongs to. If the program ended in between, the older game tells again
// what the logbook has already; so each game knows the last entry that was there when it was saved.
static constexpr const char* LastEntry = "logbook_entry";

void LogbookView::Load()
{
    if (FetchedGame::IsOnTrial()) return; // it tells of another game, which may still come back
    history = LogbookFile::Load();
    std::string last = std::to_string(Collection::TryGetInt(LastEntry).value_or(0));
    auto found = std::find_if(history.rbegin(), history.rend(), [&](const LogbookData& entry) { return entry.uid == last; });
    if (found != history.rend()) history.erase(found.base(), history.end());
}

void LogbookView::Save()
{
    if (FetchedGame::IsOnTrial()) return;
    if (history.empty()) AddLogStart();
    bool isUnanswered = choiceData && choiceData->choices && !choiceData->choices->empty();
    bool comesAgain = (isUnanswered || isPageLeft) && history.back().isPlayer;
    auto end = history.begin() + ptrdiff_t(comesAgain ? LastPage() : history.size());
    if (end == history.begin()) return;
    int number = Collection::TryGetInt(LastEntry).value_or(0);
    if (Text& uid = end[-1].uid; uid != std::to_string(number))
    {
        uid = std::to_string(++number);
        Collection::TrySetInt(LastEntry, number);
    }
    LogbookFile::Save({end - std::min(end - history.begin(), ptrdiff_t(MaxEntries)), end});
}

void LogbookView::Unload()
{
    StoryDialog::Unload();
    for (LogbookViewItem* item : items) Release(item);
    items.clear();
    if (closeItem) Release(std::exchange(closeItem, nullptr));
    choiceData = nullptr;
    isPageLeft = false;
    history.clear();
}

// ---- Writing ----

void LogbookView::AddLogStart()
{
    if (history.empty() || !history.back().isSeparator) history.emplace_back().isSeparator = true;
}

void LogbookView::AddLog(const StoryBlock& block, Data::Location* location)
{
    if (!block.hasText && !block.hasImage && !block.hasPerson && !block.hasAnimation)
        return Log::Warn(std::string(block.ToString()) + " has neither text nor picture");
    LogbookData& entry = history.emplace_back();
    entry.location = location;
    if (block.hasText) entry.text = DisplayUtil::ReplaceWithIcons(block.text);
    if (block.hasAnimation)
    {
        entry.animationId = block.id;
        return;
    }
    if (!block.hasText) entry.text = "";
    if (block.hasImage) entry.imageId = block.id;
    if (block.hasPerson) entry.personId = block.id;
}

void LogbookView::AddPage(const StoryPage& page)
{
    RemoveChoices();
    RemoveLeftPage();
    auto* location = As<Data::Location>(page.Owner);
    if (auto* story = As<Data::Story>(page.Owner)) location = story->Location;
    for (const StoryBlock& block : page.Blocks) AddLog(block, location);

    choiceData = &history.emplace_back();
    choiceData->isPlayer = true;
    choiceData->owner = page.Owner;
    choiceData->type = page.Type;
    choiceData->choices.emplace();
    if (page.Type & StoryPageType::Choice) choiceData->choices = page.Choices;
    if (state == DialogState::OPEN) UpdateLog();
}

void LogbookView::RemoveChoices()
{
    LogbookData* entry = std::exchange(choiceData, nullptr);
    if (!entry) return;
    entry->choices.reset();
    if (entry->viewItem) entry->viewItem->RemoveChoices();
}

void LogbookView::Leave()
{
    if (!instance) return;
    instance->RemoveChoices();
    instance->Hide();
}

void LogbookView::ForgetPage()
{
    if (instance) instance->isPageLeft = instance->choiceData;
}

// Removes the page that was left, unless another story has written below it.
void LogbookView::RemoveLeftPage()
{
    if (!std::exchange(isPageLeft, false) || !history.back().isPlayer) return;
    for (size_t first = LastPage(); history.size() > first; history.pop_back())
        if (LogbookViewItem* item = history.back().viewItem)
        {
            std::erase(items, item);
            Release(item);
        }
}

// The place in the history where the last page begins.
size_t LogbookView::LastPage() const
{
    size_t first = history.size() - 1;
    while (first > 0 && !history[first - 1].isPlayer && !history[first - 1].isSeparator) --first;
    return first;
}

// ---- Coming and going ----

void LogbookView::Show()
{
    if (state == DialogState::OPEN || state == DialogState::OPENING) return;
    if (closeItem) Release(std::exchange(closeItem, nullptr)); // it stood below the story before, and leaves with that
    textureMap = textureMapReference->Picture;
    bool wasClosed = state == DialogState::CLOSED;
    SlideIn(Pause);
    if (!wasClosed) return;
    moveToBottom = true;
    UpdateLog();
}

void LogbookView::OnShowEnd()
{
    StoryDialog::OnShowEnd();
    UpdateLog();
}

void LogbookView::OnHideEnd()
{
    StoryDialog::OnHideEnd();
    if (closeItem) Release(std::exchange(closeItem, nullptr));
    RemoveLeftPage();
    Game::ScheduleAutoSave(); // the logbook, too. Else a crash in the fight that follows would ask again
}

void LogbookView::OnShowAnimationStart()
{
    Sound::Play("logbook_bubble_show");
}

// ---- What is seen ----

static const char* TemplateOf(const LogbookData& entry)
{
    if (entry.choices) return "LogbookViewItemChoice";
    if (!entry.animationId.IsAbsent()) return "LogbookViewItemAnimation";
    if (entry.text.IsAbsent()) return "LogbookViewSeparator";
    return entry.isPlayer ? "LogbookViewItemChoice" : "LogbookViewItemLocation";
}

// The place in the history behind the newest entry that is shown.
size_t LogbookView::FirstNew() const
{
    size_t first = history.size();
    while (first > 0 && !history[first - 1].viewItem) --first;
    return std::max(first, history.size() - std::min(history.size(), MaxEntries));
}

LogbookViewItem* LogbookView::AddItem(const char* name, LogbookData* entry)
{
    auto* item = Pool::Named("views").Spawn<LogbookViewItem>(name, scrollRect->Content);
    item->SetData(*this, entry);
    Layout::Now(*item->Object);
    return item;
}

void LogbookView::Release(LogbookViewItem* item)
{
    item->Destroy();
    Pool::Named("views").Return(item->Object);
}

// What is being read stays where it is on the screen, and moves up only as fast as the new entries come.
void LogbookView::UpdateLog()
{
    size_t first = FirstNew(), all = items.size() + history.size() - first, gone = all - std::min(all, MaxEntries);
    for (size_t i = 0; i < gone; ++i) Release(items[i]);
    items.erase(items.begin(), items.begin() + ptrdiff_t(gone));
    Node* lastRead = items.empty() ? nullptr : items.back()->Object;
    float height = lastRead ? lastRead->Position().Y : 0;

    int coming = 0;
    for (; first < history.size(); ++first)
    {
        LogbookViewItem* item = AddItem(TemplateOf(history[first]), &history[first]);
        items.push_back(item);
        item->Init();
        if (item->IsHidden()) item->Show(0.3f + 0.4f * float(coming++));
    }
    if (UpdateCloseItem()) ++coming;
    FitPage();
    Arrange();

    Node* content = scrollRect->Content;
    Tweens::Kill(content);
    if (std::exchange(moveToBottom, false))
        content->SetPosition({0, 0});
    else if (lastRead)
    {
        content->SetPosition(content->Position() + Vec2{0, height - lastRead->Position().Y});
        Tweens::MoveY(content, 0, 0.5f * float(std::max(coming, 1)));
    }
}

// Shows or removes the line that closes the logbook. Answers whether it has come.
bool LogbookView::UpdateCloseItem()
{
    bool isWanted = state == DialogState::OPEN && !(!items.empty() && items.back()->HasChoices());
    if (isWanted == bool(closeItem)) return false;
    if (isWanted)
        closeItem = AddItem("LogbookViewItemClose", nullptr);
    else
        Release(std::exchange(closeItem, nullptr));
    return isWanted;
}

// A page that asks for an answer is to be seen whole: where it finds no room, its letters get
// smaller. One that is too long for any letters keeps its own.
void LogbookView::FitPage()
{
    constexpr float Step = 0.5f, Most = 3, TooLong = 2;
    foot = 0;
    if (items.empty() || !items.back()->Data()->choices) return;
    size_t first = items.size() - 1;
    while (first > 0 && !items[first - 1]->Data()->isPlayer && !items[first - 1]->Data()->isSeparator) --first;

    auto measure = [page = std::span(items).subspan(first)](float smaller)
    {
        float height = 0;
        for (LogbookViewItem* item : page)
        {
            item->SetSmaller(smaller);
            height += item->Object->Size().Y + 1;
        }
        return height;
    };
    float room = scrollRect->Object->Size().Y, height = measure(0);
    if (height > room * TooLong) return;
    for (float smaller = Step; smaller <= Most && height > room; smaller += Step) height = measure(smaller);

    constexpr float KnotBegins = 4, KnotEnds = 18; // of the rope above the page: whole, or not at all
    float above = room - height;
    if (first > 0 && items[first - 1]->Data()->isSeparator && above > KnotBegins && above < KnotEnds) foot = above - KnotBegins;
}

// Places all entries, from the bottom up.
void LogbookView::Arrange()
{
    float y = foot;
    auto place = [&y](const LogbookViewItem* item)
    {
        y += item->Object->Size().Y + 1;
        item->Object->SetPosition({0, y});
    };
    if (closeItem) place(closeItem);
    for (size_t i = items.size(); i-- > 0;) place(items[i]);
    scrollRect->Content->SetSize({scrollRect->Content->Size().X, y});
}

// Letters follow the screen, and bubbles their letters.
void LogbookView::OnResize()
{
    for (LogbookViewItem* item : items) item->OnResize();
    Layout::Now(*scrollRect->Content);
    FitPage();
    Arrange();
}

}
