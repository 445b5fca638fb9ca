#pragma once

#include "rules/garden/CardInfo.h"

#include <span>
#include <string>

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

// Who has come, in a line; and the same as messages, of several one after the other.
const std::string& LineOf(const Logic::CardInfo& card);
void ShowToasts(std::span<const Logic::CardInfo> cards);
void ShowToast(const Logic::CardInfo& card, float delay);

}
