#include "services/social/Faces.h"

#include <algorithm>
#include <iterator>
#include <numeric>

namespace ThornwakeIsland::Faces
{

static constexpr std::string_view Castaways[] = {"person_adam", "person_robert", "person_maud",  "person_oliver",
                                                 "person_ines", "person_tobias", "person_teddy", "person_sara"};

std::string Of(std::string_view id, std::string_view chosen)
{
    if (std::ranges::count(Castaways, chosen)) return std::string(chosen);
    return std::string(Castaways[std::accumulate(id.begin(), id.end(), size_t()) % std::size(Castaways)]);
}

}
