#include "content/language/Localization.h"
#include "game/tools/ValuePackInfoExtractor.h"
#include "shop/offers/ValuePacks.h"
#include "support/Island.h"

using namespace ThornwakeIsland;

TEST_F(Island, DevelopersReadWhatIsInAPack)
{
    Start(Shipped());
    for (const auto& [name, info] :
         {std::pair("vp_8", "name: vp_8\nsku: valuepack.eighth\ndescription: {0}\ncharacter id: person_hypnotist\ngems: 600\npotions: 3\n"
                            "potion value: 40"),
          {"vp_6", "name: vp_6\nsku: valuepack.sixth\ndescription: {0}\ncharacter id: mech_2\nwig: forage_wig\nweapon: forage_glove"},
          {"vp_7", "name: vp_7\nsku: valuepack.seventh\ngempack: gem_shop_item_5"}})
        for (const auto& pack : MakeValuePacks())
            if (pack->settings.name == name)
                EXPECT_EQ(ValuePackInfoExtractor::GetInfo(*pack), Localization::Fill(info, {pack->BundleDescription()}));
}
