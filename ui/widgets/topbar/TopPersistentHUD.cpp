/*
 * Runs the money bar: it shows the balances, turns taps into screens and carries out the actions
 * that others send over the bus. `created` wires buttons, bus and balance changes, `Show` resets
 * what the last use may have left behind, and `frame` keeps the mail button and the tutorial hand
 * in step with the present screen. Balances are read from the user data each time they are drawn,
 * and the `SetFake` methods can cover them until the next redraw. Several handlers first ask
 * whether the world map has used up the touch or a tutorial forbids it.
 */
#include "ui/widgets/topbar/TopPersistentHUD.h"

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/PriceType.h"
#include "core/sound/SoundManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/HintArrow.h"
#include "meta/mail/MailBoxController.h"
#include "meta/mail/MailBoxIconStatus.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/EventShortTimeEnergyView.h"
#include "services/analytics/TrackingManager.h"
#include "services/platform/BackHWUGUI.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/TutorialNodes.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/QLabel.h"
#include "ui/widgets/badges/IconNotificationCtrl.h"
#include "ui/widgets/topbar/TopHubActionEvent.h"

namespace QProject {

namespace {

// The session's slot for the bar. As the type is local to this file, the handle changes only in
// `created` and `destroyed`.
struct Only {
    Handle<TopPersistentHUD> bar;
};

constexpr const char* kWorldMap = "Screen_WorldMapView";

void Play(EffectID sound) {
    SoundManager::PlayAudio2D(sound);
}

}  // namespace

// Members are initialised in the order of their declaration, so `QueryStr` must stay declared
// before `ActionType`. The action is read from the member because `query` has been moved from by
// then.
TopHubActionEvent::TopHubActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<TopHubAction>(QueryStr)) {}

Handle<TopPersistentHUD> TopPersistentHUD::Instance() {
    return sessionState<Only>().bar;
}

// --- Life -------------------------------------------------------------------------------------------------

void TopPersistentHUD::created() {
    View::created();
    sessionState<Only>().bar = this;
    // The hand stays hidden until `TriggerTutorialBackWM` calls for it.
    if (tutorialHand) tutorialHand->object().setActive(false);
    GameDirector::Events().AddEventHandler<&TopPersistentHUD::Dispatch>(this);
    addGoldBtn->clicked.add(this, &TopPersistentHUD::AddMoreClickGold);
    addCashBtn->clicked.add(this, &TopPersistentHUD::AddMoreClickCash);
    settingBtn->clicked.add(this, &TopPersistentHUD::OptionBtnClick);
    mailBtn->clicked.add(this, &TopPersistentHUD::OpenMailBox);
    backBtn->clicked.add(this, &TopPersistentHUD::OnBackClick);

    // The values follow the order of the fields in `Counter`: canvas, icon, tick, the way back to
    // the true balance, then flights and two tweens that begin empty. Inserting a field there
    // shifts them all.
    cash = {CashCanvas, CashIconPos, effTickCash, [this] { ShowCash(); }, {}, {}, {}};
    gold = {GoldCanvas, GoldIconPos, effTickGold, [this] { ShowGold(); }, {}, {}, {}};
    // Energy has no tick effect, and its true value comes back with -1 instead of a redraw from
    // here.
    energy = {EnergyCanvas, EnergyIconPos, nullptr, [this] { SetFakeEnergy(-1); }, {}, {}, {}};
    FillPool();

    // Without a system the buttons and the bus already work, but the bar doesn't follow balances
    // and starts no tutorial node.
    const Handle<QSystem> system = QSystem::instance();
    if (!system) return;
    ChangeEvents& changes = system->changes;
    // Both kinds of change, with and without `Invi`, redraw the same number.
    changes.GamemoneyChange.add(this, &TopPersistentHUD::ShowCash);
    changes.GamemoneyChangeInvi.add(this, &TopPersistentHUD::ShowCash);
    changes.PaymoneyChange.add(this, &TopPersistentHUD::ShowGold);
    changes.PaymoneyChangeInvi.add(this, &TopPersistentHUD::ShowGold);
    changes.LevelChange.add(this, &TopPersistentHUD::LevelChange);
    const auto steps = ConfigManager::instance().configTutorial();
    // The end step itself no longer counts: were it 30, step 29 would still set up the node and
    // step 30 would not.
    const bool isInTutorial = steps && system->userData.tutorialStep < steps->GetEndTuto();
    if (isInTutorial && tutorialNode) tutorialNode->InitNode();
}

