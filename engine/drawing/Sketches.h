#pragma once

#include <memory>

#include "engine/drawing/Sprite.h"

namespace engine {

class Json;

/// Draws an atlas whose pictures are written down as shapes, so that icons are texts to write and compare:
///
///     {
///         "canvas": [100, 100],       width and height that the shapes count in, from the upper left corner
///         "scale": 1.28,              pixels for each of these units
///         "colors": { "gold": ["#FFE28A", "#C87B16"], "edge": "#15120E" },
///         "parts": { "Coin": [{ "circle": [50, 50, 40], "fill": "gold", "line": "edge", "width": 5 }] },
///         "drawings": {
///             "Icon_Gold0": [{ "part": "Coin" }],
///             "Icon_Gold1": [{ "part": "Coin", "at": [0, 20], "scale": 0.7 }, { "part": "Coin", ... }]
///         },
///         "borders": { "btn_green": [20, 20, 20, 20] }     left, bottom, right, top, in units
///     }
///
/// A shape is a "circle" [x, y, radius, or two of them], a "box" [x, y, width, height, radius of its corners]
/// or a "path" in the letters M L H V Q C Z of SVG. Two colours run from its top to its bottom; with a "blur"
/// its edge fades out over so many units. A part is drawn "at" a place, in a "scale" of one or two numbers,
/// after a "turn" in degrees clockwise, and multiplied by a "tint"; all of these are also good for single
/// shapes.
///
/// They are drawn when somebody first looks at them, which logs what can't be read. Throws FormatError when
/// their sizes don't fit.
std::unique_ptr<SpriteAtlas> drawAtlas(Json file);

}  // namespace engine
