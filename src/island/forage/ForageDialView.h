#pragma once

#include "island/forage/ForageView.h"
#include "ui/dials/HorizontalDialView.h"

namespace ThornwakeIsland
{

class StackableForageView;

// The dial at the left: where people forage, or find something to take along. Spots come and go while the game is played.
class ForageDialView : public HorizontalDialView<Data::Forage, ForageView>
{
public:
    // Potions, for those who are hurt in a fight.
    bool CanHeal() const;
    int PotionCount() const;
    Data::Forage* CurrentPotion() const; // the one that is taken next, or null

    // For the queue, when a spot has been emptied: its handle rises and burns, and is gone at once.
    Engine::Routine BurnDelay(float preDelay, float postDelay, float burnDuration);
    Engine::Routine CloseHandleForBurn(float preDelay, float postDelay) override;

    void OnCreate() override;
    void Init() override;

protected:
    // A spot is listed until there is nothing left.
    bool CreationChecker(Data::Forage* spot) override;
    bool VisibiltyChecker(Data::Forage* spot) override { return CreationChecker(spot); }

    using HorizontalDialView::Add;
    void Add(Data::Forage* spot) override;
    void Remove(Data::Forage* spot) override;
    void Remove(ForageView* view) override;

    void ProcessViews() override;
    Data::Forage* FirstChoice() const override;
    void OnContainerStartDrag() override;

private:
    void OnAdded(Data::Base* object);
    void OnRemoved(Data::Base* object);

    StackableForageView* stackablePotions = nullptr; // while there are any
};

}
