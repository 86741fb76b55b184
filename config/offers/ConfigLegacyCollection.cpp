/*
 * Ties the older collection and its quests to their columns and finds the last quest reached.
 */
#include "config/offers/ConfigLegacyCollection.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(LegacyCollectionRecord) {
    FIELDS(id, name, iconname, idname, reward1, reward2, reward3, reward4);
}
DESCRIBE(LegacyCollectionQuestRecord) {
    FIELDS(id, count, rewardid, rewardamount);
}
static const RegisterTable<ConfigLegacyCollection> kLegacyCollection("ConfigLegacyCollection");
static const RegisterTable<ConfigLegacyCollectionQuest> kLegacyCollectionQuest("ConfigLegacyCollectionQuest");

int ConfigLegacyCollectionQuest::NumOfQuestPassed(int missionpass) const {
    // Going backwards, the first hit is the highest count reached. With counts of 5, 10 and 20, 12
    // missions give the id of the row with 10.
    for (int i = records.size() - 1; i >= 0; --i) {
        if (records[i]->count <= missionpass) return records[i]->id;
    }
    return 0;
}

}  // namespace QProject
