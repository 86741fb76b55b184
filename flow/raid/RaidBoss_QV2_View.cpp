/*
 * Runs the raid screen: today's boss, the start and sweep buttons, the tickets in the top bar and
 * the raid pass. Once shown, it either fills the mission info at once or opens a download whose
 * done event fills it later. From then on frame keeps the countdown, the tutorial and the pass up
 * to date, and a change of the pass can switch the sweep buttons as well. Play refuses to start
 * while playedRaidBoss is set, which also stops the updates in frame; Show clears that flag.
 */
#include "flow/raid/RaidBoss_QV2_View.h"

#include "config/ConfigManager.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/rewards/ConfigGiftReward.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/GameDirector.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "flow/battle/BattleEquipment.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/tower/ModeBundles.h"
#include "flow/unlock/RaidPassFlow.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/ads/AdsController.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/GraphicExtensions.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/preview/ModelPicture.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"
#include "zombies/pool/RovivuPreview.h"

namespace QProject {

namespace {

// Holds the screen that created registered last, for Instance to hand out. It can be empty, so
// RunTutorial checks the result before using it.
struct LiveRaidScreen {
    Handle<RaidBoss_QV2_View> screen;
};

using Raid = RaidBossManager_QV2;
constexpr auto kSoundFire = EffectID(1019), kSoundClick = EffectID(82);
constexpr const char* kNoTime = "-- : -- : --";

int FreePlays() {
    return Raid::current_SaveData_RaidBoss_QV2().raidBoss_Limit_Perday;
}

int AdPlays() {
    return Raid::current_SaveData_RaidBoss_QV2().raidBoss_Limit_Ads_Perday;
}

// Free plays and ad plays are both set against the same daily limit: 2 left with a limit of 3
// gives "(2/3)".
std::string OfToday(int plays) {
    return format("({0}/{1})", plays, QDefine::RAIDBOSS_QV2_LIMIT_PLAY_PERDAY);
}

std::string ServerTimeLeft(std::int64_t ticks) {
    return ServerConfigManager::HaveServerTime() ? QUtil::TimeToStringFull(ticks) : kNoTime;
}

// Null while there is no raidbossInfo, so ShowBoss and Play check the result before they go on.
Shared<RovivuRecord> TodaysBoss() {
    const Shared<RaidbossRecord>& raid = QSystem::instance()->state.raidbossInfo;
    return raid ? Tables().configRovivuRaidBoss()->GetRovivuRecord(raid->bossId) : nullptr;
}

/// The server has told of the pass in this run.
bool IsRaidPassKnown() {
    // A start time of 0 counts as unknown. Until both hold, frame leaves the pass group alone and
    // a player without a pass sees the lock instead of the state between seasons.
    return PassSystem::RaidPassData().startTimeInTick > 0 && UserRaidPassData::done_CheckDataEvent();
}

bool IsRaidPassOver() {
    // A remaining time of 0 is already over, even if the event isn't marked as ended.
    return PassSystem::EventEnded(EventID::BATTLEPASS_RAIDBOSS) || PassSystem::RemainTime_RaidPass() < 1;
}

void ShowRaidNotice(int text, bool showCloseBtn) {
    constexpr int kTextNotice = 5178;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(text),
                      QMessageBox::Hide, {}, {}, QMessageBox::kMiddleCenter, false, showCloseBtn);
}

void WatchRaidAd(SEGMENT_ID place) {
    AdsController::WatchForReward(place, AdReward{eTypeLuckyGift::RaidBossTicket, 1});
}

}  // namespace

// --- Life -------------------------------------------------------------------------------------------------

Handle<RaidBoss_QV2_View> RaidBoss_QV2_View::Instance() {
    return sessionState<LiveRaidScreen>().screen;
}

