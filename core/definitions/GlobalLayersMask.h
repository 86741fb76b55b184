/*
 * Gives single engine layers the game's own names as masks, computed at compile time, ready to be
 * combined for a query.
 */
#pragma once

#include "engine/object/Layers.h"

namespace QProject {

/// One layer each, to be joined with "|".
class GlobalLayersMask {
    using Mask = engine::LayerMask;

public:
    static constexpr Mask UIMask = engine::maskOf({engine::kLayerUi});
    static constexpr Mask StaticObjectMask = engine::maskOf({engine::kLayerStatic});
    static constexpr Mask DynamicObjectMask = engine::maskOf({engine::kLayerDynamic});
    // Obstacles are the fence layer alone; Fence below copies this mask and follows any change to
    // it.
    static constexpr Mask ObstacleMask = engine::maskOf({engine::kLayerFence});
    static constexpr Mask RovivuMask = engine::maskOf({engine::kLayerRovivu});
    static constexpr Mask BulletMask = engine::maskOf({engine::kLayerBullet});
    static constexpr Mask GroundMask = engine::maskOf({engine::kLayerGround});
    static constexpr Mask EquipmentMask = engine::maskOf({engine::kLayerEquipment});
    // Windows use the wall layer, so a query with this mask also hits anything else on that layer.
    static constexpr Mask WindowMask = engine::maskOf({engine::kLayerWall});
    static constexpr Mask Fence = ObstacleMask;
    static constexpr Mask UILoadingMask = engine::maskOf({engine::kLayerUiLoading});
    static constexpr Mask ConsumableMask = engine::maskOf({engine::kLayerConsumable});
    static constexpr Mask WaterMask = engine::maskOf({engine::kLayerWater});
    static constexpr Mask PlayerMask = engine::maskOf({engine::kLayerPlayer});
};

}  // namespace QProject
