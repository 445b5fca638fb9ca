#include "game/tools/Debugger.h"

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/letters/Label.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace ThornwakeIsland
{

using namespace Engine;

void Debugger::OnCreate()
{
    go->SetActive(false);
    Log::Line.Add(this, [this](Log::Level, const std::string& line) { Add(line); });
}

void Debugger::Add(const std::string& line)
{
    constexpr size_t Most = 24;
    lines.push_back(line);
    if (lines.size() > Most) lines.pop_front();
    if (IsVisible()) Write();
}

// As many of them as there is room for.
void Debugger::Write()
{
    text->SetText(fmt::format("{}", fmt::join(lines, "\n")));
    if (text->Fits() || lines.size() == 1) return;
    lines.pop_front();
    Write();
}

void Debugger::SetVisible(bool visible)
{
    go->SetActive(visible);
    if (visible && !lines.empty()) Write();
}

}
