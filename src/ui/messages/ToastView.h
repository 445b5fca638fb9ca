#pragma once

#include "ui/dialogs/DialogView.h"

#include <functional>
#include <string>

namespace ThornwakeIsland
{

// The layer for short messages that pop up, stay a while and block nothing. It is never opened or
// closed itself. Without an instance there are no messages.
class ToastView : public DialogView
{
public:
    static inline Engine::Ref<ToastView> instance;

    // An empty text shows nothing.
    static void AddToastMessage(std::string text, float seconds = 2.5f, bool enableWordWrap = true);
    static void AddToastAside(std::string text, float seconds, std::function<bool()> isOver); // goes as soon as that is true
    static void AddToastMessageDelayed(std::string text, float delay, float seconds = 2.5f, bool enableWordWrap = true);
    // Says only then what it has to say.
    static void AddToastAfter(std::function<bool()> isOver, std::function<std::string()> text, float seconds);

    void OnCreate() override;

private:
    static void Add(std::string text, float seconds, bool enableWordWrap, std::function<bool()> isOver = {});
    Engine::Routine AddLater(std::string text, float delay, float seconds, bool enableWordWrap);
    Engine::Routine AddAfter(std::function<bool()> isOver, std::function<std::string()> text, float seconds);
};

}
