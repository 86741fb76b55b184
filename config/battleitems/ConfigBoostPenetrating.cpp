/*
 * Describes and registers the single-row table of the penetrating boost; GetConfig gives an empty
 * pointer when there is no row.
 */
#include "config/battleitems/ConfigBoostPenetrating.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigBoostPenetratingRecord) {
    FIELDS(additionalPierce, damageBias, reductionDamageBias);
}
static const RegisterTable<ConfigBoostPenetrating> kConfigBoostPenetrating("ConfigBoostPenetrating");

}  // namespace QProject
