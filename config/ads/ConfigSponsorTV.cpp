/*
 * Describes the rows of the sponsor reward table and the free boost table, and registers each
 * table class under its own name during static initialisation.
 */
#include "config/ads/ConfigSponsorTV.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigSponsorTVItem) {
    FIELDS(id, type, icon, value);
}
DESCRIBE(ConfigFreeBoostMissionInfoRecord) {
    FIELDS(Enable, ItemValue);
}
static const RegisterTable<ConfigSponsorTV> kConfigSponsorTV("ConfigSponsorTV");
static const RegisterTable<ConfigFreeBoostMissionInfo> kConfigFreeBoostMissionInfo(
    "ConfigFreeBoostMissionInfo");

}  // namespace QProject
