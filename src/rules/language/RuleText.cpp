#include "rules/language/RuleText.h"

#include "content/reading/Xml.h"
#include "content/records/recipes/Recipe.h"

#include <pugixml.hpp>

namespace ThornwakeIsland::Logic
{

RuleText::RuleText(std::string_view xml)
{
    try
    {
        pugi::xml_document document = Data::Factory::CreateXmlDocument(xml);
        pugi::xml_node effects = Data::Factory::FindElement(document, "gain");
        if (!effects) effects = Data::Factory::FindElement(document, "init");
        if (pugi::xml_node element = Data::Factory::FindElement(document, "trigger")) trigger.emplace(element);
        check = Logic::Check(Data::Factory::FindElement(document, "check"));
        gain = Logic::Gain(effects);
    }
    catch (const Data::XmlError&)
    {
        mistake = std::current_exception();
    }
}

const std::shared_ptr<const RuleText>& RuleText::Of(const Data::Recipe& recipe)
{
    if (!recipe.Rule || recipe.Rule->number != recipe.Content.Number())
    {
        auto rule = std::make_shared<RuleText>(recipe.Content.View());
        rule->number = recipe.Content.Number();
        recipe.Rule = std::move(rule);
    }
    return recipe.Rule;
}

void RuleText::Verify() const
{
    if (mistake) std::rethrow_exception(mistake);
}

const std::optional<Filter>& RuleText::Trigger() const
{
    Verify();
    return trigger;
}

const Check& RuleText::Check() const
{
    Verify();
    return check;
}

const Gain& RuleText::Gain() const
{
    Verify();
    return gain;
}

}
