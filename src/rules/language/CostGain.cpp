#include "rules/language/CostGain.h"

#include "content/reading/ElementReader.h"
#include "content/reading/Xml.h"
#include "content/records/items/Item.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/settings/GlobalSettings.h"

#include <algorithm>
#include <pugixml.hpp>

namespace ThornwakeIsland::Logic
{

using pugi::xml_node;

CostGain::CostGain(const xml_node& parent, Data::Base* origin) : Origin(origin)
{
    Prepare(parent);
}

CostGain::CostGain(std::string_view xml, Data::Base* origin) : Origin(origin)
{
    Prepare(Data::Factory::CreateXmlDocument(xml));
}

void CostGain::Clear()
{
    HasCost = HasGain = CanPay = CanBuy = false;
    Sku = CostValue = CostId = GainValue = GainId = nullptr;
    Cost.clear();
    Gain = {};
}

// A part of a stock is worked out when it is offered, in whole units: what the player is shown is what is taken.
static void WorkOut(Data::ItemModifier& price)
{
    if (price.TargetCurrent.IsEmpty()) return;
    price.Current = -BaseExtension::RoundPrice(-BaseExtension::Add(price).Current);
    price.TargetCurrent = nullptr;
}

static std::optional<PriceModifier> ReadPrice(const xml_node& element)
{
    std::string_view name = element.name();
    if (name == "energyModifier") return Data::Factory::CreateEnergyModifier(element);
    if (name == "skillModifier") return Data::Factory::CreateSkillModifier(element);
    if (name != "itemModifier") return std::nullopt;
    Data::ItemModifier modifier = Data::Factory::CreateItemModifier(element);
    if (!modifier.Item) return std::nullopt;
    WorkOut(modifier);
    return modifier;
}

void CostGain::Prepare(const xml_node& parent)
{
    auto read = [](const xml_node& element, const char* attribute, Text& value)
    {
        if (element.attribute(attribute)) value = element.attribute(attribute).value();
    };
    xml_node cost; // the last one counts; what it doesn't name stays as an earlier one had it
    for (const xml_node& element : parent.children())
    {
        if (std::string_view(element.name()) == "cost")
        {
            cost = element;
            read(element, "sku", Sku);
            read(element, "id", CostId);
            read(element, "value", CostValue);
        }
        if (std::string_view(element.name()) == "gain")
        {
            HasGain = true;
            Gain = Logic::Gain(element);
            read(element, "id", GainId);
            read(element, "value", GainValue);
        }
    }
    HasCost = !cost.empty();
    for (const xml_node& line : cost.children())
        if (std::optional<PriceModifier> modifier = ReadPrice(line)) Cost.push_back({*modifier, Filter(line)});
}

namespace
{

// Shop items whose price, or whose gems, a setting decides.
struct Override
{
    std::string_view Id;
    GlobalSettings::Category Setting;
    const char* Element;
};
constexpr Override Overrides[] = {
    {"person_shop_item_monkey", GlobalSettings::SHOP_PERSON_MONKEY, "cost"},
    {"person_shop_item_hank", GlobalSettings::SHOP_PERSON_HANK, "cost"},
    {"person_shop_item_bear", GlobalSettings::SHOP_PERSON_BEAR, "cost"},
    {"person_shop_item_sara", GlobalSettings::SHOP_PERSON_SARA, "cost"},
    {"person_shop_item_voltaire", GlobalSettings::SHOP_PERSON_VOLTAIRE, "cost"},
    {"person_shop_item_willy", GlobalSettings::SHOP_PERSON_WILLY, "cost"},
    {"person_shop_item_lucy", GlobalSettings::SHOP_PERSON_LUCY, "cost"},
    {"person_shop_item_jonathan", GlobalSettings::SHOP_PERSON_JONATHAN, "cost"},
    {"person_shop_item_joseph", GlobalSettings::SHOP_PERSON_JOSEPH, "cost"},
    {"person_shop_item_teddy", GlobalSettings::SHOP_PERSON_TEDDY, "cost"},
    {"person_shop_item_brunhild", GlobalSettings::SHOP_PERSON_BRUNHILD, "cost"},
    {"person_shop_item_flake", GlobalSettings::SHOP_PERSON_FLAKE, "cost"},
    {"person_shop_item_charon", GlobalSettings::SHOP_PERSON_CHARON, "cost"},
    {"gem_shop_item_1", GlobalSettings::SHOP_TIER_1, "gain"},
    {"gem_shop_item_2", GlobalSettings::SHOP_TIER_2, "gain"},
    {"gem_shop_item_3", GlobalSettings::SHOP_TIER_3, "gain"},
    {"gem_shop_item_4", GlobalSettings::SHOP_TIER_4, "gain"},
    {"gem_shop_item_5", GlobalSettings::SHOP_TIER_5, "gain"},
    {"gem_shop_item_6", GlobalSettings::SHOP_TIER_6, "gain"},
    {"gem_shop_item_7", GlobalSettings::SHOP_TIER_7, "gain"},
    {"gem_shop_item_disc_05", GlobalSettings::SHOP_TIER_EXTRA_1, "gain"},
    {"gem_shop_item_disc_10", GlobalSettings::SHOP_TIER_EXTRA_2, "gain"},
    {"gem_shop_item_disc_20", GlobalSettings::SHOP_TIER_EXTRA_3, "gain"},
};

void ApplySettings(const Data::ShopItem& item, xml_node shopItem)
{
    auto found = std::ranges::find(Overrides, item.Id.View(), &Override::Id);
    if (found == std::end(Overrides)) return;
    int value = GlobalSettings::GetValue(found->Setting);
    xml_node element = shopItem.child(found->Element);
    if (value <= 0 || !element) return;

    auto set = [](xml_node node, const char* attribute, const std::string& text)
    {
        if (!node.attribute(attribute)) node.append_attribute(attribute);
        node.attribute(attribute) = text.c_str();
    };
    std::string amount = std::to_string(value);
    set(element, "value", amount);
    const char* sign = std::string_view(found->Element) == "cost" ? "-" : "+";
    if (xml_node modifier = element.child("itemModifier")) set(modifier, "current", sign + amount);
}

}

ShopCostGain::ShopCostGain(Data::ShopItem* item) : ShopItem(item)
{
    Origin = item;
    pugi::xml_document document = Data::Factory::CreateXmlDocument(item->Content.View());
    ApplySettings(*item, document.document_element());
    Prepare(document.document_element());

    for (const PriceLine& line : Cost)
        if (auto* modifier = std::get_if<Data::ItemModifier>(&line.Modifier); modifier && !CostItemModifier) CostItemModifier = *modifier;
    if (GainId.IsEmpty()) return;
    std::optional<float> amount = Data::Numbers::ReadFloat(GainValue.View());
    if (!amount) throw Data::ContentError("the gain of " + item->Id.Value() + " names " + GainId.Value() + " without a number as value");
    GainItemModifier.emplace();
    GainItemModifier->Item = Data::Collection::GetObject<Data::Item>(GainId.View());
    GainItemModifier->Current = *amount;
}

}
