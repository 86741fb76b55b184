/*
 * Follows a battle from hits and deaths through its waves to the one result. Each death moves
 * counters, and these decide whether the wave ends, the next one starts or the battle is won;
 * challenges, escapes and targets have their own counters with the same ends. ShowGuiCooldown
 * leads from one wave to the next and starts the routine that brings the zombies. All wins and
 * losses pass TakeOutcome, which lets just the first one through, and then FinishBattle, which
 * shows and reports the result. Whoever adds a way to end the battle should go through WinMarked,
 * DoWin or Lose.
 */
#include <algorithm>
#include <limits>

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "battle/gifts/GiftRouteManager.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/MainUIEndMissionAnimation.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/TargetObject.h"
#include "battle/scene/objects/TeleportBlocker.h"
#include "battle/weapons/GunController.h"
#include "config/missions/ConfigBattle.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MainQuestHelper.h"
#include "data/MissionList.h"
#include "data/Segments.h"
#include "engine/base/Text.h"
#include "flow/battle/BattleReward.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "meta/shorttime/EventShortTimeBattleController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/rating/RatingController.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

bool IsOneOf(RovivuModel kind, std::initializer_list<RovivuModel> kinds) {
    return std::find(kinds.begin(), kinds.end(), kind) != kinds.end();
}

/// Bosses whose death alone decides that the boss is killed.
bool IsCountedBoss(RovivuModel kind) {
    using enum RovivuModel;
    return IsOneOf(kind, {Rocky, Troll, Butcher, Chief, BossSurgeon});
}

/// Their escorts come again and again.
bool KeepsEscorts(RovivuModel boss) {
    using enum RovivuModel;
    return IsOneOf(
        boss, {Rocky, Butcher, Chief, Sailor, Sailor2022, Chief2023, Rocky2022, GiantSnake, BossSurgeon});
}

void CountDown(Gameplay::KindCounts& counts, int kind) {
    // A kind without an entry is passed over instead of being added with -1.
    if (int* count = counts.find(kind)) *count -= 1;
}

/// A dead boss wins only seconds later, and what flies or burns by then must not lose the battle.
void SpareUntilWon(const Handle<PlayerController>& player) {
    constexpr float kLongest = 10;  // seconds
    if (player && !player->isDead()) player->Immortal(kLongest);
}

}  // namespace

// --- Hits and deaths --------------------------------------------------------------------------------------

void Gameplay::RovivuBeHit(const Handle<RovivuBase>& zombie, double damage) {
    if (!system->MissionTypeChallangeMode()) return;
    double* dealt = _trackDmgPerWave.find(zombie->rovivu_WaveInBattle);
    // Damage counts for the wave that the zombie belongs to, which needn't be the current one. An
    // entry set to -1 below is no longer raised, however many hits follow.
    if (dealt && *dealt >= 0) *dealt += damage;
    if (IsNextWaveDue()) {
        constexpr double kHasFired = -1;
        // Shut before anything else, so that another hit can't call for the same next wave while
        // the rest of this one is brought in.
        canSpawn_NextWave = false;
        if (dealt) *dealt = kHasFired;
        SpawnLivingRovivu_ImmediatelyCurrentWave(currWaveBattle);
        EndWaveNormal();
    }
    if (zombie->curTotalHP() <= 0) zombie->canLogDamage = false;
}

/// The wave is beaten so far that the next one needn't wait, unless the player has to walk first.
bool Gameplay::IsNextWaveDue() const {
    // The tables count waves from 1, currWaveBattle from 0. During the first wave the number is 1,
    // and a move of the player for wave 2 holds the next wave back.
    const int number = currWaveBattle + 1;
    const double health = _totalHpPerWave.get(number);
    // The check of the health also keeps the division below from dividing by zero.
    if (!canSpawn_NextWave || !hasBegun || HasOutcome() || IsLastWave() || health <= 0) return false;
    const float beaten = float(_trackDmgPerWave.get(number) / health);
    // The share has to be above the ratio, not just reach it: 1500 of 2000 is 0.75, which is
    // enough for a ratio of 0.7 but not for one of 0.75.
    if (beaten <= _toStartNextWaveRatio.get(_battleDif, 1)) return false;
    return playerMovingRecords.findIndex(
               [&](const Shared<PlayerMovingRecord>& move) { return move->Wave == number + 1; }) < 0;
}

