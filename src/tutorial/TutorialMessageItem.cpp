#include "tutorial/TutorialMessageItem.h"

#include "engine/core/Pool.h"
#include "engine/letters/Label.h"
#include "ui/text/FitToText.h"

namespace ThornwakeIsland
{

void TutorialMessageItem::SetText(std::string_view words)
{
    text->SetText(words);
    FitToText(*Object, *text, 170);
}

void TutorialMessageItem::Remove()
{
    Engine::Pool::Named("views").Return(Object);
}

}
