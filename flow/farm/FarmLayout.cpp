/*
 * Draws the farm mode's part of the mission screen from FarmModeManager, the player's data and the
 * selected level in the shared state. Fill writes the texts and picks the buttons; after that,
 * frame rewrites just the two countdowns and asks MissionInfoView for the whole farm screen when
 * the day or the membership changes. The button handlers change the shared level, or pass the
 * start, sweep, ad or purchase on to the class that carries it out.
 */
#include "flow/farm/FarmLayout.h"

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Tickets.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/offers/ServerConfigManager.h"
#include "services/ads/AdTypes.h"
#include "services/ads/AdsController.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

using FarmPayment = FarmModeManager::Payment;

constexpr EffectID kFarmClick{82}, kFarmBack{1000}, kFarmStart{1019};

}  // namespace

// --- What is shown ----------------------------------------------------------------------------------------

void FarmLayout::Fill() {
    constexpr int kTextLevel = 101681, kTextFire = 102604, kTextFireByAd = 101759, kTextSweep = 102265,
                  kTextClaimable = 102448;
    // The new limit has to come before the record is read: the record is a copy, and would
    // otherwise hold the counts of the day before.
    if (FarmModeManager::IsNewDay()) FarmModeManager::GenerateNewLimit();
    const UserFarmModeData record = FarmModeManager::UserFarmModeData();
    const std::string freePlays =
        format("({0}/{1})", record.current_LimitPlay, FarmModeManager::FreePlaysPerDay());
    const std::string playsForAds =
        format("({0}/{1})", record.current_LimitPlay_Ads, FarmModeManager::FARMMODE_MAX_LIMIT_PERDAYS);
    const auto withPlays = [](int text, const std::string& plays) {
        return format("{0} {1}", toUpper(QUtil::GetString(text)), plays);
    };
    txt_CurMissionFarmMode->setText(
        format("{0} {1}", QUtil::GetString(kTextLevel), QSystem::instance()->state.current_FarmModeMission));
    txtRewardClaimable->setText(QUtil::GetString(kTextClaimable));
    txt_Fire->setText(toUpper(QUtil::GetString(kTextFire)));
    // The free start has its count in a label of its own; the other three buttons carry theirs
    // behind the upper-cased text, such as "(1/3)" for 1 of 3.
    txt_FreeHijackRemaining->setText(freePlays);
    txt_FireAds->setText(withPlays(kTextFireByAd, playsForAds));
    txt_Sweep->setText(withPlays(kTextSweep, freePlays));
    txt_SweepAds->setText(withPlays(kTextSweep, playsForAds));
    txt_RemainingHijackTicket->setText(QUtil::GetStringFormatNum(User().hijackTicket));
    CheckButtonSelect_FarmMode();
    CheckButtonStart_FarmMode();
    updateFarmModeRemainingTimeText();
    ShowMembership();
}

void FarmLayout::CheckButtonSelect_FarmMode() {
    const int level = QSystem::instance()->state.current_FarmModeMission;
    // With 7 as the farthest level, level 7 hides the button to the next one and level 1 that to
    // the previous; a player who has just level 1 sees neither.
    btn_NextFarmMode->setActive(level < FarmModeManager::UserFarmModeData().currentMission);
    btn_PrevFarmMode->setActive(level > 1);
}

void FarmLayout::CheckButtonStart_FarmMode() {
    const bool isMember = FarmModeManager::MembershipRemainTime().has_value();
    const FarmPayment payment = FarmModeManager::NextPayment();
    // The next payment picks one start button and, for a member, the sweep button beside it. A
    // non-member who would pay with a ticket sees btnStart_Ticket, no sweep button, and
    // btnSweepLocked.
    const auto offer = [&](FarmPayment with, SceneObject& start, SceneObject& sweep) {
        start.setActive(payment == with);
        sweep.setActive(payment == with && isMember);
    };
    offer(FarmPayment::FreePlay, *btnStart, *btnSweep);
    offer(FarmPayment::Ticket, *btnStart_Ticket, *btnSweep_Ticket);
    offer(FarmPayment::Ad, *btnStart_Ads, *btnSweep_Ads);
    offer(FarmPayment::None, *btn_OutOfAttemp, *btn_OutOfAttemp_Sweep);
    btnSweepLocked->setActive(!isMember);
    SetShown(txtBonusRewardHijack, isMember);
    const int bonus = FarmModeManager::CashTimes(FarmModeManager::FARMMODE_REWARD_MULTIPLY_BONUS);
    txtBonusRewardHijack->setText(format("+{0}", QUtil::GetStringFormatNum(bonus)));
}

