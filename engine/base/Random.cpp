#include "engine/base/Random.h"

namespace engine {

std::uint64_t Random::next() {
    // A counter in large steps, stirred until nothing of its order is left: neighbouring seeds have nothing
    // in common, and every state comes up once in a round.
    state_ += 0x9e3779b97f4a7c15u;
    std::uint64_t stirred = state_;
    stirred = (stirred ^ stirred >> 30) * 0xbf58476d1ce4e5b9u;
    stirred = (stirred ^ stirred >> 27) * 0x94d049bb133111ebu;
    return stirred ^ stirred >> 31;
}

int Random::range(int from, int to) {
    // The top half of next() * span, in two steps of 64 bits.
    const std::uint64_t drawn = next();
    const std::uint64_t span = to >= from ? static_cast<std::uint32_t>(to) - static_cast<std::uint32_t>(from)
                                          : static_cast<std::uint32_t>(from) - static_cast<std::uint32_t>(to);
    const auto steps =
        static_cast<std::uint32_t>(((drawn >> 32) * span + ((drawn & 0xffffffffu) * span >> 32)) >> 32);
    const auto start = static_cast<std::uint32_t>(from);
    return static_cast<int>(to >= from ? start + steps : start - steps);
}

float Random::range(float from, float to) {
    constexpr double kLast = (1 << 24) - 1;
    const double part = static_cast<double>(next() >> 40) / kLast;
    return static_cast<float>(from * (1.0 - part) + to * part);
}

int Random::nonNegative() {
    return static_cast<int>(next() >> 33);
}

float Random::unit() {
    return range(0.0f, 1.0f);
}

float Random::unitBelowOne() {
    return static_cast<float>(next() >> 40) * 0x1p-24f;
}

double Random::fraction() {
    return static_cast<double>(next() >> 11) * 0x1p-53;
}

Vector2 Random::insideUnitCircle() {
    for (;;) {
        const float x = range(-1.0f, 1.0f);
        const float y = range(-1.0f, 1.0f);
        if (const Vector2 point{x, y}; point.squaredLength() <= 1.0f) return point;
    }
}

Vector3 Random::insideUnitSphere() {
    for (;;) {
        const float x = range(-1.0f, 1.0f);
        const float y = range(-1.0f, 1.0f);
        const float z = range(-1.0f, 1.0f);
        if (const Vector3 point{x, y, z}; point.squaredLength() <= 1.0f) return point;
    }
}

Vector3 Random::onUnitSphere() {
    constexpr float kTooShort = 0.01f;  // so near the middle, rounding would bend the direction
    for (;;) {
        const Vector3 point = insideUnitSphere();
        if (point.length() > kTooShort) return point.normalized();
    }
}

std::string Random::identifier() {
    std::string digits;
    for (const std::uint64_t half : {next(), next()}) {
        for (int shift = 60; shift >= 0; shift -= 4) digits += "0123456789abcdef"[half >> shift & 15];
    }
    return digits;
}

}  // namespace engine
