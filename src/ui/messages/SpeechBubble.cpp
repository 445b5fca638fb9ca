#include "ui/messages/SpeechBubble.h"

#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/letters/Label.h"
#include "ui/text/FitToText.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float WidestLine = 130;
static constexpr float SecondsToRead = 0.05f; // for each byte: letters that say more have more of them

void SpeechBubble::Open(const std::string& text, Node& speaker, float delay)
{
    contentText->SetText(text);
    FitToText(*Object, *contentText, WidestLine);
    target = speaker;
    stack = speaker.Parent();
    height = -0.95f * speaker.LocalRect().Y;
    hiddenTimes = speaker.HiddenTimes();
    Follow();
    Object->SetScale({0, 0});
    Tweens::Sequence(Object)
        .Interval(delay)
        .Append(Tweens::Scale(Object, {1, 1}, 0.35f).SetEase(Ease::OutBack))
        .Interval(std::max(2.0f, SecondsToRead * float(text.size())))
        .OnEnd(this, &SpeechBubble::Close);
}

void SpeechBubble::Follow()
{
    if (target && target->HiddenTimes() != hiddenTimes) target = stack; // the card was put away: the words stay above the others
    if (target)
        Object->SetWorldPosition(target->ToWorld({0, height}));
    else if (target.WasSet())
        Close();
}

void SpeechBubble::Close()
{
    target = nullptr;
    Tweens::Kill(Object);
    Tweens::Scale(Object, {0, 0}, 0.3f).SetEase(Ease::InBack).OnEnd(this, &SpeechBubble::Remove);
}

void SpeechBubble::Remove()
{
    Tweens::Kill(Object);
    Pool::Named("views").Return(Object);
}

}
