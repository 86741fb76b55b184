#pragma once

#include <string>
#include <string_view>

#include "core/Game.h"
#include "engine/math/Color.h"

namespace QProject {

/// A fog, and what it changes to.
struct FogData {
    bool HaveFog = false;
    Color FogColor = Color::clear(), FogColorLerp = Color::clear();
    float FogStart = 0, FogStartLerp = 0, FogEnd = 0, FogEndLerp = 0;
    float FogLerpDuration = 0;  ///< in seconds
    int FogLoopCount = 0;       ///< -1: back and forth for ever; 1: once; else no change
    int FogActiveCutScene = 0;
};

/// The object that rains or snows.
struct PrefabData {
    std::string Name;             ///< its template is called "weather" and this
    bool FollowRotation = false;  ///< it turns with the player
    float RotationY = 0;          ///< in degrees, on top of the player's heading
    bool FixedLocation = false;   ///< it stays where its template stands
    bool ClippingPlane = false;   ///< the camera sees no farther than the fog needs
};

/// The text of a weather: a fog clause and an object clause, their fields in the order given here.
///
///     f(10_50_75; -25; 50; 15_100_35; -35; 70; 60; 1) | p(Ash Bright; 0; 157; 0; 1)
///
/// A colour is hue in degrees, saturation and value in percent.
struct WeatherData {
    static constexpr std::string_view FogPrefix = "f", PrefabPrefix = "p";
    enum FogField {
        FogColor,
        FogStart,
        FogEnd,
        FogColorLerp,
        FogStartLerp,
        FogEndLerp,
        FogLerpDuration,
        FogLoopCount,
        ActiveCutScene
    };
    enum PrefabField {
        PrefabNameIndex,
        PrefabFollowRotationIndex,
        PrefabRotationY,
        PrefabFixedLocation,
        PrefabClippingPlane
    };

    /// Texts to choose from: twenty families of four, and fireworks.
    static List<std::string> Presets();
};

}  // namespace QProject
