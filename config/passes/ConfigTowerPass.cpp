#include "config/passes/ConfigTowerPass.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigTowerPassRecord) {
    FIELDS(ID, Reward1, Value1, Reward2, Value2, Reward3, Value3);
}
static const RegisterTable<ConfigTowerPass> kConfigTowerPass("ConfigTowerPass");

}  // namespace QProject
