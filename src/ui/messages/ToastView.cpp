#include "ui/messages/ToastView.h"

#include "engine/core/Pool.h"
#include "ui/messages/ToastItem.h"

namespace ThornwakeIsland
{

using namespace Engine;

void ToastView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
    Object->SetActive(true);
}

void ToastView::Add(std::string text, float seconds, bool enableWordWrap, std::function<bool()> isOver)
{
    if (!instance || text.empty()) return;
    if (auto* toast = Pool::Named("stats").Spawn<ToastItem>("ToastItem", instance->Object))
        toast->Init(std::move(text), seconds, enableWordWrap, std::move(isOver));
}

void ToastView::AddToastMessage(std::string text, float seconds, bool enableWordWrap)
{
    Add(std::move(text), seconds, enableWordWrap);
}

void ToastView::AddToastAside(std::string text, float seconds, std::function<bool()> isOver)
{
    Add(std::move(text), seconds, true, std::move(isOver));
}

void ToastView::AddToastMessageDelayed(std::string text, float delay, float seconds, bool enableWordWrap)
{
    if (instance) instance->Run(instance->AddLater(std::move(text), delay, seconds, enableWordWrap));
}

void ToastView::AddToastAfter(std::function<bool()> isOver, std::function<std::string()> text, float seconds)
{
    if (instance) instance->Run(instance->AddAfter(std::move(isOver), std::move(text), seconds));
}

Routine ToastView::AddLater(std::string text, float delay, float seconds, bool enableWordWrap)
{
    co_await Wait(delay);
    AddToastMessage(std::move(text), seconds, enableWordWrap);
}

Routine ToastView::AddAfter(std::function<bool()> isOver, std::function<std::string()> text, float seconds)
{
    co_await Wait(1);
    co_await Until(std::move(isOver));
    AddToastMessage(text(), seconds);
}

}
