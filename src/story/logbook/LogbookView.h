#pragma once

#include "story/StoryDialog.h"
#include "story/logbook/LogbookData.h"

#include <optional>
#include <vector>

namespace Engine
{
class RawImage;
class ScrollView;
class Texture;
}

namespace ThornwakeIsland
{

struct StoryBlock;
struct StoryPage;

// The diary in which stories are told: from the bottom up, one bubble after the other, with the player's answers in between. What
// is written while it is closed appears when it opens. The newest entries outlive the program.
class LogbookView : public StoryDialog
{
public:
    static inline Engine::Ref<LogbookView> instance;
    static bool IsShown() { return instance && instance->IsVisible(); }

    // Set by the scene.
    Engine::ScrollView* scrollRect = nullptr;
    Engine::RawImage* textureMapReference = nullptr; // holds the picture of the map

    const Engine::Texture* textureMap = nullptr; // as it was when the logbook opened

    // What a story writes.
    void AddLogStart();
    void AddPage(const StoryPage& page); // its choices take the place of those before
    void RemoveChoices();
    static void Leave();      // the story has nothing more to say here
    static void ForgetPage(); // it says the present page again when it comes back

    void Show() override;

    void UpdateLog();                                                                        // shows what was written since
    const LogbookViewItem* Newest() const { return items.empty() ? nullptr : items.back(); } // that is shown

    void OnShowAnimationStart(); // a bubble comes

    void Load();
    void Save(); // with the game, but for a page that waits for its answer: the story tells it again
    void Unload() override;
    void OnCreate() override;
    void OnResize() override;

protected:
    bool MayClose() const override { return closeItem; }
    void OnShowEnd() override;
    void OnHideEnd() override;

private:
    void OnHeld(bool isHeld);
    void AddLog(const StoryBlock& block, Data::Location* location);
    void RemoveLeftPage();
    size_t LastPage() const;
    size_t FirstNew() const;
    LogbookViewItem* AddItem(const char* name, LogbookData* entry);
    bool UpdateCloseItem();
    void FitPage();
    void Arrange();
    static void Release(LogbookViewItem* item);

    LogbookHistory history;
    std::vector<LogbookViewItem*> items; // the oldest first
    LogbookViewItem* closeItem = nullptr;
    LogbookData* choiceData = nullptr; // the entry with the present choices
    bool isPageLeft = false;           // the last one, which comes again
    bool moveToBottom = false;         // at once, without scrolling
    float foot = 0;                    // left free below the page
    std::optional<float> stoppedAt;    // where a finger has taken the page while it moved
};

}
