#include "shell/DataLoader.h"

#include "content/language/Localization.h"
#include "content/records/game/CookBookVersion.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/draw/pictures/Assets.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/backend/FetchedGame.h"
#include "services/social/SocialManager.h"
#include "shell/Loader.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"

#include <algorithm>
#include <cctype>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Installation;

namespace
{
// Texts.
constexpr int PlayedWithNewerContent = 30851, NewestSaveWasDamaged = 30852, AllSavesWereDamaged = 30853, SavesAreOutOfReach = 30855,
              FetchedGameDidNotStart = 30860;

// Why the game can't start, in words for the player.
struct StartFailure : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

std::string WordsFor(std::string failure)
{
    std::ranges::transform(failure, failure.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return failure.find("disk full") != failure.npos ? "Disk full.\nPlease make some space on device." : "It appears we have an issue.";
}
}

void DataLoader::OnCreate()
{
    instance = this;
    Installation::SetCookBook(nullptr);
    Installation::SetGameData(nullptr);
}

Routine DataLoader::WaitForLoader()
{
    if (!Scenes::IsLoaded("Loader"))
    {
        SceneLoad load = Scenes::Load("Loader");
        co_await Until([load] { return load.IsDone(); });
    }
    co_await Until([] { return !Loader::instance || Loader::instance->IsInitialized(); });
    SocialManager::Init();
    OnServicesReady.Raise();
    DoStart();
}

void DataLoader::Fail(const std::string& words)
{
    failure = words;
    Loader::SetText(words);
}

void DataLoader::DoStart()
{
    try
    {
        Load();
        Game::Instance()->Begin();
    }
    catch (const StartFailure& failure)
    {
        Log::Warn(failure.what());
        Fail(failure.what());
    }
    catch (const std::exception& failure)
    {
        Log::CaughtIn("the start of the game");
        Fail(WordsFor(failure.what()));
        AnalyticsManager::SendFailureReport("playfabId: " + AnalyticsManager::BackendId.Get() + ", error: " + failure.what());
    }
}

void DataLoader::Load(Data::GameData* given)
{
    SaveLoad& saves = Installation::SaveLoad();
    auto check = [&saves](const Data::GameData* game)
    {
        if (!saves.IsGameDataValid(game)) throw std::runtime_error("There is no game data. Game cannot start!");
    };
    if (given) check(given); // before anything of the present game is touched

    Installation::OpenHeap();
    Data::CookBook* content = saves.DeserializeCookBook(Assets::Text("content/CookBookData"));
    Data::CookBookVersion* shipped = saves.DeserializeCookBookVersion(Assets::Text("content/CookBookVersion"));
    if (!content || !shipped) throw std::runtime_error("the content that ships with the game can't be read");
    shipped->Tag = {};

    bool isFetchedGameGone = !given && FetchedGame::Try();
    LoadResult result = LoadResult::Newest;
    Data::GameData* game = given ? saves.DeepClone(given) : saves.LoadGame(shipped, &result);
    if (result == LoadResult::OutOfReach) throw StartFailure(Localization::Get(SavesAreOutOfReach));
    if (result == LoadResult::TooNew) throw StartFailure(Localization::Get(PlayedWithNewerContent));

    // A game is carried over to newer content once, at the first start that finds an older version noted here.
    if (given) saves.DeleteCookbookVersion(); // that of the game before it
    const Data::CookBookVersion* noted = saves.HasCookBookVersion() ? saves.LoadCookBookVersion() : nullptr;
    bool isUpgrade = given || (game && noted && shipped->IsNewerThan(*noted));
    if (saves.HasCookBook()) saves.DeleteCookbook();
    saves.SaveCookBookVersion(shipped);

    Installation::SetCookBook(content);
    if (!game && !given) game = Installation::CreateGameData();
    check(game);

    Installation::AfterDeserialize(game, isUpgrade);
    Installation::SetGameData(game);
    Log::Info(Installation::IsNewGame() ? "a new game begins" : "the game is loaded");

    if (isFetchedGameGone) ToastView::AddToastMessage(Localization::Get(FetchedGameDidNotStart), 6);
    if (result == LoadResult::Older) ToastView::AddToastMessage(Localization::Get(NewestSaveWasDamaged), 6);
    if (result == LoadResult::NoGame && saves.HasSaveGames()) ToastView::AddToastMessage(Localization::Get(AllSavesWereDamaged), 6);
}

}
