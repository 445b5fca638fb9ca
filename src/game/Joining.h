#pragma once

// The rooms below ask for things that only those above can do. From here on they are answered.
namespace ThornwakeIsland
{

void JoinShow();  // what rules want shown (rules/Show.h) is seen on the screens
void JoinGifts(); // gifts can do what features bring (services/gifts/GiftCommands.h)

}
