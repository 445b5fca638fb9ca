#include "story/logbook/LogbookButton.h"

#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "rules/helpers/ItemExtension.h"
#include "story/StoryChoice.h"

#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;

void LogbookButton::OnCreate()
{
    Logic::ItemExtension::OnChange.Add(this, [this](const Logic::StockChange&) { isPriceOld = true; });
}

void LogbookButton::SetData(std::shared_ptr<StoryChoice> choice)
{
    if (data) data->OnLook.RemoveAll(this);
    data = std::move(choice);
    page.Begin();
    if (data) data->OnLook.Add(this, &LogbookButton::UpdateLook);
    UpdateLook();
}

void LogbookButton::UpdateLook()
{
    if (!data) return;
    textField->SetText(data->look.RefinedText);
    switch (data->look.Type)
    {
    case ChoiceType::End: buttonImage->Picture = spriteClose; break;
    case ChoiceType::Fight: buttonImage->Picture = spriteFight; break;
    case ChoiceType::Escape: buttonImage->Picture = spriteEscape; break;
    case ChoiceType::Disabled: buttonImage->Picture = spriteDisabled; break;
    default: buttonImage->Picture = spriteDefault;
    }
}

void LogbookButton::OnFrame()
{
    if (std::exchange(isPriceOld, false) && data) data->Refresh();
}

void LogbookButton::OnButtonClick()
{
    UpdateLook();
    if (!data || data->HasFlag(ChoiceType::Disabled) || (data->HasFlag(ChoiceType::Cost) && !page.IsSeen())) return;
    Sound::Play("button_click");
    OnClick.Raise(*this);
    UpdateLook();
}

}
