/*
 * Offers a dead player another life for gold or an advertisement and reports the decision through
 * one of two callbacks. Ask() opens the popup with the question, switches the game state and mutes
 * the battle; InitUI() takes the question over and fixes the price. Paying and giving up both end
 * in Answer(), which empties the question, closes the popup, resumes the battle and only then
 * calls back. The emptied question is what marks the popup as answered, so late clicks and late
 * purchases do nothing.
 */
#include "flow/battle/Popup_ReviveView.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigRevive.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/RewardTypes.h"
#include "core/definitions/GameState.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/battle/EventScores.h"
#include "flow/battle/PauseGameUI.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/ads/AdsController.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

using Wrenkit::UI::ParameterAs;
using Wrenkit::UI::With;

namespace {

// Null when the table or its row is missing. The popup then has no price to offer and gives up by
// itself in StartView().
Shared<ConfigReviveRecord> ReviveRow() {
    const auto table = ConfigManager::instance().ConfigRevive();
    return table ? table->GetConfig() : nullptr;
}

}  // namespace

void Popup_ReviveView::Ask(Question question) {
    // The callback runs within this call and nothing is paused, so the caller must be ready for
    // the answer before Ask() returns.
    if (!GUIManager::Instance()) return question.dead();
    GUIManager::ShowView("Popup_ReviveView", With(std::move(question)));
    // PauseGameSystem() only deals with sounds, so the state is switched here; Answer() reverts
    // both through ResumeGameSystem().
    QSystem::instance()->SwitchState(GameState::GAME_STATE_IGM);
    PauseGameUI::PauseGameSystem();
}

int Popup_ReviveView::Price(const ConfigReviveRecord& row, int numOfRevive) {
    // With price 10, factor 2 and a maximum of 3, revives 0 to 4 cost 10, 20, 40, 80 and 80. The
    // power is cut to a whole number before it is multiplied: a factor of 1.5 gives 10 after one
    // revive and, from 2.25, 20 after two.
    return row.price * int(std::pow(row.priceFactor, float(std::min(row.maxReviveCount, numOfRevive))));
}

// --- The offer --------------------------------------------------------------------------------------------

void Popup_ReviveView::InitUI() {
    constexpr int kTextImmortal = 5000055;
    BaseView::InitUI();
    // Without a parameter the question stays as it is; a new popup's is empty, and its buttons
    // then have nothing to answer.
    if (const Question* asked = ParameterAs<Question>(GetData(), 0)) question = *asked;
    goPhase1->setActive(true);
    goPhase2->setActive(false);
    const Shared<ConfigReviveRecord> row = ReviveRow();
    if (!row) return;
    goPhase1_Immortal->setText(format(QUtil::GetString(kTextImmortal), row->immortalInSecond));
    // With adsPerMission at 1, only the first revive of a battle can be had for an advertisement,
    // and only while the network and a video are available.
    btnReviveByAds->setActive(question.numOfRevive < row->adsPerMission &&
                              QSystem::instance()->isNetworkAvailable() &&
                              AdsController::CanShowVideoAds(SEGMENT_ID::revive));
    btnReviveByAds_BoostTimeInfo->setActive(BattleItemManager::HasAnyBoostFree());
    // Kept for as long as the popup is open, so the amount checked and charged later is the one on
    // the label.
    price = Price(*row, question.numOfRevive);
    btnReviveByGold_Price->setText(toText(price));
}

void Popup_ReviveView::StartView() {
    BaseView::StartView();
    BlockRayCast::BlockUntilRead();
    // With no row OnClick_GiveUp() counts as sure at once, so this reports the death without the
    // page of losses.
    if (!ReviveRow()) OnClick_GiveUp();
}

void Popup_ReviveView::OnClick_ReviveByGold() {
    if (!question.revive) return;  // answered already
    if (QSystem::instance()->userData.payMoney >= price) return PayForRevive();
    // A shortage of gold may bring up a promotion, but not inside the special space of the
    // short-time event.
    if (!EventShortTimeController::IsInSpecialSpace())
        BasicPacksPromotionSystem::CheckActivePack(PriceType::PriceTypePay);
    // Holds a handle and not a bare pointer, because the popup may be gone by the time the
    // purchase is finished.
    const std::function<void()> pay = [popup = Handle<Popup_ReviveView>(this)] {
        if (popup) popup->PayForRevive();
    };
    GUIManager::ShowView("Popup_QuickBuyResourceView",
                         With(std::string("Revive"), ItemType::GOLD, price, pay, std::function<void()>()));
}

void Popup_ReviveView::PayForRevive() {
    const Handle<QSystem> system = QSystem::instance();
    // Checked again because this also runs after a purchase: the question may have been answered
    // meanwhile, or the gold may still fall short.
    if (!question.revive || system->userData.payMoney < price) return;
    // A price of 0 revives without booking a trade.
    if (price > 0) system->money.AddPayMoney(-price, TradeFeature::Revive);
    ReviveAndClose();
}

