/*
 * Shows the daily login gifts a page at a time and hands out today's, plain or doubled for a
 * watched ad. ShowMe turns the date into a day number, IsGiftDue settles the streak in the user's
 * data, and ShowItems finds the gift for that streak and fills the cells. isGiveGift is the
 * permission to claim: ShowMe sets it and Claim uses it up. An ad's result comes back through
 * OnAdWatched, which finds its target in the current cell or else in the session's instance.
 */
#include "meta/daily/DailyBonusGui.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "config/ConfigManager.h"
#include "config/quests/ConfigQuest.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/quests/QuestTypes.h"
#include "engine/assets/Assets.h"
#include "engine/base/Date.h"
#include "engine/base/Easing.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/math/Vector3.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "meta/daily/ItemDailyBonus.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/settings/AccountActions.h"
#include "services/ads/AdTypes.h"
#include "services/ads/AdsCallbacks.h"
#include "services/ads/AdsController.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/View.h"

namespace QProject {

void DailyBonusGui::created() {
    View::created();
    // A popup takes over as the session's instance, while the quest tab steps in just when there
    // is none yet.
    if (!isQuestTab || !Instance()) sessionState<Run>().instance = this;
}

void DailyBonusGui::frame() {
    // The ad icon is hidden while ReclaimAds is set, because the next claim then goes through
    // without an ad.
    if (icAds) icAds->setEnabled(!ReclaimAds());
}

// --- Showing ----------------------------------------------------------------------------------------------

void DailyBonusGui::Show() {
    View::Show();
    ShowMe(DailyBonusManager::Instance().realDateTime);
}

void DailyBonusGui::ShowMe(const Date& realDateTime) {
    constexpr int kTextClaim = 8326;
    lb_x2Value->setText(format("x2 {0}", Capitals(kTextClaim)));
    currentDay = QUtil::GetNumberOfDayFromMilestoneFMaster(realDateTime);
    // Day -1 stands for no usable date. The test comes first so that IsGiftDue, which writes to
    // the user's data, is not run with it.
    isGiveGift = currentDay != -1 && IsGiftDue();
    if (const auto map = ControlMapView::instance()) map->PushDailyBonus = false;
    if (!isGiveGift) return Leave();

    QSystem::instance()->state.isGameResourceChanged = true;
    ControlMapHelper::SetIsOpenningDailyPack(true);
    // Opens the way for one ad reward in this showing; OnAdWatched refuses further ones once it is
    // set.
    IsClaimDoubleReward = false;
    ShowItems(currentDay, true);
    ControlMapHelper::ToggleMainMenu(false);
}

bool DailyBonusGui::IsGiftDue() {
    // References, so the corrections below go straight into the user's data.
    int& first = User().dayFirstGetGift;
    int& last = User().countLastDayGift;
    if (currentDay < last) last = 0;  // the date went back
    if (first == 0 || currentDay < first) first = currentDay;
    // Counts the days between the last gift and today: with the last on day 103 and today 106,
    // days 104 and 105 were missed, which makes 2. No earlier gift means none missed.
    missedDays = last == 0 ? 0 : std::max(currentDay - last - 1, 0);
    return last != currentDay;
}

void DailyBonusGui::ShowItems(int countLastDayGift, bool zoom) {
    constexpr float kSecondsToZoom = 0.35f;
    constexpr int kTextLoginDays = 8083;
    object().setActive(true);
    SetActive(true);
    goDialogInfo->setActive(true);
    // Stops a zoom still running from an earlier showing, which would fight over the scale set
    // next.
    tweensOf(goDialogInfo).stop();
    goDialogInfo->setLocalScale(zoom ? Vector3() : defaultScale);
    if (zoom) tweenScale(goDialogInfo, defaultScale, kSecondsToZoom).ease(Easing::OutBack);
    if (goDialogOk) goDialogOk->setActive(false);

    const Shared<ConfigDailyBonus> table = Tables().configDailyBonus();
    const bool hasStreak = countLastDayGift != 0;
    // Missed days push the start forward instead of breaking the streak. With the first day 100, 2
    // missed and today 106, the streak is 106 - 102 = 4, the gifts taken before today's.
    const int streak = hasStreak ? std::abs(countLastDayGift - (User().dayFirstGetGift + missedDays)) : 0;
    // Gifts are numbered from 1 and start over after the last: in a table of 7, a streak of 9
    // gives gift 3.
    curGiftIndex = remainder(streak, table->GetTotalGift()) + 1;
    if (curGiftIndex < startIndex || curGiftIndex >= endIndex) {
        // A page is two lines. With 5 gifts per line, gift 13 gives 12 / 10 = 1 whole page before
        // it, so the page starts at 11. Cells are rebuilt just when the gift lies outside the
        // current page.
        const int pageSize = 2 * giftPerLine;
        BuildPage(divide(curGiftIndex - 1, pageSize) * pageSize + 1);
    }
    if (isQuestTab) loginDaysLb->setText(QUtil::ParseString(kTextLoginDays, hasStreak ? streak + 1 : 0));
    for (const Handle<ItemDailyBonus>& cell : listItem) {
        cell->Init(cell->config, curGiftIndex, streak, isQuestTab);
        cell->Refresh(hasStreak ? curGiftIndex : 0, isQuestTab);
    }
    const Shared<DailyBonusConfig> today = table->GetConfigByDay(curGiftIndex);
    if (itemReceive && today) itemReceive->Init(today, curGiftIndex, streak, false);
    UpdateShowStatusOfAllItems();
}

void DailyBonusGui::BuildPage(int firstDay) {
    // The list is emptied as its old cells are destroyed, so none of them is left in it.
    for (const Handle<ItemDailyBonus>& cell : std::exchange(listItem, {})) destroy(cell->object());
    startIndex = firstDay;
    // One past the last day of the page, as the loop below and the range check in ShowItems
    // expect.
    endIndex = firstDay + 2 * giftPerLine;
    const auto pattern = load<SceneObject>("Prefab/UI/GuiOptimizeMemory/DailyBonus/ItemDailyBonus");
    for (int day = startIndex; day < endIndex; ++day) {
        const Shared<DailyBonusConfig> row = Tables().configDailyBonus()->GetConfigByDay(day);
        // Days without a row get no cell, so the last page can be shorter.
        if (!row) continue;
        listItem.add(world().copy(pattern, scrollRect->content->object())->component<ItemDailyBonus>())
            ->config = row;
    }
}

void DailyBonusGui::UpdateShowStatusOfAllItems() {
    for (const Handle<ItemDailyBonus>& cell : listItem) cell->RefreshDownloadStatus();
}

// --- Claiming ---------------------------------------------------------------------------------------------

/// The marks come first: the cell saves with its gift.
void DailyBonusGui::Claim(bool x2) {
    // Reading and clearing the permission in one step makes a second click do nothing.
    if (!std::exchange(isGiveGift, false)) return;
    // Makes the shift permanent and clears it, which leaves today's streak unchanged: day 100
    // becomes 102, and 106 - 102 is still 4. Tomorrow then continues at 5.
    User().dayFirstGetGift += std::exchange(missedDays, 0);
    User().countLastDayGift = currentDay;
    if (x2) IsClaimDoubleReward = true;
    for (const Handle<ItemDailyBonus>& cell : listItem) {
        if (cell->GiveGiftAtDay(curGiftIndex, x2) && itemReceive)
            itemReceive->num->setText(cell->num->text());
    }
    QSystem::instance()->SaveGame();
    goDialogInfo->setActive(false);
    goDialogOk->setActive(true);
    SoundManager::PlayAudio2D(EffectID::TechClick);
}

void DailyBonusGui::OnButtonClaimDoubleClick() {
    // Checks the permission without using it up, so an ad that is broken off leaves the gift to be
    // claimed.
    if (!isGiveGift) return;
    // Has the watched ad pay out through this view, as the quest tab and the popup may both exist.
    sessionState<Run>().instance = this;
    // No cell means the ad is for today's doubled gift.
    WatchAd(nullptr);
}

void DailyBonusGui::WatchAd(Handle<ItemDailyBonus> cell) {
    constexpr SEGMENT_ID kPlace = SEGMENT_ID::daily_login_double_reward;
    constexpr int kTextOffline = 5233;
    if (!QSystem::instance()->isNetworkAvailable())
        return AccountActions::Tell(QUtil::GetString(kTextOffline));
    ItemDailyBonus::CurrentProcess() = cell;
    // A reward still owed is used up here and treated as a completed ad, with no new one shown. It
    // counts as a claim of its own.
    if (std::exchange(ReclaimAds(), false)) {
        AdsCallbacks::OnRewardedVideoAdsCompleted(kPlace);
        return AdsController::IncreaseClaimRewardAdsCounter(kPlace);
    }
    // Its value is the day for which it holds, and no amount.
    const int day = ServerConfigManager::HaveServerTime()
                        ? QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::currentServerTime())
                        : 1;
    AdsController::WatchForReward(kPlace, AdReward{eTypeLuckyGift::PayMoney, day});
}