// Does the counting for a death. In boss battles it only notes the kill, as the win is decided in
// RovivuDestroyed; elsewhere the last death of the total wins here.
void Gameplay::ReallyDead(const Handle<RovivuBase>& zombie) {
    zombie->isDeadAlready = true;
    if (IsCountedBoss(zombie->GetRovivuType())) isKilledBoss = true;
    if (UseChallenge || system->missiontype() == MissionType::Challenge)
        CountForChallenge(zombie->GetRovivuType());

    if (!zombie->MayDieAtOnce() && IsLastWave() && !HasOutcome()) SpareUntilWon(system->state.player);

    // Summoned zombies must not count as gone, or they would fill up a total that is meant for
    // others. It is a lambda so that the search runs only outside of boss battles.
    const auto isSummoned = [&] {
        const auto isIt = [&](const auto& entry) { return entry.value == zombie; };
        return std::any_of(zombiesSummoned.begin(), zombiesSummoned.end(), isIt);
    };
    // Before the last one ends the battle: what he drops is paid with the rest.
    if (EventShortTimeController::IsInSpecialSpace())
        EventShortTimeBattleController::Instance().HandleRovivuDead(zombie);
    if (IsBossMode()) {
        currRovivuAlive -= 1;
    } else if (!isSummoned() && !zombie->hasEscape) {  // who got away is counted
        CountAsGone(1);
        if (currentRovivuDestroyed >= totalRovivu) {
            WinMarked();
        } else if (const auto hud = MainUIEvent::instance(); hud && hud->endMissionAnim) {
            // Others are still to be killed, so the animation of the end must not stay in slow
            // motion.
            hud->endMissionAnim->isEndSlowMotion = false;
        }
        TellCompletedWave(*zombie);
    }
}

void Gameplay::CountForChallenge(RovivuModel killed) {
    int kills = 0;
    switch (challengeChecker.challengeType) {
        case ChallengeType::KillAnyRovivu:
        case ChallengeType::FindAndKill:
            kills = ++challengeChecker.KillRovivu;
            break;
        case ChallengeType::KillRovivuByType:
            // A kill of another kind leaves the method, so it neither counts nor reaches the test
            // of the target.
            if (killed != challengeChecker.killRovivuType) return;
            kills = ++challengeChecker.KillRovivuByType;
            break;
        default:
            return;
    }
    // With a target of 5 the fifth kill wins. Further kills may come here again, but WinMarked
    // lets them pass without effect once there is an outcome.
    if (challengeChecker.CountTarget <= float(kills)) DoWin();
}

void Gameplay::RovivuDead(const Handle<RovivuBase>& zombie) {
    // He may stand in the list of any player, so all of them are searched.
    for (auto& [player, attackers] : AttackingPlayerRovivu) attackers.remove(zombie);
    if (zombie->rovivuConfig) CountDown(liveRovivuCounts, zombie->rovivuConfig->rovivuType);
}

void Gameplay::RovivuDestroyed(const Handle<RovivuBase>& zombie) {
    // The number falls only if he really was in the list, so a second call for the same zombie
    // doesn't lower it again.
    if (onField.remove(zombie)) currRovivuActive -= 1;
    if (zombie->rovivuConfig) CountDown(activeRovivuCounts, zombie->rovivuConfig->rovivuType);
    if (IsBossMode()) {
        if (zombie->IsBoss()) isKilledBoss = true;
        // The dead boss isn't enough: as long as an escort is on the field the battle goes on, and
        // the last one to vanish wins it. This is why the test runs for every zombie and not just
        // for the boss.
        if (isKilledBoss && currRovivuActive < 1) WinMarked();
        ReplaceEscort(zombie);
        return;
    }
    const GPWave* wave = CurrentWave();
    if (!wave) return;
    const MissionType mode = system->missiontype();
    // Nobody of this wave is left to come and nobody is on the field. Otherwise, in the last wave
    // of a map mission, the total may be reached too, and that wins: with 5 waves this is from
    // index 4 on.
    if (wave->remainRovivu < 1 && currRovivuActive < 1) {
        EndWaveNormal();
    } else if ((mode == MissionType::Normal || mode == MissionType::EventShortTime) &&
               currWaveBattle >= numberWaveBattle - 1 && currentRovivuDestroyed >= totalRovivu) {
        WinMarked();
    }
}

