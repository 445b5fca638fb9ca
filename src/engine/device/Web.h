#pragma once

#include "engine/core/Action.h"
#include "engine/core/routines/Waits.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Engine
{

class PixelTexture;

using WebFields = std::vector<std::pair<std::string, std::string>>;

struct WebRequest
{
    std::string Url; // https, or http
    std::string Method = "GET";
    WebFields Headers = {};
    std::string Body = "";
    float Seconds = 30;            // until it is given up
    size_t MostBytes = 16'000'000; // a longer answer is refused
};

struct WebAnswer
{
    int Status = 0; // 0 when nobody answered
    std::string Bytes;
    std::string Error; // what went wrong, empty when the status says it all

    bool IsGood() const { return Status >= 200 && Status < 300; }
};

// A request on its way. An empty one is done.
class WebCall
{
public:
    bool IsDone() const;
    void Cancel(); // `then` is never called

    // Empty until it is done.
    const WebAnswer& Answer() const;

    struct State;

private:
    friend class Web;
    std::shared_ptr<State> state;
};

// Questions to servers. They never block; the answer comes on the main thread, in the input step of a frame, and is
// skipped when its owner has gone: Web::Get(address, {this, &FriendView::ShowImage}). Certificates are checked.
class Web
{
public:
    using Then = Action<const WebAnswer&>;

    static WebCall Send(WebRequest request, Then then = {});
    static WebCall Get(const std::string& url, Then then = {});

    // As a form would send it.
    static WebCall Post(const std::string& url, const WebFields& form, Then then = {});

    // Into a file, which is replaced whole, and only by a good answer.
    static WebCall Download(const std::string& url, const std::string& path, Then then = {});

    // As something to draw; null when there is no good picture.
    using ThenPicture = Action<std::shared_ptr<PixelTexture>>;
    static WebCall Picture(const std::string& url, ThenPicture then);

    // Text as part of an address.
    static std::string Escape(const std::string& text);

    // Answers requests in place of the network, for tests; null: the network again.
    static void SetSource(std::function<WebAnswer(const WebRequest&)> source);

    // Hands over what has arrived. The frame calls it.
    static void Step();

private:
    static WebCall Begin(WebRequest request, std::string path, Then then);
};

// co_await Ended(call);
inline auto Ended(WebCall call)
{
    return Until([call] { return call.IsDone(); });
}

}
