/*
 * Ends a battle: settles what it changed, stops the field, shows the result and leads back to the
 * map. ShowMe is the entry; it runs Settle and StopBattle at once and then starts Play, which goes
 * through the outcome, the statistics and the reward step by step. Settle fills reward, lost and
 * scores, and the screen afterwards only reads them. The way out runs from OnCloseClick through a
 * new card and a gift box, if there are any, to Close, which resets the counters and switches the
 * game state. Flags make sure that ShowMe, the video reward and Close take effect once.
 */
#include "flow/battle/ControlResult.h"

#include <algorithm>
#include <limits>

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/Shown.h"
#include "battle/hud/feedback/Combo.h"
#include "battle/hud/feedback/MainUIEndMissionAnimation.h"
#include "battle/hud/feedback/PlayerBehit.h"
#include "battle/hud/feedback/ShowDamageController.h"
#include "battle/hud/feedback/ShowTokenDropController.h"
#include "battle/hud/screens/HijackDetail.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/TargetObject.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/definitions/VirtualCurrency.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SystemState.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/SuggestedPower.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/weapons/Armour.h"
#include "data/weapons/DamageLog.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/BattleRecords.h"
#include "flow/battle/BattleReport.h"
#include "flow/battle/BattleTexts.h"
#include "flow/battle/EventScores.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/battle/ReviveUI.h"
#include "flow/battle/RewardEndBattleUI.h"
#include "flow/battle/extras/EndBattleItemAlignment.h"
#include "flow/map/ControlMapView.h"
#include "meta/cards/CardSystemController.h"
#include "meta/events/BuyArrowUI.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/BoxItemData.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/piggy/PiggyBankEndBattle.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/shorttime/EventShortTimeBattleController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/NetworkInfos.h"
#include "services/ads/AdsController.h"
#include "services/ads/native/NativeAdsDisplayObject.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "services/platform/GPGSManager.h"
#include "tools/TestLevelDesignUGUI.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

namespace {

/// Numbers in the table of texts.
enum Texts {
    kMission = 101681,
    kTowerMission = 101874,
    kMore = 101758,
    kMoreInEvent = 101846,
};

// Seconds.
constexpr float kStep = 0.25f;  ///< between two lines of the statistics
// Takes the place of kStep once the player has asked for more speed.
constexpr float kHurriedStep = 0.1f;
constexpr int kStepsToReward = 8;
constexpr float kToLeave = 0.25f;  ///< from the reward to the button

int Percent(int part, int whole) {
    constexpr std::int64_t kWhole = 100;
    // Multiplied in 64 bits, so a large count can't overflow, and rounded down: 7 of 9 gives 77.
    // An empty whole gives 0 instead of a division by zero, and the result stays within 0 to 100
    // even if part is larger than whole.
    return whole > 0 ? int(std::clamp<std::int64_t>(part * kWhole / whole, 0, kWhole)) : 0;
}

std::string MinutesAndSeconds(int seconds) {
    constexpr int kSecondsPerMinute = 60;
    // Only the seconds are padded: 125 becomes "2:05".
    return format("{0}:{1:D2}", seconds / kSecondsPerMinute, seconds % kSecondsPerMinute);
}

bool IsMission(MissionType mode) {
    return mode == MissionType::Normal || mode == MissionType::EventShortTime;
}

// Kept in the session and not in the screen, because it is asked for after the screen has closed.
struct Wish {
    bool armoury = false;
};

}  // namespace

// --- Counted during the battle ----------------------------------------------------------------------------

void ControlResult::CountHeadshot() {
    ++headshotCount();
    DailyQuestManager::Counter(DailyQuestType::Headshot, 1);
    ELOWheelOfFortuneController::Counter(DailyQuestType::Headshot);
}

int ControlResult::HeadshotRate() {
    // Measured against the hits, not the shots: 5 headshots among 20 hits are 25%, however many
    // shots missed.
    return Percent(headshotCount(), hitBulletCount());
}

int ControlResult::Accuracy() {
    // Measured against the shots: 20 hits out of 50 shots are 40%.
    return Percent(hitBulletCount(), shotBulletCount());
}

