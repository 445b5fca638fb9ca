#pragma once

#include "content/records/game/GameData.h"

namespace ThornwakeIsland::Data
{
class Build;
class Person;
}

// What the installation of a game does to it, in this order. The game and the content are those of the Collection.
// A game that went through all of this before, on the same content read afresh, comes out as it was.
namespace ThornwakeIsland::Data::Upgrade
{

// --- At each start: what is left of each want is kept by the game, the want itself by the content

void RegisterGeneratedWants(); // of buildings and islands that were made while playing
void LoadWantsToCookbook(const GameData* gameData);
void CleanUpWants(); // used-up wants are no longer listed under their triggers

// Wants of finished buildings and sites are used up when all that fires them is done.
void ValidateWants();
void ValidateWantsOf(const Build* build);

// --- When the content is newer than the game

void CleanupContent();           // drops objects that the content no longer has
void UpdateContent();            // adds those that the game lacks
void TransformWants();           // carries over what is left of each want
void TransformObjects();         // replaces objects whose kind has changed
void CancelTutorialOnUpgrade();  // who has played before needs none
void UnlockMissingWorldStates(); // switches on features that the game has earned

// Objects take over what the content says of them now. They share those records with the content from here on.
void ReReferenceData(const Table<Text, Base*>& content, Table<Text, Base*>& objects);

void ForgetWhatIsGone(); // nothing in the game leads to what it no longer has

void UnlockMissingContent(); // opens places that the game has reached

// --- Repairs of what can't be in a game by the rules of the present content

void FixGarden();               // a garden that went far has unlocked things
void FixLabors();               // a workshop's lower forms are closed; places that older programs took away open again, once
void FixBuildings();            // lower levels of a building are built before higher ones, and built ones are paid
void FixResourceCaps();         // there is at least the storehouse's room
void FixSpecialBuildingBuffs(); // bonuses of buildings on times and prices also hold for the content's new numbers
float StorehouseCap(int level); // how much of each resource finds room; 0 for a level without a rule
void FixContent();
void FixPeople(); // nobody is weaker than the content and all bonuses make them

// Work that nobody is left at is called off.
void TakeOffWork(Person* person);

}
