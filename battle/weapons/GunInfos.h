#pragma once

#include <string>
#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// What is fixed for each gun.
struct GunInfos {
    /// Names of the materials of a gun's model, separated by ";". By its picture name; empty when unknown.
    static std::string gunMaterialDefine(std::string_view /*picName*/) {
        UNBUILT("GunInfos.gunMaterialDefine");
        return {};
    }
};

}  // namespace QProject
