#include "story/ChoiceHandler.h"

#include "content/reading/ElementReader.h"
#include "engine/core/Log.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/language/CostGain.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "rules/stories/StoryReward.h"
#include "services/ads/RewardedAds.h"
#include "services/ads/RewardedVideo.h"
#include "shop/MissingView.h"
#include "story/StoryWriter.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using CostGain = std::shared_ptr<Logic::CostGain>;

std::shared_ptr<StoryChoice> ChoiceHandler::Create(const std::string& title, int type)
{
    auto choice = std::make_shared<StoryChoice>();
    choice->handler = this;
    choice->page = page;
    choice->type = type;
    choice->look = {type, title, title};
    return choice;
}

static StoryRewardItem ReadReward(const pugi::xml_node& element)
{
    StoryRewardItem reward;
    reward.Type = Data::Factory::ReadEnum<StoryRewardType>(element, "type");
    for (auto [name, number] : {std::pair("chance", &reward.Chance), std::pair("amount", &reward.Amount)})
    {
        std::optional<int> value = Data::Numbers::ReadInt(element.attribute(name).value());
        if (!value) throw Data::ContentError(std::string("<huntend> lacks a number for ") + name);
        *number = *value;
    }
    if (!element.attribute("id")) throw Data::ContentError("<huntend> lacks an id");
    reward.Id = element.attribute("id").value();
    return reward;
}

// What one child of a <choice> makes of it. The order of the children counts: the first way on is taken, and an <end> behind
// it takes it back.
static void ReadChild(StoryChoice& choice, const StoryElement& telling, const StoryElement& child)
{
    using namespace ChoiceType;
    std::string name = child.Node.name();
    std::ranges::transform(name, name.begin(), [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter | 32) : letter; });

    struct Way
    {
        std::string_view Name;
        int Flag;
        bool ReadsChild; // or else the present element again
    };
    static constexpr Way Ways[] = {
        {"fight", Fight, true}, {"garden", Garden, true}, {"story", Story, true}, {"escape", Escape, false}, {"continue", Continue, false},
    };
    if (auto way = std::ranges::find(Ways, name, &Way::Name); way != std::end(Ways))
    {
        choice.content->try_emplace(ChoiceHandler::NEXT, way->ReadsChild ? child : telling);
        choice.RemoveFlag(End);
        choice.AddFlag(way->Flag);
    }
    else if (name == "end")
    {
        choice.RemoveContent(ChoiceHandler::NEXT);
        choice.AddFlag(child.Node.attribute("noIcon") ? End | NoIcon : End);
    }
    else if (name == "ad")
        choice.AddFlag(child.Node.attribute("removable") ? Ad | RemovableAd : Ad);
    else if (name == "shortcut")
    {
        std::string id = child.Node.attribute("id").value();
        if (!id.empty()) choice.content->try_emplace(ChoiceHandler::SHORTCUT, id);
        choice.RemoveFlag(End);
        choice.AddFlag(Shortcut);
    }
    else if (name == "huntend")
    {
        choice.AddFlag(HuntEnd | End);
        choice.content->try_emplace(ChoiceHandler::NEXT, telling);
        choice.AddContent(ChoiceHandler::HUNT_PAYLOAD, ReadReward(child.Node));
    }
    else if (name == "title")
    {
        std::string title = StoryWriter::CreateDescription(child.Node).text;
        choice.content->try_emplace(ChoiceHandler::TITLE, DisplayUtil::ReplaceWithIcons(title));
        choice.look.Text = title;
    }
    else if (name == "meta")
    {
        StoryChoice::Attributes attributes;
        for (const pugi::xml_attribute& attribute : child.Node.attributes()) attributes.emplace(attribute.name(), attribute.value());
        auto key = attributes.extract(ChoiceHandler::META_KEY);
        if (key) choice.AddMeta(key.mapped(), attributes);
    }
}

