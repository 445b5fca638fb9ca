#include "engine/core/Stage.h"
#include "engine/device/Files.h"
#include "rules/settings/Addresses.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "services/backend/BackendConnection.h"
#include "services/backend/CloudGame.h"
#include "services/backend/CloudSlots.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/FriendsFolder.h"
#include "services/outside/Quiet.h"
#include "services/social/SocialConnection.h"
#include "services/social/SocialManager.h"

using namespace ThornwakeIsland;
using namespace Engine;

namespace
{

// Both answer whatever the fuzzer says.
class AnyBackend : public FolderBackend
{
public:
    std::string Said;

    void TitleData(const std::vector<std::string>&, Answer<KeyTexts> answer) override
    {
        Tell(std::move(answer),
             KeyTexts{{"dailyRewardData", Said}, {"gardenSettings", Said}, {"shopItemsHide", Said}, {"healHours", Said}});
    }
};

class AnyNetwork : public NoSocialNetwork
{
public:
    std::string Said;

    bool IsLoggedIn() const override { return true; }
    SocialToken Token() const override { return {"1", "token", DateTime::Max()}; }
    void Friends(Answer<std::string> answer) override { Tell(std::move(answer), Said); }
};

}

// Whatever services answer, and whatever lies in the folders that take their place: the game plays on.
extern "C" int LLVMFuzzerTestOneInput(const char* data, size_t size)
{
    static Stage stage;
    static AnyBackend backend;
    static AnyNetwork network;
    Outside::Backend = &backend;
    Outside::Social = &network;

    stage.Restart();
    std::string said(data, size);
    backend.Said = network.Said = said;
    stage.Answer(Addresses::Friends, said);
    Files::WriteWhole(Files::Data() + "/gifts.json", said);
    Files::WriteWhole(Files::Data() + "/thornwake-cloud/info", said);
    Files::WriteWhole(Files::Data() + "/shared/otto.friend", said);
    FriendsFolder(Files::Data() + "/shared", Files::Data() + "/friends.json").Read();
    stage.Add("connections",
              [](Node& node)
              {
                  node.Add<SocialManager>();
                  node.Add<BackendConnection>();
                  node.Add<SocialConnection>();
              });
    SocialManager::Init();
    backend.Grant({"1", said, "postcards"}, {});
    backend.WriteData({.Write = {{"info", "{}"}}, .Remove = {}, .BuiltOn = 3}, {});
    stage.Run(0.1);

    CloudSlots slots;
    slots.ReadIndex(said);
    slots.gate = CloudSlots::Gate::Open;
    Data::Hourglass::EnforceServerTime(true, UnixEpoch);
    slots.SaveGame(CloudGame(), [](bool) {});
    Calendar(said).At(UnixEpoch + TimeSpan::FromDays(20'000));
    return 0;
}
