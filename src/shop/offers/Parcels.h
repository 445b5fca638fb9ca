#pragma once

#include "engine/core/Node.h"

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland
{
namespace Data
{
class ItemModifier;
}
enum class DailyRewardType;
}

// What those views have in common that show the parcels of the day.
namespace ThornwakeIsland::Parcels
{

Engine::Sprite* PictureOf(DailyRewardType type, bool isOpen = false);
std::string NameOf(DailyRewardType type);
std::string AmountOf(const Data::ItemModifier& reward); // "+10", and its picture

// What was won flies to where it is kept: to its stock, to the fir if it is socks, and else to the people.
void Fly(const Data::ItemModifier& reward, Engine::Node* parcel, int icons);

inline Engine::Ref<Engine::Node> PlaceOfSocks; // set by XmasButton, on whose tree they hang

}
