#pragma once

#include "engine/core/Maths.h"

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{
class OfferBuyButtonView;
class TimeStatView;
class ValuePackData;
}

// What the windows of the offers have in common.
namespace ThornwakeIsland::OfferPieces
{

// A clock, and how long an offer still lasts.
TimeStatView& AddTimer(Engine::Node& parent, Engine::Vec2 place, float letters = 9);

// A button with a price, and room behind it for the one that it had before.
OfferBuyButtonView& AddBuyButton(Engine::Node& parent, Engine::Vec2 place, Engine::Vec2 size, bool hadAnotherPrice);

// "Go online", which pulses.
Engine::Node& AddGoOnline(Engine::Node& parent, Engine::Vec2 place, Engine::Vec2 size);

// For samples.
void PutOnOffer(ValuePackData& pack);

// The bell that opens the offers.
void AddOfferButton(Engine::Node& canvas);

}