void TopPersistentHUD::destroyed() {
    // A newer bar may have taken the slot before this one goes. Clearing it without the check
    // would make `Instance` lose the living bar.
    if (Instance() == this) sessionState<Only>().bar = nullptr;
    GameDirector::Events().RemoveEventHandler<&TopPersistentHUD::Dispatch>(this);
}

void TopPersistentHUD::Show() {
    View::Show();
    ShowCash();
    ShowGold();
    // A blocker that was left on would go on taking the touches of the screen now shown.
    topBarBlockObj->setActive(false);
    notifierSettings->setActive(false);
    // This also decides about the mails, since `FollowMailbox` takes a hidden back button as the
    // sign of the world map.
    backUGUI->setActive(!GUIManager::IsLastestView(kWorldMap));
    LowerCounters();
}

void TopPersistentHUD::frame() {
    if (ServerConfigManager::IsEnableMailBox()) FollowMailbox();
    const bool isHandUp = tutorialHand && tutorialHand->object().isActiveSelf();  // also with its button
    // Clearing the hand's own flag matters even when its parent is hidden already, or it would
    // turn up again together with the back button.
    if (isHandUp && (!backBtn->object().isActive() || GuiManager::CheckOnWorldMap())) {
        tutorialHand->object().setActive(false);
    }
}

/// Mails can be read from the world map only.
void TopPersistentHUD::FollowMailbox() {
    const bool isUsable = !backUGUI->isActiveSelf() && !EventShortTimeController::IsInSpecialSpace();
    // The button's own flag serves as the memory of the last state, so the lines below run only
    // when it changes and not in each frame.
    if (mailBtn->interactable == isUsable) return;
    mailBtn->interactable = isUsable;
    mailboxIconStatus->setEnabled(isUsable);
    mailboxIconStatus->newMailCounterLb->object().setActive(isUsable);
    if (isUsable) {
        MailBoxController::SetNewMailCounter();
    } else {
        mailboxIconStatus->ForceStopTween();
    }
}

// --- What it shows ----------------------------------------------------------------------------------------

void TopPersistentHUD::SetFakeCash(std::int64_t amount) {
    // Only the label changes. The next `ShowCash`, be it from a balance change, `Show` or
    // `UpdateGoldAndCash`, overwrites it.
    lbcash->setText(QUtil::GetStringFormatNum(amount));
}
void TopPersistentHUD::SetFakeGold(std::int64_t amount) {
    lbgold->setText(QUtil::GetStringFormatNum(amount));
}
void TopPersistentHUD::SetFakeEnergy(int amount) {
    // The number is left with the energy view, so unlike cash and gold it holds until somebody
    // passes -1.
    if (Energy) Energy->FakeEnergy = amount;
}
void TopPersistentHUD::ShowCash() {
    SetFakeCash(QSystem::instance()->userData.GameMoney());
}
void TopPersistentHUD::ShowGold() {
    SetFakeGold(QSystem::instance()->userData.payMoney);
}
void TopPersistentHUD::LevelChange() {
    ControlMapHelper::LevelChange();
}

void TopPersistentHUD::SetTitle(int localizeTitleId) {
    if (localizeTitleId < -1) return;
    const bool hasTitle = localizeTitleId > 0;
    // Capitals are made here only; a caller of the overload for strings has to bring them along.
    SetTitle(hasTitle ? toUpper(ResourceStringController::GetLocalizedString(localizeTitleId))
                      : std::string());
}

void TopPersistentHUD::SetTitle(const std::string& title) {
    // Channels run from 0 to 1, so 229 of 255 gives about 0.90 and 61 gives about 0.24, a red.
    constexpr Color kSpecialSpace{229 / 255.0f, 61 / 255.0f, 61 / 255.0f};
    viewTitle->setText(title);
    eventTitleDefaultGO->setActive(title.empty());
    // The colour is set anew with each title because all screens share this label; otherwise the
    // red would outlast the special space.
    viewTitle->color =
        EventShortTimeController::IsInSpecialSpace() ? kSpecialSpace : style().text(viewTitle->look()).color;
}

