#pragma once

#include <string>
#include <string_view>

namespace Engine
{
class Trackable;
template<class... A> class Event;
}

// What the program tells its developers: to the console, to a small file that rotates, and to the listeners of Line.
namespace Engine::Log
{

enum class Level
{
    Info,
    Warning,
    Error
};

void Info(std::string_view line);
void Warn(std::string_view line);
void Error(std::string_view line);

// Log a line only the first time: for what is missing, and asked for again and again.
void WarnOnce(std::string_view line);
void ErrorOnce(std::string_view line);

// Every line of the main thread as it is written. A listener that logs doesn't hear itself.
extern Event<Level, const std::string&>& Line;

// From now on lines also go to this file, with their time in UTC; without a name, to none. When it is full it becomes
// FILE.old, in place of the one before.
void WriteTo(const std::string& file, size_t fullAt = 512 * 1024);

// To be called in a catch block: logs what was caught, as "the result of the worker: no such file".
void CaughtIn(std::string_view where);

// The same, with the object at which it happened: "frame step of DialView on dial: no picture". When there is none, "a function" takes
// its place behind a `what` that ends with a blank.
void CaughtIn(std::string_view what, const Trackable* whose);

// Runs something, logs what it throws, and goes on.
template<class F> void Guard(std::string_view what, const Trackable* whose, F&& f)
{
    try
    {
        f();
    }
    catch (...)
    {
        CaughtIn(what, whose);
    }
}

}
