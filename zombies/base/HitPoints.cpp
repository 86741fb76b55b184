/*
 * Turns a zombie's table row and the kind of mission into hit points for the whole body, the head
 * and the limbs, and reports changes of the total. BaseInit calls SetupRovivuHP after it has set
 * armor and bias, and the result goes through SetCurTotalHP. That setter feeds the damage log and
 * the boss bar, while UpdateListHpShow queues fractions that frame shows later.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/weapons/GunSystem.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Measures.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

void RovivuBase::SetCurTotalHP(double value) {
    // The last total that was not negative is kept for comparison, and damage is cut off at zero:
    // a fall from 30 to -50 is reported as 30.
    if (_curTotalHP >= 0) oldCurTotalHp = _curTotalHP;
    _curTotalHP = value;
    if (value < oldCurTotalHp && canLogDamage) {
        if (const Handle<Gameplay> battle = Gameplay::instance()) {
            battle->RovivuBeHit(this, oldCurTotalHp - std::max(value, 0.0));
        }
    }
    if (!IsInitialized() || !(IsBossType() || (HasBossBar() && isStartedAction))) return;
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->UpdateBossHeathBar(this, false);
}

bool RovivuBase::HasBossBar() const {
    using enum RovivuModel;
    constexpr std::array kOlderBosses = {Rocky,      Troll,  Butcher,       Chief,         Queen,
                                         GiantSnake, Sailor, RockyRaidboss, ChiefRaidboss, RipperBoss};
    return IsBossType() || std::ranges::count(kOlderBosses, ROVIVU_TYPE()) > 0;
}

bool RovivuBase::isDeadHeadShot() const {
    return _curTotalHP > 0 && curHeadHP <= 0 && curBodyHP > 0 && numOfDeadPart < 3;
}

Handle<SceneObject> RovivuBase::GetHpObject() {
    return object();
}

/// Head and limbs get as much as the whole zombie; a body alone never kills.
void RovivuBase::FillHP(double value) {
    curHeadHP = value;
    curBodyHP = kUnlimited;
    for (LimbHP* limb : {&curLArmHP, &curRArmHP, &curLLegHP, &curRLegHP}) *limb = value;
}

void RovivuBase::SetupRovivuHP() {
    canLogDamage = false;  // the last life's rest is no damage
    const RovivuRecord& row = *rovivuConfig;
    switch (const MissionType mission = QSystem::instance()->missiontype()) {
        case MissionType::RaidBoss: {
            const Handle<Gameplay> battle = Gameplay::instance();
            totalHP = IsBoss() || IsRaidbossBossWalk() ? RaidBossController::GetHPBossRaidBossMode()
                                                       : RaidBossController::GetRovivuRaidBossHP(
                                                             rovivuID, battle ? battle->currWaveBattle : -1);
            FillHP(totalHP);
            break;
        }
        case MissionType::RaidBoss_QV2: {
            const double bias = ConfigManager::instance().configRaidBossHPScale()->GetBiasHP(
                RaidBossManager_QV2::bossMilestone_inBattle());
            totalHP = bias * row.totalHP * biashealth;
            FillHP(totalHP);
            // BaseInit has already filled these three without the milestone's bias, so they are
            // overwritten here for bosses and keep the plain values for others.
            if (!IsBoss()) break;
            armor = bias * row.armor * biashealth;
            speedRegenArmor = bias * row.speedRegenArmor * biashealth;
            rightAimBoss = bias * row.rightAimBoss;
            if (protector) protector->SetMaxArmor(armor);
            break;
        }
        case MissionType::FarmMode: {
            const Shared<BattleConfig> battle = FarmModeManager::GetCurBattleConfig();
            // The row's total works as a factor on the gun's power here, and biashealth plays no
            // part: power 200 and a row value of 5 give 1000 before the mode's scale.
            totalHP = GunSystem::Instance()->GetGunPower(battle->suggestGunLevel) * row.totalHP *
                      FarmModeManager::FARMMODE_ROVIVUHP_SCALE;
            FillHP(totalHP);
            break;
        }
        default:
            // A total of zero or less becomes unlimited, except in side missions, where it is
            // rounded up and is at least 1, so 12.2 becomes 13.
            totalHP = biashealth * row.totalHP;
            if (mission == MissionType::SideMission) totalHP = std::max(std::ceil(totalHP), 1.0);
            if (totalHP <= 0) totalHP = kUnlimited;
            FillHP(kUnlimited);
            if (!row.canBeCutOff) break;
            FillHP(totalHP * BodyPartHP_Proportion);
            curHeadHP = totalHP * HeadHP_Proportion;
    }
    // Comes after the switch, so a kind's own value replaces the mission's total and also the
    // shares for head and limbs.
    if (const std::optional<double> own = OwnHP()) {
        totalHP = *own;
        FillHP(totalHP);
    }
    // Zero would read as a part already lost, so it is replaced by unlimited.
    if (curHeadHP <= 0) curHeadHP = kUnlimited;
    for (LimbHP* limb : {&curLArmHP, &curRArmHP, &curLLegHP, &curRLegHP}) {
        if (limb->hp <= 0) *limb = kUnlimited;
        limb->old = limb->hp;
    }
    oldCurHeadHp = curHeadHP;
    oldCurBodyHp = curBodyHP;
    SetCurTotalHP(totalHP);
    // The setter took the last life's rest as the old value, so it is corrected before logging is
    // switched on again.
    oldCurTotalHp = totalHP;
    canLogDamage = true;
}

void RovivuBase::UpdateListHpShow() {
    const PosShowHP now = {std::max(0.0f, float(_curTotalHP / totalHP)), ShowHPType::Total};
    const bool isLast = now.value <= 0;
    // Zero is queued once; other repeated fractions are kept. With 250 of 1000 left the entry is
    // 0.25, and an overkill counts as 0.
    if (isLast && std::ranges::find(listHpShow, now) != listHpShow.end()) return;
    listHpShow.add(now);
}

void RovivuBase::ThrowRovivuPartHitEvent(const Handle<RovivuPartDetectOnHit>& part, double hitDamage) {
    OnRovivuPartHit.raise(part, hitDamage);
}

}  // namespace QProject