void RaidBoss_QV2_View::created() {
    View::created();
    sessionState<LiveRaidScreen>().screen = this;
    startBtn->clicked.add(this, &RaidBoss_QV2_View::OnClickPlay);
    startBtnByTicket->clicked.add(this, &RaidBoss_QV2_View::OnClickPlayByTicket);
    startBtnByAds->clicked.add(this, &RaidBoss_QV2_View::OnClickPlayByAds);
    // Stays registered until destroyed removes it, not just while the screen is shown, so
    // OnDownloadAction has to check which screen an event is for.
    GameDirector::Events().AddEventHandler<&RaidBoss_QV2_View::OnDownloadAction>(this);
    redNoti->SetNotiContext<RaidPassNotifier>();
}

void RaidBoss_QV2_View::destroyed() {
    View::destroyed();
    GameDirector::Events().RemoveEventHandler<&RaidBoss_QV2_View::OnDownloadAction>(this);
    if (ticketRaidBossTopBar) destroy(ticketRaidBossTopBar);  // it may hang in the top bar
}

void RaidBoss_QV2_View::enabled() {
    constexpr float kWithoutTouch = 0.75f, kUntilHand = 0.1f;
    BlockRayCast::Block(kWithoutTouch);
    // UpdateTutorialHand waits for this moment: enabled at real time 20.0, the hand comes after
    // 20.1 at the earliest.
    timeTutorial = clock().realTime() + kUntilHand;
}

void RaidBoss_QV2_View::disabled() {
    // The hand is made only when first needed, so a screen that is closed early may have none.
    if (_tutorialHand) _tutorialHand->object().setActive(false);
}

void RaidBoss_QV2_View::Show() {
    Raid::Init();
    View::Show();
    QSystem::instance()->state.playedRaidBoss = false;
    // The ticket counter leaves the panel for the top bar while the screen is shown.
    // TakeTicketsBack has to undo this, or the counter would stay in the bar over other screens.
    if (const auto topBar = TopPersistentHUD::Instance()) {
        ticketRaidBossTopBar->setParent(topBar->addtionContainer->object(), Keep::Local);
        ticketRaidBossTopBar->setLocalScale(Vector3::one());
        ticketRaidBossTopBar->setActive(true);
    }
}

void RaidBoss_QV2_View::PreRender() {
    View::PreRender();
    // Only stored here, not played. Each tween is reset before it runs, so a screen shown again
    // starts its animation from the beginning.
    PlayIntroAnim = [this] {
        for (const Handle<TweenComponent>& animation : appearAnims) {
            animation->reset();
            animation->playForward();
        }
    };
}

void RaidBoss_QV2_View::OnShowComplete() {
    // Has to come before ShowRaidBossInfo: ShowMe hides the download panel, which ShowRaidBossInfo
    // may open again.
    ShowMe();
    ShowRaidBossInfo();
    ShowEffectEXPIncrease();
    View::OnShowComplete();
}

void RaidBoss_QV2_View::ShowMe() {
    QSystem& system = *QSystem::instance();
    // The state is taken only when none is set, and Hide gives it back only if it is still this
    // one, so a state set by something else is left alone.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE)
        system.SetSubMapState(SubMapState::MAP_STATE_BATLE);
    downloadCtrl->Hide();
}

void RaidBoss_QV2_View::SetupHide() {
    View::SetupHide();
    TakeTicketsBack();
}

void RaidBoss_QV2_View::Hide() {
    View::Hide();
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_BATLE)
        system.SetSubMapState(SubMapState::MAP_STATE_NONE);
    // Keeps the flight from going on behind a hidden screen. The effect's visibility is set afresh
    // by ShowEffectEXPIncrease at the next show.
    effectExpIncreaseTween.stop();
    TakeTicketsBack();
}

// Runs from SetupHide and again from Hide; the second call just sets the same parent and keeps the
// counter inactive.
void RaidBoss_QV2_View::TakeTicketsBack() {
    if (!ticketRaidBossTopBar) return;
    ticketRaidBossTopBar->setParent(panel, Keep::Local);
    ticketRaidBossTopBar->setActive(false);
}

// --- What is shown ----------------------------------------------------------------------------------------

