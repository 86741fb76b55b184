#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

enum class BoostType : std::int32_t;

/// What a boost adds to the points of an event.
struct BulletRushBoostBonusRecord {
    std::string boost;  ///< name of a BoostType
    float rate = 0;     ///< 0.5 is half as much again
};

class ConfigBulletRushBoostBonus : public GConfigDataTable<BulletRushBoostBonusRecord> {
public:
    ConfigBulletRushBoostBonus() : GConfigDataTable("ConfigBulletRushBoostBonus") {}
    float GetBonusRate(BoostType boost) const;  ///< 0 without a row
    // Of explosive, penetrating and toxic bullets together: in this battle, and in the next one.
    float GetActiveBoostBonusRate() const;
    float GetActiveBoostUIBonusRate() const;
};

}  // namespace QProject