void Popup_ReviveView::OnClick_ReviveByAds() {
    AdsController::WatchForReward(SEGMENT_ID::revive, {});
}

/// One answer, once.
void Popup_ReviveView::Answer(std::function<void()> Question::*answer) {
    // Taking the question out leaves an empty one behind, so a second answer stops at the next
    // line. The local copy also keeps the callback alive should closing destroy the popup, which
    // is why no member is used after that.
    const Question asked = std::exchange(question, {});
    if (!(asked.*answer)) return;
    OnCloseClick();
    // Resumed before the callback, so the callback finds the battle in its action phase and may
    // change the state again without being overruled here.
    PauseGameUI::ResumeGameSystem();
    (asked.*answer)();
}

// --- What is lost -----------------------------------------------------------------------------------------

void Popup_ReviveView::OnClick_GiveUp() {
    constexpr int kTextGiveUp = 5000064;
    // The first click shows what is lost, the second one, with the first page hidden, is the real
    // answer. Without a price row there is no second asking.
    const bool isSure = !goPhase1->isActiveSelf() || !ReviveRow();
    // ShowEventPoints() also fills the score labels, so the second page is ready before it is
    // shown.
    const bool hasStreak = UserUltimateData::IsPlaying(), hasPoints = ShowEventPoints();
    if (isSure || (!hasStreak && !hasPoints)) return GiveUpAndClose();
    ShowLosses(hasStreak, hasPoints);
    goPhase1->setActive(false);
    goPhase2->setActive(true);
    BlockRayCast::BlockUntilRead();
    btnGiveUp_Label->setText(QUtil::GetString(kTextGiveUp));
}

void Popup_ReviveView::ShowLosses(bool hasStreak, bool hasPoints) {
    constexpr int kTextBoth = 5000056, kTextStreak = 5000058, kTextPoints = 5000059;
    goPhase2_UltimateStreak->setActive(hasStreak);
    goPhase2_EventPoint->setActive(hasPoints);
    const UserUltimateData& streak = PassSystem::ultimateStreakData();
    goPhase2_UltimateStreak_Info->setText(format("{0} / {1}", streak.currentStreak, streak.totalStreak));
    // Expects at least one of the two to be true, as OnClick_GiveUp() ensures; with neither, the
    // streak title would appear.
    goPhase2_Title->setText(QUtil::GetString(!hasPoints   ? kTextStreak
                                             : !hasStreak ? kTextPoints
                                                          : kTextBoth));
    // What stands alone is larger.
    constexpr float kStreakAlone = 1.7f, kPointsAlone = 1.1f;
    // With a streak and no points the streak text is scaled to 1.7; with both, each stays at 1.
    // Setting the size in either case clears an earlier enlargement.
    const auto size = [](bool isAlone, float alone) { return Vector3::one() * (isAlone ? alone : 1); };
    goPhase2_UltimateStreak_Info->object().setLocalScale(size(!hasPoints, kStreakAlone));
    goPhase2_EventPoint->setLocalScale(size(!hasStreak, kPointsAlone));
}

bool Popup_ReviveView::ShowEventPoints() {
    // The order must match that of the score labels in the template, since both are walked with
    // the same index.
    static constexpr EventID kEvents[] = {EventID::BATTLEPASS_SEASONPASS, EventID::BATTLEPASS_HEADSHOT_MASTER,
                                          EventID::BULLET_RUSH, EventID::SURVIVAL_CUP};
    const Shared<BattleConfig> battle = QSystem::instance()->missions.GetCurBattleSelect();
    const List<EventScore> scores = battle ? EventScore::OfBattle(*battle) : List<EventScore>();
    bool hasPoints = false;
    // Stops at the shorter of the two, so a template with fewer labels works and surplus labels
    // are left alone.
    for (int i = 0; i < std::min(goPhase2_EventPoint_Scores.size(), int(std::size(kEvents))); ++i) {
        const EventScore* score = scores.find([&](const EventScore& one) { return one.event == kEvents[i]; });
        // An event without a score counts as 0 and its label is hidden. With no battle selected
        // this holds for all of them, and the result is false.
        const int points = score ? score->Total() : 0;
        goPhase2_EventPoint_Scores[i]->object().setActive(points > 0);
        goPhase2_EventPoint_Scores[i]->setText(format("+{0}", points));
        hasPoints |= points > 0;
    }
    return hasPoints;
}

DESCRIBE(Popup_ReviveView, BaseView) {
    FIELDS(goPhase1, goPhase1_Immortal, btnReviveByAds, btnReviveByAds_BoostTimeInfo, btnReviveByGold_Price,
           btnGiveUp_Label, goPhase2, goPhase2_Title, goPhase2_UltimateStreak, goPhase2_UltimateStreak_Info,
           goPhase2_EventPoint, goPhase2_EventPoint_Scores);
    OPERATIONS(OnClick_ReviveByGold, OnClick_ReviveByAds, OnClick_GiveUp);
}

}  // namespace QProject
