#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

// Guns that some rules know by their id.
constexpr int kMinigun = 8, kCrossbow = 18;

/// What is fixed for each gun.
struct GunInfos {
    /// The guns of the game, from the weakest to the strongest.
    static constexpr std::array mapGunIds = {2,  1,  9,  4,  3,  7,  10, 20, 5,  15, 11, 14, 8,
                                             13, 12, 16, 19, 21, 17, 22, 23, 25, 24, 26, 18, 27};

    /// Names of the materials of a gun's model, separated by ";". By its picture name; empty when unknown.
    static std::string gunMaterialDefine(std::string_view /*picName*/) {
        UNBUILT("GunInfos.gunMaterialDefine");
        return {};
    }
};

}  // namespace QProject
