/*
 * Holds every combination of shader files, switches and fixed settings that gets drawn, built at
 * compile time by a few helper functions. The functions at the end choose among these constants
 * and return references to them. Gpu::material uses the address of a style as part of its key, so
 * callers must pass on the reference and not a copy, which would get a material of its own.
 */
#include "display/DrawStyle.h"

namespace display {

namespace {

// Blended surfaces test depth but don't write it, so that things drawn later behind them still
// show through. The order of the samplers is the order in which the textures must be handed over.
constexpr DrawStyle surface(const char* switches, Blend blend = Blend::None) {
    return {.vertexFile = "Surface",
            .pixelFile = "Surface",
            .switches = switches,
            .blend = blend,
            .writesDepth = blend == Blend::None,
            .samplers = {"mainPicture", "bumps", "grains", "shadowMap"}};
}

// Fills in depth alone, with colour switched off. Both sides are drawn, so a triangle casts a
// shadow whichever way it faces the light.
constexpr DrawStyle shadow(const char* switches) {
    return {.vertexFile = "Surface",
            .pixelFile = "Shadow",
            .switches = switches,
            .sides = Sides::Both,
            .writesColor = false,
            .samplers = {"grains"}};
}

/// An outline is the far side of the thing, a little larger.
constexpr DrawStyle outline(const char* switches) {
    // surface() turns depth writing off for blended styles, so it is switched on again here. With
    // only the back sides drawn, the larger copy doesn't cover the thing itself.
    DrawStyle style = surface(switches, Blend::Alpha);
    style.sides = Sides::Back;
    style.writesDepth = true;
    return style;
}

// Uses the same switches as the outline, but the depth test is turned round: it passes only where
// something nearer has already been drawn.
constexpr DrawStyle hidden(const char* switches) {
    DrawStyle style = surface(switches, Blend::Alpha);
    style.onlyHidden = true;
    return style;
}

// Hidden by nearer things, yet leaves no depth behind, so flat things don't cut holes into each
// other.
constexpr DrawStyle flat(const char* file, const char* switches, Blend blend) {
    return {.vertexFile = file,
            .pixelFile = file,
            .switches = switches,
            .blend = blend,
            .sides = Sides::Both,
            .writesDepth = false,
            .samplers = {"mainPicture"}};
}

// Opaque ones keep the depth test and so leave nearer things alone. A blended one goes over
// everything.
constexpr DrawStyle screenWide(const char* pixelFile, Blend blend) {
    return {.vertexFile = "Sky",
            .pixelFile = pixelFile,
            .blend = blend,
            .sides = Sides::Both,
            .testsDepth = blend == Blend::None,
            .writesDepth = false};
}

// Each as it is, and following bones.
constexpr DrawStyle kSolid[] = {surface(""), surface("SKINNED")};
// The pairs are indexed with isSkinned, so the plain style must come first and the skinned one
// second.
constexpr DrawStyle kSimple[] = {surface("SIMPLE"), surface("SIMPLE,SKINNED")};
constexpr DrawStyle kSimplePictured[] = {surface("SIMPLE,PICTURED"), surface("SIMPLE,PICTURED,SKINNED")};
constexpr DrawStyle kDissolving[] = {surface("DISSOLVES"), surface("DISSOLVES,SKINNED")};
// Same files and switches as kDissolving, so both share one program and differ only in blending
// and depth writing.
constexpr DrawStyle kClear[] = {surface("DISSOLVES", Blend::Alpha),
                                surface("DISSOLVES,SKINNED", Blend::Alpha)};
constexpr DrawStyle kPlain[] = {surface("PLAIN", Blend::Alpha), surface("PLAIN,SKINNED", Blend::Alpha)};
// The switch and the blend mode belong together: the shader is told how its colour will be mixed.
constexpr DrawStyle kAdded[] = {surface("PLAIN,ADDITIVE", Blend::Add),
                                surface("PLAIN,ADDITIVE,SKINNED", Blend::Add)};
constexpr DrawStyle kMultiplied[] = {surface("PLAIN,MULTIPLY", Blend::Multiply),
                                     surface("PLAIN,MULTIPLY,SKINNED", Blend::Multiply)};
constexpr DrawStyle kShadow[] = {shadow(""), shadow("SKINNED")};
constexpr DrawStyle kOutline[] = {outline("OUTLINE"), outline("OUTLINE,SKINNED")};
constexpr DrawStyle kHidden[] = {hidden("OUTLINE"), hidden("OUTLINE,SKINNED")};

constexpr DrawStyle kFlat = flat("Flat", "", Blend::Alpha);
constexpr DrawStyle kFlatAdded = flat("Flat", "ADDITIVE", Blend::Add);
constexpr DrawStyle kFlatMultiplied = flat("Flat", "MULTIPLY", Blend::Multiply);

constexpr DrawStyle overlay(const char* switches, Blend blend) {
    DrawStyle style = flat("Overlay", switches, blend);
    // Drawn on top of whatever is there, however near it is.
    style.testsDepth = false;
    return style;
}
constexpr DrawStyle kOverlay = overlay("", Blend::Alpha), kOverlayAdded = overlay("ADDITIVE", Blend::Add);

constexpr DrawStyle sky(const char* switches) {
    DrawStyle style = screenWide("Sky", Blend::None);
    style.switches = switches;
    style.samplers = {"grains"};
    return style;
}
constexpr DrawStyle enlarge() {
    DrawStyle style = screenWide("Enlarge", Blend::None);
    style.samplers = {"smallPicture"};
    return style;
}
constexpr DrawStyle kSky = sky(""), kSimpleSky = sky("SIMPLE");
constexpr DrawStyle kEnlarge = enlarge(), kLens = screenWide("Lens", Blend::Multiply);

}  // namespace

const DrawStyle& meshStyle(const engine::Surface& surface, bool isSkinned, bool isSimple) {
    switch (surface.look) {
        case engine::Look::LitBlended:
            return kClear[isSkinned];
        case engine::Look::Plain:
            return kPlain[isSkinned];
        case engine::Look::Additive:
            return kAdded[isSkinned];
        case engine::Look::Multiply:
            return kMultiplied[isSkinned];
        default:
            // Goes before the simple styles: a thing with dissolve 0.3 gets kDissolving even when
            // isSimple is set, as the simple ones have no DISSOLVES switch.
            if (surface.dissolve > 0 || surface.fill < 1) return kDissolving[isSkinned];
            if (isSimple) return (surface.texture ? kSimplePictured : kSimple)[isSkinned];
            return kSolid[isSkinned];
    }
}
const DrawStyle& outlineStyle(bool isSkinned) {
    return kOutline[isSkinned];
}
const DrawStyle& hiddenStyle(bool isSkinned) {
    return kHidden[isSkinned];
}
const DrawStyle& shadowStyle(bool isSkinned) {
    return kShadow[isSkinned];
}

// Every look other than Additive and Multiply is blended by alpha.
const DrawStyle& flatStyle(engine::Look look) {
    return look == engine::Look::Additive   ? kFlatAdded
           : look == engine::Look::Multiply ? kFlatMultiplied
                                            : kFlat;
}
const DrawStyle& overlayStyle(bool isAdditive) {
    return isAdditive ? kOverlayAdded : kOverlay;
}
const DrawStyle& skyStyle(bool isSimple) {
    return isSimple ? kSimpleSky : kSky;
}
const DrawStyle& enlargeStyle() {
    return kEnlarge;
}
const DrawStyle& lensStyle() {
    return kLens;
}

}  // namespace display
