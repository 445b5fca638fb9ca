#include "tutorial/TutorialPopup.h"

#include "content/language/Localization.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "tutorial/TutorialPage.h"
#include "tutorial/TutorialView.h"
#include "ui/dialogs/GameNavigation.h"

namespace ThornwakeIsland
{

using namespace Engine;

void TutorialPopup::Begin()
{
    page = Pool::Named("views").Spawn<TutorialPage>("TutorialPage", TutorialView::instance->Object);
    page->Object->ToBack(); // the hand and the way out stay above it
    page->image->Picture = imagePath.empty() ? nullptr : Sprites::Get(imagePath);
    page->imageHolder->SetActive(page->image->Picture);
    if (page->image->Picture) page->image->SetNativeSize();
    page->closeButton->Clicked.Add(this, &TutorialPopup::OnClick);
    Localization::OnUpdate.Add(this, &TutorialPopup::OnLocalization);
    OnLocalization();
    GameNavigation::onBack.Add(this, &TutorialPopup::OnNavigation);
    GameNavigation::Add(page->Object);
    constexpr float Delay = 2;
    page->Object->SetScale({0, 0});
    Tweens::Scale(page->Object, {1, 1}, 0.3f).SetEase(Ease::OutBack).SetDelay(Delay);
}

void TutorialPopup::End()
{
    if (!page) return;
    GameNavigation::Remove(page->Object);
    page->closeButton->Clicked.RemoveAll(this);
    Tweens::Kill(page->Object);
    Pool::Named("views").Return(page->Object);
    page = nullptr;
}

void TutorialPopup::OnLocalization()
{
    page->text->SetText(Localization::Get(textTranslationId));
}

void TutorialPopup::OnNavigation(Node* view)
{
    if (page && view == page->Object) OnClick();
}

void TutorialPopup::OnClick()
{
    Sound::Play("button_click");
    closeClick = true;
}

TutorialHint TutorialPopup::Hint()
{
    return {page ? page->closeButton->Object : nullptr, false, 0};
}

}
