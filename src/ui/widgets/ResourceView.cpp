#include "ui/widgets/ResourceView.h"

#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "ui/stats/StatAnimator.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

using namespace Engine;

Node* ResourceView::AnimationTarget() const
{
    return icon->Object;
}

void ResourceView::Delay(float seconds)
{
    statAnimator->SetDelay(seconds);
}

void ResourceView::Init()
{
    statAnimator->onUpdate = [this] { UpdateValues(); };
    UpdateValues();
}

void ResourceView::OnModelChange()
{
    if (!model) return;
    icon->Picture = Data::Collection::GetIcon(model);
    if (icon->Picture) icon->SetNativeSize();
}

void ResourceView::Refresh()
{
    if (model) statAnimator->SetChange(Logic::BaseExtension::ToParticle(model->Amount));
}

void ResourceView::UpdateValues()
{
    float progress = statAnimator->Progress();
    statText->SetText(DisplayUtil::ToString(statAnimator->Current(), 0, true, false, false));
    statText->Color = FontManager::GetShaderColor(progress >= 1 ? textColorFull : textColor);
    bar->SetAnchors({0, 0}, {progress, 1});
}

}