/// Missing bosses alone open no download.
void RaidBoss_QV2_View::ShowRaidBossInfo() {
    constexpr int kTextTier = 102242;
    // Hidden until SetUp_RaidBossMissionInfo turns it on again, so the old values don't show
    // during a download.
    raidBoss_MissionInfo_Group->setActive(false);
    const List<std::string> lstRovivu_BundleNeedToDownload = Raid::MissingWithGuns(
        {"Z_Rocky2022", "Z_Chief", "Z_Chief2023", "Z_Ripper", "Z_Sailor2022", "Z_Queen"});
    const List<std::string> lstScene_BundleNeedToDownload = Raid::GetSceneToDownload();
    ModeBundles carried;
    carried.AddCarriedGuns();
    const List<std::string>& listGunsBundleDownload = carried.guns;
    if (lstScene_BundleNeedToDownload.empty() && listGunsBundleDownload.empty()) {
        SetUp_RaidBossMissionInfo();
    } else {
        // The missing bosses are handed over along with the scenes and guns. OnDownloadAction
        // later matches kScreen to know that this download is done.
        downloadCtrl->CheckDownloadScene(lstScene_BundleNeedToDownload, kScreen,
                                         lstRovivu_BundleNeedToDownload, listGunsBundleDownload);
    }

    // The callbacks below can run after the screen is gone, so they hold a handle and test it
    // instead of using this directly.
    const Handle<RaidBoss_QV2_View> self = this;
    Raid::action_SweepComplete() = [self] {
        if (self) self->SetUp_RaidBossMissionInfo();
    };
    const auto showTier = [self] {
        if (!self) return;
        self->txt_RaidPass_Tier->setText(
            format("{0} {1}", QUtil::GetString(kTextTier), PassSystem::RaidPassData().passTier));
    };
    // Without the event the tier is emptied and the experience hidden; UpdatePassGroup shows the
    // experience again once the pass is running.
    PassSystem::HasPassEvent(EventID::BATTLEPASS_RAIDBOSS, showTier, [self] {
        if (!self) return;
        self->txt_RaidPass_Tier->setText("");
        self->go_RaidPassEXP->setActive(false);
    });
}

void RaidBoss_QV2_View::OnDownloadAction(const DownloadSceneActionEvent& event) {
    if (event.IsDoneFor(kScreen)) SetUp_RaidBossMissionInfo();
}

// Reached directly, after a download and after a sweep, so it reads plays, tickets and damage anew
// each time instead of relying on what was shown before.
void RaidBoss_QV2_View::SetUp_RaidBossMissionInfo() {
    SetPicGunEquipped();
    raidBoss_MissionInfo_Group->setActive(true);
    ShowStartButtons();
    ShowBoss();
    txt_HighestDamage_Value->setText(
        DoubleExtensions::ConvertNumericOutBattleWithOutDot(Raid::highestDamage()));
    txt_LastBattleDamage_Value->setText(
        DoubleExtensions::ConvertNumericOutBattleWithOutDot(Raid::lastBattleDamage()));
    txt_Pay->setText(format("x{0}:  {1}", Raid::GetMileStoneCurrentBoss(),
                            QUtil::GetStringFormatNum(int(Raid::CalculateCashReward(true)))));
    SetupSweepButtonInfo();
}

void RaidBoss_QV2_View::SetPicGunEquipped() {
    battleEquipment->SetGunData();
}

void RaidBoss_QV2_View::ShowStartButtons() {
    constexpr int kTextFight = 101759;
    txt_Limit->setText(OfToday(FreePlays()));
    txt_RemainTicket->setText(QUtil::GetStringFormatNum(User().raidBossTicket));
    txt_Limit_Ads->setText(format("{0} {1}", toUpper(QUtil::GetString(kTextFight)), OfToday(AdPlays())));
    // Picks exactly one button, in the order free play, ticket, ad, none left. With 0 free plays,
    // 2 tickets and 3 ad plays the ticket button is shown, and ads come up only when the tickets
    // are used up.
    const Handle<Button> shown = FreePlays() > 0             ? startBtn
                                 : User().raidBossTicket > 0 ? startBtnByTicket
                                 : AdPlays() > 0             ? startBtnByAds
                                                             : outOfAttemptBtn;
    for (const Handle<Button>& button : {startBtn, startBtnByTicket, startBtnByAds, outOfAttemptBtn})
        button->object().setActive(button == shown);
}

