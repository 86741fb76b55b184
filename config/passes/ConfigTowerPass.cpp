/*
 * Finds the rewards of tower stages by scanning the rows, whose order in the table does not matter
 * for the highest stage.
 */
#include "config/passes/ConfigTowerPass.h"

#include "config/TableClass.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigTowerPassRecord) {
    FIELDS(ID, Reward1, Value1, Reward2, Value2, Reward3, Value3);
}
static const RegisterTable<ConfigTowerPass> kConfigTowerPass("ConfigTowerPass");

Shared<ConfigTowerPassRecord> ConfigTowerPass::ConfigHighestLevel() const {
    Shared<Row> highest;
    for (const Shared<Row>& row : records) {
        if (!highest || row->ID > highest->ID) highest = row;
    }
    return highest;
}

// Both ends count: 5 to 7 covers three stages. Any filled reward other than cash or gold is taken
// for a skin key, and a skin given twice is listed twice.
List<std::string> ConfigTowerPass::GetAllSkins(int start, int end) const {
    List<std::string> skins;
    for (const Shared<Row>& row : GetConfigs(start, end)) {
        for (const std::string& reward : {row->Reward1, row->Reward2, row->Reward3}) {
            const bool isMoney = equalsIgnoringCase(reward, "cash") || equalsIgnoringCase(reward, "gold");
            if (!reward.empty() && !isMoney) skins.add(reward);
        }
    }
    return skins;
}

}  // namespace QProject
