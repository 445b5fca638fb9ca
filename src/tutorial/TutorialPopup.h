#pragma once

#include "engine/core/Ref.h"
#include "tutorial/TutorialPart.h"

namespace ThornwakeIsland
{

class TutorialPage;

// A page is to be read. Nothing else can be done until it is closed, by its button or the back key.
class TutorialPopup : public TutorialPart, public Engine::Trackable
{
public:
    // Without a picture of that name the page has only words.
    TutorialPopup(std::string picture, int text)
        : TutorialPart(TutorialAction::NONE, ""), imagePath(std::move(picture)), textTranslationId(text)
    {
        showDelay = 9; // until it is read
    }

    void Begin() override;
    void End() override;
    bool CheckEndCondition() override { return closeClick; }
    TutorialHint Hint() override;

private:
    void OnLocalization();
    void OnNavigation(Engine::Node* view);
    void OnClick();

    std::string imagePath;
    int textTranslationId;
    TutorialPage* page = nullptr;
    bool closeClick = false;
};

}