void ControlResult::ResetScore() {
    // Copied by value before the session's counters are replaced and put back after them, so the
    // shots by gun outlast this reset.
    const OrderedMap<int, int> byGun = dicBulShtCo();
    sessionState<Kills>() = {};
    sessionState<Hits>() = {};
    sessionState<Shots>() = {};
    dicBulShtCo() = byGun;  // these are forgotten with the scene
    TargetObject::destroyobject().clear();
    RovivuBase::common().rovivuFullHealthCounter = 0;

    BattleItemManager::Used& used = BattleItemManager::UsedInBattle();
    // A kind that wasn't used sends no event.
    const auto report = [](VirtualCurrency consumable, int count) {
        if (count > 0)
            AppsflyerEventTracking::TrackEventSpendVirtualCurrency(consumable, count, TradeFeature::InBattle,
                                                                   "", 0);
    };
    report(VirtualCurrency::CONSUMABLE_CRYO, used.cryo);
    report(VirtualCurrency::CONSUMABLE_FRAG, used.frag);
    report(VirtualCurrency::CONSUMABLE_PAINKILLER, used.painkiller);
    // used refers to the shared record, so this empties it for the next battle. It has to follow
    // the three reports, which read it.
    used = {};
    DailyQuestManager::BattleShots().BoughtBullets = false;
}

// --- The battle ends --------------------------------------------------------------------------------------

Handle<ControlResult> ControlResult::Instance() {
    return world().first<ControlResult>();
}

void ControlResult::ShowMe() {
    // Only the first call counts. A second one would pay the reward and write the records again.
    if (isEndBattle) return;
    isEndBattle = true;
    const QSystem& system = *QSystem::instance();
    // Mode, outcome and battle are taken once here, and all later steps read these copies. The
    // battle stays null without a Gameplay, and the steps that need it check for that.
    mode = system.missiontype();
    isWon = system.state.isWin;
    const Handle<Gameplay> field = Gameplay::instance();
    battle = field ? field->currBattle : nullptr;
    goMain->setActive(false);
    if (!isWon) BlockRayCast::BlockUntilRead();
    // An error must not keep the player here.
    guarded("the result of a battle", [this] { Settle(); });
    // Follows Settle, which still needs the player and the gun; this step clears the players.
    guarded("the end of a battle", [this] { StopBattle(); });
    // An event battle outside the special space has no result screen. Its reward has been settled
    // by now, so it can close at once.
    if (mode == MissionType::EventShortTime && !EventShortTimeController::IsInSpecialSpace()) return Close();
    start(Play());
}

/// All that the battle changes goes to the disk together: whatever happens to the program later, the player
/// has it, and has it once. A part that fails doesn't cost the player the others.
void ControlResult::Settle() {
    QSystem& system = *QSystem::instance();
    UserData& user = system.userData;
    // Lives until the function returns, so that each save made on the way, including the one at
    // the end, falls within its scope. Changes that belong to the battle must be made before that.
    const OneSave together;
    // Stops at the largest int instead of overflowing; the counter of the session stops with it.
    if (user.playBatleTime < std::numeric_limits<int>::max()) {
        user.playBatleTime += 1;
        user.playBattleTimePerSession += 1;
    }
    if (battle) {
        // Kept for the screen: the advice, the time in the statistics and the factor of the video
        // offer all come from it.
        lost = BattleReward::LostNow();
        guarded("the report of a battle", [this] { Report(); });
        guarded("the records of a battle", [this] { BattleRecords::Write(*battle, isWon); });
        guarded("the reward of a battle", [this] {
            // For RaidBoss reward stays as it was, so the later steps find nothing to show or to
            // double.
            if (mode != MissionType::RaidBoss) reward = BattleReward::Grant(*battle, isWon);
        });
        guarded("the tokens of a battle", [] {
            EventShortTimeBattleController& event = EventShortTimeBattleController::Instance();
            if (event.BringsTokens()) event.PayTokens();
        });
        // Has to come after the reward, because it gives scores only if the reward holds cash.
        guarded("the scores of a battle", [this] { AddEventScores(); });
    } else {
        log::error("Nobody knows which battle has ended");
    }
    BuyArrowUI::GiveBack();
    if (const Handle<PlayerController> player = system.state.player; player && player->gun)
        player->gun->ReAddBullet();
    system.features.backupBattleType = int(mode);
    EventLiveOpsController::Save();
    system.SaveGameLocal();
}

