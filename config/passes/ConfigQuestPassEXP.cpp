/*
 * Finds the pass experience of daily quests, with a substitute row when the exact one is missing.
 */
#include "config/passes/ConfigQuestPassEXP.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigQuestPassEXPRecord) {
    FIELDS(id, questId, dailyQuest_EXP);
}
static const RegisterTable<ConfigQuestPassEXP> kConfigQuestPassEXP("ConfigQuestPassEXP");

Shared<ConfigQuestPassEXPRecord> ConfigQuestPassEXP::GetRecordByQuestId(const std::string& questId) const {
    const Shared<Row> own = FirstWith(&Row::questId, questId);
    // The substitute is found by its amount, so the table must keep a row with kUsualEXP; without
    // it, such a quest gets none.
    return own ? own : FirstWith(&Row::dailyQuest_EXP, kUsualEXP);
}

Shared<ConfigQuestPassEXPRecord> ConfigQuestPassEXP::GetRecordByQuestEXP(int questEXP) const {
    const Shared<Row> row = FirstWith(&Row::dailyQuest_EXP, questEXP);
    return row ? row : records.first();
}

}  // namespace QProject