/// Gets the next zombie for that place in the escort ready.
void Gameplay::ReplaceEscort(const Handle<RovivuBase>& zombie) {
    if (gamePlayWaves.empty()) return;
    const GPWave& wave = *gamePlayWaves.last();
    const bool keepsEscorts = wave.zombileBoss && KeepsEscorts(RovivuModel(wave.zombileBoss->rovivuType));
    // Raid and beacon battles replace their zombies whichever boss they have; other ones need a
    // boss from the list above in the last wave.
    if (!keepsEscorts && system->missiontype() != MissionType::RaidBoss && !system->IsBeaconMode()) return;
    for (const Shared<RovivuSpawned>& spawned : wave.rovivuList) {
        // The place is found by the zombie that held it. One who has no place in the list is not
        // replaced.
        if (spawned->rovivuBase != zombie) continue;
        TakeFromPool(*spawned, 1, nullptr, 0);
        // Marks the place as open again, now with the zombie just taken from the pool.
        spawned->hasCome = false;
        return;
    }
}

// --- From wave to wave ------------------------------------------------------------------------------------

void Gameplay::ShowGuiCooldown() {
    if (HasOutcome()) return;
    const MissionType mode = system->missiontype();
    // Ends by Win and not by WinMarked, so the mark for a win isn't set here.
    if (IsTimeUp()) return Win();
    if (timelogzombie == 0) timelogzombie = TimeScaleManager::ScaledTime() + kSecondsBetweenLogs;

    const bool isMapMission = mode == MissionType::Normal || mode == MissionType::EventShortTime;
    // These battles ask for their last wave each time. All others begin with 0 and then go on by
    // 1.
    if ((IsCentralBossMission() && !isMapMission) || system->state.SubMissionType == SubMissionType::Pylon) {
        IncreaseCurrentWave(numberWaveBattle - 1, true);
    } else if (hasBegun) {
        IncreaseCurrentWave(1, false);
    } else {
        IncreaseCurrentWave(0, true);
    }
    // Must stand before hasBegun is set, which makes the boxes come once, with the first wave.
    if (const int boxes = GiftBoxes(); boxes > 0 && !hasBegun) GiftRouteManager::Bring(boxes);
    hasBegun = true;

    // Indices start at 0, so with 3 waves the battle is over when the index reaches 3.
    if (currWaveBattle >= numberWaveBattle) {
        const bool hasNoGoal = mode == MissionType::Endless || mode == MissionType::AR;
        const bool countsKills = challengeChecker.challengeType == ChallengeType::KillRovivuAsMostAsPossible;
        // Endless and AR battles without a count of kills just end; the others are also marked as
        // won.
        hasNoGoal && !countsKills ? Win() : WinMarked();
        return;
    }
    // One routine for each group, so that every group waits for its own time.
    for (auto& [group, moves] : GetPlayerMovingStep(currWaveBattle)) start(MovePlayer(moves));
    EndGuiCooldown(currBattle->timeRelaxPerWave);
    if (const auto hud = MainUIEvent::instance()) hud->ActivePlayerBar(true);
}

/// "boxes:3"
int Gameplay::GiftBoxes() const {
    if (system->missiontype() != MissionType::Normal) return 0;
    int boxes = 0;
    for (const std::string& part : split(currBattle->gift, '|')) {
        const List<std::string> fields = split(part, ':');
        // Several entries add up, and other names are passed over: "boxes:3|coins:5|boxes:2" gives
        // 5. A number that can't be read adds 0.
        if (fields.first() == "boxes") boxes += parseOr(fields.last(), 0);
    }
    return boxes;
}

/// Modes that play against the clock.
bool Gameplay::IsTimeUp() const {
    switch (system->missiontype()) {
        case MissionType::RaidBoss_QV2:
            return RaidBossManager_QV2::raidBoss_TimeCountDown() <= 0;
        case MissionType::FarmMode:
            return FarmModeManager::farmMode_CountDownTime() <= 0;
        default:
            return false;
    }
}

// The list is taken by value because the routine goes on after the caller's map is gone. It must
// not be empty; GetPlayerMovingStep makes a group only when it has a move for it.
Routine Gameplay::MovePlayer(List<Shared<PlayerMovingRecord>> moves) {
    co_await seconds(moves.first()->time);
    // Looked up after the wait, since the player may have gone in the meantime.
    if (system->state.player) system->state.player->MoveToNewPosition(moves);
}

