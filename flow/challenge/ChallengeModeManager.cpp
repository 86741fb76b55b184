/*
 * Keeps the counts behind the challenge mode and derives damage, recommendations and grace from
 * them. CountWin feeds two counters, one that raises the recommended start and one that ends the
 * grace after losses; CountGunWin counts separately for the strongest gun. Losses come in through
 * the inherited map and are only read here. The grace of each gun lives in PlayerPrefs, apart from
 * the other counts, and is cleared after a long pause.
 */
#include "flow/challenge/ChallengeModeManager.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigWeapon.h"
#include "data/PlayerPrefs.h"
#include "data/weapons/GunOrder.h"
#include "engine/base/Format.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "flow/challenge/ChallengeSwitches.h"

namespace QProject {

ChallengeModeManager& ChallengeModeManager::instance() {
    return sessionState<ChallengeModeManager>();
}

double ChallengeModeManager::GetGunScaleDmg(double source) {
    // Outside the V3 test or a challenge mission the damage passes unchanged.
    if (!ChallengeSwitches::Get().IsABTestChallengeModeV3 || !QSystem::instance()->MissionTypeChallangeMode())
        return source;
    if (UseLoseGracePeriodMulDmg) {
        const Handle<Gameplay> field = Gameplay::instance();
        // The factor is added to the plain damage: 4 losses give 4 - 2 = 2, so 100 becomes 300.
        // Without a running battle the losses of mission 0 are looked up.
        return (GetMulDmgLoseGrace(field && field->currBattle ? field->currBattle->battleInfoID : 0) + 1) *
               source;
    }
    // Reached only without the grace's flag, so the two never combine. The constant is the part
    // taken away: 100 becomes about 30.
    return UseForceUpgradeReduceDmg ? source * (1 - ForceUpgradeReduceDmgMul) : source;
}

int ChallengeModeManager::GetReward(const BattleConfig& battle) {
    return battle.gamemoney;
}

Shared<UpgradeWeaponRecord> ChallengeModeManager::GetStrongestGunCMV3() {
    return QSystem::instance()->gunOrder.GetStrongestGunInventory();
}

// --- Wins -------------------------------------------------------------------------------------------------

void ChallengeModeManager::CountWin() {
    if (!QSystem::instance()->MissionTypeChallangeMode()) return;
    // Both counters must go up before the checks, so that this very win can complete a step.
    ++_countWin;
    ++_starIncreaseCount;
    CheckIfCooldownLoseGrace();
    CheckIfIncreaseStart();
}

void ChallengeModeManager::CheckIfIncreaseStart() {
    constexpr int kHighestStart = 10;
    if (_starIncreaseCount < NumGameWinIncreaseStar) return;
    // Starting over makes each step cost five new wins, also once the recommendation has reached
    // its cap of 10.
    _starIncreaseCount = 0;
    CurrentStartRecommend = std::min(CurrentStartRecommend + 1, kHighestStart);
}

void ChallengeModeManager::CountGunWin() {
    // The win is booked under CurrentStrongestGunId, which therefore has to be set before;
    // otherwise it lands under kNoGun.
    if (QSystem::instance()->MissionTypeChallangeMode())
        _countGunWin.set(CurrentStrongestGunId, _countGunWin.get(CurrentStrongestGunId) + 1);
}

bool ChallengeModeManager::IncreaseFlagFromConfig() const {
    return _countGunWin.get(CurrentStrongestGunId) >= NumGameWinIncreaseGunRecommend;
}

std::pair<bool, int> ChallengeModeManager::CheckIfIncreaseGunRecommend() {
    // This only answers and moves nothing: the caller has to take over the new gun and its shop
    // index. The second value is kNoGun whenever the first is false.
    if (!IncreaseFlagFromConfig()) return {false, kNoGun};
    const int next = QSystem::instance()->gunOrder.GetGunIdFromIndexInShop(CurrentRecommendGunShopIndex + 1);
    // There may be no next gun in the shop's order, or it may be the one already recommended.
    if (next == kNoGun || next == CurrentRecommendGunId) return {false, kNoGun};
    return {true, next};
}

// --- The grace after losses -------------------------------------------------------------------------------

void ChallengeModeManager::CheckIfCooldownLoseGrace() {
    // The third win ends the grace: the time is noted in memory and in the store, and the cooldown
    // flag goes up.
    if (_countWin < MaxNumGameBuffLoseGrace) return;
    _tickStartCooldown = clock().now().ticks();
    Stored<std::int64_t>("pref_lastTimeBuffLoseGrace").Set(_tickStartCooldown);
    LoseGracePeriodOn = false;
    LoseGracePeriodCooldown = true;
}

void ChallengeModeManager::CheckIfTriggerLoseGrace(int missionId) {
    // With the cooldown flag set no new grace begins, however many losses there are.
    if (!LoseGracePeriodCooldown && LoseGraceRule1(missionId) && LoseGraceRule2()) LoseGracePeriodOn = true;
}

bool ChallengeModeManager::LoseGraceRule1(int missionId) const {
    return _countLoseMission.get(missionId) >= MinNumTriggerLoseGrace;
}

bool ChallengeModeManager::LoseGraceRule2() const {
    // A start of 0 means that no grace has ended yet, so there is nothing to wait for.
    return _tickStartCooldown == 0 || clock().now().ticks() - _tickStartCooldown >= Span::kPerDay;
}

bool ChallengeModeManager::IfUseLoseGrace() const {
    return LoseGracePeriodOn && QSystem::instance()->MissionTypeChallangeMode() &&
           _countWin <= MaxNumGameBuffLoseGrace;
}

/// The loss that brings the grace counts as 1.
float ChallengeModeManager::GetMulDmgLoseGrace(int missionId) {
    // The first call fixes the factor, and later calls get it back whatever mission they name.
    // With 3 losses it is 3 - 2 = 1; with 2 or fewer, max keeps it at 0.
    if (!_gunScaleDmg)
        _gunScaleDmg = float(std::max(_countLoseMission.get(missionId) - (MinNumTriggerLoseGrace - 1), 0));
    return *_gunScaleDmg;
}

// --- The grace of each gun --------------------------------------------------------------------------------

std::string ChallengeModeManager::GracePeriodStr(int gunId) {
    return format("graceperiod_{0}", gunId);
}

void ChallengeModeManager::SetGracePeriod(int gunId, int value) {
    PlayerPrefs::SetInt(GracePeriodStr(gunId), value);
}

void ChallengeModeManager::SetIncreaseGracePeriod(int gunId) {
    // A gun without an entry counts as 0, so its first increase stores 1.
    SetGracePeriod(gunId, PlayerPrefs::GetInt(GracePeriodStr(gunId), 0) + 1);
}

void ChallengeModeManager::ResetGracePeriodPerGun() {
    // Writes a 0 for each gun in the config instead of removing keys; an entry of a gun no longer
    // in the config would stay.
    for (const Shared<ItemConfig>& gun : Tables().configItem()->GetAllConfig())
        SetGracePeriod(gun->idItem, 0);
}

void ChallengeModeManager::SetLastTimePlayChallgenMode() {
    Stored<std::int64_t>(LastTimePlayChallengeStr).Set(clock().now().ticks());
}

void ChallengeModeManager::CheckIfResetChallengeModeGracePeriod() {
    constexpr int kDays = 29;
    const std::int64_t last = Stored<std::int64_t>(LastTimePlayChallengeStr);
    // A stored time of 0 means the mode was never played, which would otherwise look like an
    // immense pause. Call this before SetLastTimePlayChallgenMode, which would make the pause
    // vanish.
    if (last != 0 && Span(clock().now().ticks() - last).days() >= kDays) ResetGracePeriodPerGun();
}

}  // namespace QProject
