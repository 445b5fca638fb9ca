#include "engine/device/Clipboard.h"

#include <SDL.h>

namespace Engine
{

static bool HasWindow()
{
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

static auto& own = *new std::string();

std::string Clipboard::Text()
{
    if (!HasWindow()) return own;
    char* copied = SDL_GetClipboardText();
    std::string text = copied ? copied : "";
    SDL_free(copied);
    return text;
}

void Clipboard::SetText(const std::string& text)
{
    if (HasWindow())
        SDL_SetClipboardText(text.c_str());
    else
        own = text;
}

}
