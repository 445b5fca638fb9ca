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

// Makes a card of the pool "views" below that parent. `opened` is what GardenHelper answered when the card was opened.
Engine::Node* GetCardView(Engine::Record* opened, const Logic::CardInfo& card, Engine::Node* parent);

// What a card has brought, in a line of text; and the same as messages, for several cards one after the other.
const std::string& LineOf(const Logic::CardInfo& card);
void ShowToasts(std::span<const Logic::CardInfo> cards);
void ShowToast(const Logic::CardInfo& card, float delay);

}
