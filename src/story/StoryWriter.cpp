#include "story/StoryWriter.h"

#include "content/reading/Factory.h"
#include "engine/core/Random.h"
#include "rules/language/CostGain.h"
#include "rules/shop/ShopManager.h"
#include "rules/stories/StoryTemplate.h"
#include "story/ChoiceHandler.h"

#include <algorithm>

namespace ThornwakeIsland
{

void StoryWriter::StartStory()
{
    started = true;
    ended = false;
    PageQueue.push_front([this] { onStart.Raise(); });
}

void StoryWriter::EndStory()
{
    PageQueue.push_back(
        [this]
        {
            onEnd.Raise();
            Close();
        });
}

void StoryWriter::Close()
{
    started = false;
    ended = true;
}

void StoryWriter::Reset()
{
    started = ended = false;
}

void StoryWriter::StartPage(Data::Base* owner)
{
    page = std::make_shared<StoryPage>();
    page->Owner = owner;
}

static std::shared_ptr<Logic::CostGain> PriceOf(StoryChoice& choice)
{
    auto* costGain = choice.GetContent<std::shared_ptr<Logic::CostGain>>(ChoiceHandler::COST_GAIN);
    return costGain ? *costGain : nullptr;
}

void StoryWriter::EndPage(Page written)
{
    if (!written) written = page;
    std::vector<std::shared_ptr<StoryChoice>>& choices = written->Choices;
    if (choices.empty()) return EndStory();

    auto isOpen = [](auto& choice) { return !choice->HasFlag(ChoiceType::Cost) || ShopManager::CanPay(PriceOf(*choice).get()); };
    if (std::ranges::none_of(choices, isOpen))
        if (auto price = PriceOf(*Engine::Random::Shared().OneOf(choices))) ShopManager::RemoveCost(price.get());
    PageQueue.push_back([this, written] { onPage.Raise(written); });
}

StoryBlock StoryWriter::CreateDescription(const pugi::xml_node& element)
{
    return {.hasText = true, .text = StoryTemplate::TextOf(element)};
}

static std::string_view TypeOf(const pugi::xml_node& image)
{
    return image.attribute("type").as_string("icon");
}

static StoryBlock Picture(std::string_view id, std::string_view type)
{
    bool isIcon = type == "icon";
    return {.hasImage = isIcon, .hasPerson = !isIcon, .id = std::string(id)};
}

static StoryBlock TextWithPicture(std::string_view text, std::string_view id, std::string_view type)
{
    StoryBlock block = id.empty() ? StoryBlock() : Picture(id, type);
    block.hasText = !text.empty();
    block.text = text;
    block.isTextBlock = true;
    return block;
}

StoryBlock StoryWriter::CreateImage(const pugi::xml_node& element)
{
    return Picture(element.attribute("id").value(), TypeOf(element));
}

StoryBlock StoryWriter::CreateAnimation(const pugi::xml_node& element)
{
    return {.hasAnimation = true, .id = element.attribute("id").value()};
}

StoryBlock StoryWriter::CreateBlock(const pugi::xml_node& element)
{
    std::string text;
    pugi::xml_node image;
    for (const pugi::xml_node& child : element.children())
    {
        if (std::string_view(child.name()) == "description") text = CreateDescription(child).text;
        if (std::string_view(child.name()) == "image") image = child;
    }
    return TextWithPicture(text, image.attribute("id").value(), TypeOf(image));
}

void StoryWriter::AddBlock(StoryBlock block)
{
    page->Blocks.push_back(std::move(block));
}

void StoryWriter::AddBlock(std::string_view description, std::string_view imageId, std::string_view imageType)
{
    AddBlock(TextWithPicture(description, imageId, imageType));
}

void StoryWriter::AddDescription(std::string_view text)
{
    AddBlock({.hasText = true, .text = std::string(text)});
}

void StoryWriter::AddImage(std::string_view imageId, std::string_view imageType)
{
    AddBlock(Picture(imageId, imageType));
}

void StoryWriter::AddAnimation(std::string_view animationId)
{
    AddBlock({.hasAnimation = true, .id = std::string(animationId)});
}

void StoryWriter::AddChoice(std::shared_ptr<StoryChoice> choice)
{
    page->Choices.push_back(std::move(choice));
}

void StoryWriter::CreateAddon(int pageType)
{
    page->Type |= pageType;
}

void StoryWriter::CreateAddon(const pugi::xml_node& element)
{
    std::string_view type = element.attribute("type").value();
    if (type != "None" && type != "Choice" && type != "PartShop")
        throw Data::ContentError("<addon> has no type that a page can have: \"" + std::string(type) + "\"");
    CreateAddon(type == "Choice" ? StoryPageType::Choice : type == "PartShop" ? StoryPageType::PartShop : StoryPageType::None);
}

}
