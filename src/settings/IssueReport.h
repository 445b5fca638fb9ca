#pragma once

#include <string>

// A mail to customer support, with all that they would ask for first.
namespace ThornwakeIsland::IssueReport
{

std::string Address(); // of a mail that only has to be finished and sent

}
