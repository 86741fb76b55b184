#pragma once

#include <string>
#include <string_view>

#include "core/Game.h"

namespace QProject {

enum class TechEffectType : std::int32_t {
    NONE = -1,
    BOOST_DAMAGE = 0,
    BOOST_DAMAGE_ON_HAT = 1,
    BOOST_DAMAGE_ON_SHIELD = 2,
    BOOST_DAMAGE_HEAD_SHOT = 3,
    BOOST_FIRERATE_AFTER_KILL_ROVIVU = 4,
    BOOST_FIRERATE_ON_LOW_HEALTH_ROVIVU = 5,
    BOOST_DAMAGE_AFTER_KILL_ROVIVU = 6,
    BOOST_DAMAGE_ON_FULL_HEALTH_ROVIVU = 7,
    REDUCE_ROVIVU_HEALTH_ROVIVU_WHEN_APPEAR = 8,
    REDUCE_BOSS_HEALTH_WHEN_KILL_ROVIVU = 9,
    FREEZE_ROVIVU_AND_REDUCE_HEALTH_PER_SECOND = 10,
    ELECTROCUTE_ROVIVU_RANDOM_PER_SECOND = 11
};

struct TechEffectRecord;

/// What a tech that is built into a gun does.
struct TechEffectData {
    static constexpr std::string_view kByStar = "BASE_ON_STAR";  ///< in a row: the tech's level decides

    TechEffectType effectType = TechEffectType::NONE;
    bool isActive = false;                                  ///< it works just now
    float firstParam = 0, secondParam = 0, thirdParam = 0;  ///< by its type
    int techid = 0, techrare = 0, techlevel = 0;
    std::string techName;

    /// What the techs of a gun do. No player has any.
    static OrderedMap<TechEffectType, Shared<TechEffectData>> GetTechDataEquipByGun(int /*gunId*/) {
        return {};
    }

    TechEffectData() = default;
    TechEffectData(const TechEffectRecord& row, int level);
    /// Of a parameter as it stands in the row; 0 for none.
    static float GetParamValue(const std::string& param, std::string_view effType, int rare, int level);
    /// Two of one kind that make bullets stronger work together.
    void Add(const TechEffectData& other);
};

}  // namespace QProject
