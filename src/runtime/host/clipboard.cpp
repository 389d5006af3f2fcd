/*
 * Uses SDL's clipboard while its video part is running, and a text kept in this program otherwise.
 */
#include "runtime/host/clipboard.h"

#include "runtime/base/text.h"

#include <SDL.h>

namespace rt::clipboard {

namespace {

std::string& own()
{
    static std::string text;
    return text;
}

bool hasWindow()
{
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

} // namespace

void set(std::string_view text)
{
    own() = text;
    if (hasWindow()) SDL_SetClipboardText(own().c_str());
}

std::string get()
{
    if (!hasWindow()) return own();
    char* text = SDL_GetClipboardText();
    std::string clean = cleanUtf8(text);
    // SDL allocated the text, so SDL must free it, after the copy.
    SDL_free(text);
    return clean;
}

} // namespace rt::clipboard
