#include "shop/offers/ValuePacks.h"

namespace ThornwakeIsland
{

// Texts.
constexpr int Hero = 16876, SedanChair = 659, Gems = 120;
constexpr int NoSmallChange = 346, HatAndPin = 347, DressedForTheOccasion = 580, TwoGoodTools = 592, SomethingToRide = 645,
              CarriagePaid = 658, ForTheNerves = 675;
constexpr int WithGemsAndPotions = 185, GemsHaveCome = 212, InTheLuggage = 344, Unloaded = 581, HalfTheTime = 772, WithAMine = 773;
constexpr int GemsByTheHour = 771;

std::vector<std::unique_ptr<LuggagePack>> MakeValuePacks()
{
    std::vector<std::unique_ptr<LuggagePack>> packs;
    auto pack = [&packs](const char* name, const char* sku, const char* sign, LuggagePack::Contents contents)
    { packs.push_back(std::make_unique<LuggagePack>(name, sku, sign, std::move(contents))); };

    const LuggagePack::Contents doctor{
        .Description = NoSmallChange, .News = WithGemsAndPotions, .Person = "person_doctor", .Gems = 1400, .Potions = 5};
    LuggagePack::Contents weak = doctor;
    weak.Gems = 700;
    weak.Potions = 3;

    pack("vp_hero_man", "hero.man", "person_he_hero",
         {.Title = Hero, .Description = NoSmallChange, .News = HalfTheTime, .Person = "person_he_hero", .HalvesWork = true});
    pack("vp_1", "first", "person_doctor", doctor);
    pack("vp_hero_woman", "hero.woman", "person_she_hero",
         {.Title = Hero,
          .Description = NoSmallChange,
          .News = WithAMine,
          .Person = "person_she_hero",
          .Places = {"labor_gem_1"},
          .Boast = GemsByTheHour});
    pack("vp_8", "eighth", "person_hypnotist",
         {.Description = ForTheNerves, .News = WithGemsAndPotions, .Person = "person_hypnotist", .Gems = 600, .Potions = 3});
    pack("vp_2", "second", "person_milliner",
         {.Description = HatAndPin, .News = InTheLuggage, .Person = "person_milliner", .Places = {"forage_grand", "forage_hatpin"}});
    pack("vp_3", "third", "person_angler",
         {.Description = DressedForTheOccasion,
          .News = Unloaded,
          .Person = "person_angler",
          .Places = {"forage_flies", "forage_landing_net"}});
    pack("vp_4", "fourth", "person_digger",
         {.Description = TwoGoodTools, .News = Unloaded, .Person = "person_digger", .Places = {"forage_trowel", "forage_brush"}});
    pack("vp_5", "fifth", "person_conductor",
         {.Description = SomethingToRide, .News = Unloaded, .Person = "person_conductor", .Places = {"forage_punch", "labor_mech_7"}});
    pack("vp_6", "sixth", "mech_2",
         {.Title = SedanChair,
          .Description = CarriagePaid,
          .News = Unloaded,
          .Person = "mech_2",
          .Places = {"labor_mech_2", "forage_wig", "forage_glove"}});
    pack("vp_7", "seventh", "gems_box", {.Title = Gems, .Description = CarriagePaid, .News = GemsHaveCome, .ShopItem = "gem_shop_item_5"});

    pack("vp_1_weak", "first.weak", "person_doctor", weak);
    pack("vp_9", "ninth", "person_doctor", doctor);
    pack("vp_9_weak", "ninth.weak", "person_doctor", weak);
    return packs;
}

}
