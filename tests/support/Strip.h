#pragma once

#include "engine/input/ScrollView.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/VerticalLayout.h"

// The list of a dial that has no looks: cards in a column that a finger moves.
template<class Dial> Engine::Node& AddStrip(Engine::Node& parent, Dial& dial)
{
    using namespace Engine;
    Node& strip = parent.AddChild("strip");
    strip.SetSize({60, 300});
    strip.Add<Graphic>();
    Node& cards = strip.AddChild("cards");
    dial.containerTransform = &cards;
    dial.scrollLayout = &cards.Add<VerticalLayout>();
    dial.scrollLayout->Spacing = 10;
    cards.Add<FitToContent>().Fit = {true, true};
    dial.scrollRect = &strip.Add<ScrollView>();
    dial.scrollRect->Content = &cards;
    dial.scrollRect->Movement = ScrollMovement::Free;
    return strip;
}