// Each mode has its own bookkeeping, and a mode without a branch, such as RaidBoss, reports
// nothing. The retry count is cleared only by a win in the last branch, so losses add up until
// then.
void ControlResult::Report() {
    const BattleReport report = BattleReport::Gather();
    UserData& user = QSystem::instance()->userData;
    if (mode == MissionType::RaidBoss_QV2) {
        RaidBossManager_QV2::SaveHighestDamage(RaidBossManager_QV2::totalDamage(),
                                               RaidBossManager_QV2::bossMilestone_inBattle());
        AppsflyerEventTracking::TrackEventBossEnd(report);
    } else if (mode == MissionType::FarmMode) {
        FarmModeManager::DoneMission(isWon);
    } else if (IsMission(mode) || mode == MissionType::Extreme) {
        user.lastPlayedMissionResult = isWon ? "WIN" : "LOSE";
        isWon ? AppsflyerEventTracking::TrackEventMissionComplete(report)
              : AppsflyerEventTracking::TrackEventMissionFail(report);
        if (isWon) user.retryTime = 0;
    }
}

void ControlResult::AddEventScores() {
    constexpr int kBossMission = -1;
    // Told about losses too, and in every mode. A battle with a boss passes -1 in place of its
    // difficulty.
    PassSystem::ultimateStreakData().IncreaseStreak(
        isWon, battle->bossID != 0 ? kBossMission : battle->difficultInfo, battle->battleInfoID);
    // Scores need a won normal mission with at least 1 cash. Otherwise scores stays untouched and
    // the reward screen receives it like that.
    if (!isWon || mode != MissionType::Normal || reward.cash < 1) return;
    scores = EventScore::OfBattle(*battle);
    EventScore::Add(scores);
    if (const Handle<ControlMapView> map = ControlMapView::instance())
        map->lastWinMission = battle->battleInfoID;
}

void ControlResult::StopBattle() {
    QSystem& system = *QSystem::instance();
    system.state.isHoldPauseButton = true;  // nobody can give up what is decided
    Combo::EndCombo();
    RaidBossController::StopCountTime();
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) {
        // The fire button is let go before the interface is hidden, since a finger may still be
        // holding it.
        hud->SimulateFireButtonFressed(false, system.state.player);
        SetShown(hud->mainUI, false);
    }
    GUIManager::SetActivePersistent("Top_HUD_InGameView", false);
    // Walks over a copy, so the loop holds even if clearing a player changes the list.
    for (const Handle<PlayerController>& player : List(system.state.players)) {
        if (player) player->Clear();
    }
    system.login.QuickCheckNetworkShell(object());
    SoundManager::StopSoundBack();
    SoundManager::PauseAllRovivuMoveSound();
    SoundManager::PauseAllToxicSound();
    QSystem::Events().HandleEvent(GameEndEvent());
    if (const Handle<Gameplay> field = Gameplay::instance()) field->StopAllSpawnRovivuCoroutine();
}

// --- The screen -------------------------------------------------------------------------------------------

void ControlResult::OnClickSpeedUp() {
    // Only sets a flag. The waits of PlayOutcome notice it while they run, but the statistics and
    // the reward pick their pace once, as they begin; a later call no longer changes them.
    if (const Handle<ControlResult> result = Instance()) result->isHurried = true;
}

// The order matters: the outcome still plays on the battle's interface, which is then switched off
// before the result's own texts and reward appear.
Routine ControlResult::Play() {
    co_await PlayOutcome();
    QSystem::instance()->state.isGameEnded = true;  // a touch may have cut the outcome short
    if (const Handle<Gameplay> field = Gameplay::instance()) field->PauseAllRovivu();
    CardSystemController::DespawnAll();
    ShowDamageController::DespawnAll();
    ShowTokenDropController::DespawnAll();
    PlayerBehit::StopAll();
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->object().setActive(false);
    // A hurried win leaves PlayOutcome while the slow motion may still be running. Normal speed
    // has to be back before the tweens and waits of the result begin.
    TimeScaleManager::instance()->ResumeTimeScale();
    QSystem::Events().HandleEvent(OnBattleEndEvent());
    // Guarded one by one, so that an error in either still lets the routine reach ShowReward,
    // which brings the button to leave.
    guarded("the piggy bank", [this] { piggyBankEndBattle->CheckPiggyBank(); });
    guarded("the result's texts", [this] { ShowMainResult(); });
    co_await ShowReward();
}

