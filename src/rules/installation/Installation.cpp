/*
 * Brings content and games into play and carries older games over to newer content. CreateCookBook
 * compiles content, SetCookBook puts it to use, and then a game comes either from CreateGameData
 * or from a save that goes through AfterDeserialize; SetGameData installs it. AfterDeserialize and
 * SetGameData work together through doUpgrade: the first decides whether an upgrade is due, the
 * second then calls CarryOver instead of just loading the wants. The flags are static and so is
 * the played game in Collection, so these calls depend on their order.
 */
#include "rules/installation/Installation.h"

#include "content/records/Amount.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/Tutorial.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/ContentCompiler.h"
#include "rules/installation/Upgrade.h"
#include "rules/language/Gain.h"
#include "rules/managers/RehabManager.h"
#include "rules/wants/Wants.h"
#include "rules/work/Hourglass.h"
#include "save/SaveLoad.h"

#include <unordered_set>
#include <utility>

namespace ThornwakeIsland::Data
{

using Logic::LockExtension::IsSealed;

namespace
{
// Views and stories may hold records of the game before until the next one comes, so its heap stays that long.
std::shared_ptr<Engine::RecordHeap> openHeap;
// Moves on only in SetGameData and Init. A game that fails to load therefore never costs the heap
// of the one being played.
std::shared_ptr<Engine::RecordHeap> installedHeap;
std::shared_ptr<Engine::RecordHeap> heapBefore;

void OnObjectChanged(Base* object)
{
    // Nothing is counted while a game is being installed, when objects may change many times;
    // SetGameData counts once at its end.
    if (Is<Location>(object) && Installation::IsGameDataLoaded()) Installation::RecalculateProgress();
}

// What the player made of an object is in the save; what the content says of it comes from the content. Objects made while
// playing are saved whole.
template<class T, class... M> void Give(Base* object, const Base* content, M T::*... members)
{
    T* to = As<T>(object);
    const T* from = As<T>(content);
    // Copies the listed members one after the other, but only if both objects are of type T. This
    // lets the caller go through all types without asking which one it has.
    if (to && from) ((to->*members = from->*members), ...);
}

// The same members that the tables of stored fields mark as given by the content.
void GiveWhatTheContentSays(Base* object, const Base* content)
{
    object->Id = content->Id;
    object->Group = content->Group;
    Give(object, content, &Location::DescriptionInfo, &Location::IconInfo, &Location::DynamicCost);
    Give(object, content, &Item::DescriptionInfo, &Item::IconInfo);
    Give(object, content, &Person::DescriptionInfo, &Person::IconInfo, &Person::LookInfo);
    Give(object, content, &Build::Tier);
    Give(object, content, &Labor::Slots, &Labor::Limit);
}
}

std::unique_ptr<ThornwakeIsland::SaveLoad> Installation::saveLoad = std::make_unique<ThornwakeIsland::SaveLoad>();

// The constant is there for its initialiser, which hooks AddSaveStates into SaveLoad during static
// initialisation. Nothing reads it, hence the attribute.
[[maybe_unused]] static const auto answersSaves = SaveLoad::AddSaveStates = &Installation::AddSaveStates;

void Installation::Init()
{
    saveLoad = std::make_unique<ThornwakeIsland::SaveLoad>();
    // Comes before the game and cook book below are made, so that the heap opened here is the
    // current one by then.
    OpenHeap();
    installedHeap = openHeap; // the empty game stays until there is another one, also when a start fails
    Collection::Play(New<GameData>());
    Collection::Use(New<CookBook>());
    Collection::ForgetIcons();
    Collection::OnChanged.Remove(&OnObjectChanged);
    Collection::OnChanged.Add(&OnObjectChanged);
    Logic::Wants::Begin(nullptr);
}

void Installation::OpenHeap()
{
    heapBefore = nullptr;
    openHeap = std::make_shared<Engine::RecordHeap>();
    Engine::RecordHeap::SetCurrent(openHeap.get());
}

void Installation::SetCookBook(CookBook* value)
{
    Logic::Wants::Begin(value);
    Collection::Use(value);
    // Null content counts as not loaded. Clearing isNewGame means that a save loaded next gets the
    // full repairs in CarryOver, so CreateGameData has to come after this call.
    isCookBookLoaded = value;
    isNewGame = false;
}

CookBook* Installation::CreateCookBook(std::string_view data, std::string_view map, std::string_view camp)
{
    // The documents are compiled into what is played, so that what stands above can be looked up there.
    struct Compilation
    {
        // Play and Use put the new one in and hand back the old, which is kept for a failure. If
        // compiling throws, the destructor restores both; after success the new game and content
        // stay in play.
        GameData* GameBefore = Collection::Play(New<GameData>());
        CookBook* ContentBefore = Collection::Use(New<CookBook>());
        bool IsDone = false;

        Compilation() { isCreatingCookbok = true; }
        ~Compilation()
        {
            isCreatingCookbok = false;
            if (IsDone) return;
            Collection::Play(GameBefore);
            Collection::Use(ContentBefore);
        }
    } compilation;

    CookBook* cookBook = Collection::CookBook();
    GameData* game = Collection::GameData();
    ContentCompiler::Compile(*cookBook, data, map, camp);
    // The objects were collected in the lent game, since Collection adds them to what is played;
    // here the cook book takes over both tables.
    cookBook->Objects = game->Objects;
    cookBook->Groups = game->Groups;
    Logic::Wants::SaveWantsToGameData(game);
    // Set only after the last step that may fail, as from here on nothing is put back.
    compilation.IsDone = true;
    Engine::Log::Info("Cookbook created!");
    return cookBook;
}

// What a game begins with is no news to the player.
static void ApplyInit(const Text& init)
{
    struct Quiet
    {
        // A guard object, so that IsNew is true again even if parsing the gains throws.
        Quiet() { Logic::Gain::IsNew = false; }
        ~Quiet() { Logic::Gain::IsNew = true; }
    } quiet;
    if (!init.IsEmpty()) Logic::Gain::Parse(init, nullptr);
}

GameData* Installation::CreateGameData()
{
    const CookBook* cookBook = Collection::CookBook();
    auto* begun = New<GameData>();
    begun->UID = Engine::App::NewId();
    begun->Objects = cookBook->Objects; // the content's own, on which the gains of the start work
    begun->Groups = cookBook->Groups;
    begun->CookBookVersion->Version = cookBook->Version;
    begun->CookBookVersion->Revision = cookBook->Revision;
    begun->CookBookVersion->Tag = cookBook->Tag;
    // Played before the gains are parsed, because they work on the current game.
    GameData* before = Collection::Play(begun);
    try
    {
        ApplyInit(cookBook->Init);
    }
    catch (...)
    {
        Collection::Play(before);
        throw;
    }
    // Read after the gains have run, so that a start or offset they put into World is respected.
    Hourglass::SetStart(begun->World->GameStart);
    Hourglass::SetOffset(begun->World->TimeOffset);

    GameData* game = GameDataSerializer().Copy(*begun); // from here on the game's objects are its own
    Collection::Play(game);
    Collection::Localize();
    // Tells CarryOver, should an upgrade be due, that there is nothing old to repair; it then only
    // stamps the version.
    isNewGame = true;
    return game;
}

void Installation::AfterDeserialize(GameData* gameData, bool isUpgrade)
{
    const CookBook* cookBook = Collection::CookBook();
    // Starts from the caller's wish and is only ever raised below: by content newer than the save,
    // or by an object that the save lacks.
    doUpgrade = isUpgrade;
    for (auto& [id, group] : gameData->Groups)
    {
        // The set begins with null in it, so empty entries count as seen and go together with the
        // repeated ones: A, null, A, B becomes A, B. Groups that end up empty are dropped next.
        std::unordered_set<const Base*> members = {nullptr};
        group.RemoveIf([&](const Base* object) { return !members.insert(object).second; });
    }
    gameData->Groups.RemoveIf([](const auto& entry) { return entry.Value.IsEmpty(); });
    // An id stored without an object is dropped here, so the loop over the content treats it as
    // missing and adds the content's object.
    gameData->Objects.RemoveIf([](const auto& entry) { return !entry.Value; });

    CookBookVersion shipped;
    shipped.Version = cookBook->Version;
    shipped.Revision = cookBook->Revision;
    if (shipped.IsNewerThan(*gameData->CookBookVersion)) doUpgrade = true;

    for (const auto& [id, content] : cookBook->Objects)
    {
        if (Base* object = gameData->Objects.Get(id))
            GiveWhatTheContentSays(object, content);
        else
        {
            doUpgrade = true;
            gameData->AddObject(content);
            Collection::TryNotifyAdded(content);
        }
    }
    // Stories take their text from the present recipe. Generated ones, and those whose recipe is
    // gone, keep what the save holds.
    for (const auto& [id, story] : gameData->Stories)
        if (const Recipe* recipe = cookBook->GetRecipe(id); recipe && story->Generated.IsEmpty()) story->Content = recipe->Content;

    Hourglass::SetStart(gameData->World->GameStart);
    // An enforced clock keeps its own offset; the start is taken from the save in either case.
    if (!Hourglass::IsEnforced()) Hourglass::SetOffset(gameData->World->TimeOffset);
}

void Installation::SetGameData(GameData* value)
{
    struct Loading
    {
        // Held as a member, so it lasts for the whole call and ends only after isLoading has been
        // cleared, also on an early return or an exception.
        Collection::Silence Silence;

        Loading() { isLoading = true; }
        ~Loading() { isLoading = isUpgrading = false; }
    } loading;

    // Null closes the game: listeners are told and the flag falls, but the game in play and its
    // heap stay.
    if (!value) isGameDataLoaded = false;
    if (!firstLoad) Collection::OnBeforeLoaded.Raise();
    if (!value) return;

    // Until all of this is done, nothing may be saved.
    isGameDataLoaded = false;
    Collection::Play(value);
    // The game being replaced keeps its heap for one more round, as listeners may still hold its
    // records. The next OpenHeap gives it up.
    heapBefore = installedHeap;
    installedHeap = openHeap;
    if (value->UID.IsEmpty()) value->UID = Engine::App::NewId();

    if (!doUpgrade)
    {
        Upgrade::RegisterGeneratedWants();
        Upgrade::LoadWantsToCookbook(value);
        Upgrade::CleanUpWants();
    }
    else
        CarryOver();
    // Cleared only once the work is done, so that a later game doesn't inherit the upgrade.
    doUpgrade = isUpgrading = false;
    for (Person* person : value->GetGroup<Person>("person")) Logic::RehabManager::LookAfter(person); // nobody lies there for ever

    Collection::Localize();
    // Counted before the listeners are called, so that they find the new progress. On the very
    // first load neither event is raised.
    RecalculateProgress();
    if (!firstLoad) Collection::OnAfterLoaded.Raise();
    firstLoad = false;
    // Stays last: if anything above throws, the game still counts as not loaded.
    isGameDataLoaded = true;
}

void Installation::CarryOver()
{
    GameData* game = Collection::GameData();
    const CookBook* cookBook = Collection::CookBook();
    isUpgrading = true;
    if (!isNewGame)
    {
        // Wants and objects are first brought into their present form, then the references are
        // renewed, and only then is it unlocked and repaired what is still missing. The steps
        // build on each other, so a new one needs its place chosen with care.
        Upgrade::CleanupContent();
        Upgrade::UpdateContent();
        Upgrade::TransformWants();
        Upgrade::TransformObjects();
        Upgrade::CancelTutorialOnUpgrade();
        Upgrade::UnlockMissingWorldStates();
        Upgrade::ReReferenceData(cookBook->Objects, game->Objects);
        Upgrade::ForgetWhatIsGone();
        Upgrade::UnlockMissingContent();
        Upgrade::FixGarden();
        // While content is being compiled, the repairs of what a player has built and of people
        // are left out.
        if (!isCreatingCookbok)
        {
            Upgrade::FixLabors();
            Upgrade::FixBuildings();
            Upgrade::FixResourceCaps();
            Upgrade::FixSpecialBuildingBuffs();
            Upgrade::FixContent();
            Upgrade::ValidateWants(); // again: repairs finish buildings
        }
        Upgrade::CleanUpWants(); // tells which bonuses were earned
        if (!isCreatingCookbok) Upgrade::FixPeople();
    }
    // Comes after all repairs, so a game whose upgrade broke off isn't marked as up to date.
    game->CookBookVersion->Version = cookBook->Version;
    game->CookBookVersion->Revision = cookBook->Revision;
}

void Installation::AddSaveStates(GameData& save)
{
    // The clock and the wants live outside the game while it is played and have to be written into
    // the save here; AfterDeserialize and SetGameData take them up again.
    save.World->GameStart = Hourglass::Start();
    save.World->TimeOffset = Hourglass::Offset();
    Logic::Wants::SaveWantsToGameData(&save);
    // With no achievements known, the field is left as it is instead of being overwritten with an
    // empty result.
    if (!AchievementManager::Achievements().empty()) save.Achievements = AchievementManager::Save();
}

void Installation::RecalculateProgress()
{
    progress = int(OpenedSites(*Collection::GameData()).size());
}

std::vector<const Explore*> Installation::OpenedSites(const GameData& gameData)
{
    std::vector<const Explore*> opened;
    // Works on the game it is given, which need not be the one in play. A missing group means no
    // sites, and a site that is locked but not sealed would still count, as only the seal is asked
    // for.
    if (const List<Base*>* sites = gameData.Groups.Find("explore"))
        for (const Base* site : *sites)
            if (Is<Explore>(site) && !Is<FriendExplore>(site) && !IsSealed(site)) opened.push_back(As<Explore>(site));
    return opened;
}

}
