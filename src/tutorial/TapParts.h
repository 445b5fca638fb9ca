#pragma once

#include "engine/core/Ref.h"
#include "tutorial/TutorialPart.h"

namespace ThornwakeIsland
{
namespace Data
{
class ShopItem;
}

// Another site is chosen on the map.
class SelectExploreTutorialPart : public TutorialPart
{
public:
    SelectExploreTutorialPart(const std::string& site, int step, int text)
        : TutorialPart(TutorialAction::SELECT, site), messageStepId(step), messageTranslationId(text)
    {
    }

    bool CanOpen(std::string_view id) const override { return id == "explore"; }
    bool CheckEndCondition() override;
    TutorialHint Hint() override;

private:
    int messageStepId, messageTranslationId; // while the map is closed, and when it is open
};

// The same in the strip of all that can be gathered. It can't be pulled meanwhile: a tap chooses.
class SelectForageTutorialPart : public TutorialPart
{
public:
    SelectForageTutorialPart(const std::string& spot, int step, int text)
        : TutorialPart(TutorialAction::SELECT, spot), messageStepId(step), messageTranslationId(text)
    {
    }

    bool MustSelectInGroup(std::string_view group) const override { return group == "forage"; }
    bool CanOpen(std::string_view id) const override { return id == "forage"; }
    bool CheckEndCondition() override;
    TutorialHint Hint() override;

private:
    int messageStepId, messageTranslationId; // while the strip is closed, and when it is open
};

// The player finishes the work at a site for gems. The step is also over when the work ends by itself, or the player can't pay.
class RushTutorialPart : public TutorialPart
{
public:
    RushTutorialPart(const std::string& site, int text) : TutorialPart(TutorialAction::DEPLOY, site), messageTranslationId(text) {}

    bool CanUse(std::string_view id) const override { return id == "rush"; }
    bool CheckEndCondition() override;
    TutorialHint Hint() override;

private:
    int messageTranslationId;
};

// A visit at the sickbed: the shop is opened on its castaways' page, and closed again. If the person is up by then, the step is over.
class OpenRehabTutorialPart : public TutorialPart
{
public:
    OpenRehabTutorialPart(std::string person, int step, int text)
        : TutorialPart(TutorialAction::OPEN, "people"), personId(std::move(person)), messageStepId(step), messageTranslationId(text)
    {
    }

    bool CheckEndCondition() override;
    TutorialHint Hint() override;

protected:
    static bool IsShopOpen();
    static bool IsOnPeople();            // it shows the castaways' page
    static const Engine::Node* Button(); // that leads there
    static const Engine::Node* Tab();

    std::string personId; // who lies ill, or is to be hired
    int messageStepId, messageTranslationId;

private:
    bool rehabOpened = false;
};

// A person is hired there. A player who has spent the gems for that gets what is short, at the
// moment of paying: earlier it could be spent on something else.
class BuyPersonPart : public OpenRehabTutorialPart, public Engine::Trackable
{
public:
    BuyPersonPart(std::string shopItem, std::string person, int step, int buy, int text)
        : OpenRehabTutorialPart(std::move(person), step, text), shopItemId(std::move(shopItem)), buyPersonMessageId(buy)
    {
    }

    void Begin() override;
    bool CheckEndCondition() override;
    TutorialHint Hint() override;

private:
    void GiveWhatIsShort(const Data::ShopItem& bought);

    std::string shopItemId;
    int buyPersonMessageId;
    double openUntil = 0; // when the page has opened
};

}
