#pragma once

#include "services/social/BaseConnection.h"

namespace ThornwakeIsland
{

// The platform's account for games, which this game makes no use of: nobody is ever logged in.
class GameServicesConnection : public BaseConnection
{
public:
    void Init() override { isEnabled = false; }
    bool IsConnected() const override { return false; }
    bool IsLoggedIn() const override { return false; }
    void Connect() override {}
    void Logout() override {}
};

}