/// The end of the battle on its own screen.
Routine ControlResult::PlayOutcome() {
    // Seconds. They apply to a loss only; a win waits for its slow motion instead.
    constexpr float kBeforeBanner = 1, kBanner = 3;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    const Handle<MainUIEndMissionAnimation> outcome = hud ? hud->endMissionAnim : nullptr;
    if (isWon) {
        // Without the interface a win goes on at once, while a loss still waits out its first
        // second.
        if (!outcome) co_return;
        outcome->SlowMotionEndMission();
        const std::function<bool()> isOver = [this, outcome] {
            // The wait lasts while isEndSlowMotion is true. The animation is checked again each
            // time, because it may disappear in the meantime.
            return isHurried || !outcome || !outcome->isEndSlowMotion;
        };
        co_await until(isOver);
        co_return;
    }
    QSystem::instance()->state.isGameEnded = true;
    co_await seconds(kBeforeBanner);
    if (!outcome) co_return;
    outcome->PlayAnimEndMission();
    // For RaidBoss_QV2 the end is already now, so the wait passes immediately; other modes leave
    // the banner up for 3 seconds unless the player hurries.
    const float end = clock().time() + (mode == MissionType::RaidBoss_QV2 ? 0 : kBanner);
    const std::function<bool()> isOver = [this, end] { return isHurried || clock().time() >= end; };
    co_await until(isOver);
}

void ControlResult::started() {
    lbBtnQuit->setText("TOUCH TO CONTINUE");
}

void ControlResult::ShowMainResult() {
    goMain->setActive(true);
    // The hidden button also bars the way out: frame and OnScreenClick do nothing until ShowReward
    // has made it active.
    goBtnQuit->setActive(false);
    goBtnVideo->setActive(false);
    SetShown(goArmoury, false);
    rewardEndBattleUI->object().setActive(false);
    if (battle) QSystem::Events().HandleEvent(ShowResultEvent(isWon));
    ShowLabels();
    PlayTitle();
    ShowStatistics();
}

/// A win jumps at the player, a loss only appears.
void ControlResult::PlayTitle() {
    constexpr float kSeconds = 0.4f;
    // A mode that can't be failed gets the jumping title and its particles even when isWon is
    // false.
    if (isWon || !BattleRecords::CanFail(mode)) {
        tweenScale(lbtitle->object(), 1, kSeconds).from(0).ease(Easing::OutBack).onComplete([this] {
            FinishScaleTitle();
        });
    } else {
        tweenAlpha(lbtitle, 1, kSeconds).from(0);
    }
}

void ControlResult::FinishScaleTitle() {
    resultEffectParticle->play();
}

void ControlResult::PulseQuit(bool pulses) {
    constexpr float kLarger = 1.06f, kSeconds = 0.6f;
    tweenScaleTxtQuit.stop();
    const Handle<SceneObject> text = lbBtnQuit->object();
    // Stopping a pulse midway can leave the text enlarged, so its size is put back before a new
    // pulse starts or the text comes to rest.
    text->setLocalScale(Vector3::one());
    // Repeats without end, growing to 1.06 and back, until the next call stops it.
    if (pulses) tweenScaleTxtQuit = tweenScale(text, kLarger, kSeconds).loops(-1, Loop::BackAndForth);
}

namespace {

int TitleOf(MissionType mode, bool isWon) {
    switch (mode) {
        case MissionType::FarmMode:
            return isWon ? 102274 : 102275;
        case MissionType::RaidBoss_QV2:
            return isWon ? 101909 : 101907;
        case MissionType::Extreme:
            return isWon ? 101908 : 101906;
        default:
            return isWon ? 8013 : 101905;
    }
}

}  // namespace

void ControlResult::ShowLabels() {
    lbtitle->setText(toUpper(QUtil::GetString(TitleOf(mode, isWon))));
    lbtitle->color = isWon ? colorCompleteMission : colorFailMission;
    lbAdvice->setText(Advice());
    // Emptied first, so that without a battle, or in a mode that has no such text, nothing from
    // the template stays visible.
    lbMission->setText("");
    lbDifficulty->setText("");
    if (!battle) return;

    // Extreme battles share the numbered title with missions but have a word of their own for it,
    // and no difficulty.
    const bool isTower = mode == MissionType::Extreme;
    if (IsMission(mode) || isTower) {
        const std::string kind = toUpper(QUtil::GetString(isTower ? kTowerMission : kMission));
        lbMission->setText(format("{0} {1}", kind, battle->battleInfoID));
    }
    if (mode == MissionType::RaidBoss_QV2)
        lbMission->setText(format("x{0}", RaidBossManager_QV2::bossMilestone_inBattle()));
    lbDifficulty->object().setActive(IsMission(mode));  // or the other label would stand beside the middle
    if (IsMission(mode)) lbDifficulty->setText(BattleTexts::Difficulty(*battle));
}

