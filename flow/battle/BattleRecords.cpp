/*
 * Books the end of a battle into the player's progress, the daily quests, the pass banners and the
 * win and loss streaks. Write gathers what the helpers share into one Ended and passes it from
 * step to step, so they work on the same live objects. Losses that count as failures are booked
 * first, for every mode; a RaidBoss battle then adds its quest and stops. The counters on Gameplay
 * are cleared at the very end, since the steps before still read them.
 */
#include "flow/battle/BattleRecords.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "config/missions/ConfigBattle.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "flow/battle/ControlResult.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/banners/BattlePassBannerManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/FirebaseManager.h"
#include "tools/FastPlay.h"
#include "tools/TestLevelDesignUGUI.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

/// A battle as it has just ended.
struct Ended {
    // These are references into the living system, so a helper that gets a const Ended can still
    // change the player's data through them. An Ended must not outlive the call that made it.
    QSystem& system;
    UserData& user;
    FeatureState& counts;
    const BattleConfig& battle;
    MissionType mode;
    bool isWon;

    // Story missions and those of the short event are treated alike for the last status, the
    // highest mission won, the mission quest and the test log.
    bool IsMission() const { return mode == MissionType::Normal || mode == MissionType::EventShortTime; }
};

void Count(DailyQuestType quest, int amount = 1) {
    DailyQuestManager::Counter(quest, amount);
}

// The list holds battles that were lost and not won since. Losing battle 7 twice enters it once;
// the next win takes it out and counts nothing. A win that finds no entry counts as a first try.
void NoteFirstTry(const Ended& ended) {
    List<int>& lostAtFirst = ended.user.listMissionIdTrackFistTryWin;
    const int battle = ended.battle.battleInfoID;
    if (!ended.isWon) {
        if (!lostAtFirst.contains(battle)) lostAtFirst.add(battle);
    } else if (!lostAtFirst.remove(battle)) {
        ended.user.firstTryWin += 1;
        PassSystem::TrackingPlayerFirstTryWin();
    }
}

/// After some battles of a kind the map shows the banner of a pass that goes with it.
void CountForBanners(MissionType mode) {
    if (mode == MissionType::Normal) BattlePassBannerManager::CountMission(EventID::BATTLEPASS_DAILY);
    if (mode == MissionType::Extreme) BattlePassBannerManager::CountMission(EventID::BATTLEPASS_EXTREME);
    if (mode == MissionType::RaidBoss_QV2)
        BattlePassBannerManager::CountMission(EventID::BATTLEPASS_RAIDBOSS);
}

/// Counted for every battle that was played to its end, won or lost.
void CountDifficulty(const Ended& ended) {
    using enum DailyQuestType;
    // The order is that of the difficulties, which start at 1: difficulty 3 takes entry 2,
    // WinHard. Numbers outside 1 to 5 count for no quest, and the check keeps them from reading
    // past the table.
    static constexpr DailyQuestType kQuests[] = {WinEasy, WinNormal, WinHard, WinHell, WinNightmare};
    const int difficulty = ended.battle.difficultInfo;
    if (difficulty >= 1 && difficulty <= int(std::size(kQuests))) Count(kQuests[difficulty - 1]);
}

void WriteWin(const Ended& ended) {
    constexpr int kCheckPoints = 3;
    auto& [system, user, counts, row, mode, isWon] = ended;
    const int battle = row.battleInfoID;
    if (QSystem::IsFirebaseABTesting_NewTutorial() && mode == MissionType::Normal && battle <= kCheckPoints)
        system.SaveTutorialCheckPoint(battle);
    const bool isBoss = row.bossID != 0;
    user.losingStack = 0;
    counts.backupLastWinMission = battle;
    if (system.state.player) system.state.player->IncreaseFtueGame();
    // A replay of an earlier mission can't move this index back.
    user.curIndexMission = std::max(user.curIndexMission, FastPlay::misID());
    if (mode != MissionType::EventShortTime) {  // its missions have numbers of their own
        // In Extreme only a higher battle replaces the number: after 9, a win in 5 leaves 9. In
        // the other modes that get here the battle just won is taken, even if it is lower.
        user.lastHighestWinMission =
            mode == MissionType::Extreme ? std::max(user.lastHighestWinMission, battle) : battle;
    }
    if (mode != MissionType::Extreme) system.missions.RemoveMissionById(battle);
    counts.lastMainMissionStatus = "WIN";
    if (isBoss && EventShortTimeController::IsInSpecialSpace()) user.EST_NumOfBossKill += 1;

    Count(DailyQuestType::WinBattle);
    // A raid boss of this mode doesn't count as a killed boss, neither for the wheel nor for the
    // daily quest.
    if (isBoss && mode != MissionType::RaidBoss_QV2) {
        ELOWheelOfFortuneController::Counter(DailyQuestType::KillBoss);
        Count(DailyQuestType::KillBoss);
    }
    counts.consWin = counts.consWin + 1;
    // The quest gets the length of the streak, this win included, and not 1: the third win in a
    // row passes 3. The increment therefore has to come first.
    Count(DailyQuestType::ContinuousWin, counts.consWin);
    if (ControlResult::headshotCount() == 0) Count(DailyQuestType::WinWithoutHeadshot);
    if (!DailyQuestManager::BattleShots().BoughtBullets) Count(DailyQuestType::NotBuyBullet);
    const Handle<PlayerController> player = system.state.player;
    const bool isUnhurt = player && player->curHP() >= player->maxHP();
    // One win with health missing, or with no player left in the state, sets this streak back to
    // 0, while consWin goes on.
    counts.consWinFullHP = isUnhurt ? counts.consWinFullHP + 1 : 0;
    const Handle<Gameplay> field = Gameplay::instance();
    // This goes by the count kept on Gameplay and not by the health left, so it is a separate test
    // from the one above. Write zeroes that count later.
    if (field && field->CountPlayerBehit == 0) Count(DailyQuestType::NotLostHealth);
}

