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
    kLayerUi = 8,        ///< seen by the UI camera
    kLayerStatic = 9,    ///< scenery that never moves
    kLayerDynamic = 10,  ///< scenery that breaks or moves; stops flames and lightning
    kLayerFence = 11,    ///< blocks sight and push-back
    kLayerRovivu = 12,   ///< zombie bodies
    kLayerBullet = 13,
    kLayerGround = 14,     ///< ground, walls and ceilings
    kLayerEquipment = 15,  ///< stops plain shots
    kLayerRagdoll = 16,
    kLayerLimb = 17,        ///< torn-off pieces
    kLayerConsumable = 18,  ///< grenades and the like
    kLayerHero = 20,
    kLayerNavMesh = 21,
    kLayerWall = 25,    ///< windows and walls that drones mind
    kLayerPlayer = 29,  ///< what hits it shakes the camera
    kLayerUiLoading = 31,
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
