/*
 * Names the fields of the bosses' action data for the engine's object descriptions: first the
 * items, then the assets that hold them in `Actions`.
 */
#include "zombies/bosses/phased/BossActionData.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(BatQueen2024ActionPhaseItem) {
    FIELDS(PhaseHp, ActionPhases, ActiveReplicaHPThreshold);
}
DESCRIBE(Chief2023ActionPhaseItem) {
    FIELDS(PhaseHp, ActionPhases);
}
DESCRIBE(Rocky2022ActionPhaseItem) {
    FIELDS(PhaseHp, ActionPhases);
}
// The ripper's thresholds each carry their phase, where the others list bare numbers, so they need
// a description too.
DESCRIBE(PhaseHP) {
    FIELDS(Phase, HpThreshold);
}
DESCRIBE(RipperBoss2023ActionPhaseItem) {
    FIELDS(PhaseHp, ActionPhases);
}
DESCRIBE(Sailor2022AttackPhase) {
    FIELDS(PhaseHp, ActionPhases, BeforeRageActions, AfterRageActions);
}
DESCRIBE(BatQueen2024ActionData, DataAsset) {
    FIELDS(Actions);
}
DESCRIBE(Chief2023ActionData, DataAsset) {
    FIELDS(Actions);
}
DESCRIBE(Rocky2022ActionData, DataAsset) {
    FIELDS(Actions);
}
DESCRIBE(RipperBoss2023ActionData, DataAsset) {
    FIELDS(Actions);
}
DESCRIBE(Sailor2022ActionData, DataAsset) {
    FIELDS(Actions);
}

}  // namespace QProject