// Runs for every battle not won that gets this far, also in modes where CanFail is false. Both win
// streaks end here; the three loss counts rise together but are separate fields, so each can be
// reset by itself.
void WriteLoss(const Ended& ended) {
    ended.user.losingStack += 1;
    if (ended.IsMission()) ended.counts.lastMainMissionStatus = "LOSE";
    ended.counts.countLose += 1;
    ended.counts.countLoseToSale += 1;
    ended.counts.countLoseToAd += 1;
    ended.counts.consWin = 0;
    ended.counts.consWinFullHP = 0;
}

/// For the test that plays missions by itself.
void WriteTest(const Ended& ended) {
    if (!TestLevelDesignUGUI::IsRunning()) return;
    TestLevelDesignLogData& log = TestLevelDesignUGUI::Instance().curdata;
    log.playerpower = GunSystem::Instance()->GetFirePowerUI();
    log.accuracy_rate = ControlResult::Accuracy();
    log.headshot_rate = ControlResult::HeadshotRate();
    const Handle<Gameplay> field = Gameplay::instance();
    // The power and the two rates above are logged for any mode; the rest needs the battle's scene
    // and a mission.
    if (!field || !ended.IsMission()) return;
    log.status = ended.isWon ? TestLevelDesignLogData::Win : TestLevelDesignLogData::Lose;
    log.totalzombie = field->totalRovivu;
    log.killzombie = ControlResult::rovivuKilled();
    if (ended.system.state.player) log.HPRemain = int(ended.system.state.player->curHP());
    // The zombies on the screen and those attacking are logged only for a loss, to show what the
    // player fell to.
    if (ended.isWon) return;
    log.logzombiewhendead = ended.system.RovivuPool()->GetRovivuOnScreen();
    log.logzombienearwhendead = ended.system.RovivuPool()->GetRovivuAttackPlayer();
}

}  // namespace

bool BattleRecords::CanFail(MissionType mode) {
    return mode != MissionType::Endless && mode != MissionType::AR &&
           mode != MissionType::CrossbowEventTrialRovivu;
}

void BattleRecords::Write(const BattleConfig& battle, bool isWon) {
    QSystem& system = *QSystem::instance();
    const Ended ended{system, system.userData, system.features, battle, system.missiontype(), isWon};
    const int id = battle.battleInfoID;
    UserData& user = ended.user;
    // A battle that ends without a win in a mode that can't fail is no failure, yet isWon stays
    // false for the steps below.
    const bool hasFailed = !isWon && CanFail(ended.mode);
    ended.counts.playingFailed += hasFailed;
    // Failures in a row: two give 2, and the next battle that isn't one, be it a win or an Endless
    // run, sets it back to 0.
    user.angerTriggerLossCount = hasFailed ? user.angerTriggerLossCount + 1 : 0;
    // Leaves after the failure counts above and before everything else, so this mode touches no
    // streak, banner or mission record.
    if (ended.mode == MissionType::RaidBoss) return Count(DailyQuestType::PlayRaidboss);

    Wrenkit::Vendors::FirebaseManager::LogMissionCompleted(toText(id), ended.mode);
    // The function returns a reference that is written to. With 12 stored, a win in 5 keeps 12.
    if (ended.IsMission() && isWon) user.HighestMissionWonId() = std::max(user.HighestMissionWonId(), id);
    if (ended.mode == MissionType::Normal) {
        NoteFirstTry(ended);
        user.TrackDoneMission(id, isWon, GunSystem::Instance()->GetFirePowerUI());
        user.TrackMissionDone(id, isWon);
    }
    ended.counts.idGunRecommand = battle.suggestGun;
    // Needs the token's id, so it stands before the token is undone. The offer comes only without
    // a failure; the token is undone either way.
    if (!hasFailed && ended.counts.GunTokenId != 0) ended.counts.ShowLegacySpinOffer = true;
    if (ended.counts.GunTokenId != 0) system.guns.UndoGunToken();
    system.missions.UpdateBattleResultForUpgradeGunSuggestion();

    QuestManager::CheckResetIfNotCompleted(QuestType::ReloadInOneMission);
    CountDifficulty(ended);
    isWon ? WriteWin(ended) : WriteLoss(ended);
    if (ended.IsMission()) Count(DailyQuestType::PlayMission);
    CountForBanners(ended.mode);
    WriteTest(ended);
    if (const Handle<Gameplay> field = Gameplay::instance()) {
        // WriteWin reads CountPlayerBehit, so clearing it any earlier would make every win look
        // like one without a hit.
        field->CountZBDeadAtOneReload = field->CountPlayerBehit = 0;
    }
}

}  // namespace QProject