void RaidBoss_QV2_View::ShowBoss() {
    constexpr int kTextRules = 934000;
    const Shared<RovivuRecord> boss = TodaysBoss();
    if (!boss) return log::error("Today's raid has no boss");
    // A boss was found, so raidbossInfo is set: TodaysBoss returns null without it.
    const RaidbossRecord& raid = *QSystem::instance()->state.raidbossInfo;
    // The upper-case name is also the key for the flat picture below, so changing how it is
    // written changes which sprite is looked up.
    const std::string name = toUpper(boss->name);
    txt_BossName->setText(name);
    txt_Rules->setText(format(QUtil::GetString(kTextRules), int(raid.battleTime)));
    picScene->setSprite(
        ScenePicture(Tables().configRaidBossScene()->GetRaidBossSceneBy_SceneId(raid.sceneId)->SceneNamePic));
    // The model comes first; the flat picture is used only when no model could be shown and is
    // cleared otherwise, so the two don't overlap.
    const bool hasModel = bool(RovivuPreview::Show(*bossModel, *boss));
    picZB->setSprite(hasModel ? nullptr : GUIManager::GetSpriteRovivus(name));
}

// Tries the loading pictures, then the crunched ones, then the screen's own list, whose entries
// may be empty and are tested before their name is read. Null if none has that name.
Handle<Sprite> RaidBoss_QV2_View::ScenePicture(const std::string& name) const {
    if (const Handle<Sprite> picture = GUIManager::GetSpriteLoading(name)) return picture;
    if (const Handle<Sprite> picture = GUIManager::GetSpriteCrunched(name)) return picture;
    const Handle<Sprite>* own =
        sprPicScene.find([&](const Handle<Sprite>& picture) { return picture && picture->name() == name; });
    return own ? *own : nullptr;
}

// --- The sweep's buttons ----------------------------------------------------------------------------------

void RaidBoss_QV2_View::SetupSweepButtonInfo() {
    if (!PassSystem::RaidPassData().HasPass()) {
        // Without a pass the buttons go away only when the season is known to be over. While that
        // is unknown the lock is shown.
        const bool isBetweenSeasons = IsRaidPassKnown() && IsRaidPassOver();
        return SetSweepButtonState(isBetweenSeasons ? SweepState::Interval_Time : SweepState::Lock);
    }
    // With a pass, one free play or one ticket is enough for Available. With 0 free plays, 0
    // tickets and 1 ad play the result is Available_Ads, and with no ad play either it is
    // Unavailable.
    SetSweepButtonState(FreePlays() > 0 || User().raidBossTicket > 0 ? SweepState::Available
                        : AdPlays() < 1                              ? SweepState::Unavailable
                                                                     : SweepState::Available_Ads);
}

void RaidBoss_QV2_View::SetSweepButtonState(SweepState state) {
    constexpr float kWidthAlone = 560;  // as wide as beside a sweep
    currentSweep_State = state;
    // Available covers two buttons: the free one while free plays are left, then the ticket one.
    // That matches the order in ShowStartButtons.
    btn_Sweep->setActive(state == SweepState::Available && FreePlays() > 0);
    btn_SweepTicket->setActive(state == SweepState::Available && FreePlays() < 1);
    btn_SweepAds->setActive(state == SweepState::Available_Ads);
    btn_SweepLock->setActive(state == SweepState::Lock);
    btn_SweepOutOfAttemp->setActive(state == SweepState::Unavailable);
    groupBtnStart->setSizesWidth(state != SweepState::Interval_Time);
    // Between seasons no sweep button is shown and the group stops sizing widths, so the start
    // buttons get theirs by hand. All four take the height of startBtn, whichever of them is
    // visible.
    if (state == SweepState::Interval_Time) {
        const float height = startBtn->object().box()->height();
        for (const Handle<Button>& button : {startBtn, startBtnByTicket, startBtnByAds, outOfAttemptBtn})
            button->object().box()->setSize({kWidthAlone, height});
    }
    txt_SweepCount_Ads->setText(OfToday(AdPlays()));
    txt_SweepCount->setText(OfToday(FreePlays()));
    // Waits a frame so that the width is measured after the group has been laid out with the new
    // set of buttons.
    after(this, frames(1), [this] { LayOutTicketButtons(); });
}