// --- Buttons ----------------------------------------------------------------------------------------------

void TopPersistentHUD::SetButtonsInteractable(bool interactable) {
    // A button that the template leaves out is skipped, except `backBtn`, which the last line
    // needs.
    for (const Handle<Button>& button :
         {backBtn, settingBtn, addCashBtn, addGoldBtn, addEnergyBtn, addWheelOfFortuneTicketBtn, mailBtn}) {
        if (button) button->interactable = interactable;
    }
    // The back key doesn't go through the button, so locking the button alone would leave the key
    // working.
    backBtn->object().component<BackHWUGUI>()->setEnabled(interactable);
}

/// The world map has answered the same touch.
bool TopPersistentHUD::IsTouchTaken() {
    // If the map has noted frame 500, a tap handled in frame 500 is dropped and one in frame 501
    // goes through.
    return ControlMapView::countFrameClick() >= clock().frameNumber();
}

void TopPersistentHUD::OpenMailBox() {
    if (IsTouchTaken()) return;
    GUIManager::ShowView("Screen_MailBoxView");
    Play(EffectID::ClickNormal);
}

namespace {
// Either of the two tutorials is enough to keep the settings and both shops shut; the mails don't
// ask for it.
bool IsFirstBattleTutorial() {
    return QTutorialManager::isTutorialPlay() || QTutorialManager::isActiveTutorial2();
}

void OpenShop(ShopBankCategoryType page) {
    GUIManager::ShowView("Screen_ShopBankView");
    // The page is assigned after `ShowView`, so it overrides whatever opening the view has done to
    // the selection.
    ShopBankView::select_ShopBankType() = page;
    Play(EffectID::ClickNormal);
}
}  // namespace

void TopPersistentHUD::OptionBtnClick() {
    if (IsTouchTaken() || IsFirstBattleTutorial()) return;
    GUIManager::ShowView("Screen_SettingOutGameView");
    Play(EffectID::N_Select_Setting);
}

void TopPersistentHUD::AddMoreClickCash() {
    if (IsTouchTaken() || IsFirstBattleTutorial()) return;
    OpenShop(ShopBankCategoryType::CASH);
    TrackingManager::LogFirebase_CashShopOpen();
}

void TopPersistentHUD::AddMoreClickGold() {
    if (IsTouchTaken() || IsFirstBattleTutorial()) return;
    OpenShop(ShopBankCategoryType::GOLD);
    TrackingManager::LogFirebase_GoldShopOpen();
    BasicPacksPromotionSystem::CheckActivePack(PriceType::PriceTypePay);
}

void TopPersistentHUD::OnBackClick() {
    // The routine does the real work later, so the sound is heard even if `GoBack` then gives up.
    start(GoBack());
    Play(EffectID::N_Back);
}

Routine TopPersistentHUD::GoBack() {
    // Touch, tutorial and step are judged as they stand two frames after the press, not at the
    // press itself.
    co_await frames(2);
    if (IsTouchTaken()) co_return;
    if (QTutorialManager::isTutorialPlay()) {
        // The step is copied once. Even if the click for step 20 moves the tutorial on, the check
        // for 30 can't fire in the same press.
        const int step = QSystem::instance()->userData.tutorialStep;
        if (step == 20 && tutorialNode) tutorialNode->OnClick();
        if (step == 30 && tutorialStepCanShow30) tutorialStepCanShow30->OnClick();
    }
    backBtn->object().component<BackHWUGUI>()->BackUGUI();
    QV2TutorialController::TutorialNodeTypeClick(TutorialNodeType::Back);
}

// --- Tutorials and hints ----------------------------------------------------------------------------------

void TopPersistentHUD::TriggerTutorialBackWM() {
    // Nothing here takes the hand away again; `frame` does so once the back button is gone or the
    // world map is reached.
    tutorialHand->PlayAnimY(backBtn->object());
}

