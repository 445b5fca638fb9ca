#include "story/logbook/LogbookItems.h"

#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/LayoutGroup.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "rules/helpers/SlotExtension.h"
#include "services/social/FriendIslands.h"
#include "story/StoryPage.h"
#include "story/logbook/LogbookButton.h"
#include "story/logbook/LogbookPartShopAddon.h"
#include "story/logbook/LogbookView.h"
#include "ui/people/CharacterView.h"
#include "ui/text/TextResize.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

// ---- What all have in common ----

void LogbookViewItem::SetData(LogbookView& owner, LogbookData* entry)
{
    view = owner;
    data = entry;
    if (data) data->viewItem = this;
}

void LogbookViewItem::Init()
{
    bool isOld = data && data->loadedFromSave;
    state = isOld ? State::Shown : State::Hidden;
    Object->SetActive(isOld);
}

void LogbookViewItem::Show(float delay)
{
    if (state != State::Hidden) return;
    state = State::Appearing;
    Object->SetActive(true);
    ShowAnimate(delay);
}

void LogbookViewItem::OnShow()
{
    state = State::Shown;
}

void LogbookViewItem::Destroy()
{
    if (data) data->viewItem = nullptr;
    data = nullptr;
    showTween.Kill();
}

// ---- Bubbles ----

void LogbookBubble::SetData(LogbookView& owner, LogbookData* entry)
{
    LogbookViewItem::SetData(owner, entry);
    smaller = 0;
    icon->SetPosition({0, 0});
    SetInset(IconRoom);
    ShowText(data->text);
}

void LogbookBubble::ShowText(const Engine::Text& words)
{
    text->Object->SetActive(!words.IsEmpty());
    text->SetText(words.Value());
    OnResize();
}

void LogbookBubble::OnResize()
{
    constexpr float Letters = 11, Most = 11.7f;
    text->SetSize(std::min(TextResize::Fitting(Letters), Most) - smaller);
}

void LogbookBubble::SetSmaller(float by)
{
    if (smaller == by) return;
    smaller = by;
    OnResize();
    Layout::Now(*Object);
}

void LogbookBubble::ShowIcon(bool on)
{
    icon->SetActive(on);
    room->Min.Y = on ? IconSize : 0;
}

// Both sides together always leave the same room, so that no line breaks anew while the bubble moves.
void LogbookBubble::SetInset(float inset)
{
    (isPlayer ? layout->Padding.Right : layout->Padding.Left) = inset;
    (isPlayer ? layout->Padding.Left : layout->Padding.Right) = IconRoom - inset;
}

void LogbookBubble::ShowAnimate(float delay)
{
    constexpr float IconWay = 50;
    float outside = std::ceil(view->Object->Size().X) + 1;
    SetInset(outside);
    icon->SetPosition({isPlayer ? IconWay : -IconWay, 0});
    showTween = Tweens::Sequence(Object);
    showTween.Interval(delay).Call(view.Get(), &LogbookView::OnShowAnimationStart);
    showTween.Append(Tweens::MoveX(icon, 0, 0.24f).SetEase(Ease::OutBack));
    showTween.Join(Tweens::Run(this, outside, IconRoom, 0.4f, Action<float>(this, &LogbookBubble::SetInset)).SetEase(Ease::OutBack));
    showTween.Call(this, &LogbookBubble::OnShow);
}

// ---- Places ----

// What the map shows there, or the picture of a building; of a friend's island, the friend's face.
static bool ShowPlace(RawImage& picture, const Data::Location* place, const Texture* map)
{
    constexpr float Side = LogbookBubble::IconSize;
    if (!place) return false;
    const Sprite* face = FriendIslands::FaceOf(As<Data::Explore>(place));
    if (Is<Data::Explore>(place) && !face)
    {
        const Data::Slot* slot = Logic::SlotExtension::GetSlotBySlotId(place);
        if (!slot || !map) return false;
        Vec2 size{float(map->Width()), float(map->Height())};
        picture.Picture = map;
        picture.UvRect = {std::ceil(slot->PosX) / size.X, std::ceil(slot->PosY - Side) / size.Y + 1, Side / size.X, Side / size.Y};
        picture.Object->SetSize({Side, Side});
        return true;
    }
    const Sprite* sprite = face ? face : Collection::GetIcon(place);
    if (!sprite) return false;
    picture.Picture = sprite->Page;
    picture.UvRect = sprite->Uv;
    picture.Object->SetSize(sprite->Size * (Side / std::max(sprite->Size.X, sprite->Size.Y)));
    return true;
}

// ---- What is told ----

void LogbookViewItemLocation::SetData(LogbookView& owner, LogbookData* entry)
{
    LogbookBubble::SetData(owner, entry);
    ShowImage();

    // Pirates and monsters come and go. What is left of them stands in the camp.
    if (Is<Data::PirateExplore>(data->location)) data->location = Collection::GetObject<Data::Location>("build_flag_collection");
    if (Is<Data::HuntExplore>(data->location)) data->location = Collection::GetObject<Data::Location>("build_collection");

    auto* previous = dynamic_cast<const LogbookViewItemLocation*>(owner.Newest());
    bool isKnown = previous && previous->Data()->location == data->location;
    ShowIcon(!isKnown && ShowPlace(*iconImage, data->location, owner.textureMap));
}

