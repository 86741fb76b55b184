#pragma once

#include <string>

#include "engine/math/Vector3.h"
#include "zombies/RovivuTypes.h"
#include "zombies/equipment/EquipmentType.h"

namespace QProject {

/// How a zombie looks to physics while it enters.
struct RovivuAppearInfo {
    engine::Vector3 colliderSize = {1, 2, 1};
    AnimAppearType animation = AnimAppearType::None;
    bool updateColliderWhenAppear = false;  ///< the collider follows the body
};

/// Its shadow meanwhile.
struct RovivuShadowInfo {
    engine::Vector3 localPosition = {0, 0.05f, 0};
    bool isVisible = true;
};

/// The template of a piece of equipment; empty when it has none.
struct EquipmentSource {
    std::string path;
    EquipmentType type = EquipmentType::None;
};

/// Look-ups for the first generation of zombies.
class RovivuHelper {
public:
    static RovivuAppearInfo GetRovivuAppearInfo(AppearanceType appType);
    static RovivuShadowInfo GetShadowInfo(AppearanceType apptype);
    static EquipmentSource GetEquipmentSourcePath(std::uint16_t equipId);
};

}  // namespace QProject
