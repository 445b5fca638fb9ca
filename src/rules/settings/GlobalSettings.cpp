/*
 * Answers settings from three layers: the test group's number, then the downloaded one, then the
 * built-in one of the table. Texts live in a map beside them. The first access creates the store
 * from what the device keeps; a download changes the store, is saved at once and then announced.
 * The layers are saved as comma-separated rows in which the place of a number is its Category.
 */
#include "rules/settings/GlobalSettings.h"

#include "content/reading/Json.h"
#include "content/reading/Numbers.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "rules/settings/SettingTable.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <optional>

namespace ThornwakeIsland::GlobalSettings
{

using Engine::Preferences;

Engine::Event<> OnUpdate;

namespace
{

// One value a category; Unset where the layer has nothing to say.
using Layer = std::array<int, CATEGORY_COUNT>;
// Doubles as the mark for "no value", so -1 can't be set as a number: it falls through to the next
// layer. Zero is a real value, which is why new layers are filled with this.
constexpr int Unset = -1;

// These are put into the hidden list first whatever the text says, so a download can add to them
// but not bring them back to the shop.
constexpr const char* AlwaysHidden[] = {"gem_shop_item_disc_05", "gem_shop_item_disc_10", "gem_shop_item_disc_20"};

// What the device keeps beside the texts of the table.
constexpr const char* OwnTexts[] = {"global_settings_abtest", "global_settings_scenario", "global_settings_swrve",
                                    "global_settings_playfab"};

// The constructor fills Texts first, because the hidden items and both layers are parsed out of
// it. A text that isn't kept is not read here, so GetString answers with its default until
// something sets it.
struct Store
{
    Layer TestGroup;
    Layer Downloaded;
    std::array<char, 32> Groups; // of the A/B test, one a TestGroupId
    std::map<std::string, std::string, std::less<>> Texts;
    std::vector<std::string> Hidden;

    Store()
    {
        TestGroup.fill(Unset);
        Downloaded.fill(Unset);
        Groups.fill('x');
        for (const char* key : OwnTexts) Texts[key] = Preferences::GetString(key);
        for (const TextSetting& text : AllTexts)
            if (text.IsKept) Texts[text.Key] = Preferences::GetString(text.Key, text.BuiltIn);
        ReadHidden();
        Read(Texts["global_settings_playfab"], Downloaded);
        Read(Texts["global_settings_swrve"], TestGroup);
    }

    // Calls take(part) for each part between commas; once for a text without one.
    template<class F> static void Split(std::string_view text, F take)
    {
        // The bound includes the size, so a comma at the end still yields a last, empty part: "a,"
        // gives "a" and "". Without a further comma, from becomes size + 1 and the loop ends.
        for (size_t from = 0; from <= text.size();)
        {
            size_t to = std::min(text.find(',', from), text.size());
            take(text.substr(from, to - from));
            from = to + 1;
        }
    }

    // Rebuilds the list from the fixed ids and the text. The built-in text names five items, three
    // of them fixed, so the result is the three discounts, then gem_shop_item_2 and
    // gem_shop_item_1.
    void ReadHidden()
    {
        Hidden.assign(std::begin(AlwaysHidden), std::end(AlwaysHidden));
        const std::string& text = Texts["shopItemsHide"];
        // Split would hand over one empty part here, and it would land in the list as an id.
        if (text.empty()) return;
        Split(text,
              [&](std::string_view id)
              {
                  // Save writes the whole list, fixed ids included, back into the text. Without
                  // this test those three would be added again at each reading.
                  if (std::ranges::find(Hidden, id) == Hidden.end()) Hidden.emplace_back(id);
              });
    }