void Gameplay::EndGuiCooldown(float restTime) {
    // An earlier start that still waits is stopped first, or two of them would bring zombies at
    // once.
    waveStart.stop();
    waveStart = start(IsBossMode() ? StartWaveBoss(restTime) : StartWaveNormal(restTime));
    if (const auto hud = MainUIEvent::instance(); hud && system->IsBeaconMode()) hud->ShowBeaconBar(true);
    if (baseTeleport) baseTeleport->ActivePortal();
}

OrderedMap<int, List<Shared<PlayerMovingRecord>>> Gameplay::GetPlayerMovingStep(int wave) const {
    OrderedMap<int, List<Shared<PlayerMovingRecord>>> steps;
    for (const Shared<PlayerMovingRecord>& move : playerMovingRecords) {
        // The wave comes in counted from 0, the records count from 1: wave 0 takes those with Wave
        // 1. Within a group they keep the order of the records.
        if (move->Wave != wave + 1) continue;
        if (!steps.contains(move->Group)) steps.add(move->Group, {});
        steps.at(move->Group).add(move);
    }
    return steps;
}

// --- The end ----------------------------------------------------------------------------------------------

bool Gameplay::TakeOutcome(bool isWon) {
    // The first outcome stands. A win and a loss in the same moment can't both run FinishBattle,
    // as the later one gets false and leaves.
    if (HasOutcome()) return false;
    (isWon ? showwingame : Showlosegame) = true;
    return true;
}

void Gameplay::WinMarked() {
    // Asked here as well as in TakeOutcome, because otherwise a late win would mark a lost battle
    // as won before Win turns it away.
    if (HasOutcome()) return;
    system->SetIsWin(true);
    Win();
}

void Gameplay::DoWin() {
    StopAllSpawnRovivuCoroutine();
    WinMarked();
}

void Gameplay::Win() {
    if (!TakeOutcome(true)) return;
    if (UseChallenge && challengeChecker.challengeType != ChallengeType::ClearTheMap) {
        Happening::Tell(HappeningKind::Goal, enumName(challengeChecker.challengeType));
    }
    RatingController::Instance()->CounterWinMission += 1;
    FinishBattle(true);
}

void Gameplay::Lose(const std::string& reason) {
    if (!TakeOutcome(false)) return;
    // Set before FinishBattle, which brings up the result.
    BattleReward::reasonOfLoss() = reason;
    const Handle<PlayerController> player = system->state.player;
    const bool isDead = player && player->isDead();
    if (isDead) player->CameraLose();
    const Handle<RovivuBase> boss = system->boss();
    if (boss && (isDead || system->missiontype() == MissionType::RaidBoss)) boss->DestroyAllStones();
    FinishBattle(false);
}

void Gameplay::FinishBattle(bool isWon) {
    SystemState& state = system->state;
    const int battle = currBattle->battleInfoID;
    state.battleDuration = TimeScaleManager::ScaledTime() - state.battleStart;
    GuiManager::Show(GuiManager::Instance()->uiResultControl);
    if (system->MissionTypeChallangeMode()) {
        // Takes the number after a loss too, whatever its name says.
        system->features.crtPassedMissionId = battle;
        isWon ? system->missions.CheckToShowRatingPopup(battle)
              : MainQuestHelper::Instance().PushMissionFail(battle);
    }
    system->missions.UpdateBattleResultForPromoTrigger(currBattle->missionID, isWon);
    system->segments.SetInfoFCP(system->missiontype(), battle, isWon);
    // Sent last, so that listeners find the duration and the results already noted.
    QSystem::Events().HandleEvent(BattleEvent(BattleEvent::BattleState::End));
}

// --- Challenges -------------------------------------------------------------------------------------------

void Gameplay::UpdateChallengeObjective() {
    const Handle<PlayerController> player = system->state.player;
    float& secondsLeft = challengeChecker.SurviveTime;
    // The clock stands still once the player is dead. As it must be above 0 to run, it crosses 0 a
    // single time and wins once.
    if (challengeChecker.challengeType == ChallengeType::Survive && player && !player->isDead() &&
        secondsLeft > 0) {
        secondsLeft -= TimeScaleManager::ScaleDeltaTime();
        if (secondsLeft <= 0) {
            PauseAllRovivu();
            DoWin();
        }
    }
    LoseByEscapes();
}