/// The first reason that holds, with what would help.
std::string ControlResult::Advice() const {
    // Answered before everything else: this mode reports the damage dealt, won or lost, and gives
    // no advice.
    if (mode == MissionType::RaidBoss_QV2) {
        constexpr int kTextLasted = 934001, kTextFell = 934002;
        return format(
            QUtil::GetString(isWon ? kTextLasted : kTextFell),
            DoubleExtensions::ConvertNumericOutBattleWithOutDot(RaidBossManager_QV2::totalDamage()));
    }
    const GunSystem& guns = *GunSystem::Instance();
    // Only filled if an upgrade is both possible and affordable. It is the whole advice after a
    // win, which may therefore be empty, and an addition after a hard loss.
    const std::string upgrade = guns.CanUpgradeGun() && guns.HasEnoughMoneyToUpgradeGun()
                                    ? "Your cash is enough for the next level of your guns."
                                    : "";
    if (isWon) return upgrade;
    if (mode == MissionType::FarmMode)
        return "The truck got away. The attempt is still yours.";
    constexpr int kPoorAccuracy = 40, kPercent = 100;
    // A known reason for the loss goes first. Otherwise it is what was left of the enemy: 0.75
    // beaten gives 25%. The clamp keeps the number within 0 to 100.
    const std::string left = !lost.reason.empty()
                                 ? lost.reason
                                 : format("{0}% of the enemy stood when you fell.",
                                          kPercent - int(std::clamp(lost.beaten, 0.0, 1.0) * kPercent));
    const PowerMatch power = battle ? PowerMatch::With(*battle) : PowerMatch();
    if (!power.IsEnough()) {
        return format("{0} This mission asks for a power of {1}, and yours is {2}: upgrade your guns.", left,
                      power.Asked(), power.Owned());
    }
    constexpr int kHardToWin = 3;  // losses
    const bool isHard =
        battle && mode == MissionType::Normal && User().GetRetryCount(battle->battleInfoID) >= kHardToWin;
    // A mission lost often says so only if the player can afford the upgrade; if not, the search
    // goes on with the next reason.
    if (isHard && !upgrade.empty()) return left + " " + upgrade;
    // Accuracy is also 0 when nobody fired, so the shots are checked first to keep this advice
    // from someone who never pulled the trigger.
    if (shotBulletCount() > 0 && Accuracy() < kPoorAccuracy)
        return left + " Most of your shots went wide: wait until the sights are steady.";
    // The advice below is about staying alive, so a loss with the player still standing stops
    // here.
    if (!lost.hasFallen) return left;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const bool hadHealth = player && player->oldHp > 0;  // a hit would have left none
    if (hadHealth && SpecialMission() == SpecialMissionType::OVER_NURTURED)
        return left + " Your health never stops growing here, and too much of it kills: be quicker.";
    // Not suggested to a player who hasn't unlocked painkillers yet or has used one in this
    // battle.
    const bool hasPainkillers =
        QSystem::instance()->userData.unlockedConsumableIDs.contains(int(ConsumableType::Painkiller));
    if (hasPainkillers && BattleItemManager::UsedInBattle().painkiller == 0)
        return left + " A painkiller in time would have kept you on your feet.";
    return left + " Stop those first who are close to you.";
}

