#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

enum class DamageType : std::int32_t;

/// Starts the skills of the player's gun skin and gloves.
class SkillManager {
public:
    /// The skin belongs to the skill's set, when there is one.
    static void AddGunIntoSet(DamageType /*skill*/, const std::string& /*gunName*/, int /*skinId*/) {
        UNBUILT("SkillManager.AddGunIntoSet");
    }
};

}  // namespace QProject