/// On a narrow button the ticket stands below the word.
void RaidBoss_QV2_View::LayOutTicketButtons() {
    constexpr float kNarrow = 140, kBelow = 5, kBetween = 10;
    // A width of 139 gives a column, 140 a row. The start button is measured, but the result holds
    // for the sweep button's content too.
    const bool isNarrow = startBtnByTicket->object().box()->width() < kNarrow;
    for (const Handle<SceneObject>& content :
         {btn_StartTicketContentContainer, btn_SweepTicketContentContainer}) {
        const Handle<Line> old = content->component<Line>();
        // A layout of the right kind is kept. Otherwise the old one is destroyed before the new
        // one is added, since two layouts on one object would both place its children.
        if (old && bool(old.as<Column>()) == isNarrow) continue;
        if (old) destroy(old);
        const Handle<Line> line =
            isNarrow ? Handle<Line>(content->add<Column>()) : Handle<Line>(content->add<Row>());
        line->setAlignment(Anchor::Middle);
        line->setSizesWidth(isNarrow);
        line->setSizesHeight(isNarrow);
        line->setFillsHeight(!isNarrow);
        line->setMargins({.bottom = isNarrow ? kBelow : 0});
        line->setSpacing(isNarrow ? 0 : kBetween);
    }
}

// --- The raid pass ----------------------------------------------------------------------------------------

void RaidBoss_QV2_View::ShowEffectEXPIncrease() {
    constexpr float kSeconds = 1, kDelay = 0.2f;
    // The exchange uses up the request even when the pass group is hidden, so a missed flight
    // isn't made up for later.
    const bool flies = std::exchange(WaitingShowEffectEXPIncrease, false) && go_GroupPass->isActiveSelf();
    effectExpIncrease->setActive(flies);
    if (!flies) return;
    effectExpIncreaseTween.stop();
    // The start has to be set before the tween, which moves on from the present position. The
    // flight ends after 0.2 + 1 = 1.2 seconds, and the effect is then hidden.
    effectExpIncrease->setPosition(go_RaidPassEXP->position());
    effectExpIncreaseTween = tweenPosition(effectExpIncrease, go_GroupPass_Icon->position(), kSeconds)
                                 .delay(kDelay)
                                 .ease(Easing::InCubic)
                                 .onComplete([this] { effectExpIncrease->setActive(false); });
}

void RaidBoss_QV2_View::UpdatePassGroup() {
    // Until its first show is done the pass doesn't count as running, so the sweep buttons stay
    // away during that time too, just as between seasons.
    const bool isRunning = !IsRaidPassOver() && !RaidPassFlow::FirstShow();
    const bool wasBetweenSeasons = currentSweep_State == SweepState::Interval_Time;
    go_GroupPass->setActive(isRunning);
    txt_PassEventTime->setText(isRunning ? ServerTimeLeft(PassSystem::RemainTime_RaidPass()) : "");
    if (isRunning) {
        // Leaves Interval_Time as soon as the pass runs. SetupSweepButtonInfo can't choose that
        // state again while the pass isn't over, so this happens once per change and not in each
        // frame.
        if (wasBetweenSeasons) SetupSweepButtonInfo();
        go_RaidPassEXP->setActive(true);
        go_GroupPass_NoServerTime->setActive(!ServerConfigManager::HaveServerTime());
        return;
    }
    // Only the end of the event hides the experience; a pass still waiting for its first show
    // leaves it as it is.
    if (PassSystem::EventEnded(EventID::BATTLEPASS_RAIDBOSS)) go_RaidPassEXP->setActive(false);
    // Set only on a change, because each call also schedules a new layout of the ticket buttons
    // and this method runs every frame.
    if (!wasBetweenSeasons) SetSweepButtonState(SweepState::Interval_Time);
}

