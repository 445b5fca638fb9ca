#include "services/outside/FolderNetwork.h"

#include "content/language/Localization.h"
#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/device/Web.h"
#include "engine/letters/Marks.h"
#include "rules/installation/Installation.h"
#include "services/outside/AnswerWith.h"
#include "services/social/Faces.h"
#include "ui/messages/ToastView.h"

#include <algorithm>
#include <filesystem>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;
using Data::Json;
using Players = FriendsFolder::Players;

// Preferences: the player's id, which is also kept in the game; an id whose file is still to be deleted; the name that the player goes by.
static constexpr const char *Id = "friends_id", *Left = "friends_left", *Name = "name";
static constexpr const char* KnownPlace = "friends_known_folder"; // the one that friends.json is about

FolderNetwork::FolderNetwork(const std::string& folder)
    : folder(folder, Files::Data() + "/friends.json"), name(std::filesystem::path(folder + "/").parent_path().filename())
{
    const std::string known = Preferences::GetString(KnownPlace);
    if (known == folder) return;
    if (!known.empty()) this->folder.Forget(); // friends of another folder would make this one look as if everybody had gone
    Preferences::Set(KnownPlace, folder);
    Preferences::Save();
}

void FolderNetwork::Start(Answer<Done> answer)
{
    isStarted = true;
    TakeAway(Preferences::GetString(Left));
    Tell(std::move(answer));
}

// ---- Who the player is ----

// A player's id is the same on each device that has their game, and also after starting over. So it lies in the
// game, and in the preferences for the next game.
const std::string& FolderNetwork::Identify()
{
    const std::string before = Preferences::GetString(Id);
    const bool hasGame = Installation::IsGameDataLoaded();
    id = hasGame ? Collection::TryGetString(Id).value_or(Text()).Value() : "";
    if (!FriendsFolder::IsId(id)) id = before;
    if (!FriendsFolder::IsId(id)) id = App::NewId();
    if (hasGame) Collection::TrySetString(Id, id);
    if (id != before)
    {
        TakeAway(before);
        Preferences::Set(Id, id);
        Preferences::Save();
    }
    return id;
}

SocialToken FolderNetwork::Token() const
{
    return {.User = id, .Text = "", .Expires = DateTime::Max()};
}

void FolderNetwork::Login(Answer<Done> answer)
{
    isLoggedIn = true;
    if (Identify() == Preferences::GetString(Left)) Preferences::Delete(Left);
    Tell(std::move(answer));
}

void FolderNetwork::Logout()
{
    isLoggedIn = false;
    Worker::RunErrand([folder = folder] { folder.Forget(); });
    TakeAway(id);
}

// Deletes a player's file. If the drive is gone, the next start tries again.
void FolderNetwork::TakeAway(const std::string& gone)
{
    if (gone.empty()) return;
    Preferences::Set(Left, gone);
    Preferences::Save();
    auto forget = [gone](const Result<Done>& done)
    {
        if (!done || Preferences::GetString(Left) != gone) return;
        Preferences::Delete(Left);
        Preferences::Save();
    };
    AnswerWith<Done>(&Worker::RunErrand, forget, [folder = folder, gone] { return folder.Remove(gone); });
}

// ---- Friends ----

void FolderNetwork::Read(Answer<Players> answer)
{
    AnswerWith(&Worker::RunErrand, std::move(answer), [folder = folder] { return folder.Read(); });
}

void FolderNetwork::Friends(Answer<std::string> answer)
{
    auto tell = [this, who = std::make_shared<Answer<std::string>>(std::move(answer))](const Result<Players>& players)
    {
        if (!players) return (*who)(Result<std::string>::Failed(players.Error));
        const std::string& me = Identify();
        std::vector<Json> friends;
        for (const FriendsFolder::Player& player : *players)
            if (player.Id != me) friends.push_back(Json().Set("id", player.Id).Set("name", player.Name).Set("face", player.Face));
        (*who)(Json().Set("data", friends).Write());
    };
    Read(tell);
}

void FolderNetwork::Ask(const RequestData& request, Answer<ResponseData> answer)
{
    auto who = std::make_shared<Answer<ResponseData>>(std::move(answer));
    if (request.command == "SAVE")
    {
        if (request.players.empty() || !isLoggedIn) return Tell(std::move(*who));
        std::string chosen = Preferences::GetString(Name);
        FriendsFolder::Player me{.Id = Identify(),
                                 .Name = chosen.empty() ? App::UserName() : chosen,
                                 .Face = Faces::Of(id),
                                 .Places = request.players.front().locations};
        auto tell = [who](const Result<Done>& done)
        { (*who)(done ? Result<ResponseData>(ResponseData()) : Result<ResponseData>::Failed(done.Error)); };
        return AnswerWith<Done>(&Worker::RunErrand, tell, [folder = folder, me] { return folder.Write(me); });
    }
    auto tell = [who, asked = request.players](const Result<Players>& players)
    {
        if (!players) return (*who)(Result<ResponseData>::Failed(players.Error));
        ResponseData response;
        for (PlayerData one : asked)
            if (auto found = std::ranges::find(*players, one.connectionId, &FriendsFolder::Player::Id); found != players->end())
            {
                one.locations = found->Places;
                response.players.push_back(std::move(one));
            }
        (*who)(response);
    };
    Read(tell);
}

// Opens a letter in the player's mail program, to be sent to whom they like.
void FolderNetwork::Invite(const std::string& message)
{
    constexpr int HowToJoin = 41401, SendAndShare = 41405;
    App::OpenLink("mailto:?subject=" + Web::Escape(message) + "&body=" + Web::Escape(Localization::Format(HowToJoin, {name})));
    ToastView::AddToastMessage(Localization::Format(SendAndShare, {Marks::Escape(name)}), 6);
}

}