void ControlResult::ShowStatistics() {
    const bool isFarm = mode == MissionType::FarmMode;
    // The two panels exclude each other: farm mode fills its own detail view and returns before
    // the lines below.
    goStatistics->setActive(!isFarm);
    SetShown(hijackDetail, isFarm);
    if (isFarm) {
        // The measured time may run a little past the countdown of the mode, so it is capped
        // there.
        const int time =
            std::min(toInt(roundEven(lost.seconds)), int(FarmModeManager::FARMMODE_GAMECOUNTDOWN()));
        return hijackDetail->ShowDetail(FarmModeManager::DamageDealt(),
                                        FarmModeManager::UserFarmModeData().highestDamage, time,
                                        shotBulletCount(), hitBulletCount());
    }
    struct Line {
        int value;
        const char* unit;
        bool isTime;
    };
    // Their order is that of the labels in the template: kills, headshots, headshot rate,
    // accuracy, time. The loop stops at the shorter of the two lists, so a missing label drops the
    // last lines.
    const Line lines[] = {{rovivuKilled(), "", false},
                          {headshotCount(), "", false},
                          {HeadshotRate(), "%", false},
                          {Accuracy(), "%", false},
                          {toInt(roundEven(lost.seconds)), "", true}};
    const float step = isHurried ? kHurriedStep : kStep;
    for (int i = 0; i < std::min(statistics.size(), int(std::size(lines))); ++i) {
        const Handle<Label> label = statistics[i];
        // Holds copies of the label and the line, since the tween calls it long after this loop
        // has ended.
        const auto show = [label, line = lines[i]](float number) {
            label->setText(line.isTime ? MinutesAndSeconds(int(number))
                                       : QUtil::GetStringFormatNum(int(number)) + line.unit);
        };
        constexpr float kCountSeconds = 0.25f, kArrival = 0.125f;
        constexpr Vector3 kFrom = {40, 0, 0};
        // Sets a zero right away; the counting overwrites it once the line has arrived.
        show(0);
        // The first line waits one step as well: 0.25, 0.5 and so on up to 1.25 seconds, or 0.1 to
        // 0.5 when hurried.
        const float start = step * float(i + 1);
        const Handle<SceneObject> object = label->object();
        // The label's present place is the target, and it slides in from 40 units to the right.
        // This has to run once per screen, as a call during the slide would take a place on the
        // way for the target.
        tweenLocalPosition(object, object->localPosition(), kArrival)
            .from(object->localPosition() + kFrom)
            .delay(start);
        tweenAlpha(label, 1, kArrival).from(0).delay(start);
        callAfter(Handle<Object>(this), start, [this, show, value = lines[i].value] {
            SoundManager::PlayAudio2D(EffectID::TitTitTit);
            tweenBetween(Handle<Object>(this), 0.0f, float(value), kCountSeconds, show);
        });
    }
}

// --- Reward and offer -------------------------------------------------------------------------------------

Routine ControlResult::ShowReward() {
    // The same pace as the statistics, whose tweens are already running while this waits.
    const float step = isHurried ? kHurriedStep : kStep;
    co_await seconds(step * kStepsToReward);
    rewardEndBattleUI->ShowReward(reward, scores);
    const EventShortTimeBattleController& event = EventShortTimeBattleController::Instance();
    if (EventShortTimeController::IsInSpecialSpace() && event.BringsTokens())
        rewardEndBattleUI->ShowTokenReward(event.TokensOfBattle(), event.TokensForHiddenObject(),
                                           event.TokenSprite());
    // Both parts arrive as one sum: 100 cash and 20 by boost show as 120. A reward without cash
    // shows no boost part either.
    if (reward.cash > 0) {
        RewardReceivedManager::AddCash(reward.cash + reward.cashByBoost, totalitem->icon->object().position(),
                                       true);
    }
    if (reward.gold > 0)
        RewardReceivedManager::AddGold(reward.gold, rewardEndBattleUI->gold->object().position(), true);
    // Only a loss writes this flag; a win leaves it as it is.
    if (!isWon) RecommendPackMng::isBattleWin() = false;
    // Asked once, so the button, the doubled reward and the pulse below agree even if an ad
    // becomes unavailable in between.
    const bool hasOffer = OffersVideo();
    if (hasOffer) {
        const int text = EventShortTimeController::IsInSpecialSpace() ? kMoreInEvent : kMore;
        // Fixes the factor for the whole offer. The click and the payment read the same shared
        // number later.
        const int times = SetVideoTimes();
        lbAdsReward->setText(format("x{0} {1}", times, toUpper(QUtil::GetString(text))));
        goBtnVideo->setActive(true);
        goBoostTimeInfo->setActive(isWon && BattleItemManager::HasAnyBoostFree());
        rewardEndBattleUI->ShowDoubleReward(reward, times);
    } else {
        rewardEndBattleUI->HideDoubleReward();
    }
    co_await seconds(kToLeave);
    // From here on a key or a touch can leave the screen. It comes after the reward is shown, so
    // nobody skips that by accident.
    goBtnQuit->setActive(true);
    // Beside a video offer the text stays still; GrantVideoReward starts the pulse once the offer
    // is gone.
    PulseQuit(!hasOffer);
    SetShown(goArmoury, true);
    PlayerAutoPlay::CheckNewAction();
    GoOnWithTutorial();
}

/// The first two battles are part of it.
void ControlResult::GoOnWithTutorial() {
    // The highest completed battle counts, whatever battle was just played. With any value other
    // than 1 or 2 nothing happens.
    const int last = QSystem::instance()->userData.battleCompleted.Max();
    if (last == 1) {
        QV2TutorialController::StartTutorial();
        AppsflyerEventTracking::TrackEventFinishMainTutorial(8);
    } else if (last == 2) {
        AppsflyerEventTracking::TrackEventFinishMainTutorial(16);
    }
}