void Gameplay::RovivuEscape() {
    CountAsGone(1);
    // Holds how many may still get away: from 3, the third escape brings it to 0 and loses the
    // battle.
    if (CountsEscapes()) challengeChecker.failedParam -= 1;
    LoseByEscapes();  // before the battle is won because nobody is left
}

void Gameplay::LoseByEscapes() {
    // The check for an outcome keeps a battle that is already won from being marked as lost below.
    if (!CountsEscapes() || challengeChecker.failedParam > 0 || HasOutcome()) return;
    StopAllSpawnRovivuCoroutine();
    system->SetIsWin(false);
    Lose("Too many got away.");
}

bool Gameplay::CountsEscapes() const {
    return challengeChecker.failedCondition == ChallengeFailedCondtion::RovivuEscape;
}

// --- Shooting at targets ----------------------------------------------------------------------------------

void Gameplay::UpdateSpawnTargetObject() {
    for (const Handle<TargetObject>& targetObject : targetObjects) {
        if (!targetObject || targetObject->status != TargetObject::ObjectState::InActive) continue;
        targetObject->startfrom -= TimeScaleManager::ScaleDeltaTime();
        if (targetObject->startfrom <= 0) targetObject->Active();
    }
}

void Gameplay::CallActiveObjectImmediately() {
    for (const Handle<TargetObject>& targetObject : targetObjects) {
        const bool isWaiting = targetObject && targetObject->status == TargetObject::ObjectState::InActive;
        // Takes just those whose time is exactly 0; the others wait for UpdateSpawnTargetObject to
        // count them down.
        if (isWaiting && targetObject->startfrom == 0) targetObject->Active();
    }
}

void Gameplay::CheckSpawnNextObject() {
    constexpr float kLongestPause = 2;
    float next = std::numeric_limits<float>::max();
    bool isPending = false;
    for (const Handle<TargetObject>& targetObject : targetObjects) {
        if (!targetObject) continue;
        // As long as one target is on show, nothing is moved forward and nothing is won.
        if (targetObject->IsOnShow()) return;
        if (targetObject->status != TargetObject::ObjectState::InActive) continue;
        isPending = true;
        next = std::min(next, targetObject->startfrom);
    }
    // None is shown and none is waiting, so all targets are through.
    if (!isPending) return WinMarked();
    for (const Handle<TargetObject>& targetObject : targetObjects) {
        const bool isWaiting = targetObject && targetObject->status == TargetObject::ObjectState::InActive;
        // All waiting targets move by the same time, which keeps the gaps between them: waits of 5
        // and 8 seconds become 2 and 5. If the next one is due within 2 seconds, nothing changes.
        if (isWaiting) targetObject->startfrom -= std::max(next - kLongestPause, 0.0f);
    }
}

void Gameplay::DisableAllObject() {
    // Goes through a copy, so the loop holds even if hiding a target changes the list.
    for (const Handle<TargetObject>& targetObject : List(targetObjects)) {
        if (targetObject) targetObject->ForceHide();
    }
}

// --- The last shot ----------------------------------------------------------------------------------------

bool Gameplay::ShouldActionLastShotSniper(int zombiedeadcount, const List<Handle<RovivuBase>>& listzombiedead,
                                          const Vector3& hitPoint) {
    constexpr float kNearestShot = 15;
    const Handle<PlayerController> player = system->state.player;
    if (!player || !player->gun || !player->gun->IsSniperGun()) return false;
    if ((hitPoint - player->object().position()).length() < kNearestShot) return false;
    if (challengeChecker.challengeType != ChallengeType::KillRovivuByType) {
        // Asked before the victims of this shot are counted, so they are added here: 18 gone and 2
        // hit make the last shot of 20.
        return zombiedeadcount + currentRovivuDestroyed >= totalRovivu;
    }
    // A copy, as this only looks ahead and the real count is raised in CountForChallenge. With a
    // target of 5 and 3 kills so far, two victims of the right kind are enough; victims of other
    // kinds don't help.
    int kills = challengeChecker.KillRovivuByType;
    for (const Handle<RovivuBase>& zombie : listzombiedead) {
        if (zombie && zombie->GetRovivuType() == challengeChecker.killRovivuType) ++kills;
    }
    return challengeChecker.CountTarget <= float(kills);
}

}  // namespace QProject
