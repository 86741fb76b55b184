/*
 * Describes the columns of the boss action table and the two contribution tables, registers them,
 * and finds their rows. The lookups compare several columns at once and take the first row that
 * fits, so the order of rows matters wherever two fit the same question.
 */
#include "config/zombies/ConfigBossAction.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(BossActionRecord) {
    FIELDS(Id, RovivuModel, BossSubId, ActionStateId, MainHp, WeakpointHp, DmgToPlayer, Loop, DmgReceive,
           IdleTime, SlowMotionDelay, SlowMotionTime, KnockBackTime, StoneIndex, Quantity, AnimTime, Speed,
           Size, StoneRandomRange, Distance, WeakpointDmgRate);
    headerLines(2);
    // An empty cell takes the value given here instead of the record's initial 0: an empty Speed
    // reads as 1, an empty WeakpointHp as 0.05. The four columns that identify an action have no
    // such value.
    whenEmpty("0", {"SlowMotionDelay", "SlowMotionTime", "Distance"});
    whenEmpty("0.05", {"WeakpointHp"});
    whenEmpty("0.1", {"DmgToPlayer"});
    whenEmpty("0.5", {"IdleTime", "KnockBackTime"});
    whenEmpty(
        "1", {"MainHp", "Loop", "DmgReceive", "StoneIndex", "Quantity", "Speed", "Size", "WeakpointDmgRate"});
    whenEmpty("1.5", {"StoneRandomRange"});
    whenEmpty("3", {"AnimTime"});
}
DESCRIBE(ContributeOnWaveRecord) {
    FIELDS(battleid, wave, hprate);
}
DESCRIBE(ContributeOnRovivuRecord) {
    FIELDS(zombietype, zombiename, hatid, shieldid, hprate);
}
static const RegisterTable<ConfigBossAction> kConfigBossAction("ConfigBossAction");
static const RegisterTable<ConfigContributeOnWave> kConfigContributeOnWave("ConfigContributeOnWave");
static const RegisterTable<ConfigContributeOnRovivu> kConfigContributeOnRovivu("ConfigContributeOnRovivu");

// Rows that differ only in ActionStateId all fit, so the table's order decides which action comes
// back.
Shared<BossActionRecord> ConfigBossAction::GetRecord(int rovivuModel, int subId) const {
    return FirstWhere(
        [&](const Row& row) { return row.RovivuModel == rovivuModel && row.BossSubId == subId; });
}

Shared<BossActionRecord> ConfigBossAction::GetRecord(int rovivuModel, int subId, int actionStateId) const {
    return FirstWhere([&](const Row& row) {
        // The column is a float, so the number asked for is converted first: 2 finds 2.0, but a
        // row with 2.5 can't be reached this way.
        return row.RovivuModel == rovivuModel && row.BossSubId == subId &&
               row.ActionStateId == float(actionStateId);
    });
}

Shared<ContributeOnWaveRecord> ConfigContributeOnWave::GetConfigById(int battleid, int wave) const {
    return FirstWhere([&](const Row& row) { return row.battleid == battleid && row.wave == wave; });
}

// All three numbers must be equal, and 0 is no wildcard: a zombie with hat 3 and shield 0 needs a
// row with exactly those two, and a row for the bare zombie doesn't stand in.
Shared<ContributeOnRovivuRecord> ConfigContributeOnRovivu::GetConfigById(int zombieid, int hatid,
                                                                         int shieldid) const {
    return FirstWhere([&](const Row& row) {
        return row.zombietype == zombieid && row.hatid == hatid && row.shieldid == shieldid;
    });
}

}  // namespace QProject
