#pragma once

// The mail steamer Punctual, who comes when the island has a mooring and somebody who has bet on her.
namespace ThornwakeIsland::Logic::MailShip
{

// From the day on which the sacks are opened until the player has read her farewell. Weeks later she is back for a day.
bool IsInBay();

}
