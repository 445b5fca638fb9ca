/*
 * Shows a charge as a bar and a number, and hides its whole node while there is none.
 */
#include "ui/people/ChargeView.h"

#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

using namespace Engine;

void ChargeView::SetCharge(Data::Amount* amount)
{
    charge = amount;
    Object->SetActive(charge);
    if (charge) Refresh();
}

void ChargeView::Refresh()
{
    if (!charge) return;
    Node* bar = fullImage->Object;
    // Only the right anchor moves, so the bar's share of its parent's width is the progress.
    bar->SetAnchors(bar->AnchorMin(), {Logic::BaseExtension::Progress(charge), bar->AnchorMax().Y});
    statText->SetText(DisplayUtil::ToString(charge->Current(), 0, true, false, false));
}

}