void LogbookViewItemLocation::ShowImage()
{
    bool isPerson = !data->personId.IsEmpty();
    image->Object->SetActive(isPerson || !data->imageId.IsEmpty());
    image->Picture = isPerson ? portrait : Collection::GetIcon(data->imageId.View());
    image->SetEnabled(image->Picture);
    imageRoom->Min = imageRoom->Preferred = image->Picture ? image->Picture->Size : Vec2{};
    if (!isPerson) return;

    constexpr float Ground = 6;
    character = Pool::Named("views").Spawn<CharacterView>("CharacterView", image->Object);
    character->Init();
    character->SetPerson(Collection::GetObject<Data::Person>(data->personId.View()));
    character->Object->SetAnchors({0.5f, 0}, {0.5f, 0});
    character->Object->SetPosition({0, Ground});
}

void LogbookViewItemLocation::Destroy()
{
    if (character)
    {
        character->Clear();
        Pool::Named("views").Return(character->Object);
        character = nullptr;
    }
    LogbookBubble::Destroy();
}

// ---- Moving pictures ----

void LogbookViewItemAnimation::SetData(LogbookView& owner, LogbookData* entry)
{
    LogbookBubble::SetData(owner, entry);
    anim = Pool::Named("views").Spawn(data->animationId.View(), storyHolder);
    if (anim)
    {
        storyRoom->Min.Y = storyRoom->Preferred.Y = anim->Size().Y;
        anim->Stretch();
    }
    storyHolder->SetActive(anim);
    ShowIcon(ShowPlace(*iconImage, data->location, owner.textureMap));
}

void LogbookViewItemAnimation::Destroy()
{
    if (anim) Pool::Named("views").Return(std::exchange(anim, nullptr));
    LogbookBubble::Destroy();
}

// ---- The player's side ----

void LogbookViewItemChoice::SetData(LogbookView& owner, LogbookData* entry)
{
    LogbookBubble::SetData(owner, entry);
    if (data->choices && data->type & StoryPageType::PartShop)
    {
        auto* story = As<Data::Story>(data->owner);
        AddAddon<LogbookPartShopAddon>("LogbookPartShopAddon", As<Data::Explore>(story ? story->Location : data->owner));
    }
    if (data->choices)
        for (const std::shared_ptr<StoryChoice>& choice : *data->choices) AddChoice(choice);
    Fit();
}

void LogbookViewItemChoice::AddChoice(const std::shared_ptr<StoryChoice>& choice)
{
    auto* button = Pool::Named("views").Spawn<LogbookButton>("LogbookChoiceButton", buttonHolder);
    button->SetData(choice);
    button->OnClick.Add(this, &LogbookViewItemChoice::OnChoice);
    buttons.push_back(button);
}

// A bubble without words and answers takes no room.
void LogbookViewItemChoice::Fit()
{
    buttonHolder->SetActive(!buttons.empty());
    addonHolder->SetActive(addonObject);
    bubble->SetActive(!buttons.empty() || text->Object->IsActive());
    ShowIcon(bubble->IsActive());
    Layout::Now(*Object);
}

template<class Addon, class T> void LogbookViewItemChoice::AddAddon(const char* name, T* value)
{
    auto* addon = Pool::Named("views").Spawn<Addon>(name, addonHolder);
    addonObject = addon->Object;
    addon->SetData(value);
}

void LogbookViewItemChoice::RemoveAddon()
{
    if (addonObject) Pool::Named("views").Return(std::exchange(addonObject, nullptr));
}

bool LogbookViewItemChoice::HasChoices() const
{
    return std::ranges::any_of(buttons, [](const LogbookButton* button) { return !button->Data()->HasFlag(ChoiceType::Disabled); });
}

void LogbookViewItemChoice::OnChoice(LogbookButton& button)
{
    button.Data()->Select([self = Ref(this)](const StoryChoiceResult& result)
                          { self ? self->OnResult(result) : result.choice->Callback(result); });
}

// The story moves on inside the callback, which may take the page away already.
void LogbookViewItemChoice::OnResult(const StoryChoiceResult& result)
{
    Log::Info(fmt::format("receiving result: {}", Data::NameOf(result.state)));
    bool isHere = data && data->choices && std::ranges::count(*data->choices, result.choice); // an ad takes its time
    LogbookData* entry = isHere ? data : nullptr;
    result.choice->Callback(result);
    if (result.state == StoryChoiceState::Instant && entry && entry == data)
    {
        entry->text = result.choice->look.Text;
        ShowText(entry->text);
        view->RemoveChoices();
        Fit();
    }
    if (view) view->UpdateLog();
}

void LogbookViewItemChoice::RemoveChoices()
{
    RemoveAddon();
    for (LogbookButton* button : std::exchange(buttons, {}))
    {
        button->OnClick.Clear();
        button->SetData(nullptr);
        Pool::Named("views").Return(button->Object);
    }
    Fit();
}

void LogbookViewItemChoice::Destroy()
{
    RemoveChoices();
    LogbookBubble::Destroy();
}

// ---- Lines ----

void LogbookViewItemSeparator::ShowAnimate(float delay)
{
    imageBar->SetScale({1, 0});
    showTween = Tweens::Sequence(Object);
    showTween.Interval(delay).Append(Tweens::Scale(imageBar, {1, 1}, 0.1f)).Call(this, &LogbookViewItemSeparator::OnShow);
}

void LogbookViewItemClose::OnClick()
{
    Sound::Play("button_click");
    view->Hide();
}

}
