// In a folder of its own: the X headers define plain words as macros, which no other source must see.
#include "display/WindowNumber.h"

#include <SDL_syswm.h>

namespace display {

unsigned long numberOf(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    return SDL_GetWindowWMInfo(window, &info) ? info.info.x11.window : 0;
}

}  // namespace display
