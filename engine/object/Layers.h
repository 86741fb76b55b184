#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace engine {

/// Layers of scene objects, 0 to 31. Game code compares some of them by number, so they are fixed.
enum Layer : int {
    kLayerDefault = 0,
    kLayerIgnoreRays = 2,  ///< left out of queries that name no mask
    kLayerWater = 4,
    kLayerUi = 8,          ///< seen by the UI camera
    kLayerFlameStop = 10,  ///< stops flames and lightning
    kLayerScenery = 11,    ///< blocks sight
    kLayerRovivu = 12,     ///< zombie bodies
    kLayerGround = 14,     ///< ground, walls and ceilings
    kLayerShotStop = 15,   ///< stops plain shots
    kLayerRagdoll = 16,
    kLayerLimb = 17,  ///< torn-off pieces
    kLayerGrenade = 18,
    kLayerPlayer = 19,
    kLayerHero = 20,
    kLayerNavMesh = 21,
    kLayerDroneFree1 = 24,  ///< ignored by drones, as is the next
    kLayerWall = 25,
    kLayerDroneFree2 = 26,
    kLayerShake = 29,  ///< shakes the camera
};

using LayerMask = std::uint32_t;
inline constexpr LayerMask kAllLayers = ~LayerMask(0);
inline constexpr LayerMask kDefaultRayLayers = kAllLayers & ~(LayerMask(1) << kLayerIgnoreRays);

constexpr LayerMask maskOf(std::initializer_list<int> layers) {
    LayerMask mask = 0;
    for (int layer : layers) mask |= LayerMask(1) << layer;
    return mask;
}

int layerNamed(std::string_view name);  ///< -1 when unknown
std::string_view layerName(int layer);  ///< empty when it has none
/// An unknown name adds no bit.
LayerMask maskOf(std::initializer_list<std::string_view> names);

/// Whether colliders of two layers can meet. Rules contacts only, never queries.
bool layersMeet(int a, int b);

}  // namespace engine
