#pragma once

struct SDL_Window;

namespace display {

/// The number by which the X server knows a window.
unsigned long numberOf(SDL_Window* window);

}  // namespace display
