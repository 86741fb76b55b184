/*
 * Names the columns of the battle score table and registers its class under the table's name.
 */
#include "config/passes/ConfigSeasonPassScore.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(SeasonPassScoreRecord) {
    FIELDS(id, name, score);
}
static const RegisterTable<ConfigSeasonPassScore> kConfigSeasonPassScore("ConfigSeasonPassScore");

}  // namespace QProject
