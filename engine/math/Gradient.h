#pragma once

#include <vector>

#include "engine/math/Color.h"

namespace engine {

/// A colour that changes from 0 to 1, with alpha on keys of its own. Key times above 1 are kept: they
/// stretch the last change. Without keys it is opaque white.
class Gradient {
public:
    struct ColorKey {
        Color color;  ///< its alpha is not used
        float time = 0.0f;
    };
    struct AlphaKey {
        float alpha = 1.0f;
        float time = 0.0f;
    };

    Gradient() = default;
    Gradient(std::vector<ColorKey> colors, std::vector<AlphaKey> alphas);

    Color evaluate(float time) const;

    const std::vector<ColorKey>& colors() const { return colors_; }
    const std::vector<AlphaKey>& alphas() const { return alphas_; }

private:
    std::vector<ColorKey> colors_;  // both in order of time
    std::vector<AlphaKey> alphas_;
};

}  // namespace engine
