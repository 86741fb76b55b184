#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// What the boost gives that lets shots pass through zombies. One row.
struct ConfigBoostPenetratingRecord {
    int additionalPierce = 0;       ///< zombies that a shot passes through besides the gun's own
    float damageBias = 0;           ///< factor of the damage to the first of them
    float reductionDamageBias = 0;  ///< once more for each further one
};

class ConfigBoostPenetrating : public GConfigDataTable<ConfigBoostPenetratingRecord> {
public:
    ConfigBoostPenetrating() : GConfigDataTable("ConfigBoostPenetrating") {}
    Shared<ConfigBoostPenetratingRecord> GetConfig() const {
        return records.empty() ? Shared<Row>() : records.first();
    }
};

}  // namespace QProject
