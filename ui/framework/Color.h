#pragma once

#include "engine/math/Color.h"

namespace Wrenkit::UI {

/// A colour that is changed part by part, each from 0 to 1. It stands wherever the layer's own colour does.
class Color {
public:
    Color() = default;  ///< white
    Color(const engine::Color& color) : c(color) {}
    Color(float r, float g, float b, float a) : c{r, g, b, a} {}
    operator const engine::Color&() const { return c; }

    void SetRGB(float r, float g, float b) { c = {r, g, b, c.a}; }
    void SetRGBA(float r, float g, float b, float a) { c = {r, g, b, a}; }
    float GetR() const { return c.r; }
    float GetG() const { return c.g; }
    float GetB() const { return c.b; }
    float GetA() const { return c.a; }
    void SetR(float r) { c.r = r; }
    void SetG(float g) { c.g = g; }
    void SetB(float b) { c.b = b; }
    void SetA(float a) { c.a = a; }

private:
    engine::Color c = engine::Color::white();
};

}  // namespace Wrenkit::UI
