#pragma once

#include "services/outside/FriendsApi.h"

namespace ThornwakeIsland
{

// A request is posted as the field "data" of a form, the answer is the whole page, and both are JSON.
class FriendsServer : public FriendsApi
{
public:
    void Ask(const RequestData& request, Answer<ResponseData> answer) override;
};

}