void DailyBonusGui::OnAdWatched() {
    // One reward per showing, even if the ad reports back twice.
    if (IsClaimDoubleReward) return;
    // Taking the cell out as it is read keeps a later ad from paying to it again. A cell gets its
    // plain gift; without one, the instance doubles today's.
    if (const Handle<ItemDailyBonus> cell = std::exchange(ItemDailyBonus::CurrentProcess(), nullptr)) {
        IsClaimDoubleReward = true;
        cell->reclaim->setActive(false);
        cell->GiveGift(false);
    } else if (Instance()) {
        Instance()->ClaimDoubleReward();
    }
}

// --- Closing ----------------------------------------------------------------------------------------------

void DailyBonusGui::BtnBackClick() {
    ControlMapHelper::SetIsOpenningDailyPack(false);
    SoundManager::PlayAudio2D(EffectID::TechClick);
    // Counted here and not in HideMe, so closing through the controller doesn't count a login.
    ELOWheelOfFortuneController::CountLogin();
    HideMe();
}

void DailyBonusGui::HideMe() {
    PopupMoves::Shrink(goDialogOk, [this] {
        // Repeats what BtnBackClick did, because HideMe is also called directly. The menu returns
        // and the view leaves in this callback, after the shrinking.
        ControlMapHelper::SetIsOpenningDailyPack(false);
        ControlMapHelper::ToggleMainMenu(true);
        Leave();
    });
}

// Also called by ShowMe when no gift is due, so it must work for a view whose dialog was never
// opened.
void DailyBonusGui::Leave() {
    object().setActive(false);
    PopupController::Instance()->Pop();
    PopupMoves::Close("Popup_DailyLoginView");
}

DESCRIBE(DailyBonusGui, View) {
    FIELDS(isQuestTab, giftPerLine, loginDaysLb, lb_x2Value, goDialogInfo, goDialogOk, itemReceive,
           scrollRect, icAds, defaultScale);
    OPERATIONS(BtnClaimClick, OnButtonClaimDoubleClick, BtnBackClick);
}

}  // namespace QProject
