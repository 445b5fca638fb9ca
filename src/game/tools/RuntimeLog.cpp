#include "game/tools/RuntimeLog.h"

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/input/ScrollView.h"
#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

using namespace Engine;

void RuntimeLog::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void RuntimeLog::Listen()
{
    if (!instance || std::exchange(instance->isListening, true)) return;
    Log::Line.Add(instance.Get(),
                  [](Log::Level level, const std::string& line)
                  {
                      constexpr const char* Types[] = {"Info", "Warning", "Error"};
                      instance->Add(Types[int(level)], line);
                  });
}

void RuntimeLog::Add(const char* type, const std::string& line)
{
    builder += std::string(type) + "\n" + line + "\n";
    content->SetText(builder);
    scrollrect->SetNormalized({0, 1});
    if (!IsVisible()) Show();
}

}
