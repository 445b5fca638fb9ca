#include "engine/device/Web.h"

#include "engine/device/Files.h"
#include "engine/device/PretendDevice.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/draw/pictures/Texture.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace Engine
{

// Answers one request on this machine and keeps what was asked.
class TinyServer
{
public:
    explicit TinyServer(std::string answer) : listener(socket(AF_INET, SOCK_STREAM, 0))
    {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        listen(listener, 1);
        Url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";
        thread = std::thread(
            [this, answer]
            {
                int client = accept(listener, nullptr, nullptr);
                char bytes[4096];
                ssize_t got = recv(client, bytes, sizeof bytes, 0);
                Asked.assign(bytes, size_t(std::max<ssize_t>(got, 0)));
                send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
                close(client);
            });
    }
    ~TinyServer()
    {
        thread.join();
        close(listener);
    }

    std::string Url, Asked;

private:
    int listener;
    std::thread thread;
};

static void WaitFor(const WebCall& call)
{
    for (int i = 0; i < 1000 && !call.IsDone(); ++i, usleep(5000)) Web::Step();
}

TEST(Web, SendsAFormAndHearsTheAnswerOnce)
{
    int heard = 0;
    WebCall call;
    std::string asked;
    {
        TinyServer server("HTTP/1.1 201 Created\r\nContent-Length: 5\r\n\r\nhello");
        call = Web::Post(server.Url, {{"name", "Maud & co"}, {"day", "1"}}, [&](const WebAnswer&) { ++heard; });
        WaitFor(call);
        asked = server.Asked;
    }
    EXPECT_EQ(call.Answer().Status, 201);
    EXPECT_EQ(call.Answer().Bytes, "hello");
    EXPECT_EQ(heard, 1);
    EXPECT_TRUE(asked.starts_with("POST / HTTP/1.1")) << asked;
    EXPECT_TRUE(asked.ends_with("name=Maud%20%26%20co&day=1")) << asked;
}

// Whoever hears of an answer belongs to the main thread, and so does what they hold. Nobody answers at this address, and says so
// at once.
TEST(Web, LetsGoOfListenersOnTheMainThread)
{
    struct Probe
    {
        std::thread::id Home = std::this_thread::get_id();
        int* Elsewhere;
        ~Probe() { *Elsewhere += std::this_thread::get_id() != Home; }
    };
    int elsewhere = 0, answers = 0;
    for (int round = 1; round <= 100; ++round)
    {
        for (int i = 0; i < 20; ++i)
            Web::Get("http://127.0.0.1:1/", [&answers, probe = std::make_shared<Probe>(Probe{.Elsewhere = &elsewhere})] { ++answers; });
        while (answers < round * 20) Web::Step();
    }
    EXPECT_EQ(elsewhere, 0);
}

TEST(Web, RefusesWhatIsTooLongAndForeignProtocols)
{
    TinyServer server("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello");
    WebCall tooLong = Web::Send({.Url = server.Url, .MostBytes = 4});
    WebCall file = Web::Get("file:///etc/hostname");
    WaitFor(tooLong);
    WaitFor(file);
    EXPECT_EQ(tooLong.Answer().Status, 0);
    EXPECT_EQ(tooLong.Answer().Error, "the answer is too long");
    EXPECT_EQ(file.Answer().Status, 0);
    EXPECT_FALSE(file.Answer().Error.empty());
}

TEST(Web, ABadAnswerLeavesTheDownloadedFileAlone)
{
    PretendDevice device;
    device.Answer("https://texts/", "new", 404);
    Files::WriteWhole("/data/cache/table", "old");
    Web::Download("https://texts/de", "/data/cache/table");
    Web::Step();
    std::string bytes;
    Files::Read("/data/cache/table", bytes);
    EXPECT_EQ(bytes, "old");

    device.Answer("https://texts/de", "new");
    bool heard = false;
    WebCall cancelled = Web::Get("https://texts/de", [&] { heard = true; });
    cancelled.Cancel();
    WebCall call = Web::Download("https://texts/de", "/data/cache/table");
    EXPECT_FALSE(call.IsDone()) << "answers come in the next frame";
    Web::Step();
    EXPECT_TRUE(call.IsDone());
    EXPECT_FALSE(heard);
    Files::Read("/data/cache/table", bytes);
    EXPECT_EQ(bytes, "new");
}

TEST(Web, TakesAPictureOnlyWhenItIsOne)
{
    PretendDevice device;
    std::string file = testing::TempDir() + "friend.png", bytes;
    ASSERT_TRUE(Bitmap::Placeholder(8, 4).Save(file));
    ASSERT_FALSE(Disk::Real().Read(file, bytes));
    device.Answer("https://friends/maud", bytes);
    device.Answer("https://friends/rufus", "<html>");
    std::vector<int> widths;
    for (const char* name : {"maud", "rufus", "nobody"})
        Web::Picture(std::string("https://friends/") + name,
                     [&](std::shared_ptr<PixelTexture> picture) { widths.push_back(picture ? picture->Width() : 0); });
    Web::Step();
    EXPECT_EQ(widths, (std::vector{8, 0, 0}));
}

}
