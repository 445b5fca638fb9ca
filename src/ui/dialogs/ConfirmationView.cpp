#include "ui/dialogs/ConfirmationView.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/letters/Label.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float Height = 200;
static constexpr int SecondsToThink = 59;
static constexpr int ThisCosts = 332; // a text

void ConfirmationView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void ConfirmationView::Show(Answer callback, ConfirmationUpdatePriceDelegate updatePrice, const Data::Base* what)
{
    if (!instance) return;
    const Data::DescriptionInfo* words = Data::Collection::GetDescription(what);
    instance->subject->SetText(words ? words->Title.Or("") : "");
    instance->Open(std::move(callback), true);
    instance->Run(instance->ShowPrice(std::move(updatePrice)));
}

void ConfirmationView::Ask(const std::string& about, const std::string& question, Answer callback)
{
    if (!instance) return;
    instance->subject->SetText(about);
    instance->textDescription->SetText(question);
    instance->Open(std::move(callback), false);
}

void ConfirmationView::Open(Answer answer, bool costs)
{
    pay->SetActive(costs);
    agree->SetActive(!costs);
    ShowAboveDials();
    callback = std::move(answer);
    question.Begin();
    Grow(Height);
    StopRoutines();
}

Routine ConfirmationView::ShowPrice(ConfirmationUpdatePriceDelegate updatePrice)
{
    for (int left = SecondsToThink; left > 0; --left)
    {
        try
        {
            int price = updatePrice();
            if (price == 0) break; // what it was for has ended
            textDescription->SetText(Localization::Format(ThisCosts, {fmt::format("<nobr>{}<i><sprite name=geS></i></nobr>", price)}));
        }
        catch (...)
        {
            Log::CaughtIn("price of a question");
            break;
        }
        co_await Wait(1);
    }
    OnClickCancel();
}

void ConfirmationView::Close(bool yes)
{
    Answer answer = std::exchange(callback, nullptr);
    Hide();
    if (answer) answer(yes);
}

void ConfirmationView::OnHideStart()
{
    StopRoutines();
    callback = nullptr;
    DialogView::OnHideStart();
}

}
