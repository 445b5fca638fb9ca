#pragma once

#include "rules/garden/CardInfo.h"

#include <span>

namespace Engine
{
class Node;
class Record;
}

// How players see what a card held.
namespace ThornwakeIsland::CardViews
{

// A card of the pool "views" below that parent, with what GardenHelper answered when it was opened.
Engine::Node* GetCardView(Engine::Record* opened, const Logic::CardInfo& card, Engine::Node* parent);

// Says in a line who has come: of several, one after the other.
void ShowToasts(std::span<const Logic::CardInfo> cards);
void ShowToast(const Logic::CardInfo& card, float delay);

}
