#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

/// Letters are those printed on the keys, where these are A to Z. All others go by their place on a US
/// keyboard.
enum class Key : std::uint8_t {
    Unknown,  ///< one without a name here, such as those for the volume
    Escape,   ///< also the phone's back key
    Enter,
    KeypadEnter,
    Space,
    Tab,
    Backspace,
    Delete,
    Insert,
    Home,
    End,
    PageUp,
    PageDown,
    Left,
    Right,
    Up,
    Down,
    Shift,
    Control,
    Alt,
    Pause,
    Menu,
    Minus,
    Equals,
    BackQuote,
    // clang-format off
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    // clang-format on
    Count,
};

/// The key of a name as the window reports it ("A", "Left Shift"), or Unknown.
Key keyNamed(std::string_view name);

}  // namespace engine
