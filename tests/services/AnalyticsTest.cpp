#include "services/analytics/AnalyticsManager.h"

#include "engine/device/App.h"
#include "services/outside/Quiet.h"
#include "support/Island.h"

using namespace ThornwakeIsland;

namespace
{

struct EventList : NoEvents
{
    bool IsThere() const override { return true; }
    void Send(const std::string& name, const EventFields& fields) override
    {
        told += name;
        for (auto& [key, value] : fields)
        {
            if (key == "resource_summary" || key == "type" || key == "amount") told += " " + value;
            EXPECT_NE(value, Engine::App::DeviceId()) << "players log in with it";
        }
        told += "; ";
    }
    std::string told;
};

}

using Analytics = Island;

TEST_F(Analytics, TellsWhatIsEarned)
{
    EventList list;
    Outside::Events = &list;
    Start(Compile("<init><itemModifier id='wood' current='5'/></init>"));
    AnalyticsManager::Init();
    Play("<itemModifier id='wood' current='3'/>");
    EXPECT_EQ(list.told, "economy_transactions gain 3 wood 8; ");
    Outside::Reset();
}
