/*
 * Sends web requests on a thread of its own and hands the answers to the main thread. Web's
 * functions build a WebCall::State and pass it to WebThread::Begin; the loop there takes it from
 * waiting into curl, and Finish puts it into ready. Web::Step takes it from there and calls the
 * listener, so without Step no call is done unless it is cancelled. The lock guards the two lists,
 * and a State changes threads by moving through them.
 */
#include "engine/device/Web.h"

#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/draw/pictures/Texture.h"

#include <algorithm>
#include <atomic>
#include <curl/curl.h>
#include <mutex>
#include <thread>

namespace Engine
{

struct WebCall::State
{
    // Belongs to the web thread until the call is ready, and then to the main thread.
    WebRequest Request;
    std::string Path; // of a download
    WebAnswer Answer;
    curl_slist* Headers = nullptr;
    bool IsTooLong = false;

    // Belongs to the main thread.
    Web::Then Then;
    bool IsDone = false;

    // Set by the main thread while the web thread may be reading it.
    std::atomic<bool> IsCancelled = false;
};

namespace
{

using Call = std::shared_ptr<WebCall::State>;

// The thread that talks to servers. It is never destroyed, because the thread may outlive main.
class WebThread
{
public:
    static WebThread& Get()
    {
        static auto& thread = *new WebThread;
        return thread;
    }

    std::function<WebAnswer(const WebRequest&)> Source; // only for the main thread

    void Begin(Call call)
    {
        if (Source)
        {
            // Answered at once, but through ready like a real call, so the listener still waits
            // for a Step. Finish takes lock itself, so it must not be held yet.
            call->Answer = Source(call->Request);
            Finish(std::move(call));
            return;
        }
        std::scoped_lock guard(lock);
        // curl and the thread start with the first real call. multi is set before the thread
        // begins, which then uses it without the lock.
        if (!multi)
        {
            curl_global_init(CURL_GLOBAL_DEFAULT);
            multi = curl_multi_init();
            std::thread([this] { Loop(); }).detach();
        }
        waiting.push_back(std::move(call));
        // Ends the wait in curl_multi_poll, which could else last a second. A wakeup sent before
        // the poll begins still counts.
        curl_multi_wakeup(multi);
    }

    std::vector<Call> TakeReady()
    {
        std::scoped_lock guard(lock);
        // Taken out as a whole, so that listeners run without the lock and may begin new calls.
        return std::exchange(ready, {});
    }

private:
    [[noreturn]] void Loop()
    {
        for (;;)
        {
            for (Call& call : TakeWaiting()) Add(std::move(call));
            int running = 0, left = 0;
            curl_multi_perform(multi, &running);
            while (CURLMsg* message = curl_multi_info_read(multi, &left))
                if (message->msg == CURLMSG_DONE) Remove(message->easy_handle, message->data.result);
            curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
        }
    }

    std::vector<Call> TakeWaiting()
    {
        std::scoped_lock guard(lock);
        return std::exchange(waiting, {});
    }

    void Add(Call call)
    {
        const WebRequest& request = call->Request;
        CURL* easy = curl_easy_init();
        curl_easy_setopt(easy, CURLOPT_URL, request.Url.c_str());
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        // A request that began with https isn't redirected to plain http.
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, request.Url.starts_with("https:") ? "https" : "http,https");
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, long(request.Seconds * 1000));
        curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
        if (!request.Body.empty() || request.Method == "POST")
        {
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.Body.size()));
            // curl doesn't copy the body: it reads it from call->Request, which must stay
            // unchanged until Remove.
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.Body.c_str());
        }
        // A body makes the request a POST for curl; this puts the wanted method in its place, such
        // as PUT.
        curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.Method.c_str());
        for (auto& [name, value] : request.Headers) call->Headers = curl_slist_append(call->Headers, (name + ": " + value).c_str());
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, call->Headers);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, call.get());
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Receive);
        curl_easy_setopt(easy, CURLOPT_PRIVATE, call.get());
        curl_multi_add_handle(multi, easy);
        // curl holds only the bare pointer, so this share keeps the State alive even when the
        // caller's WebCall is gone.
        running.push_back(std::move(call));
    }

    static size_t Receive(char* bytes, size_t, size_t count, void* state)
    {
        auto& call = *static_cast<WebCall::State*>(state);
        // Checked before appending: with MostBytes 100 and 90 held, 10 more fit, but 20 end the
        // transfer. A cancelled call is noticed here too, when its next bytes come.
        call.IsTooLong = call.Answer.Bytes.size() + count > call.Request.MostBytes;
        if (call.IsTooLong || call.IsCancelled) return 0; // ends the transfer
        call.Answer.Bytes.append(bytes, count);
        return count;
    }

    void Remove(CURL* easy, CURLcode result)
    {
        WebCall::State* state = nullptr;
        curl_easy_getinfo(easy, CURLINFO_PRIVATE, &state);
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        // CURLE_OK says only that an answer came, and a 404 is one too. After a failure the bytes
        // received so far are dropped.
        if (result == CURLE_OK)
            state->Answer.Status = int(status);
        else
            state->Answer = {0, "", state->IsTooLong ? "the answer is too long" : curl_easy_strerror(result)};
        curl_multi_remove_handle(multi, easy);
        // The handle points to the headers, so it goes first and they are freed after it.
        curl_easy_cleanup(easy);
        curl_slist_free_all(state->Headers);
        auto place = std::ranges::find(running, state, &Call::get);
        Call call = std::move(*place);
        running.erase(place);
        Finish(std::move(call));
    }

    // Hands the whole call to the main thread, which has to destroy it, because the listener belongs to that thread.
    void Finish(Call call)
    {
        // Written before lock is taken, so that a slow disk doesn't hold up a Begin or Step on the
        // main thread. A failed write turns a good answer into one with status 0.
        if (!call->Path.empty() && call->Answer.IsGood() && !call->IsCancelled)
            if (FileError error = Files::WriteWhole(call->Path, call->Answer.Bytes)) call->Answer = {0, "", error.Words()};
        std::scoped_lock guard(lock);
        ready.push_back(std::move(call));
    }

    std::mutex lock;
    std::vector<Call> waiting, ready;
    CURLM* multi = nullptr;
    std::vector<Call> running; // only for the web thread
};

}

