#pragma once

#include "engine/core/Maths.h"

#include <cstdint>

namespace Engine
{
class Button;
class Label;
class Node;
}

// What the shop's entries are put together from.
namespace ThornwakeIsland
{
namespace Data
{
enum class ShopItemType : int32_t;
}
class CharacterTile;
class PriceLabel;
class RehabView;
class ShopView;
}

namespace ThornwakeIsland::ShopPieces
{

// A button as wide as its place, whose words are written by the entry.
Engine::Label& AddPrice(Engine::Button& button);
PriceLabel& AddStamps(Engine::Button& button);
Engine::Button& AddBuyButton(Engine::Node& parent, const char* name, const char* picture, float height);

// A person's figure, with a column beside it for name, bars and whatever the card adds there.
CharacterTile& AddCard(Engine::Node& node, bool hasEnergy);

// The person who comes with luggage, above those for hire.
void AddLuggageCard(Engine::Node& part);

// The people in the rest house, above them.
RehabView& AddRestHouse(Engine::Node& part);

// The whole shop, closed, on a canvas of its own.
ShopView& AddShopView(Engine::Node& canvas);

// A page of the gallery: the shop as it opens in a new game.
void ShowShop(Engine::Node& screen, Data::ShopItemType tab);

// Where people who were hired are welcomed.
void AddNewcomer(Engine::Node& canvas);

}
