#include "app/Script.h"

#include "app/Services.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/input/Onlooker.h"

#include <charconv>
#include <cstdio>
#include <filesystem>
#include <fmt/format.h>
#include <sstream>
#include <stdexcept>
#include <unistd.h>

namespace ThornwakeIsland
{

using namespace Engine;

[[noreturn]] static void Fail(const std::string& why)
{
    throw std::runtime_error(why);
}

Script::Script(Settings given) : settings(std::move(given))
{
    AddOwnWords();
    Log::Line.Add(this,
                  [this](Log::Level level, const std::string& line)
                  {
                      if (level == Log::Level::Error) errors.push_back(line);
                  });
}

Script::~Script() = default;

void Script::AddQuestion(const std::string& word, std::function<std::string(const std::string& name)> answer)
{
    questions[word] = std::move(answer);
}

// ---- The file ----

// Words stand apart by spaces; quotes hold together what has spaces in it; # begins a remark.
void Script::Read()
{
    std::string text;
    if (FileError error = Files::Read(settings.File, text)) Fail(error.Words());
    int line = 1;
    for (size_t i = 0; i < text.size();)
    {
        char c = text[i];
        size_t end = i;
        if (c == '#')
            end = text.find('\n', i);
        else if (c == '"')
        {
            end = text.find_first_of("\"\n", i + 1);
            if (end == text.npos || text[end] == '\n') Fail(fmt::format("line {}: a quote isn't closed", line));
            words.push_back({text.substr(i + 1, end - i - 1), true, line});
            ++end;
        }
        else if (std::isspace(static_cast<unsigned char>(c)))
        {
            line += c == '\n';
            end = i + 1;
        }
        else
        {
            end = text.find_first_of(" \t\r\n#\"", i);
            words.push_back({text.substr(i, end - i), false, line});
        }
        i = std::min(end, text.size());
    }
}

std::string Script::Describe(size_t first) const
{
    std::string all;
    for (size_t i = first; i < std::max(next, first + 1) && i < words.size(); ++i)
        all += (i > first ? " " : "") + (words[i].IsQuoted ? '"' + words[i].Text + '"' : words[i].Text);
    return all;
}

int Script::Run()
{
    size_t first = 0;
    try
    {
        Read();
        if (!settings.GoOn.empty())
            std::getline(std::istringstream(settings.GoOn) >> next >> utc.Ticks >> seed >> screen.X >> screen.Y >> std::ws, fresh);
        while (next < words.size())
        {
            first = next;
            auto act = words[next].IsQuoted ? acts.end() : acts.find(words[next].Text);
            ++next;
            if (act == acts.end()) Fail("there is no such word");
            act->second();
        }
        stage.reset();
        if (!fresh.empty()) std::filesystem::remove_all(fresh);
        return 0;
    }
    catch (const std::exception& error)
    {
        std::string where = words.empty() ? settings.File : fmt::format("{}:{}: {}", settings.File, words[first].Line, Describe(first));
        fmt::print(stderr, "{}: {}\n", where, error.what());
        KeepFailure();
        return 1;
    }
}

// Keeps a picture and the tree of the screen, so that one can see why the script has failed.
void Script::KeepFailure()
{
    if (!stage) return;
    std::string place = settings.Data + "/failed";
    Files::WriteWhole(place + ".txt", Onlooker().Tree());
    stage->Picture(place + ".png");
    fmt::print(stderr, "What the screen showed then: {0}.png {0}.txt\n", place);
}

// ---- What follows ----

std::string Script::Next(const char* what)
{
    if (!HasMore()) Fail(fmt::format("{} is missing", what));
    return words[next++].Text;
}

bool Script::Take(std::string_view word)
{
    bool comes = next < words.size() && !words[next].IsQuoted && words[next].Text == word;
    next += comes;
    return comes;
}

static bool IsNumber(const std::string& text, auto& value)
{
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

bool Script::HasNumber() const
{
    uint64_t value = 0;
    return HasMore() && IsNumber(words[next].Text, value);
}

uint64_t Script::NextNumber()
{
    std::string text = Next("a number");
    uint64_t value = 0;
    if (!IsNumber(text, value)) Fail(text + " is no number");
    return value;
}

double Script::NextTime()
{
    std::string text = Next("a time");
    double value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    std::string unit = end;
    double seconds = unit == "s" ? 1 : unit == "m" ? 60 : unit == "h" ? 3600 : 0;
    constexpr double Longest = 1'000'000; // "inf" is a number too
    if (error != std::errc() || !(value >= 0 && value < Longest) || seconds == 0) Fail(text + " is no time: write 90s, 5m or 2h");
    return value * seconds;
}

Vec2 Script::NextSize()
{
    std::string text = Next("a size");
    int width = 0, height = 0, end = 0;
    bool isGood =
        std::sscanf(text.c_str(), "%5dx%5d%n", &width, &height, &end) == 2 && size_t(end) == text.size() && width > 0 && height > 0;
    if (!isGood) Fail(text + " is no size: write 720x1280");
    return {float(width), float(height)};
}

DateTime Script::NextDate()
{
    std::string text = Next("a date");
    auto date = DateTime::Read(text, "yyyy-MM-ddTHH:mm:ss");
    if (!date) Fail(text + " is no date: write 2026-12-22T08:00:00");
    return *date;
}

static Node& Find(const Onlooker& eyes, const std::string& name)
{
    Node* node = eyes.Find(name);
    if (!node) Fail(fmt::format("there is no \"{}\"", name));
    return *node;
}

std::function<Vec2()> Script::NextPlace(bool touches)
{
    std::string text = Next("a name or place");
    int x = 0, y = 0, end = 0;
    if (std::sscanf(text.c_str(), "%5d,%5d%n", &x, &y, &end) == 2 && size_t(end) == text.size())
        return [=] { return Vec2{float(x), Screen::PixelSize().Y - float(y)}; };
    return [=]
    {
        Onlooker eyes;
        Node& node = Find(eyes, text);
        return touches ? eyes.Reach(node) : eyes.Middle(node);
    };
}

static bool Holds(const std::string& is, const std::string& relation, const std::string& wanted)
{
    double a = 0, b = 0;
    bool areNumbers = IsNumber(is, a) && IsNumber(wanted, b);
    if (relation == "is") return areNumbers ? a == b : is == wanted;
    if (relation == "has") return is.find(wanted) != is.npos;
    if (!areNumbers) return false;
    return relation == "<" ? a < b : relation == "<=" ? a <= b : relation == ">" ? a > b : a >= b;
}

std::function<std::string()> Script::NextExpectation()
{
    bool isNegated = Take("not");
    std::string word = Next("what to expect");
    auto question = questions.find(word);
    if (question == questions.end()) Fail(fmt::format("nobody knows how to look for \"{}\"", word));
    auto answer = question->second;
    std::string name, relation = "is", wanted = "yes";
    auto takeRelation = [&]
    {
        for (const char* one : {"is", "has", "<", "<=", ">", ">="})
            if (HasMore() && Take(one))
            {
                relation = one;
                wanted = Next("what it should be");
                return true;
            }
        return false;
    };
    if (!takeRelation())
    {
        name = Next("a name");
        takeRelation();
    }
    return [=]() -> std::string
    {
        std::string is = answer(name);
        if (Holds(is, relation, wanted) != isNegated) return "";
        return is == "yes" ? "it is" : is == "no" ? "it isn't" : fmt::format("it is \"{}\"", is);
    };
}

// ---- What words do ----

void Script::AddOwnWords()
{
    AddWord("screen",
            [this]
            {
                screen = NextSize();
                if (stage) Screen::SetWindow(screen);
            });
    AddWord("data",
            [this]
            {
                std::string folder = Next("a folder");
                if (stage) Fail("the game has started already");
                settings.Data = std::filesystem::absolute(folder);
                fresh.clear();
            });
    AddWord("player",
            [this]
            {
                player = Next("a name");
                if (stage) Fail("the game has started already");
                const std::string& own = FreshFolder(); // none when the script names its folder
                if (!own.empty()) settings.Data = own + "/" + player;
            });
    AddWord("cloud", [this] { settings.Cloud = std::filesystem::absolute(Next("a folder")); });
    AddWord("friends",
            [this]
            {
                settings.Friends = std::filesystem::absolute(FreshFolder() / std::filesystem::path(Next("a folder")));
                std::filesystem::create_directories(settings.Friends);
            });
    AddWord("utc",
            [this]
            {
                utc = NextDate();
                if (stage) device->SetUtc(utc);
            });
    AddWord("seed",
            [this]
            {
                seed = NextNumber();
                if (stage) Random::Shared().Seed(seed);
            });
    AddWord("scene", [this] { settings.Scene = Next("a scene"); });
    AddWord("start", [this] { Start(); });
    AddWord("run",
            [this]
            {
                double seconds = NextTime();
                if (!isPaused) return Game().Run(seconds);
                device->Pass(seconds);
                App::StepWhilePaused();
            });
    AddWord("wait", [this] { Wait(); });
    AddWord("tap",
            [this]
            {
                Pointers& pointers = Game().pointers;
                Vec2 at = NextPlace(true)();
                pointers.Post(Pointers::Kind::Press, at);
                if (Take("for")) Game().Run(NextTime());
                pointers.Post(Pointers::Kind::Release, at);
                for (int frames = 3; frames > 0; --frames) Game().Step();
            });
    AddWord("drag",
            [this]
            {
                Hold("to");
                Drop();
            });
    AddWord("hold", [this] { Hold("over"); });
    AddWord("drop", [this] { Drop(); });
    AddWord("key",
            [this]
            {
                std::string name = Next("a key");
                const std::map<std::string, Key> keys{
                    {"back", Key::Back}, {"escape", Key::Escape}, {"enter", Key::Enter}, {"erase", Key::Erase}, {"tools", Key::Tools}};
                auto key = keys.find(name);
                if (key == keys.end()) Fail("there is no such key");
                Game().Key(key->second);
            });
    AddWord("type",
            [this]
            {
                Keys::Type(Next("a text"));
                Game().Step();
            });
    AddWord("expect",
            [this]
            {
                Game();
                if (std::string instead = NextExpectation()(); !instead.empty()) Fail(instead);
            });
    AddWord("shot",
            [this]
            {
                std::string file = Next("a file");
                if (!Game().Picture(file)) Fail("the picture can't be drawn or saved");
            });
    AddWord("tree",
            [this]
            {
                std::string file = std::filesystem::absolute(Next("a file"));
                Game();
                if (FileError error = Files::WriteWhole(file, Onlooker().Tree())) Fail(error.Words());
            });
    AddWord("pause", [this] { Game().Pause(isPaused = true); });
    AddWord("resume", [this] { Game().Pause(isPaused = false); });
    AddWord("quit", [this] { Leave(false); });
    AddWord("kill", [this] { Leave(true); });

    AddQuestion("shown", [](const std::string& name) { return Write(Onlooker().Sees(name)); });
    AddQuestion("text",
                [](const std::string& name)
                {
                    Onlooker eyes;
                    return eyes.TextOf(Find(eyes, name));
                });
    AddQuestion("sounds",
                [](const std::string&)
                {
                    std::string names;
                    for (const std::string& name : Stage::Current()->Sounds()) names += (names.empty() ? "" : " ") + name;
                    return names;
                });
    AddQuestion("errors", [this](const std::string&) { return errors.empty() ? "0" : fmt::format("{}: {}", errors.size(), errors[0]); });
}

Stage& Script::Game()
{
    if (!stage) Fail("the game hasn't started");
    return *stage;
}

const std::string& Script::FreshFolder()
{
    if (!settings.Data.empty()) return fresh;
    fresh = std::filesystem::temp_directory_path() / "thornwake-XXXXXX";
    if (!mkdtemp(fresh.data())) Fail("there is no room for a data folder");
    return settings.Data = fresh;
}

void Script::Start()
{
    if (stage) Fail("the game has started already");
    FreshFolder();
    auto pretended = std::make_unique<PretendDevice>(settings.Data);
    device = pretended.get();
    if (utc.Ticks) device->SetUtc(utc);
    stage = std::make_unique<Stage>(std::move(pretended));
    for (const char* key : {"name", "friends_id"})
        if (!player.empty()) Preferences::Set(key, player);
    if (!settings.Cloud.empty()) Preferences::Set("cloud_folder", settings.Cloud);
    OpenServices(settings.Cloud, settings.Friends, settings.Events);
    Drawing::Current().IsBlind = true;
    Screen::SetWindow(screen);
    Random::Shared().Seed(seed);
    stage->Load(settings.Scene);
}

void Script::Wait()
{
    double limit = NextTime();
    if (!Take("for")) Fail("write: wait 30s for shown \"toast\"");
    auto expectation = NextExpectation();
    std::string instead;
    auto isMet = [&]
    {
        instead = expectation();
        return instead.empty();
    };
    if (!Game().RunUntil(isMet, limit)) Fail(instead);
}

void Script::Hold(const char* preposition)
{
    constexpr int Frames = 20, Rest = 6; // a third of a second on the way, and a moment above the target
    Pointers& pointers = Game().pointers;
    Vec2& at = finger = NextPlace(true)();
    if (!Take(preposition)) Fail("write: drag \"bird\" to \"forage\", or hold \"bird\" over \"forage\"");
    auto target = NextPlace(false);
    pointers.Post(Pointers::Kind::Press, at);
    Game().Step();
    for (int left = Frames; left > 0; --left)
    {
        at = at + (target() - at) / float(left); // the target may move, or open on the way
        pointers.Post(Pointers::Kind::Move, at);
        Game().Step();
    }
    for (int i = 0; i < Rest; ++i) Game().Step();
}

void Script::Drop()
{
    Game().pointers.Post(Pointers::Kind::Release, finger);
    Game().Step();
    Game().Step();
}

// Ends the program. When the script goes on, a new program does the rest, as if the player had started the game again.
void Script::Leave(bool isCrash)
{
    Game();
    DateTime now = Clocks::UtcNow();
    if (!isCrash)
    {
        App::End();
        stage.reset();
    }
    if (next == words.size())
    {
        if (!fresh.empty()) std::filesystem::remove_all(fresh);
        std::_Exit(0);
    }
    std::string goOn = fmt::format("{} {} {} {} {} {}", next, now.Ticks, seed, screen.X, screen.Y, fresh);
    std::vector<const char*> arguments{"thornwake"};
    for (auto [name, value] : {std::pair("--script", &settings.File),
                               {"--scene", &settings.Scene},
                               {"--data", &settings.Data},
                               {"--cloud", &settings.Cloud},
                               {"--friends", &settings.Friends},
                               {"--events", &settings.Events},
                               {"--go-on", &goOn}})
        arguments.insert(arguments.end(), {name, value->c_str()});
    arguments.push_back(nullptr);
    execv("/proc/self/exe", const_cast<char**>(arguments.data()));
    Fail("the game can't be started again");
}

}
