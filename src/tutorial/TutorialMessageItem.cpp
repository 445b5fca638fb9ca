#include "tutorial/TutorialMessageItem.h"

#include "engine/core/Pool.h"
#include "engine/letters/Label.h"
#include "ui/text/FitToText.h"

#include <algorithm>

namespace ThornwakeIsland
{

void TutorialMessageItem::SetText(std::string_view words)
{
    text->SetText(words);
    FitToText(*Object, *text, 170);
}

void TutorialMessageItem::Point(bool down, float aside)
{
    constexpr float Corner = 12;
    float most = std::max(Object->Size().X / 2 - Corner, 0.0f);
    downwards->SetActive(down);
    upwards->SetActive(!down);
    for (Engine::Node* point : {downwards, upwards}) point->SetPosition({std::clamp(aside, -most, most), point->Position().Y});
}

void TutorialMessageItem::PointNowhere()
{
    downwards->SetActive(false);
    upwards->SetActive(false);
}

void TutorialMessageItem::Remove()
{
    Engine::Pool::Named("views").Return(Object);
}

}
