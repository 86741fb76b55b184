#pragma once

#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"
#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace engine {

class DrawList;
class Json;

/// A drawn shape: a plate with an edge, and light or shadow around it.
struct StyleShape {
    Color top = Color::white();  ///< the plate runs from one colour to the other
    Color bottom = Color::white();
    float radius = 0;  ///< of its corners, in canvas units
    Color edge = Color::clear();
    float edgeWidth = 0;
    Color shine = Color::clear();  ///< a thin line along the upper edge, as on worn metal
    Color glow = Color::clear();   ///< around the plate: a shadow, or a light
    float glowWidth = 0;
    Color accent = Color::clear();  ///< a bar along the left side
    float accentWidth = 0;
    Color rivets = Color::clear();  ///< one in each corner
};

/// How a kind of text looks.
struct StyleText {
    int size = 30;
    Color color = Color::white();
};

/// The one place for the look of all screens: colours, type sizes, spacing and shapes by name, from
/// `UI/style.json` in the content folder. Default widgets take everything from here.
class Style {
public:
    Style();  ///< reads the file; what it leaves out has a plain look

    Color color(std::string_view name) const;              ///< white when unknown
    StyleText text(std::string_view name) const;           ///< "title", "heading", "text", "small" ...
    float space(std::string_view name) const;              ///< "gap", "margin", "buttonHeight" ...
    const StyleShape* shape(std::string_view name) const;  ///< null when unknown

    /// Draws a shape; `tint` multiplies all its colours.
    void draw(DrawList& list, const Rect& box, const StyleShape& shape, const Color& tint) const;

private:
    void read(const Json& file);
    Color readColor(const Json& json) const;

    OrderedMap<std::string, Color> colors_;
    OrderedMap<std::string, StyleText> texts_;
    OrderedMap<std::string, float> spaces_;
    OrderedMap<std::string, StyleShape> shapes_;
};

Style& style();

}  // namespace engine
