/*
 * Builds the window that asks for consent, and shows it in two forms that differ only in the flag
 * given to ConsentView::Show. The texts are handed over as Localize components rather than labels.
 * Both forms end in Agree.
 */
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "services/ads/AdsManager.h"
#include "settings/ConsentView.h"
#include "ui/text/Localize.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddConsent(DialogCanvas& canvas)
{
    constexpr int Title = 766, Content = 764, PrivacyPolicy = 768, TermsOfService = 119, Agreed = 767;
    ConsentView& view = AddWindow<ConsentView>(canvas, "consent", Title, 260);
    view.preventClicks = view.preventBack = true;
    // The path leads to the label that AddWindow made for the title. It must be there, as the
    // result is used unchecked.
    view.titleText = view.Object->Find("title/words")->Get<Localize>();
    view.descriptionText = Words(Body(view), Content, {0, 44}, {216, 100}).Object->Get<Localize>();
    Key(Body(view), "privacy", PrivacyPolicy, {-58, -34}, {113, 26}).Clicked.Add(&view, &ConsentView::OnPrivacyClick);
    Key(Body(view), "terms", TermsOfService, {58, -34}, {113, 26}).Clicked.Add(&view, &ConsentView::OnTermsClick);
    Key(Body(view), "accept", Agreed, {0, -82}, {140, 32}).Clicked.Add(&view, &ConsentView::OnYesClick);
    view.Object->Find("close")->SetActive(false); // there is no way round it
}

static void Agree()
{
    // Tells the ads of the choice first, then closes the window.
    AdsManager::OnSelectConsent();
    ConsentView::instance->Hide();
}

extern const Exhibit Consent{.AddTo = &AddConsent,
                             .Pages = {{"ConsentView first start", [](Node&) { ConsentView::Show(false, &Agree); }},
                                       {"ConsentView new papers", [](Node&) { ConsentView::Show(true, &Agree); }}}};

}
