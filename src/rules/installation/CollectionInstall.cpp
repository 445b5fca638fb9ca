/*
 * Puts content and a game into Collection, and starts, loads and upgrades games there. Init begins
 * with an empty game and cook book in a fresh heap; SetCookBook must then bring the content,
 * because CreateGameData takes its objects, groups and start gains from it. SetGameData makes a
 * game the current one: it moves the heaps on, then either loads the wants or, with DoUpgrade set,
 * goes through CarryOver. The steps share the static state of Collection and three heap pointers
 * that decide how long records live.
 */
#include "content/records/Amount.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/Tutorial.h"
#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Upgrade.h"
#include "rules/language/Gain.h"
#include "rules/managers/RehabManager.h"
#include "rules/work/Hourglass.h"
#include "save/SaveLoad.h"

#include <memory>
#include <stdexcept>

// How content and a game become those of the store.
namespace ThornwakeIsland::Data
{

using Logic::LockExtension::IsSealed;

namespace
{
// Views and stories may hold records of the game before until the next one comes, so its heap stays that long.
std::shared_ptr<Engine::RecordHeap> openHeap;
// Heap of the game that was installed last, or of the empty one from Init. A heap that was only
// opened doesn't replace it until SetGameData is given a game.
std::shared_ptr<Engine::RecordHeap> installedHeap;
std::shared_ptr<Engine::RecordHeap> heapBefore;

void OnObjectChanged(Base* object)
{
    if (Is<Location>(object) && Collection::IsGameDataLoaded) Collection::RecalculateProgress();
}
}

std::unique_ptr<ThornwakeIsland::SaveLoad> Collection::saveLoad = std::make_unique<ThornwakeIsland::SaveLoad>();

void Collection::Init()
{
    saveLoad = std::make_unique<ThornwakeIsland::SaveLoad>();
    OpenHeap();
    installedHeap = openHeap; // the empty game stays until there is another one, also when a start fails
    gameData = New<Data::GameData>();
    cookBook = New<Data::CookBook>();
    completedTriggers = nullptr;
    originalWantAmounts = nullptr;
    sprites = nullptr;
    // Removing first keeps a second Init from registering the handler twice.
    OnChanged.Remove(&OnObjectChanged);
    OnChanged.Add(&OnObjectChanged);
}

void Collection::OpenHeap()
{
    // Gives up the hold on the game before the present one, so whatever pointed into that heap
    // must be done with it by now. The installed heap is left alone, and the present game survives
    // if loading the next one fails.
    heapBefore = nullptr;
    openHeap = std::make_shared<Engine::RecordHeap>();
    Engine::RecordHeap::SetCurrent(openHeap.get());
}

void Collection::SetCookBook(Data::CookBook* value)
{
    // Gathered in a local table, so that a duplicate id throws before any member has changed. Each
    // amount is a new Amount copied from the want's, which keeps the original value when the
    // want's own amount changes later. Without content the table is empty.
    Table<Text, Amount*> amounts;
    if (value)
        for (const auto& [key, want] : value->Wants)
            if (!amounts.Add(want->Id, New<Amount>(*want->Amount)))
                throw std::invalid_argument("the content has two wants \"" + want->Id.Value() + "\"");
    originalWantAmounts = std::move(amounts);
    completedTriggers = nullptr;
    cookBook = value;
}

// What a game begins with is no news to the player.
static void ApplyInit(const Text& init)
{
    struct Quiet
    {
        Quiet() { Logic::Gain::IsNew = false; }
        ~Quiet() { Logic::Gain::IsNew = true; }
    } quiet;
    if (!init.IsEmpty()) Logic::Gain::Parse(init, nullptr);
}

Data::GameData* Collection::CreateGameData()
{
    // The new game has to be the current one before the gains of the start run; the old one is
    // kept at hand for the case that they throw.
    Data::GameData* before = std::exchange(gameData, New<Data::GameData>());
    gameData->UID = Engine::App::NewId();
    gameData->Objects = cookBook->Objects; // the content's own, on which the gains of the start work
    gameData->Groups = cookBook->Groups;
    gameData->CookBookVersion->Version = cookBook->Version;
    gameData->CookBookVersion->Revision = cookBook->Revision;
    gameData->CookBookVersion->Tag = cookBook->Tag;
    try
    {
        ApplyInit(cookBook->Init);
    }
    catch (...)
    {
        gameData = before;
        throw;
    }
    Hourglass::SetStart(gameData->World->GameStart);
    Hourglass::SetOffset(gameData->World->TimeOffset);

    // Copied only after the gains have run, so that the copy holds their results. The clock was
    // set from the same World just before.
    gameData = GameDataSerializer().Copy(*gameData); // from here on the game's objects are its own
    Localize();
    IsNewGame = true;
    return gameData;
}

void Collection::SetGameData(Data::GameData* value)
{
    struct Loading
    {
        Loading() { IsLoading = true; }
        ~Loading() { IsLoading = IsUpgrading = false; }
    } loading;

    if (!firstLoad) OnBeforeLoaded.Raise();
    if (!value) return;

    // Until all of this is done, nothing may be saved.
    IsGameDataLoaded = false;
    gameData = value;
    // With heap A installed and B open, A becomes heapBefore and B the installed one; A is let go
    // at the next OpenHeap.
    heapBefore = installedHeap;
    installedHeap = openHeap;
    if (gameData->UID.IsEmpty()) gameData->UID = Engine::App::NewId();

    if (!DoUpgrade)
    {
        Upgrade::RegisterGeneratedWants();
        Upgrade::LoadWantsToCookbook(gameData);
        Upgrade::CleanUpWants();
    }
    else
        CarryOver();
    DoUpgrade = IsUpgrading = false;
    for (Person* person : GetGroup<Person>("person")) Logic::RehabManager::LookAfter(person); // nobody lies there for ever

    Localize();
    RecalculateProgress();
    if (!firstLoad) OnAfterLoaded.Raise();
    firstLoad = false;
}

void Collection::CarryOver()
{
    IsUpgrading = true;
    if (!IsNewGame)
    {
        Upgrade::CleanupContent();
        Upgrade::UpdateContent();
        Upgrade::TransformWants();
        Upgrade::TransformObjects();
        Upgrade::CancelTutorialOnUpgrade();
        Upgrade::UnlockMissingWorldStates();
        Upgrade::ReReferenceData(cookBook->Objects, gameData->Objects);
        Upgrade::ForgetWhatIsGone();
        Upgrade::UnlockMissingContent();
        Upgrade::FixGarden();
        if (!IsCreatingCookbok)
        {
            Upgrade::FixLabors();
            Upgrade::FixBuildings();
            Upgrade::FixResourceCaps();
            Upgrade::FixSpecialBuildingBuffs();
            Upgrade::FixContent();
            Upgrade::ValidateWants(); // again: repairs finish buildings
        }
        Upgrade::CleanUpWants(); // tells which bonuses were earned
        if (!IsCreatingCookbok) Upgrade::FixPeople();
    }
    // Stamped after the repairs: if one of them throws, the game still carries its old version.
    gameData->CookBookVersion->Version = cookBook->Version;
    gameData->CookBookVersion->Revision = cookBook->Revision;
}

void Collection::RecalculateProgress()
{
    progress = int(OpenedSites(*GameData()).size());
}

std::vector<const Explore*> Collection::OpenedSites(const Data::GameData& gameData)
{
    std::vector<const Explore*> opened;
    // A game without an "explore" group gives an empty list. Sites of friends and sealed ones
    // don't count: of five sites with one of a friend and two sealed, two are left.
    if (const List<Base*>* sites = gameData.Groups.Find("explore"))
        for (const Base* site : *sites)
            if (Is<Explore>(site) && !Is<FriendExplore>(site) && !IsSealed(site)) opened.push_back(As<Explore>(site));
    return opened;
}

}
