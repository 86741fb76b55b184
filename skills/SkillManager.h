#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

class PlayerController;
enum class DamageType : std::int32_t;

/// Starts the skills of the player's gun skin and gloves.
class SkillManager {
public:
    void Init(const Handle<PlayerController>& /*player*/) { UNBUILT("SkillManager.Init"); }
    void Clear() { UNBUILT("SkillManager.Clear"); }  ///< hears of nothing any more
    bool IsActive(DamageType /*skill*/) const { return false; }
    /// A skill that runs keeps the player alive.
    bool SavesPlayer() {
        UNBUILT("SkillManager.SavesPlayer");
        return false;
    }
    /// The skin belongs to the skill's set, when there is one.
    static void AddGunIntoSet(DamageType /*skill*/, const std::string& /*gunName*/, int /*skinId*/) {
        UNBUILT("SkillManager.AddGunIntoSet");
    }
};

}  // namespace QProject