void FarmLayout::updateFarmModeRemainingTimeText() {
    constexpr int kTextRenewal = 102353;
    const bool isKnown = ServerConfigManager::HaveServerTime();
    go_NoServerTime->setActive(!isKnown);
    // UntilRenewal is asked only once the server's time is known; dashes hold its place before
    // that. In the pattern a backslash keeps the next character as it is, so 5 hours, 7 minutes
    // and 9 seconds read "05h 07m 09s".
    txt_RemainingTimeFarmMode->setText(
        format(QUtil::GetString(kTextRenewal),
               isKnown ? FarmModeManager::UntilRenewal().write(R"(hh\h\ mm\m\ ss\s)") : "-- : -- : --"));
}

void FarmLayout::ShowMembership() {
    const std::optional<Span> left = FarmModeManager::MembershipRemainTime();
    // The offer and the remaining time exclude each other. frame later reads the active state of
    // the second as the membership that was last drawn, so nothing else may switch it.
    btnHijackMembership->setActive(!left);
    remainTimeHijackMembership->setActive(left.has_value());
    txtRemainTimeHijackMembership->setText(
        left ? format(" <color=#78FF62>{0:00}d {1:00}:{2:00}:{3:00}</color>", left->days(), left->hours(),
                      left->minutes(), left->seconds())
             : "");
}

void FarmLayout::ShowTickets(bool isShown) {
    if (!ticketHijackTopBar) return;
    const Handle<TopPersistentHUD> topBar = TopPersistentHUD::Instance();
    // Without a top bar the counter stays under this object, and is still shown there if asked
    // for.
    SceneObject& place = isShown && topBar ? topBar->addtionContainer->object() : object();
    ticketHijackTopBar->setParent(place, Keep::Local);
    ticketHijackTopBar->setActive(isShown);
}

void FarmLayout::enabled() {
    constexpr float kWay = 220, kSeconds = 2;  // it runs in the first half, and waits in the second
    // At a share of 0 the glow stands at -220, at 0.5 in the middle and at 1 at 220, where it is
    // hidden until the share starts again from 0. The loop has no end of its own; disabled stops
    // it.
    glow = tweenBetween(Handle<Object>(this), 0.0f, 2.0f, kSeconds,
                        [this](float share) {
                            imgGlowHijack->setActive(share < 1);
                            imgGlowHijack->box()->setAnchoredPosition({kWay * (2 * share - 1), 0});
                        })
               .ease(Easing::Linear)
               .loops(-1);
}

void FarmLayout::destroyed() {
    if (ticketHijackTopBar) destroy(ticketHijackTopBar);  // it may hang in the top bar
}

/// A new day, and the beginning or end of a membership, change all the screen.
void FarmLayout::frame() {
    const bool isNewDay = FarmModeManager::IsNewDay();
    const bool isMember = FarmModeManager::MembershipRemainTime().has_value();
    // A difference between the membership now and the one last drawn means that it began or ended
    // since. The object's own flag is asked, because a hidden parent says nothing about the
    // membership.
    if (isNewDay || isMember != remainTimeHijackMembership->isActiveSelf())
        return MissionInfoView::instance()->ShowFarmModeInfo();
    updateFarmModeRemainingTimeText();
    ShowMembership();
}

void FarmLayout::RunTutorialFarmMode() {
    constexpr const char* kLocation = "FARMMODE";
    FirstOpen_FarmMode = false;
    // Relies on Fill having run: btnStart is active when the next play is free, and the tutorial
    // points at that button alone.
    if (!btnStart->isActiveSelf() || !buttons->isActiveSelf()) return;  // nothing to point at
    Steps chain = QuickTutorial::TrackData(1, kLocation);
    chain.add(QuickTutorial::ShowNode(QV2TutorialNode::On(*btnStart), false));
    chain.add(QuickTutorial::TrackData(2, kLocation));
    QuickTutorial::PushForVisit(this, FirstOpen_FarmMode, chain);
}

// --- Buttons ----------------------------------------------------------------------------------------------

