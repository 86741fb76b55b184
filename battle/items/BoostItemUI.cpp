/*
 * Shows one boost before a battle and lets the player choose, buy or earn it. Refresh reads stock,
 * free time and choice from BattleItemManager and sets the marks and buttons from them, so no
 * count is kept here. Clicks either change that shared state and bring the look up to date, or
 * open a popup. While the boost is free, frame shows the time left and refreshes when it runs out.
 * The lock is separate: it swaps two objects, and Refresh does not touch it.
 */
#include "battle/items/BoostItemUI.h"

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/ads/ConfigSponsorTV.h"
#include "config/effects/ConfigRecommendBoostInBattle.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/GameDirector.h"
#include "core/definitions/GameState.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "flow/battle/BoostFlows.h"
#include "flow/battle/MissionInfoActionEvent.h"
#include "flow/battle/MissionInfoView.h"
#include "services/ads/AdsController.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/MissionInfoData.h"

namespace QProject {

namespace {

// The limits are checked and the ad is requested under the same place; FreeBoostCountdown asks
// about this one too.
constexpr SEGMENT_ID kPlace = SEGMENT_ID::free_boost_missioninfo;

// Null when the table is missing, so callers test the row before they use it.
Shared<ConfigFreeBoostMissionInfoRecord> FreeBoost() {
    const auto table = ConfigManager::instance().ConfigFreeBoostMissionInfo();
    return table ? table->GetRecord() : nullptr;
}

// The offer must be enabled, and both the mission minimum and the daily maximum must allow it. A
// missing row counts as no offer.
bool IsFreeForAd() {
    const auto row = FreeBoost();
    return row && row->Enable && AdsController::IsValidMinMission(kPlace) &&
           AdsController::IsValidMaxPerDay(kPlace);
}

}  // namespace

void BoostItemUI::enabled() {
    Refresh();
}

void BoostItemUI::Refresh() {
    const bool isFree = BattleItemManager::IsBoostFree(boostType);
    const int count = BattleItemManager::GetBoostQuantity(boostType);
    // A free boost is marked as chosen without being activated, because the battle takes free ones
    // by itself.
    const bool isChosen = isFree || BattleItemManager::IsBoostActiveUI(boostType);
    quanlity->object().setActive(!isFree);
    quanlity->setText(toText(count));
    quanlity->color = style().color(count < 1 ? "alarm" : "text");
    unlimit->setActive(isFree);
    selected->setActive(isChosen);
    btnTime->setActive(isFree);
    // With 3 in stock, either btnUse or btnUnuse shows, depending on the choice. With 0, btnGet
    // shows, and btnFree beside it if an ad is allowed. A free boost hides all four and leaves
    // btnTime.
    btnUse->setActive(!isFree && count > 0 && !isChosen);
    btnUnuse->setActive(!isFree && count > 0 && isChosen);
    btnGet->setActive(!isFree && count < 1);
    btnFree->setActive(!isFree && count < 1 && IsFreeForAd());
    // An earlier check may still be waiting for a battle to be selected. Stopping it first keeps
    // several checks from piling up, one for each refresh.
    stopRoutines();
    start(CheckRecommend());
}

void BoostItemUI::frame() {
    // Refresh shows btnTime just for free boosts, so its state serves as the flag here.
    if (!btnTime->isActive()) return;
    const std::int64_t left = BattleItemManager::GetBoostTimeInTick(boostType);
    if (left > 0) {
        time->setText(QUtil::TimeToString(left));
    } else {
        // The time has run out, so this hides btnTime and the next frames return early.
        Refresh();
    }
}

// Hides the mark first and shows it only at the end, so each early exit leaves it hidden. In a
// normal mission it waits, frame by frame, until a battle ID other than 0 is selected.
Routine BoostItemUI::CheckRecommend() {
    objRecommend->setActive(false);
    const Handle<QSystem> system = QSystem::instance();
    if (GUIManager::UIState()->MissionInfoData->MissionType != MissionType::Normal) co_return;
    while (system->state.curBattleIDSelect == 0) co_await nextFrame();
    const Shared<BattleConfig> battle = system->GetConfigByID(system->state.curBattleIDSelect);
    const auto table = ConfigManager::instance().ConfigRecommendBoostInBattle();
    // An unknown battle or a missing table gives a null row, which means no recommendation.
    const auto row = battle && table
                         ? table->GetConfigByBattleIDOrMissionID(battle->battleInfoID, battle->missionID)
                         : nullptr;
    objRecommend->setActive(row && row->BoostList().contains(boostType));
}

// --- The lock ---------------------------------------------------------------------------------------------

void BoostItemUI::SetLocked(bool isLocked) {
    objBoost->setActive(!isLocked);
    objLock->setActive(isLocked);
}

void BoostItemUI::Unlock(bool playAnimation) {
    // With the animation the locked look must stay up, since the tweens play on objLock; the usual
    // look comes when they end.
    SetLocked(playAnimation);
    if (!playAnimation) return;
    const float length = playTweens(*objLock);
    // Blocked for as long as the tweens last, so that no click lands on a half-opened button.
    BlockRayCast::Block(length);
    callAfter(this, length, [this] {
        // Switching the animation off is what lets UnlockDone answer true.
        animUnlock->setEnabled(false);
        SetLocked(false);
    }).realTime();
}

// Also true while the animation's object is inactive, so it does not prove that an unlock has
// played.
bool BoostItemUI::UnlockDone() const {
    return !animUnlock->isActiveAndEnabled();
}

// --- Clicks -----------------------------------------------------------------------------------------------

void BoostItemUI::OnClick_UseBoost() {
    BattleItemManager::ActivateBoostUI(boostType);
    Refresh();
    GameDirector::Events().HandleEvent(
        MissionInfoActionEvent(MissionInfoViewAction::CheckDisableTutorialHand));
}

void BoostItemUI::OnClick_UnuseBoost() {
    BattleItemManager::DeactivateBoostUI(boostType);
    Refresh();
}

void BoostItemUI::OnClick_GetBoost() {
    // The type goes in as an int here but as a BoostType in OnClick_Timing; each must match what
    // its popup reads.
    GUIManager::ShowView("Popup_QuickBuyBoostView",
                         Wrenkit::UI::With(int(boostType), Handle<BoostItemUI>(this)));
}

void BoostItemUI::OnClick_Timing() {
    GUIManager::ShowView("Popup_BoostTimeInfoView", Wrenkit::UI::With(boostType, Handle<BoostItemUI>(this)));
}

void BoostItemUI::OnClick_Locked() {
    constexpr int kTextAfterMission = 104101, kTextNextMission = 104104;
    // An unlocked boost can still look locked; then the text names no mission. Otherwise it names
    // the one before the unlock: a boost that opens at mission 5 shows 4.
    const bool isKeptBack = BoostFlow::IsUnlock(boostType);  // by another lesson
    BubbleMessage::Show(isKeptBack
                            ? QUtil::GetString(kTextNextMission)
                            : QUtil::ParseString(kTextAfterMission, BoostFlow::MissionUnlock(boostType) - 1));
}

void BoostItemUI::OnClick_WatchAds() {
    const auto row = FreeBoost();
    if (!row) return;
    // Found by offset from Boost_Toxic, so both enums must list these boosts in the same order.
    // Types after Penetrating get None.
    const eTypeLuckyGift kind = boostType <= BoostType::Penetrating
                                    ? eTypeLuckyGift(int(eTypeLuckyGift::Boost_Toxic) + int(boostType))
                                    : eTypeLuckyGift::None;
    // The callback copies the type and the amount and does not hold this component, which may be
    // gone when the ad ends.
    AdsController::WatchForReward(
        kPlace, AdReward{kind, row->ItemValue},
        [boost = boostType, amount = row->ItemValue] { GrantForAd(boost, amount); });
}

/// Whether the screen is still there or not.
void BoostItemUI::GrantForAd(BoostType boost, int amount) {
    // Stock comes first: only a boost that the player has can be chosen, and the ad is offered
    // when there are none.
    BattleItemManager::UpdateBoostQuantity(boost, amount, TradeFeature::FreeBoostByAds, true);
    BattleItemManager::ActivateBoostUI(boost);
    GameDirector::Events().HandleEvent(
        MissionInfoActionEvent(MissionInfoViewAction::CheckDisableTutorialHand));
    if (const auto screen = MissionInfoView::instance()) screen->RefreshBtnBoost();
}

DESCRIBE(BoostItemUI, Component) {
    FIELDS(boostType, quanlity, unlimit, selected, objRecommend, btnUse, btnUnuse, btnGet, btnFree, btnTime,
           time, objBoost, objLock, animUnlock);
    OPERATIONS(OnClick_UseBoost, OnClick_UnuseBoost, OnClick_GetBoost, OnClick_WatchAds, OnClick_Timing,
               OnClick_Locked);
}

}  // namespace QProject