    // A part that can't be read still uses up its place, so later numbers keep their categories. A
    // row shorter than the layer leaves the rest Unset, and surplus parts are ignored.
    static void Read(const std::string& text, Layer& layer)
    {
        size_t place = 0;
        Split(text,
              [&](std::string_view part)
              {
                  std::optional<int> value = Data::Numbers::ReadInt(part);
                  if (value && place < layer.size()) layer[place] = *value;
                  ++place;
              });
    }
};

std::optional<Store> store;

// The first call loads, which raises OnUpdate: listeners may run in the middle of a simple
// GetValue.
Store& Current()
{
    if (!store) Load();
    return *store;
}

// A whole number and nothing else, times its unit. Unset when it is none or doesn't fit.
int ReadNumber(std::string_view text, int unit)
{
    while (!text.empty() && std::isspace(uint8_t(text.front()))) text.remove_prefix(1);
    while (!text.empty() && std::isspace(uint8_t(text.back()))) text.remove_suffix(1);
    // from_chars takes a minus but no plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    int64_t value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // from_chars stops at the first character that doesn't fit, so "12.5" ends at the point and is
    // refused here. Checking the range before multiplying keeps the product within 64 bits.
    if (error != std::errc() || end != text.data() + text.size() || !std::in_range<int>(value)) return Unset;
    value *= unit;
    // With days as the unit, 24855 becomes 2147472000 and fits; 24856 is beyond an int and yields
    // Unset.
    return std::in_range<int>(value) ? int(value) : Unset;
}

// A text that is no document says nothing: the number stays as it was.
int ReadField(std::string_view text, const char* field, int before)
{
    Data::Json document = Data::Json::Read(text);
    if (!document.IsObject()) return before;
    const Data::Json& value = document[field];
    // Only a text that isn't an object keeps the old number. A field that holds no whole number
    // yields Unset, and the built-in default applies again.
    return ReadNumber(value.AsText(value.Write()), 1);
}

}

int GetValue(Category category)
{
    // With 12 from the test group, 9 downloaded and 15 built in, the answer is 12; without a test
    // group it is 9. The last step uses the category as an index into the table, so CATEGORY_COUNT
    // itself must not be passed.
    Store& now = Current();
    if (int value = now.TestGroup[category]; value != Unset) return value;
    if (int value = now.Downloaded[category]; value != Unset) return value;
    return AllNumbers[category].BuiltIn;
}

std::string GetString(std::string_view key, std::string_view missing)
{
    Store& now = Current();
    auto found = now.Texts.find(key);
    return found == now.Texts.end() ? std::string(missing) : found->second;
}

// Changes memory only. Setting shopItemsHide this way doesn't touch the hidden list, and the next
// Save writes that list over the text.
void SetString(std::string_view key, std::string value)
{
    Current().Texts.insert_or_assign(std::string(key), std::move(value));
}

// Refers to the live list, which Load and a download of shopItemsHide rebuild. Don't hold on to
// its elements across either.
const std::vector<std::string>& ShopItemsHide()
{
    return Current().Hidden;
}

void Load()
{
    // The store must exist before the event: a listener that asks for a setting would otherwise
    // start another Load.
    store.emplace();
    OnUpdate.Raise();
}

void Save()
{
    // Layers, groups and hidden items are first turned into texts, since the loop below writes
    // nothing but Texts.
    Store& now = Current();
    SetString("global_settings_playfab", fmt::format("{}", fmt::join(now.Downloaded, ",")));
    SetString("global_settings_swrve", fmt::format("{}", fmt::join(now.TestGroup, ",")));
    SetString("global_settings_abtest", std::string(now.Groups.begin(), now.Groups.end()));
    SetString("shopItemsHide", fmt::format("{}", fmt::join(now.Hidden, ",")));
    for (const auto& [key, text] : now.Texts) Preferences::Set(key, text);
    Preferences::Save();
}

void ParseRemote(const std::map<std::string, std::string>& data, const std::vector<std::string>& asked)
{
    Store& now = Current();
    for (const NumberSetting& number : AllNumbers)
    {
        // Without a key no download can reach the number; only a test group changes it.
        if (!number.Key) continue;
        int& value = now.Downloaded[number.Name];
        auto found = data.find(number.Key);
        // If only cardPackCost was asked for and nothing came, that number becomes Unset and
        // steamEngineCost stays. Numbers from a document that didn't come stay too, even if it was
        // asked for.
        if (found != data.end())
            value = number.Field ? ReadField(found->second, number.Field, value) : ReadNumber(found->second, number.Unit);
        else if (!number.Field && (asked.empty() || std::ranges::find(asked, number.Key) != asked.end()))
            value = Unset;
    }
    for (const TextSetting& text : AllTexts)
        if (auto found = data.find(text.Key); found != data.end()) SetString(text.Key, found->second);
    // Must come before Save, which would overwrite the new text with the old list.
    if (data.contains("shopItemsHide")) now.ReadHidden();

    Save();
    OnUpdate.Raise();
}

// Outranks a download until Unset is passed. Nobody is told, as OnUpdate isn't raised.
void SetValue(Category category, int value)
{
    Current().TestGroup[category] = value;
}

void SetValue(TestGroupId resource, std::string_view group)
{
    // Only the first character counts, and an empty group leaves the old one. AbTest shows the
    // change after the next Save.
    if (!group.empty()) Current().Groups[resource] = group.front();
}

std::string AbTest()
{
    return GetString("global_settings_abtest");
}

std::string ScenarioGroupId()
{
    return GetString("global_settings_scenario", "original");
}

}