void FarmLayout::OnClickSelect_FarmModeMission(int step) {
    SoundManager::PlayAudio2D(kFarmClick);
    int& level = QSystem::instance()->state.current_FarmModeMission;
    // Level is a reference, so this writes the shared state that the redraw below needs. With 7 as
    // the farthest level, a step of 1 from 7 gives min(8, 7) = 7, and a step of -1 from 1 gives
    // max(0, 1) = 1. The lower bound is applied last, so it wins even over a farthest level of 0.
    level = std::max(std::min(level + step, FarmModeManager::UserFarmModeData().currentMission), 1);
    MissionInfoView::instance()->ShowFarmModeInfo();
}

void FarmLayout::OnStartClick() {
    MissionInfoView::instance()->OnStartClick();
}

/// The ticket is only seen to go: it is taken with the win.
void FarmLayout::OnStartClickByTicket() {
    constexpr float kSecondsSeen = 0.5f;
    // The two amounts add up to 0, so the player enters the battle with the same number of
    // tickets.
    QSystem::instance()->tickets.AddHijackTicket(-1, false, kSecondsSeen);
    QSystem::instance()->tickets.AddHijackTicket(1, true);
    OnStartClick();
}

void FarmLayout::OnStartClickByAds() {
    WatchAd(SEGMENT_ID::farm_mode);
}

void FarmLayout::OnSweepClick() {
    SoundManager::PlayAudio2D(kFarmStart);
    // The payment is asked for at the click, not taken from the button that was pressed. An ad has
    // to be watched first, so that case belongs to OnSweepClickByAds.
    const FarmPayment payment = FarmModeManager::NextPayment();
    if (QSystem::instance()->missiontype() != MissionType::FarmMode || payment == FarmPayment::Ad) return;
    FarmModeManager::Sweep(payment);
    MissionInfoView::instance()->PreRender();
}

void FarmLayout::OnSweepClickByAds() {
    SoundManager::PlayAudio2D(kFarmStart);
    WatchAd(SEGMENT_ID::farm_mode_sweep);
}

void FarmLayout::WatchAd(SEGMENT_ID place) {
    constexpr int kTextOffline = 5233;
    if (!QSystem::instance()->isNetworkAvailable()) return ShowNotice(kTextOffline, true);
    // Start and sweep ask for the same kind of reward; just the place tells them apart.
    AdsController::WatchForReward(place, AdReward{eTypeLuckyGift::FarmModeTicket});
}

void FarmLayout::OnClickBuyHijackMembership() {
    SoundManager::PlayAudio2D(kFarmClick);
    GUIManager::ShowView("Popup_BuyHijackMembershipView");
}

void FarmLayout::OnClickClosePopupBuyHijackMembership() {
    SoundManager::PlayAudio2D(kFarmBack);
}

void FarmLayout::OnClickGetHijackTicket() {
    constexpr int kTextTickets = 102598;
    SoundManager::PlayAudio2D(kFarmClick);
    ShowNotice(kTextTickets, false);
}

void FarmLayout::ShowNotice(int text, bool hasCloseButton) {
    constexpr int kTextNotice = 5178;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(text),
                      QMessageBox::Hide, {}, {}, QMessageBox::kMiddleCenter, false, hasCloseButton);
}

DESCRIBE(FarmLayout, Component) {
    FIELDS(txt_CurMissionFarmMode, txt_RemainingTimeFarmMode, txt_RemainingHijackTicket, txt_Fire,
           txt_FreeHijackRemaining, txt_FireAds, txt_Sweep, txt_SweepAds, txtRemainTimeHijackMembership,
           txtBonusRewardHijack, txtRewardClaimable);
    FIELDS(go_NoServerTime, btn_NextFarmMode, btn_PrevFarmMode, buttons, btnStart, btnStart_Ticket,
           btnStart_Ads, btn_OutOfAttemp, btnSweep, btnSweep_Ticket, btnSweep_Ads, btn_OutOfAttemp_Sweep,
           btnSweepLocked);
    FIELDS(btnHijackMembership, remainTimeHijackMembership, ticketHijackTopBar, imgGlowHijack);
    OPERATIONS(OnClickSelect_FarmModeMission, OnStartClick, OnStartClickByTicket, OnStartClickByAds,
               OnSweepClick, OnSweepClickByAds, OnClickBuyHijackMembership,
               OnClickClosePopupBuyHijackMembership, OnClickGetHijackTicket);
}

}  // namespace QProject