// What a part of the price takes from the store; null for what it does to people.
static const Data::ItemModifier* TakenBy(const ShopManager::PriceTag& tag, const Logic::CostGain& price)
{
    for (const Logic::PriceLine& line : price.Cost)
        if (auto* item = std::get_if<Data::ItemModifier>(&line.Modifier); item && item == tag.Mod) return item;
    return nullptr;
}

static std::string WritePrice(const ShopManager::PriceTag& tag, const Logic::CostGain& price)
{
    const Data::ItemModifier* item = TakenBy(tag, price);
    bool isThing = item && !Is<Data::Resource>(item->Item); // resources have icons that fit as they are
    std::string words = isThing ? DisplayUtil::ToStringFit(tag) : DisplayUtil::ToString(tag);
    bool isShort = item && !ShopManager::CanPay(Logic::ItemExtension::ToMissingItem(*item));
    return isShort ? "<color=#b23539>" + words + "</color>" : words;
}

static void Dress(StoryChoice& choice, Logic::CostGain* costGain)
{
    using namespace ChoiceType;
    std::string title = choice.look.Text.Value();
    choice.look.RefinedText = title;
    if (choice.HasFlag(End))
    {
        choice.look.Type = End;
        if (!choice.HasFlag(NoIcon)) choice.look.RefinedText = "<i><b><sprite name=icons_exit_log></b></i><space=5>" + title;
    }
    else if (choice.HasFlag(Fight))
        choice.look.Type = Fight;
    else if (choice.HasFlag(Escape))
        choice.look.Type = Escape;
    else
        choice.look.Type = !choice.HasFlag(Cost) || ShopManager::CanPay(costGain) || ShopManager::CanBuy(costGain) ? Default : Disabled;
    std::vector<ShopManager::PriceTag> price;
    if (choice.HasFlag(Cost)) price = ShopManager::GetPriceTags(costGain);
    if (!price.empty()) choice.look.RefinedText += "\n";
    for (const ShopManager::PriceTag& tag : price) choice.look.RefinedText += " " + WritePrice(tag, *costGain);
    if (choice.HasFlag(Ad)) choice.look.RefinedText = title + "<space=5><b><sprite name=general_button_playg></b>";
}

std::shared_ptr<StoryChoice> ChoiceHandler::Create(const StoryElement& telling, const pugi::xml_node& node, Data::Base* origin)
{
    auto choice = std::make_shared<StoryChoice>();
    auto costGain = std::make_shared<Logic::CostGain>(node, origin);
    choice->handler = this;
    choice->page = page;
    choice->content = {{ORIGIN, origin}, {CONTENT, telling.At(node)}, {COST_GAIN, costGain}};
    choice->type = ChoiceType::End;
    if (costGain->HasCost) choice->AddFlag(ChoiceType::Cost);
    if (costGain->HasGain) choice->AddFlag(ChoiceType::Gain);
    for (const pugi::xml_node& child : node.children()) ReadChild(*choice, telling, telling.At(child));
    Dress(*choice, costGain.get());
    return choice;
}

void ChoiceHandler::Refresh(StoryChoice& choice)
{
    if (!IsOpen(choice) || !choice.HasFlag(ChoiceType::Cost) || choice.HasFlag(ChoiceType::Disabled)) return;
    CostGain* costGain = choice.GetContent<CostGain>(COST_GAIN);
    if (!costGain || !*costGain) return;
    StoryChoice::ChoiceLook before = choice.look;
    Dress(choice, costGain->get());
    if (choice.look.Type != before.Type || choice.look.RefinedText != before.RefinedText) choice.OnLook.Raise();
}

// Takes the price and gives the gain. A gain that fails has cost its price: it counts as given, or the player would pay again.
static bool Settle(Logic::CostGain* costGain)
{
    try
    {
        if (!ShopManager::TryToPay(costGain)) return false;
    }
    catch (...)
    {
        Engine::Log::CaughtIn("the gain of a choice");
    }
    costGain->Clear();
    return true;
}

