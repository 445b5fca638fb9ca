#pragma once

#include "engine/core/Stage.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{

// Plays the game as a file tells, as fast as the machine allows and without a window. It ends at the first line that
// fails and says what was there instead. docs/scripts.md lists the words.
class Script : public Engine::Trackable
{
public:
    struct Settings
    {
        std::string File;
        std::string Scene;   // that "start" loads
        std::string Data;    // folder for saves and preferences; empty: a fresh one
        std::string Cloud;   // folder for cloud saves, which several devices share; empty: none
        std::string Friends; // folder that several players share; empty: none
        std::string Events;  // file that lists what would be told to services outside; empty: none
        std::string GoOn;    // where the program before this one ended; empty: at the beginning
    };

    explicit Script(Settings settings);
    ~Script() override;

    // What scripts can ask of the game, as in "expect stock resource_wood >= 20". The answer is a text, a number, or yes
    // or no.
    void AddQuestion(const std::string& word, std::function<std::string(const std::string& name)> answer);

    // What scripts can do. It reads what follows with Next.
    void AddWord(const std::string& word, std::function<void()> act) { acts[word] = std::move(act); }
    std::string Next(const char* what); // throws when the line ends here
    bool HasNumber() const;             // whether one follows on this line

    static std::string Write(bool fact) { return fact ? "yes" : "no"; }
    static std::string Write(int number) { return std::to_string(number); }

    // Answers what the program should: 0 when everything went well.
    int Run();

private:
    struct Word
    {
        std::string Text;
        bool IsQuoted;
        int Line;
    };

    void Read();
    void AddOwnWords();
    std::string Describe(size_t first) const; // the words from there to the next one, as they stand in the file

    // ---- What follows ----
    bool HasMore() const { return next < words.size() && next > 0 && words[next].Line == words[next - 1].Line; }
    bool Take(std::string_view word); // steps over it when it comes next
    uint64_t NextNumber();
    double NextTime();
    Engine::Vec2 NextSize();
    Engine::DateTime NextDate();
    std::function<Engine::Vec2()> NextPlace(bool touches); // where that is, as pointers count; a node may move
    std::function<std::string()> NextExpectation();        // answers what is there instead, or nothing

    // ---- What words do ----
    Engine::Stage& Game();            // throws when it hasn't started
    const std::string& FreshFolder(); // makes it, unless a folder was named
    void Start();
    void Wait();
    void Hold(const char* preposition); // drags something there
    void Drop();
    void Save(const std::string& file, const std::string& text);
    void Leave(bool isCrash);
    void KeepFailure();

    Settings settings;
    std::string fresh;  // holds all data, and goes after success; empty when a folder was named
    std::string player; // who begins now; empty: whoever owns the device
    std::vector<Word> words;
    size_t next = 0;
    std::map<std::string, std::function<void()>, std::less<>> acts;
    std::map<std::string, std::function<std::string(const std::string&)>, std::less<>> questions;

    Engine::Vec2 finger; // where it was last while something was dragged
    Engine::Vec2 screen{720, 1280};
    uint64_t seed = 1;
    Engine::DateTime utc;
    std::vector<std::string> errors; // logged since the start
    bool isPaused = false;
    Engine::PretendDevice* device = nullptr;
    std::unique_ptr<Engine::Stage> stage;
};

// Adds the words whose subject is the game: what is in stock, what is open.
void AddGameWords(Script& script);

}