void TopPersistentHUD::CheckTutorial() {
    if (!QTutorialManager::isTutorialPlay()) return;
    const auto press = [](const Handle<TutorialStepCanShow>& button) {
        if (!button) return;
        // Hidden before the click, so that if `OnClick` shows the button again, it stays visible.
        button->object().setActive(false);
        button->OnClick();
    };
    const int step = QSystem::instance()->userData.tutorialStep;
    // The numbers in the field names aren't the steps: step 10 presses button 29, and step 27
    // presses button 33.
    if (step == 10) return press(tutorialStepCanShow29);
    if (step == 27) return press(tutorialStepCanShow33);
    // For other steps each button below the bar whose `idControlNPCNext` equals the step is
    // pressed, hidden ones included. With no match nothing happens.
    for (const Handle<TutorialStepCanShow>& button :
         object().componentsBelow<TutorialStepCanShow>(Include::Inactive)) {
        if (button->idControlNPCNext == step) press(button);
    }
}

void TopPersistentHUD::HintBack() {
    constexpr int kHint = 5;
    constexpr float kAngle = 45;
    // This has to be a reference, as the hint is recorded in the user data through it.
    List<int>& shown = QSystem::instance()->userData.listHintTriggered;
    if (shown.contains(kHint)) return;
    const Handle<GUIManager> screens = GUIManager::Instance();
    const Handle<HintArrow> arrow = screens ? screens->hintArrow() : nullptr;
    // The hint counts as shown only if the arrow really appeared. Without screens, without an
    // arrow or after a refusal, the next request tries again.
    if (arrow && arrow->ShowHint2(*backBtn->object().box(), kAngle)) shown.add(kHint);
}

// --- Actions ----------------------------------------------------------------------------------------------

void TopPersistentHUD::Dispatch(const TopHubActionEvent& action) {
    // Evaluated only in the cases that use it, because the other actions carry no `active`
    // parameter.
    const auto isActive = [&] { return Query::GetBool("active", action.QueryStr); };
    switch (action.ActionType) {
        case TopHubAction::UpdateGoldAndCash:
            ShowCash();
            return ShowGold();
        case TopHubAction::SetNewMailCounter:
            return mailboxIconStatus->SetNewMailCounter(Query::GetInt("counter", action.QueryStr));
        case TopHubAction::ToggleTopBarBlocker:
            return topBarBlockObj->setActive(isActive());
        case TopHubAction::Toggle:
            // Hiding the bar doesn't end its registration on the bus, which lasts until
            // `destroyed`; a later `Toggle` can thus bring it back.
            return object().setActive(isActive());
        case TopHubAction::CheckTutorial:
            return CheckTutorial();
        case TopHubAction::HintBackAfterGachaFreeTechChest:
            return HintBack();
        case TopHubAction::ShowIconMailBox:
            // This decides whether the button is there at all, while `FollowMailbox` only decides
            // whether it can be pressed.
            return mailBtn->object().setActive(isActive());
        default:  // of parts that the bar no longer has
            return;
    }
}

// Lists all 17 actions of the enum; a new one has to be added here too.
DESCRIBE_ENUM(TopHubAction, UpdateLevelProgessBar, FreeCashOpenLoading, RankInitIcon, RankMoveAllOut,
              RankMoveAllIn, RankInitPos, BeginVisibleOnWorldMap, UpdateGoldAndCash, FreeCashOpen,
              UpdateNotifySettings, SetNewMailCounter, ToggleCashEffect, ToggleTopBarBlocker, Toggle,
              CheckTutorial, HintBackAfterGachaFreeTechChest, ShowIconMailBox);
// Holds the members that the template sets. Counters, pool and tweens are state of the running bar
// and stay out.
DESCRIBE(TopPersistentHUD, View) {
    FIELDS(backBtn, settingBtn, mailBtn, addCashBtn, addGoldBtn, addEnergyBtn, addWheelOfFortuneTicketBtn,
           backUGUI, viewTitle, eventTitleDefaultGO, notifierSettings, topBarBlockObj, mailboxIconStatus,
           addtionContainer);
    FIELDS(lbgold, lbcash, Energy, CashPos, GoldPos, EnergyPos, CashIconPos, GoldIconPos, EnergyIconPos,
           CashCanvas, GoldCanvas, EnergyCanvas, PoolEffectContainer, _effectPrefab);
    FIELDS(effTickCash, effTickGold, effTickSeasonPass, effTickHeadshotMaster, effTickBulletRush,
           effTickSurvivalCup);
    FIELDS(tutorialNode, tutorialStepCanShow29, tutorialStepCanShow30, tutorialStepCanShow33, tutorialHand);
    OPERATIONS(AddMoreClickGold);
}

}  // namespace QProject
