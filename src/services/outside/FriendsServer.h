#pragma once

#include "services/outside/FriendsApi.h"

namespace ThornwakeIsland
{

// The game's own server. Requests go there as a form's field "data", and come back as they are, both times as JSON.
class FriendsServer : public FriendsApi
{
public:
    void Ask(const RequestData& request, Answer<ResponseData> answer) override;
};

}