bool WebCall::IsDone() const
{
    return !state || state->IsDone;
}

void WebCall::Cancel()
{
    if (!state) return;
    // The web thread may still be busy with it; Step drops the call when it arrives, without
    // telling the listener.
    state->IsCancelled = true;
    state->IsDone = true;
}

const WebAnswer& WebCall::Answer() const
{
    static const WebAnswer none;
    return state && state->IsDone && !state->IsCancelled ? state->Answer : none;
}

WebCall Web::Begin(WebRequest request, std::string path, Then then)
{
    WebCall call;
    call.state = std::make_shared<WebCall::State>();
    call.state->Request = std::move(request);
    call.state->Path = std::move(path);
    call.state->Then = std::move(then);
    WebThread::Get().Begin(call.state);
    return call;
}

WebCall Web::Send(WebRequest request, Then then)
{
    return Begin(std::move(request), "", std::move(then));
}

WebCall Web::Get(const std::string& url, Then then)
{
    return Begin({.Url = url}, "", std::move(then));
}

WebCall Web::Post(const std::string& url, const WebFields& form, Then then)
{
    WebRequest request{.Url = url, .Method = "POST"};
    for (auto& [name, value] : form)
    {
        if (!request.Body.empty()) request.Body += '&';
        // Names and values are escaped, so the = and & put in here are the only bare ones: a with
        // "x&y" and b with "1" give a=x%26y&b=1.
        request.Body += Escape(name) + '=' + Escape(value);
    }
    return Begin(std::move(request), "", std::move(then));
}

WebCall Web::Download(const std::string& url, const std::string& path, Then then)
{
    return Begin({.Url = url}, path, std::move(then));
}

WebCall Web::Picture(const std::string& url, ThenPicture then)
{
    auto show = [then = std::move(then)](const WebAnswer& answer) mutable
    {
        std::optional<Bitmap> picture;
        if (answer.IsGood()) picture = Bitmap::Read({reinterpret_cast<const uint8_t*>(answer.Bytes.data()), answer.Bytes.size()});
        // Null for a bad answer as well as for bytes that are no picture, so the listener has to
        // check.
        then(picture ? std::make_shared<PixelTexture>(std::move(*picture)) : nullptr);
    };
    return Get(url, std::move(show));
}

std::string Web::Escape(const std::string& text)
{
    std::unique_ptr<char, decltype(&curl_free)> escaped(curl_easy_escape(nullptr, text.data(), int(text.size())), &curl_free);
    if (!escaped) throw std::bad_alloc();
    return escaped.get();
}

void Web::SetSource(std::function<WebAnswer(const WebRequest&)> source)
{
    WebThread::Get().Source = std::move(source);
}

void Web::Step()
{
    for (Call& call : WebThread::Get().TakeReady())
    {
        // Asked for each call in turn, because a listener earlier in this list may have cancelled
        // a later one.
        if (call->IsCancelled) continue;
        // Set before the listener runs, so that WebCall::Answer already gives the answer there.
        call->IsDone = true;
        Log::Guard("web answer", nullptr, [&] { call->Then(call->Answer); });
    }
}

}
