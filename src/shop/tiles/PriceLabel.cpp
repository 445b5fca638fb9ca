#include "shop/tiles/PriceLabel.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

void PriceLabel::Show(std::string_view)
{
    constexpr int Get = 206;
    words->SetText(Localization::Get(Get));
    stamp->SetActive(false);
}

}
