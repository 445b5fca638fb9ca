#pragma once

namespace ThornwakeIsland::Data
{
class Location;
class Person;
}

namespace ThornwakeIsland
{

// What the game's controller wants of a dial, whatever kind of place the dial shows. Who joins the game with one of these at
// the place of a dial is closed with the others, and people can be dropped there.
class GameDial
{
public:
    virtual ~GameDial() = default;

    virtual bool IsOpen() const = 0; // also while it opens or closes
    virtual void Close() = 0;
    virtual void UpdateStatePublic() = 0; // the camp view went on or off
    virtual bool UseEmpty() const = 0;    // whether it says so when there is nothing to show
    virtual void SetUseEmpty(bool on) = 0;

    // ---- While somebody's card is in the player's hand ----
    virtual Data::Location* Target() const = 0; // the place in the handle, or null
    virtual void ShowHandleTitle() = 0;
    virtual void HideHandleTitle() = 0;
    virtual void OnPersonCardHover(Data::Person* person) = 0; // held towards this dial; null: not any more

    // As the manager of such places has it: whether somebody may start there, telling the player if not; then it happens.
    virtual bool CanAssign(Data::Person* person) = 0;
    virtual void Assign(Data::Person* person) = 0;
};

}