bool ControlResult::OffersVideo() const {
    // Only cash and gold count here, because they are what the video multiplies; cash by boost
    // alone makes no offer.
    return IsMission(mode) && reward.cash + reward.gold > 0 &&
           AdsController::CanShowVideoAds(isWon ? SEGMENT_ID::battle_result_x2_ca
                                                : SEGMENT_ID::failed_battle);
}

/// The less of a lost battle was done, the more the ad adds.
int ControlResult::SetVideoTimes() const {
    // A reference to the number shared with the ads, so writing it here also sets what
    // GetWatchVideoRewardClick and GrantVideoReward will use.
    int& times = AdsController::adsRewardConefficient();
    if (isWon) {
        AdsController::ComputeRewardConefficient();
    } else {
        // With 0.2 of the battle beaten the factor is 4, with 0.5 it is 3 and with 0.9 it is 2.
        // The limits 0.33 and 0.75 belong to the higher factor.
        times = lost.beaten <= 0.33 ? 4 : lost.beaten <= 0.75 ? 3 : 2;
    }
    return times;
}

void ControlResult::GetWatchVideoRewardClick() {
    const bool isEvent = EventShortTimeController::IsInSpecialSpace();
    const SEGMENT_ID place =
        isWon ? (isEvent ? SEGMENT_ID::battle_result_x2_event : SEGMENT_ID::battle_result_x2_ca)
              : (isEvent ? SEGMENT_ID::failed_battle_event : SEGMENT_ID::failed_battle);
    // One less than the factor, since the reward itself has been given already: x3 on 100 cash
    // adds 200.
    const int more = AdsController::adsRewardConefficient() - 1;
    // Names a single prize, cash before gold. Gold appears only when there is no cash, and after a
    // loss its amount is 0.
    AdsController::WatchForReward(
        place, reward.cash > 0 ? AdReward{eTypeLuckyGift::GameMoney, reward.cash * more}
                               : AdReward{eTypeLuckyGift::PayMoney, isWon ? reward.gold * more : 0});
}

void ControlResult::GrantVideoReward() {
    // The flag is set by the same step that tests it, so a repeated call pays nothing.
    if (std::exchange(hasDoubled, true)) return;
    QSystem& system = *QSystem::instance();
    const int more = AdsController::adsRewardConefficient() - 1;
    const int cash = reward.cash * more;
    if (cash > 0) {
        system.money.AddGameMoneyInvi(cash, TradeFeature::VideoAds);
        RewardReceivedManager::AddCash(cash, totalitem->icon->object().position(), true);
    }
    // Gold is multiplied only after a win, and then in addition to the cash.
    if (isWon && reward.gold > 0) {
        constexpr float kCountSeconds = 0.4f;
        system.money.AddPayMoneyInvi(reward.gold * more, TradeFeature::VideoAds);
        RewardReceivedManager::AddGold(reward.gold * more, rewardEndBattleUI->gold->object().position(),
                                       true);
        // Runs from the sum already on the screen to the new total: 5 gold at x2 counts from 5 to
        // 10.
        rewardEndBattleUI->gold->CountUp(reward.gold, reward.gold * (1 + more), kCountSeconds);
    }
    // Saved as soon as both sums are added, before the screen changes, so that an error in the
    // display can't cost the player the reward.
    system.SaveGameLocal();
    goBtnVideo->setActive(false);
    rewardEndBattleUI->HideDoubleReward();
    PulseQuit(true);
    if (cash > 0) rewardEndBattleUI->PlayAnimDoubleCash(reward, cash);
}

// --- The way out ------------------------------------------------------------------------------------------

/// Any key goes on, but not below a popup or while the reward is still counted.
void ControlResult::frame() {
    if (!input().plainKeyWentDown() || !goBtnQuit->isActive()) return;
    // Looks at what lies in the middle of the screen. If that isn't part of this result, something
    // else is in front and the key is meant for it.
    const Handle<SceneObject> front = canvases().widgetAt(input().screenSize() * 0.5f);
    if (front && front->isChildOf(object())) OnCloseClick();
}

void ControlResult::OnScreenClick() {
    if (goBtnQuit->isActive()) OnCloseClick();
}

