/*
 * Switches a label between the font it was made with and that of a language, at creation, on each
 * Localization update and when Replace brings another code.
 */
#include "ui/text/FontReplace.h"

#include "content/language/Localization.h"
#include "engine/letters/Font.h"
#include "engine/letters/Label.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

bool FontReplace::HasOwnFont(std::string_view languageCode)
{
    return std::ranges::find(Localization::Replacables, languageCode) != Localization::Replacables.end();
}

void FontReplace::OnCreate()
{
    text = Object->Get<Label>();
    // Kept before the first Update, which may put another font in its place.
    usual = text->Font();
    Localization::OnUpdate.Add(this, &FontReplace::Update);
    Update();
}

void FontReplace::Replace(std::string_view languageCode)
{
    if (code == languageCode) return;
    code = languageCode;
    // Before OnCreate there is no label yet; the code is kept, and OnCreate applies it.
    if (text) Update();
}

void FontReplace::Update()
{
    std::string_view language = code.empty() ? Localization::CurrentCode() : code;
    text->SetFont(HasOwnFont(language) ? Font::Get(language) : usual, text->Material, text->Size());
}

}