// --- Every frame ------------------------------------------------------------------------------------------

void RaidBoss_QV2_View::frame() {
    constexpr int kTextNextBoss = 101755;
    // Before its first show it has no boss, and one that is paid for must not change at midnight.
    if (!IsActive() || QSystem::instance()->state.playedRaidBoss) return;
    UpdateTutorialHand();
    const bool hasTime = ServerConfigManager::HaveServerTime();
    // A countdown that has run out stays at 0 instead of going negative. Without server time the
    // text shows dashes, whatever this value is.
    const std::int64_t left = hasTime ? std::max<std::int64_t>(Raid::GetCurrentRemainTime_RaidBoss(), 0) : 0;
    txt_CountDown->setText(format(QUtil::GetString(kTextNextBoss), ServerTimeLeft(left)));
    raidBoss_MissionInfo_NoServerTime->setActive(!hasTime);
    if (FirstShow) RunTutorial();
    if (IsRaidPassKnown()) UpdatePassGroup();
}

void RaidBoss_QV2_View::UpdateTutorialHand() {
    constexpr float kOpacity = 0.86f;
    if (clock().realTime() <= timeTutorial) return;
    if (!_tutorialHand) {
        const auto made = world().copy(load<SceneObject>("Prefab/UI/Tutorial/TutorialHand"), object());
        made->setActive(false);
        // The copy has just been switched off, so its image is found only if inactive objects are
        // included.
        if (const auto image = made->componentBelow<Image>(Include::Inactive))
            GraphicExtensions::SetOpacity(*image, kOpacity);
        _tutorialHand = made->component<TutorialHand>();
    }
    if (!QuickTutorial::CheckPlayExtraTutorial(_tutorialHand->object())) return;
    const bool takesTicket = startBtnByTicket->object().isActiveSelf();
    // Only the ticket and the free button are pointed at. When the ad button or the one for no
    // attempts is shown, startBtn is inactive and the hand is hidden below.
    const Handle<SceneObject> target = (takesTicket ? startBtnByTicket : startBtn)->object();
    const Handle<ControlMapView> map = ControlMapView::instance();
    if (map && map->CurrentTypeTutorialHand == MissionType::RaidBoss_QV2 && target->isActive()) {
        _tutorialHand->PlayAnimY(target);
    } else {
        _tutorialHand->object().setActive(false);
    }
}

void RaidBoss_QV2_View::RunTutorial() {
    constexpr int kTextWelcome = 101880;
    constexpr const char* kLocation = "RAIDBOSS";
    const Handle<QV2TutorialNode> node = QV2TutorialNode::On(startBtn->object());
    Steps chain;
    // Asks for the live screen at each check, so the steps wait for one that is active even if
    // this one has been replaced.
    chain.wait(until([] { return Instance() && Instance()->object().isActive(); }));
    chain.add(QuickTutorial::ShowNPC(QUtil::GetString(kTextWelcome)));
    chain.add(QuickTutorial::TrackData(1, kLocation));
    chain.add(QuickTutorial::ShowNode(node, false));
    // The numbers follow the order of the steps: 1 is tracked after the welcome, 2 after the start
    // button has been pointed out.
    chain.add(QuickTutorial::TrackData(2, kLocation));
    QuickTutorial::PushForVisit(this, FirstShow, chain);
}

// --- Buttons ----------------------------------------------------------------------------------------------

void RaidBoss_QV2_View::OnClickPlay() {
    Play(Raid::Payment::Any);
}

// Differs from OnClickPlay only in the payment that Play passes on to StartRaidBossMission.
void RaidBoss_QV2_View::OnAdWatched() {
    Play(Raid::Payment::Ad);
}

