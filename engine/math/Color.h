#pragma once

#include <cstdint>
#include <string_view>

#include "engine/math/Math.h"

namespace engine {

/// Red, green, blue and alpha, normally 0 to 1. Values beyond that are kept and only cut when drawn.
struct Color {
    float r = 0.0f;
    float g = 0.0f;
    float b = 0.0f;
    float a = 1.0f;

    static constexpr Color white() { return {1.0f, 1.0f, 1.0f}; }
    static constexpr Color black() { return {0.0f, 0.0f, 0.0f}; }
    static constexpr Color clear() { return {0.0f, 0.0f, 0.0f, 0.0f}; }
    static constexpr Color gray() { return {0.5f, 0.5f, 0.5f}; }
    static constexpr Color red() { return {1.0f, 0.0f, 0.0f}; }
    static constexpr Color green() { return {0.0f, 1.0f, 0.0f}; }
    static constexpr Color blue() { return {0.0f, 0.0f, 1.0f}; }
    static constexpr Color cyan() { return {0.0f, 1.0f, 1.0f}; }
    static constexpr Color magenta() { return {1.0f, 0.0f, 1.0f}; }
    /// Warmer than the pure mixture, which is hard to look at.
    static constexpr Color yellow() { return {1.0f, 0.92156863f, 0.015686275f}; }

    static constexpr Color fromBytes(int r, int g, int b, int a = 255) {
        return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f};
    }

    /// Hue, saturation and value of 0 to 1; the hue goes round.
    static Color fromHsv(float hue, float saturation, float value);

    /// Reads RRGGBB or RRGGBBAA, with or without #, or a common web colour name. Leaves `color` alone and
    /// answers false when the text is none of these.
    static bool read(std::string_view text, Color& color);

    constexpr Color withAlpha(float alpha) const { return {r, g, b, alpha}; }

    friend constexpr Color operator+(Color a, Color b) {
        return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a};
    }
    friend constexpr Color operator-(Color a, Color b) {
        return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a};
    }
    friend constexpr Color operator*(Color a, Color b) {
        return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
    }
    friend constexpr Color operator*(Color a, float factor) {
        return {a.r * factor, a.g * factor, a.b * factor, a.a * factor};
    }
    friend constexpr Color operator*(float factor, Color a) { return a * factor; }

    /// Equal up to rounding; sameBits() is the exact comparison.
    friend constexpr bool operator==(Color a, Color b) {
        const Color gap = a - b;
        return gap.r * gap.r + gap.g * gap.g + gap.b * gap.b + gap.a * gap.a < kSameSquaredDistance;
    }
};

/// A colour in four bytes, as pictures and vertices hold it.
struct Color32 {
    std::uint8_t r = 0;
    std::uint8_t g = 0;
    std::uint8_t b = 0;
    std::uint8_t a = 255;

    Color32() = default;
    constexpr Color32(std::uint8_t red, std::uint8_t green, std::uint8_t blue, std::uint8_t alpha = 255)
        : r(red), g(green), b(blue), a(alpha) {}
    explicit Color32(Color color);  ///< cut to 0..1, then rounded

    constexpr operator Color() const { return Color::fromBytes(r, g, b, a); }
    bool operator==(const Color32&) const = default;
};

constexpr Color mix(Color from, Color to, float t) {
    return from + (to - from) * t;
}
constexpr Color lerp(Color from, Color to, float t) {
    return mix(from, to, clamp01(t));
}

}  // namespace engine
