/*
 * Makes colours from hue, saturation and value or from text, and rounds them to bytes. Text,
 * whether a name or hex digits, becomes one packed RRGGBBAA number that is then split into
 * channels.
 */
#include "engine/math/Color.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {
namespace {

struct NamedColor {
    std::string_view name;
    std::uint32_t rgb;
};

constexpr NamedColor kNamedColors[] = {
    {"aqua", 0x00ffff},   {"black", 0x000000},    {"blue", 0x0000ff},    {"brown", 0xa52a2a},
    {"cyan", 0x00ffff},   {"darkblue", 0x00008b}, {"fuchsia", 0xff00ff}, {"gold", 0xffd700},
    {"gray", 0x808080},   {"green", 0x008000},    {"grey", 0x808080},    {"lightblue", 0xadd8e6},
    {"lime", 0x00ff00},   {"magenta", 0xff00ff},  {"maroon", 0x800000},  {"navy", 0x000080},
    {"olive", 0x808000},  {"orange", 0xffa500},   {"pink", 0xffc0cb},    {"purple", 0x800080},
    {"red", 0xff0000},    {"silver", 0xc0c0c0},   {"teal", 0x008080},    {"white", 0xffffff},
    {"yellow", 0xffff00},
};

char lowerCase(char letter) {
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + 32) : letter;
}

// Takes ASCII letters of either case as equal; names of different length don't match.
bool sameName(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](char left, char right) { return lowerCase(left) == lowerCase(right); });
}

Color fromPacked(std::uint32_t rgba) {
    return Color::fromBytes(rgba >> 24, rgba >> 16 & 255, rgba >> 8 & 255, rgba & 255);
}

// Clamping first keeps the cast within a byte and turns not-a-number into 0.
std::uint8_t toByteChannel(float value) {
    return static_cast<std::uint8_t>(std::nearbyint(clamp01(value) * 255.0f));
}

}  // namespace

Color Color::fromHsv(float hue, float saturation, float value) {
    // Each channel is full over a third of the circle and falls off over a sixth on either side.
    const auto channel = [&](float middle) {
        // Distance from the channel's peak the shorter way round, in sixths of the circle: hue 0.9
        // is 0.6 from red at 0.
        const float away = std::abs(repeat(hue - middle + 0.5f, 1.0f) - 0.5f) * 6.0f;
        // Full up to 1 sixth away, gone from 2 on. Hue 0.25 is 1.5 from red, which leaves half of
        // it at full saturation; saturation 0 gives `value` in all three channels, a grey.
        return value * (1.0f - saturation * (1.0f - clamp01(2.0f - away)));
    };
    return {channel(0.0f), channel(1.0f / 3.0f), channel(2.0f / 3.0f)};
}

bool Color::read(std::string_view text, Color& color) {
    for (const NamedColor& named : kNamedColors) {
        if (sameName(named.name, text)) {
            color = fromPacked(named.rgb << 8 | 255);
            return true;
        }
    }
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return false;

    std::uint32_t digits = 0;
    const char* const end = text.data() + text.size();
    // Parsing must reach the end, so 12345g fails. Eight digits just fill 32 bits and can't
    // overflow.
    if (std::from_chars(text.data(), end, digits, 16).ptr != end) return false;
    // Six digits get an opaque alpha: ff8000 becomes ff8000ff.
    color = fromPacked(text.size() == 6 ? digits << 8 | 255 : digits);
    return true;
}

Color32::Color32(Color color)
    : Color32(toByteChannel(color.r), toByteChannel(color.g), toByteChannel(color.b),
              toByteChannel(color.a)) {}

}  // namespace engine
