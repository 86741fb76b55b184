/*
 * Turns plain calls into commands for the world map and the bar above it. A call for the map
 * becomes a text with the action's name and parameters, is wrapped in a ControlMapEvent and goes
 * over the bus of GameDirector to ControlMapView::Dispatch; calls for the bar travel the same way
 * as a TopHubActionEvent. Sender and receiver share only these texts, so the names of actions and
 * parameters have to match on both sides. The two methods for the click frames go straight to
 * ControlMapView instead.
 */
#include "flow/map/ControlMapHelper.h"

#include <utility>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/map/ConfigIconOnMapUI.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/PromotionSystem.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/widgets/topbar/TopHubActionEvent.h"

namespace QProject {

// The action is read from the member QueryStr, since the argument has been moved from by then.
// This works because QueryStr is declared before ActionType.
ControlMapEvent::ControlMapEvent(std::string query, Handle<Sprite> sprite)
    : QueryStr(std::move(query)),
      ActionType(Query::GetQueryTypeEnum<ControlMapAction>(QueryStr)),
      sprite(sprite) {}

// Gives a reference to the switch itself, so a caller can set it as well as read it. It lives in
// the state of the session and is off until someone turns it on.
bool& ControlMapHelper::IsLog() {
    struct Switch {
        bool isOn = false;
    };
    return sessionState<Switch>().isOn;
}

int ControlMapHelper::GetMissionUnlockByFunctionName(std::string_view name) {
    return ConfigManager::instance().configIconOnMapUI()->GetMissionUnlockByFunctionName(name);
}

// --- The world map ----------------------------------------------------------------------------------------

void ControlMapHelper::Send(ControlMapAction action, const List<std::string>& parameters) {
    // enumName gives the text that the event's constructor turns back into the same action.
    GameDirector::Events().HandleEvent(ControlMapEvent(Query::Create(enumName(action), parameters)));
}

void ControlMapHelper::SetSpriteIconEvent(const Handle<Sprite>& icon) {
    // Doesn't go through Send, which has no place for a picture.
    const std::string command = Query::Create(enumName(ControlMapAction::SetSpriteIconEvent));
    GameDirector::Events().HandleEvent(ControlMapEvent(command, icon));
}

void ControlMapHelper::SetMapActive(bool active) {
    // Dispatch asks for this parameter under the name value, so the two have to be changed
    // together.
    Send(ControlMapAction::SetMapActive, {format("value={0}", active)});
}
void ControlMapHelper::Battle(int idMark) {
    // The map reads the number with Query::GetInt under this very name; Shop and Payment use the
    // same one.
    Send(ControlMapAction::Battle, {format("idMark={0}", idMark)});
}
void ControlMapHelper::Shop(int idMark) {
    Send(ControlMapAction::Shop, {format("idMark={0}", idMark)});
}
void ControlMapHelper::Payment(int idMark) {
    Send(ControlMapAction::Payment, {format("idMark={0}", idMark)});
}
void ControlMapHelper::ShowBoostInfo(int item) {
    // Sent as a plain number, which Dispatch casts to BoostItems without a look at its range, so
    // it has to be one of that enum's values.
    Send(ControlMapAction::ShowBoostInfo, {format("item={0}", item)});
}
void ControlMapHelper::ShowIconAchivement(bool isShown) {
    Send(ControlMapAction::ShowIconAchivement, {format("value={0}", isShown)});
}
void ControlMapHelper::ToggleMainMenu(bool isShown) {
    // The parameter is called active here, while the flags around it are called value.
    Send(ControlMapAction::ToggleMainMenu, {format("active={0}", isShown)});
}
void ControlMapHelper::SetIsOpenningDailyPack(bool isOpen) {
    // Dispatch has no case for this one, so ControlMapView leaves it aside. Its popups are held
    // back by the flags for the cloud save, the rating dialog and the way back.
    Send(ControlMapAction::IsOpenningDailyPack, {format("value={0}", isOpen)});
}
void ControlMapHelper::SetIsOpenningPromoPack(bool isOpen) {
    Send(ControlMapAction::IsOpenningPromoPack, {format("value={0}", isOpen)});
}
void ControlMapHelper::SetIsOpenningRecommendPack(bool isOpen) {
    Send(ControlMapAction::IsOpenningRecommendPack, {format("value={0}", isOpen)});
}
void ControlMapHelper::SetIsOpenningSpecialOffers(bool isOpen) {
    Send(ControlMapAction::IsOpenningSpecialOffers, {format("value={0}", isOpen)});
}
void ControlMapHelper::SetIsOpenningEventRewards(bool isOpen) {
    Send(ControlMapAction::IsOpenningEventRewards, {format("value={0}", isOpen)});
}
void ControlMapHelper::SetIsOpenningEventPopup(bool isOpen) {
    Send(ControlMapAction::IsOpenningEventPopup, {format("value={0}", isOpen)});
}
void ControlMapHelper::SetWaitForPopupLoadData(bool waits) {
    // HoldsPopups looks at this flag, so a true needs a false afterwards. A newly created map
    // clears it too.
    Send(ControlMapAction::WaitForPopupLoadData, {format("value={0}", waits)});
}
void ControlMapHelper::SetIsOpenningRateAppDialog(bool isOpen) {
    Send(ControlMapAction::IsOpenningRateAppDialog, {format("value={0}", isOpen)});
}
void ControlMapHelper::SetWaitingbackfromquest(bool waits) {
    // WhenEnabled also clears this flag, half a second after the map was enabled.
    Send(ControlMapAction::Waitingbackfromquest, {format("value={0}", waits)});
}
void ControlMapHelper::UpdateCountFrameClick() {
    // A direct call of a static method and not a command, so it needs no map object that listens.
    ControlMapView::UpdateCountFrameClick();
}
void ControlMapHelper::FixCountFrameClick() {
    ControlMapView::FixCountFrameClick();
}

void ControlMapHelper::ShowBattleNotification() {
    // Battles of the tutorial neither move the pacing nor use up the counters below.
    if (!QV2TutorialController::IsRunning()) {
        PromotionSystem::CalculatePacingMission();
        if (QSystem::instance()->missiontype() == MissionType::Normal) {
            // Goes over pointers, so that the loop changes the counters themselves. Each normal
            // mission takes one off until 0 is reached: 2, 1, 0 and then 0 again.
            for (int* left :
                 {&PromotionSystem::count_CheckGunRecommend(), &PromotionSystem::count_CheckSkinCombo()})
                if (*left > 0) *left -= 1;
        }
    }
    // Stands outside the test above, so boosts are applied in the tutorial as well. The map is
    // told last, when counters and boosts are settled.
    BattleItemManager::ApplyBoostForBattle();
    Tell(ControlMapAction::ShowBattleNotification);
}

// --- Commands that nothing answers any more ---------------------------------------------------------------

void ControlMapHelper::ActiveTriggerPromo(bool isCrtPackExpired) {
    Send(ControlMapAction::ActiveTriggerPromo, {format("value={0}", isCrtPackExpired)});
}
void ControlMapHelper::QuickPlayX(bool showmissioninfo) {
    Send(ControlMapAction::QuickPlayX, {format("value={0}", showmissioninfo)});
}
void ControlMapHelper::AddEndlessBoost(BoostItems boost) {
    // The enum goes into the text as its number, not as its name.
    Send(ControlMapAction::AddEndlessBoost, {format("boost={0}", int(boost))});
}
void ControlMapHelper::delayToTryOpenEventPackSaleoff(float delay) {
    Send(ControlMapAction::DelayToTryOpenEventPackSaleoff, {format("value={0}", delay)});
}
void ControlMapHelper::BattleSniper(int idMark) {
    Send(ControlMapAction::BattleSniper, {format("idMark={0}", idMark)});
}

Routine ControlMapHelper::AddRaidbossIconWhenBigMapEnable() {
    // The command goes out a frame after the routine has begun, not at the call.
    co_await nextFrame();
    Tell(ControlMapAction::AddRaidbossIcon);
}
Routine ControlMapHelper::AddEndlessIconWhenBigMapEnable() {
    co_await nextFrame();
    Tell(ControlMapAction::AddEndlessIcon);
}
Routine ControlMapHelper::AddP2PIconWhenBigMapEnable() {
    co_await nextFrame();
    Tell(ControlMapAction::AddP2PIcon);
}

// --- The bar above it -------------------------------------------------------------------------------------

namespace {
// The counterpart of Send for the bar. The action is plain text here and not an enumerator, so the
// compiler can't notice a wrong name.
void TellTopBar(std::string_view action, const List<std::string>& parameters = {}) {
    GameDirector::Events().HandleEvent(TopHubActionEvent(Query::Create(action, parameters)));
}
}  // namespace

void ControlMapHelper::CheckTutorial() {
    // Two receivers are told: the bar by text and the map by its enumerator.
    TellTopBar("CheckTutorial");
    Tell(ControlMapAction::InitTutorialNodes);
}
void ControlMapHelper::ToggleTopbar(bool active) {
    TellTopBar("Toggle", {format("active={0}", active)});
}
void ControlMapHelper::ToggleTopBarBlocker(bool active) {
    TellTopBar("ToggleTopBarBlocker", {format("active={0}", active)});
}
void ControlMapHelper::InitIcon(int level) {
    // The command has another name than the method; a search for its receiver has to look for
    // RankInitIcon. The same goes for InitRankPos below.
    TellTopBar("RankInitIcon", {format("level={0}", level)});
}
void ControlMapHelper::UpdateLevelProgessBar(float percent) {
    // The spelling belongs to the command and can't be changed on this side alone.
    TellTopBar("UpdateLevelProgessBar", {format("percent={0}", percent)});
}
void ControlMapHelper::InitRankPos() {
    TellTopBar("RankInitPos");
}
void ControlMapHelper::RankMoveAllIn() {
    TellTopBar("RankMoveAllIn");
}
void ControlMapHelper::RankMoveAllOut() {
    TellTopBar("RankMoveAllOut");
}
void ControlMapHelper::FreeCashOpen() {
    TellTopBar("FreeCashOpen");
}
void ControlMapHelper::FreeCashOpenLoading(bool isShow) {
    TellTopBar("FreeCashOpenLoading", {format("isShow={0}", isShow)});
}
void ControlMapHelper::UpdateGoldAndCash() {
    TellTopBar("UpdateGoldAndCash");
}
void ControlMapHelper::ToggleCashEffect(bool active) {
    TellTopBar("ToggleCashEffect", {format("active={0}", active)});
}
void ControlMapHelper::SetNewMailCounter(int counter) {
    TellTopBar("SetNewMailCounter", {format("counter={0}", counter)});
}
void ControlMapHelper::UpdateNotifySettings() {
    TellTopBar("UpdateNotifySettings");
}

// Send needs the name of an action and the event's constructor needs the way back, so every action
// that is sent has to stand in this list.
DESCRIBE_ENUM(ControlMapAction, Init, LevelChange, AddRaidbossIcon, AddEndlessIcon, CheckNewPromoDelay,
              CheckToShowBoostTrailOnWM, CheckShowIconMedal, RemoveNoReloadTrialIcon, ActiveTriggerPromo,
              SetSpriteIconEvent, ReloadPromoPackageBinary, WaitForPopupLoadData, IsOpenningRateAppDialog,
              DownloadAllEvent, CheckShowBtnEvent, CheckShowBtnOfferCampaignEvent, CheckShowBtnMystery,
              OpenHalloweenEvent, OpenMysteryEvent, OpenOfferCampaignEvent, InitIconTrialMission,
              ToggleMainMenu, TryOpenRecommendPackNoAdsOffer, IsOpenningDailyPack, IsOpenningPromoPack,
              IsOpenningRecommendPack, IsOpenningSpecialOffers, OpenGroupEvent, Waitingbackfromquest,
              IsOpenningEventPopup, IsOpenningEventRewards, CheckNotiGroupEvent, CheckShowEventSegmentLTV,
              ShowRecommend, RemoveSniperIcon, AddEndlessBoost, LoadPromoPackageBinary, ZoomAfterTutorial,
              DelayToTryOpenEventPackSaleoff, HideFirstPurchasePackBtn, HideButtonSaleoffEvent,
              CheckRecommendPackBtn, CancelPopupSpecialOfferForm2Running, CancelPopupSpecialOfferRunning,
              ShowIconAchivement, SetupAfterLoading, SetMapActive, OpenSale, OpenChallenge, OpenShop,
              Sniperhandler, Shop, Payment, ShowQuest2, AddMoreClickCash, AddMoreClickGold, QuickPlay,
              QuickPlayX, Battle, BattleSniper, OpenCasino, OnStartClick, GotoTrialMissionEvent,
              GoToCashMissionBattle, GotoEndlessMission, GotoGunTrialMission, ShowNoReloadTrialPopup,
              ShowPopupNewFeatureGunTrial, EnterTrialSkin, ShowBattleNotification, OpenARMission,
              ShowBoostInfo, InitTutorialNodes, DetectAchievementNotice, OnP2PClick, AddP2PIcon,
              CheckShowDiamondDealer);

}  // namespace QProject