void RaidBoss_QV2_View::Play(Raid::Payment payment) {
    QSystem& system = *QSystem::instance();
    const Shared<RovivuRecord> boss = TodaysBoss();
    if (!boss || system.state.playedRaidBoss) return;  // a second click would spend a second play
    // Counted after the checks above, so a refused click adds nothing to the quest.
    DailyQuestManager::Counter(DailyQuestType::PlayRaidboss, 1);
    system.SetMissiontype(MissionType::RaidBoss_QV2);
    SoundManager::PlayAudio2D(kSoundFire);
    Raid::StartRaidBossMission(payment);
    // Replaces the whole list, so today's boss is the only type left in it.
    system.state.AllZbTypeInBattle = {RovivuModel(boss->rovivuType)};
    ControlMapHelper::ShowBattleNotification();
}

void RaidBoss_QV2_View::OnClickPlayByAds() {
    // Starts no battle itself; the play paid for by an ad begins in OnAdWatched.
    WatchRaidAd(SEGMENT_ID::raid_boss);
}

void RaidBoss_QV2_View::OnClickSweepByAds() {
    SoundManager::PlayAudio2D(kSoundFire);
    WatchRaidAd(SEGMENT_ID::raid_boss_sweep);
}

// Lock leads to the popup that introduces the pass, and the two available states to the sweep
// popup. In the other states a click only makes a sound.
void RaidBoss_QV2_View::OnClick_Sweep() {
    SoundManager::PlayAudio2D(kSoundFire);
    if (currentSweep_State == SweepState::Lock) GUIManager::ShowView("Popup_IntroducePassView");
    if (currentSweep_State == SweepState::Available || currentSweep_State == SweepState::Available_Ads)
        Raid::OnShowPopUpSweep();
}

void RaidBoss_QV2_View::OnClickGetTicket() {
    constexpr int kTextWhereFrom = 102600;
    SoundManager::PlayAudio2D(kSoundClick);
    ShowRaidNotice(kTextWhereFrom, false);
}

void RaidBoss_QV2_View::OnClick_OpenRaidPass() {
    constexpr int kTextNoConnection = 5230;
    const auto open = [] {
        GUIManager::ShowView("Screen_RaidPassView");
        SoundManager::PlayAudio2D(kSoundClick);
    };
    // Both callbacks capture nothing of the screen, so unlike those in ShowRaidBossInfo they need
    // no handle to test.
    PassSystem::HasPassEvent(EventID::BATTLEPASS_RAIDBOSS, open,
                             [] { ShowRaidNotice(kTextNoConnection, true); });
}

DESCRIBE(RaidBoss_QV2_View, View) {
    FIELDS(raidBoss_MissionInfo_Group, raidBoss_MissionInfo_NoServerTime, downloadCtrl, txt_CountDown,
           txt_BossName, txt_HighestDamage_Value, txt_LastBattleDamage_Value, txt_Rules, txt_Pay);
    FIELDS(picScene, sprPicScene, bossModel, picZB, battleEquipment, appearAnims);
    FIELDS(groupBtnStart, startBtn, startBtnByTicket, startBtnByAds, outOfAttemptBtn, txt_Limit,
           txt_Limit_Ads, ticketRaidBossTopBar, txt_RemainTicket);
    FIELDS(btn_SweepLock, btn_Sweep, btn_SweepTicket, btn_SweepAds, btn_SweepOutOfAttemp, txt_SweepCount,
           txt_SweepCount_Ads, btn_StartTicketContentContainer, btn_SweepTicketContentContainer);
    FIELDS(go_GroupPass, go_GroupPass_NoServerTime, txt_RaidPass_Tier, txt_PassEventTime, redNoti,
           effectExpIncrease, go_RaidPassEXP, go_GroupPass_Icon);
    // These four handlers are the ones created doesn't connect itself; the three start buttons get
    // theirs there.
    OPERATIONS(OnClick_Sweep, OnClickSweepByAds, OnClickGetTicket, OnClick_OpenRaidPass);
}
DESCRIBE(RaidBossRoomView, View) {}

}  // namespace QProject
