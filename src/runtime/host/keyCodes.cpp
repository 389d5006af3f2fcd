/*
 * Turns an SDL key into the number that the program's key events carry. A printed letter decides
 * first; failing that, the key's position is looked up, in ranges for runs of neighbouring keys
 * and then in a switch for single ones. Keys that match nowhere give 0.
 */
#include "runtime/host/keyCodes.h"

#include "runtime/input/events.h"

namespace rt {

int keyCode(const SDL_Keysym& key)
{
    // Letters go by what is printed on the key, all other keys by where they lie.
    if (key.sym >= SDLK_a && key.sym <= SDLK_z) return key::a + (key.sym - SDLK_a);

    const int place = key.scancode;
    // Reached when a key in a letter's place prints no Latin letter, as on a Cyrillic layout. The
    // third place then gives 65 + 2 = 67.
    if (place >= SDL_SCANCODE_A && place <= SDL_SCANCODE_Z) return key::a + (place - SDL_SCANCODE_A);
    // SDL numbers the places 1 to 9 in a row and puts 0 after 9, so 0 needs its own case below.
    // The 3 key gives 48 + 1 + 2 = 51.
    if (place >= SDL_SCANCODE_1 && place <= SDL_SCANCODE_9) return key::digit0 + 1 + (place - SDL_SCANCODE_1);
    if (place >= SDL_SCANCODE_KP_1 && place <= SDL_SCANCODE_KP_9) return key::keypad0 + 1 + (place - SDL_SCANCODE_KP_1);
    if (place >= SDL_SCANCODE_F1 && place <= SDL_SCANCODE_F12) return key::f1 + (place - SDL_SCANCODE_F1);

    switch (place) {
    case SDL_SCANCODE_0:
        return key::digit0;
    case SDL_SCANCODE_KP_0:
        return key::keypad0;
    case SDL_SCANCODE_BACKSPACE:
        return key::backspace;
    case SDL_SCANCODE_TAB:
        return key::tab;
    case SDL_SCANCODE_RETURN:
    // Twin keys share one code here, so listeners can't tell them apart.
    case SDL_SCANCODE_KP_ENTER:
        return key::enter;
    case SDL_SCANCODE_LSHIFT:
    case SDL_SCANCODE_RSHIFT:
        return key::shift;
    case SDL_SCANCODE_LCTRL:
    case SDL_SCANCODE_RCTRL:
        return key::ctrl;
    case SDL_SCANCODE_LALT:
    case SDL_SCANCODE_RALT:
        return key::alt;
    case SDL_SCANCODE_CAPSLOCK:
        return key::capsLock;
    case SDL_SCANCODE_ESCAPE:
        return key::escape;
    case SDL_SCANCODE_SPACE:
        return key::space;
    case SDL_SCANCODE_PAGEUP:
        return key::pageUp;
    case SDL_SCANCODE_PAGEDOWN:
        return key::pageDown;
    case SDL_SCANCODE_END:
        return key::end;
    case SDL_SCANCODE_HOME:
        return key::home;
    case SDL_SCANCODE_LEFT:
        return key::left;
    case SDL_SCANCODE_UP:
        return key::up;
    case SDL_SCANCODE_RIGHT:
        return key::right;
    case SDL_SCANCODE_DOWN:
        return key::down;
    case SDL_SCANCODE_INSERT:
        return key::insert;
    case SDL_SCANCODE_DELETE:
        return key::del;
    case SDL_SCANCODE_COMMA:
        return key::comma;
    case SDL_SCANCODE_PERIOD:
        return key::fullStop;
    case SDL_SCANCODE_GRAVE:
        return key::backquote;
    default:
        return 0;
    }
}

} // namespace rt
