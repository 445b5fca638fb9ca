#include "scenes/gallery/Gallery.h"

#include "content/language/Localization.h"
#include "ui/dialogs/BirdCageInfoView.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/dialogs/ConsentView.h"
#include "ui/dialogs/LanguageView.h"
#include "ui/dialogs/PermissionsView.h"
#include "ui/dialogs/ToastView.h"

namespace ThornwakeIsland
{

using Engine::Node;

static void ShowToasts(Node&)
{
    ToastView::AddToastMessage(Localization::Get(643), 60);
    ToastView::AddToastMessage(Localization::Get(646), 60);
    ToastView::AddToastMessage(Localization::Get(323), 60);
}

std::span<const Gallery::Page> DialogPages()
{
    static constexpr Gallery::Page Pages[] = {
        {"ToastItem", &ShowToasts},
        {"ConfirmationView", [](Node&) { ConfirmationView::Show({}, [] { return 1250; }); }},
        {"ConsentView, first start", [](Node&) { ConsentView::Show(false, {}); }},
        {"ConsentView, new papers", [](Node&) { ConsentView::Show(true, {}); }},
        {"PermissionsView", [](Node&) { PermissionsView::instance->Show(); }},
        {"BirdCageInfoView", [](Node&) { BirdCageInfoView::instance->Show(); }},
        {"LanguageItem", [](Node&) { LanguageView::instance->ShowDelayed(0); }},
    };
    return Pages;
}

}
