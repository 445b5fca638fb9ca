/*
 * Builds a figure from six image layers that meet at the pivots of their sprites. SetPerson leads
 * to Refresh, which picks the sprites from the person's records, hands them to the layers, places
 * these around a joint and last fits the box. That order matters: placing reads the pictures just
 * set, and the box reads the places and sizes. TakeDamage and DealDamage run tweens on colour and
 * position and leave the pictures alone.
 */
#include "ui/people/CharacterView.h"

#include "content/records/Equipment.h"
#include "content/records/IconInfo.h"
#include "content/records/LookInfo.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/layout/LayoutElement.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

// Places on the sheet that all layers of a figure share. Head and hands turn around a joint, a hat
// sits higher than the head's, and a tool lies in the hand.
static constexpr Vec2 Joint{8, 2};
static constexpr float HatHeight = 67;
static constexpr Vec2 Grip{30, 32};
static constexpr float BodyMargin = 21;

static constexpr Rgba Resting{0, 0, 0, 1};
static constexpr int BeforeTheBody = 4, BehindTheBody = 1; // places among the siblings

void CharacterView::SetPerson(Data::Person* value)
{
    if (value && person == value && flavor == Collection::Flavor) return;
    person = value;
    flavor = Collection::Flavor;
    Refresh();
}

void CharacterView::Init()
{
    person = nullptr;
    bodySprite = headSprite = hairSprite = normalHandSprite = toolHandSprite = toolSprite = hatSprite = nullptr;
    for (Image* layer : All())
    {
        layer->Color = Resting;
        layer->Object->SetScale({1, 1});
    }
}

void CharacterView::Clear()
{
    BasicView::Clear();
    person = nullptr;
    // Tweens run on by themselves, so without this a cleared view would go on changing colour and
    // place. Init puts the colour back.
    lunge.Kill();
    for (Image* layer : All()) Tweens::Kill(layer);
}

void CharacterView::Refresh()
{
    if (person) ChoosePictures();
    Sprite* handSprite = toolSprite ? toolHandSprite : normalHandSprite;
    Sprite* pictures[] = {bodySprite, headSprite, hairSprite, handSprite, toolSprite, hatSprite}; // in the order of All
    for (size_t i = 0; Image * layer : All())
    {
        layer->Picture = pictures[i++];
        if (layer->Picture) layer->SetNativeSize();
        layer->Object->SetActive(layer->Picture && (layer == bodyImage || !bodyOnly));
    }
    // Has to follow the loop, which may have switched on both heads; placing switches one of them
    // off again.
    if (!bodyOnly) PlaceLayers();
    FitBox();
}

void CharacterView::ChoosePictures()
{
    auto picture = [](const Text& name) { return Collection::GetIcon(name.View()); };
    auto worn = [](const Data::Item* item)
    { return item && item->IconInfo ? Collection::GetIcon(item->IconInfo->IconId.View()) : nullptr; };

    if (const Data::LookInfo* look = person->LookInfo)
    {
        bodyOnly = false;
        bodySprite = picture(look->BodyIconId);
        headSprite = picture(look->HeadIconId);
        hairSprite = picture(look->HairIconId);
        toolHandSprite = picture(look->ArmEquipedIconId);
        normalHandSprite = picture(look->ArmNotEquipedIconId);
        const Data::Tool* tool = person->Equipment ? person->Equipment->Tool : nullptr;
        toolSprite = worn(tool);
        // A tool sprite implies a tool, as worn gives null for null, so the layout can be read
        // without another test.
        toolLayout = toolSprite ? tool->Layout : Data::ItemLayout::Back;
        hatSprite = worn(person->Equipment ? person->Equipment->Hat : nullptr);
    }
    else if (person->IconInfo)
    {
        bodyOnly = true;
        bodySprite = picture(person->IconInfo->IconId);
        headSprite = hairSprite = normalHandSprite = toolHandSprite = nullptr;
    }
}

// A layer goes to the joint less its own pivot, so that the pivots fall on one point. With a body
// pivot of {40, 60} the joint is {48, 62}, and a head with pivot {20, 10} goes to {28, 52}.
void CharacterView::PlaceLayers()
{
    Vec2 joint = (bodySprite ? bodySprite->Pivot : Vec2{}) + Joint;
    auto place = [](Image* layer, Vec2 at) { layer->Object->SetPosition(at); };

    if (toolHandSprite)
    {
        Vec2 hand = handImage->Picture ? handImage->Picture->Pivot : Vec2{};
        place(handImage, joint - hand);
        // The hand's place plus its width is its right edge. The tool's pivot lands 30 to the left
        // of that edge and 32 below the joint, however wide the hand picture is.
        if (toolSprite) place(toolImage, joint - toolSprite->Pivot - Grip - Vec2{hand.X - toolHandSprite->Size.X, 0});
    }
    toolImage->Object->SetActive(toolSprite && handImage->Picture);
    if (toolSprite) toolImage->Object->SetSiblingIndex(toolLayout == Data::ItemLayout::Front ? BeforeTheBody : BehindTheBody);

    // A hat swaps the whole head for the hair picture and raises both by the same height, so they
    // stay together.
    Image* shown = hatSprite ? headWithHat : headImage;
    (hatSprite ? headImage : headWithHat)->Object->SetActive(false);
    if (shown->Picture) place(shown, joint - shown->Picture->Pivot + Vec2{0, hatSprite ? HatHeight : 0});
    if (hatSprite) place(hatImage, joint - hatSprite->Pivot + Vec2{0, HatHeight});
}

void CharacterView::FitBox()
{
    Vec2 size = bodySprite ? bodySprite->Size : Vec2{};
    if (!bodyOnly)
    {
        float top = 0, bottom = 0;
        // The first active layer sets both bounds. Starting from 0 instead would pull the origin
        // into the box even when the figure lies wholly above or below it.
        bool first = true;
        for (Image* layer : {headImage, headWithHat, bodyImage, handImage, toolImage})
        {
            if (!layer->Object->IsActive()) continue;
            float y = layer->Object->Position().Y, end = y + layer->Object->Size().Y;
            top = first ? end : std::max(top, end);
            bottom = first ? y : std::min(bottom, y);
            first = false;
        }
        // The width leaves a margin on both sides of the body's pivot, but is at least the
        // picture's: pivot 40 and width 100 give 2 * (40 + 21) = 122. The hat isn't measured, so
        // it may reach beyond the box.
        size = {bodySprite ? std::max(2 * (bodySprite->Pivot.X + BodyMargin), size.X) : 0, top - bottom};
    }
    containerRectTransform->SetSize(size);
    layoutElement->Preferred = size;
}

void CharacterView::TakeDamage()
{
    for (Image* layer : All())
    {
        if (!layer->Picture) continue;
        // A second blow during the first starts again from black. The three tweens follow each
        // other without a gap: grey from 0.1 to 0.15 seconds, red until 0.2, back to black until
        // 0.6.
        Tweens::Kill(layer);
        layer->Color = Resting;
        Tweens::Color(layer, {0.7f, 0.7f, 0.7f, 1}, 0.05f).SetDelay(0.1f);
        Tweens::Color(layer, {1, 0, 0, 1}, 0.05f).SetDelay(0.15f);
        Tweens::Color(layer, Resting, 0.4f).SetDelay(0.2f);
    }
}

void CharacterView::DealDamage(bool leftSide)
{
    if (!lunge.IsRunning()) lunge = Tweens::PunchPosition(Object, {leftSide ? 10.f : -10.f, 0}, 0.3f, 5, 0.6f);
}

}
