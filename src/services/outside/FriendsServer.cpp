#include "services/outside/FriendsServer.h"

#include "content/reading/Json.h"
#include "engine/device/Web.h"
#include "rules/settings/Addresses.h"

namespace ThornwakeIsland
{

void FriendsServer::Ask(const RequestData& request, Answer<ResponseData> answer)
{
    auto who = std::make_shared<Answer<ResponseData>>(std::move(answer));
    auto take = [who](const Engine::WebAnswer& web)
    {
        ResponseData response;
        bool isAnswer = web.IsGood() && Data::Json::Read(web.Bytes).Into(response);
        (*who)(isAnswer ? Result<ResponseData>(response) : Result<ResponseData>::Failed("the server doesn't say"));
    };
    Engine::Web::Post(Addresses::Friends, {{"data", Data::Json::Of(request).Write()}}, take);
}

}
