#pragma once

#include <string>

namespace Engine
{

// What was copied last, here or in another program of the device. Without a window it stays in this one. Main thread.
class Clipboard
{
public:
    static std::string Text();
    static void SetText(const std::string& text);
};

}
