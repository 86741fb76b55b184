#include "config/passes/ConfigBulletRushBoostBonus.h"

#include "config/TableClass.h"
#include "core/definitions/BoostType.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(BulletRushBoostBonusRecord) {
    FIELDS(boost, rate);
}
static const RegisterTable<ConfigBulletRushBoostBonus> kBoostBonus("ConfigBulletRushBoostBonus");

float ConfigBulletRushBoostBonus::GetBonusRate(BoostType boost) const {
    const Shared<Row> row = FirstWith(&Row::boost, format("{0}", boost));
    return row ? row->rate : 0;
}

}  // namespace QProject
