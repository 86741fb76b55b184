/*
 * Makes a heavy zombie flinch at a few set shares of its hit points instead of at every hit. Init
 * refills the list of marks for each life, and CheckStateManagerBehit uses them up.
 */
#include "zombies/kinds/humanoids/RovivuBrute.h"

#include "core/definitions/QAnimParam.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"

namespace QProject {

void RovivuBrute::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    RovivuSpecialNew::Init(zombieid, biasHealth, egg, wave);
    beHitMarkAvailable = beHitMarkBaseOnHPRate;
}

/// Everybody makes way for it.
void RovivuBrute::SetAgentPriority(int /*val*/) {
    NewAgent->priority = IsTargetReached(false) ? 1 : 2;
}

void RovivuBrute::SetAgentSpeed() {
    SetAgentSpeedFor(!WayPointPath);
}

// With marks 0.7 and 0.4 and health at 0.3, the search from the end spends 0.4 now and 0.7 in the
// next call. Each call spends at most one, and a share equal to a mark doesn't count as below it.
void RovivuBrute::CheckStateManagerBehit(const List<RovivuPart>& /*beHitPart*/) {
    _beHitPart.clear();
    for (int mark = beHitMarkAvailable.size() - 1; mark >= 0; --mark) {
        if (beHitMarkAvailable[mark] <= curTotalHP() / totalHP) continue;
        beHitMarkAvailable.removeAt(mark);
        return animator->setBool(QAnimParam::IsBehit, true);
    }
}

void RovivuBrute::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (!isDeadAlready) DieAnimated(part, skill, strength, skillType);
}

DESCRIBE(RovivuBrute, RovivuSpecialNew) {
    FIELDS(beHitMarkBaseOnHPRate);
}

}  // namespace QProject
