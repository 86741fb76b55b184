#pragma once

#include <array>
#include <cstdint>

#include "engine/drawing/Shader.h"

namespace display {

/// How a thing mixes with what lies behind.
enum class Blend : std::uint8_t { None, Alpha, Add, Multiply };

/// Which sides of a triangle are drawn.
enum class Sides : std::uint8_t { Front, Back, Both };

/// A program on the graphics card with its fixed settings. Each is one constant, known by its address.
struct DrawStyle {
    const char* vertexFile;  ///< in content/Shaders, without ending
    const char* pixelFile;
    const char* switches = "";  ///< defined in both: "SKINNED,OUTLINE"
    Blend blend = Blend::None;
    Sides sides = Sides::Front;
    bool testsDepth = true;
    bool writesDepth = true;
    bool onlyHidden = false;  ///< drawn where something stands in front
    bool writesColor = true;
    std::array<const char*, 4> samplers = {};  ///< what the program calls its textures
};

/// All meshes take a picture, a normal map, the fine patterns and the shadows as their textures.
const DrawStyle& meshStyle(const engine::Surface& surface, bool isSkinned, bool isSimple);
const DrawStyle& outlineStyle(bool isSkinned);
const DrawStyle& hiddenStyle(bool isSkinned);  ///< the part of an outlined thing that something covers
const DrawStyle& shadowStyle(bool isSkinned);  ///< takes the fine patterns alone

/// Sprites, lines and particles take a picture.
const DrawStyle& flatStyle(engine::Look look);
const DrawStyle& overlayStyle(bool isAdditive);

const DrawStyle& skyStyle(bool isSimple);  ///< takes the fine patterns, for its clouds
const DrawStyle& enlargeStyle();           ///< takes a picture and fills the window with it
const DrawStyle& lensStyle();              ///< darker corners and grain, on top of the scene

}  // namespace display