static StoryChoiceState SettleChoice(StoryChoice& choice)
{
    CostGain* costGain = choice.GetContent<CostGain>(ChoiceHandler::COST_GAIN);
    return costGain && *costGain && Settle(costGain->get()) ? StoryChoiceState::Instant : StoryChoiceState::None;
}

void ChoiceHandler::Select(const std::shared_ptr<StoryChoice>& choice, const StoryChoice::ResultCallback& delayedCallback)
{
    if (!IsOpen(*choice) || !choice->content || choice->HasFlag(ChoiceType::Disabled)) return;
    Answer answer = [this, choice, delayedCallback](StoryChoiceState state)
    {
        if (delayedCallback)
            delayedCallback({choice, state});
        else
            DefaultCallbackHandler({choice, state});
    };

    CostGain* costGain = choice->GetContent<CostGain>(COST_GAIN);
    bool isTooDear = choice->HasFlag(ChoiceType::Cost) && !ShopManager::CanPay(costGain ? costGain->get() : nullptr);
    if (isTooDear)
    {
        MissingManager::Info missing = MissingManager::Buy(**costGain);
        missing->IsWanted = [self = Engine::Ref(this), choice] { return self && self->IsOpen(*choice); };
        missing->Callback = [self = Engine::Ref(this), choice, answer]
        {
            if (!self || !self->IsOpen(*choice)) return;
            answer(choice->HasFlag(ChoiceType::Ad) ? self->WatchAd(choice, answer) : SettleChoice(*choice));
        };
        MissingView::Show(missing);
    }
    answer(choice->HasFlag(ChoiceType::Ad) && !isTooDear ? WatchAd(choice, answer) : SettleChoice(*choice));
}

// ---- Choices that are taken by watching an ad ----

// The price is paid and the gain given afterwards. When the player closes the ad early, nothing follows, and they may try again.
StoryChoiceState ChoiceHandler::WatchAd(const std::shared_ptr<StoryChoice>& choice, const Answer& answer)
{
    auto goOn = [this, choice, answer](bool isWatched)
    {
        if (!IsOpen(*choice)) return;
        if (isWatched)
            choice->RemoveFlag(ChoiceType::Ad | ChoiceType::RemovableAd);
        else
            Disable(choice);
        answer(isWatched ? SettleChoice(*choice) : StoryChoiceState::None);
    };
    if (RewardedVideo::Show("Story", "Reward", {this, goOn})) return StoryChoiceState::Delayed;
    Disable(choice);
    return StoryChoiceState::None;
}

void ChoiceHandler::Disable(const std::shared_ptr<StoryChoice>& choice)
{
    asleep.emplace_back(choice, std::exchange(choice->look.Type, ChoiceType::Disabled));
    choice->AddFlag(ChoiceType::Disabled);
    choice->OnLook.Raise();
    RewardedAds* ads = RewardedAds::instance.Get();
    if (ads && asleep.size() == 1) ads->OnAdLoaded.Add(this, &ChoiceHandler::Wake);
}

void ChoiceHandler::Wake()
{
    RewardedAds::instance->OnAdLoaded.RemoveAll(this);
    for (auto& [choice, look] : std::exchange(asleep, {}))
    {
        choice->look.Type = look;
        choice->RemoveFlag(ChoiceType::Disabled);
        choice->OnLook.Raise();
    }
}

void ChoiceHandler::ClosePage()
{
    ++page;
    asleep.clear();
}

void ChoiceHandler::DefaultCallbackHandler(const StoryChoiceResult& result)
{
    Engine::Log::Info(fmt::format("Do the callback for state: {}", Data::NameOf(result.state)));
    if (result.state != StoryChoiceState::Instant || !IsOpen(*result.choice)) return;
    ClosePage();
    onChoice.Raise(*result.choice);
}

}