void ControlResult::OnCloseClick() {
    // One press can arrive by several ways in the same frame, for example as a key and as a touch.
    // In frame 500 the first call finds an older number and goes on; the second finds 500 and
    // returns.
    if (std::exchange(frameCloseClick, clock().frameNumber()) == clock().frameNumber()) return;
    bool isShown = false;
    guarded("a new card", [&] { isShown = ShowNewCard(); });
    // If showing the card fails, isShown is still false and the player can leave all the same.
    if (!isShown) Leave();
}

void ControlResult::OnArmouryClick() {
    // Noted before closing, because the road out may lead over a card and a box first.
    // TakeArmouryWish collects it later.
    sessionState<Wish>().armoury = true;
    OnCloseClick();
}

bool ControlResult::TakeArmouryWish() {
    // Reading clears the wish, so it is fulfilled once and doesn't return after the next battle.
    return std::exchange(sessionState<Wish>().armoury, false);
}

/// Some missions unlock a card.
bool ControlResult::ShowNewCard() {
    if (!IsMission(mode) || !isWon || !battle || !CardSystemController::Unlocked()) return false;
    for (const auto& card :
         ConfigManager::instance().ConfigCard()->GetCardsUnlockAtMission(battle->battleInfoID)) {
        // Cards the player already has are passed over, and the first new one ends the loop;
        // further ones aren't shown here.
        if (CardSystemController::DicActiveCard().contains(card->ID)) continue;
        // Leaving is now up to the card's view, which is why true keeps OnCloseClick from doing
        // it. The handle is checked because the result may be gone when the view calls back.
        GuiManager::ShowUnlockCardView(card, [self = Handle<ControlResult>(this)] {
            if (self) self->Leave();
        });
        return true;
    }
    return false;
}

void ControlResult::Leave() {
    reward.box ? OpenBox() : Close();
}

/// With its last card the player leaves.
void ControlResult::OpenBox() {
    // The box is taken out of the reward as it is shown, so another Leave can't open it a second
    // time and closes instead.
    BoxGachaManager::OnShowBoxGachaPopUp(std::exchange(reward.box, nullptr));
    const auto isPutAway = [] { return !GUIManager::IsLastestView(BoxGachaManager::kScreen); };
    // Checked each frame until the box's screen is no longer the latest view.
    once(this, Moment::Frame, isPutAway, [this] { Close(); });
}

void ControlResult::Close() {
    // Card, box and a direct click can all end here, but the counters must be reset and the state
    // switched only once.
    if (std::exchange(isClosing, true)) return;
    if (nativeAdsDisplay) nativeAdsDisplay->HoldTouches(true);
    QSystem& system = *QSystem::instance();
    // Whatever is left of Play must not go on changing a screen that is being left.
    stopRoutines();
    lbBtnQuit->setText("Loading...");
    system.StopRecordFps();
    ReviveUI::isNeedPauseZB() = false;
    system.armour.ManualSendLogSourceSinkBuyBullets();
    // The leaderboard gets only wins without cheats.
    if (isWon && !system.state.isUseCheat) {
        GPGSManager::ReportScoreLeaderboard(NetworkInfos::Settings().missionLeaderboard,
                                            system.userData.curIndexMission);
    }
    // Waits until now because the advice and the statistics read these counters while the result
    // is up.
    ResetScore();
    system.damageLog.GunDamageRecord.clear();
    TrackingManager::SetFirstPlayData(TrackingManager::FirstPlayType::load_back_to_map, clock().now().ticks(),
                                      system.features.backupLastWinMission);
    // In a level test the cash earned is handed over before the run is marked as finished.
    if (TestLevelDesignUGUI::IsRunning()) {
        TestLevelDesignUGUI::Instance().curdata.cashearn = reward.cash + reward.cashByBoost;
        TestLevelDesignUGUI::Instance().FinishOne();
    }
    // Comes last, when the counters are reset and the test run has its result, as it starts
    // loading the map.
    system.SwitchState(GameState::GAME_STATE_LOADING_MAP);
}

DESCRIBE(ControlResult, Component) {
    FIELDS(resultEffectParticle, lbBtnQuit, goBoostTimeInfo);
    FIELDS(goMain, goBtnQuit, goBtnVideo, goArmoury, lbtitle, lbMission, lbDifficulty, lbAdsReward, lbAdvice,
           statistics, goStatistics, hijackDetail, rewardEndBattleUI, totalitem, totalitem_2,
           piggyBankEndBattle, nativeAdsDisplay, colorCompleteMission, colorFailMission);
    OPERATIONS(GetWatchVideoRewardClick, OnCloseClick, OnScreenClick, OnArmouryClick);
}

}  // namespace QProject
