// How the bot gets from one battle into the next.

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/scene/CutSceneManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/input/Input.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/map/ControlMapView.h"
#include "meta/cards/UpgradeCardView.h"
#include "meta/supply/SupplyBox.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/WeaponShopView.h"
#include "tools/FastPlay.h"
#include "tutorial/BattleHint.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/nodes/TutorialNode.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/dialogs/SharedBox.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/preview/UiRovivu3D.h"

namespace QProject {

namespace {

bool Press(const Handle<Button>& button) {
    // False when there is no button, when it can't be used or when the tap fails. Shop and
    // StartBattle take that as the sign to try something else.
    return button && button->isInteractable() && canvases().tap(button->object());
}

bool IsInShop() {
    return QSystem::instance()->subMapState() == SubMapState::MAP_STATE_SHOP;
}

// --- Tutorials --------------------------------------------------------------------------------------------

void TouchAt(Vector2 pixels) {
    // Goes in as a real touch would, so whatever lies on top at that place receives it.
    input().injectTouch(pixels);
    input().injectLift(0, 1);
}

/// Whatever lies on top there: a node may be a part of a button.
void TouchMiddleOf(const SceneObject& widget) {
    // The middle is in the widget's own coordinates, hence the two steps through the world to the
    // screen.
    const Vector2 middle = widget.box()->rect().center();
    const Vector3 place = widget.toWorld({middle.x, middle.y, 0});
    TouchAt(canvases().toScreen({place.x, place.y}));
}

/// What a tutorial shows then lies below the loading screen.
bool IsInLoadingScene() {
    const Handle<LoadingManager> loading = LoadingManager::instance();
    const bool waits = loading && loading->touchToPlay && loading->touchToPlay->isActive();
    return waits || UiRovivu3D::isOpenIntroNewRovivu() ||
           QSystem::instance()->gameCurState() == GameState::GAME_STATE_LOADING_SENCE;
}

/// Of the first table that plays.
Handle<TutorialNode> ShownOlderNode() {
    using Tutor = QTutorialManager;
    if (!Tutor::isTutorialPlay() && !Tutor::isTutorialPlay2() && !Tutor::isTutorialPlay3()) return nullptr;
    // Only one table is searched. If the first that plays shows no node, the others aren't asked
    // even when they play too.
    const Tutor::Nodes& nodes = Tutor::isTutorialPlay()    ? Tutor::nodes()
                                : Tutor::isTutorialPlay2() ? Tutor::nodes2()
                                                           : Tutor::nodes3();
    for (const auto& [step, node] : nodes) {
        if (node && node->isShowing) return node;
    }
    return nullptr;
}

void UseOlderNode(TutorialNode& node) {
    constexpr Vector2 kDrag = {10, 10};
    // The lesson in aiming wants a drag, and a click wouldn't do.
    if (node.idControl == TutorialNode::kAimControl) return node.OnDrag(kDrag);
    // touchedWidget is set for as long as the handlers run, so that they can ask what was touched,
    // and is cleared at the end. The name is copied before the click, which may remove the
    // control.
    const Handle<SceneObject> control = canvases().touchedWidget = node.object();
    const std::string name = control->name();
    control->send("OnClick");
    const bool isInBattle = QSystem::instance()->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE;
    if (isInBattle && MainUIEvent::instance()) MainUIEvent::instance()->OnClick(name);
    canvases().touchedWidget = nullptr;
}

/// Turns that the bot has let pass for a tutorial that shows nothing.
struct Patience {
    int turns = 0;
};

/// A quick tutorial pauses between its blocks, but it may also wait for the bot to go elsewhere.
bool AwaitsNextLesson() {
    constexpr int kMostTurns = 3;
    if (QV2TutorialController::IsRunning()) return IsInShop();
    // Three turns pass, and the fourth call gives false, upon which FollowTutorial sets the count
    // back to 0. With a second between turns, a silent tutorial gets about three seconds, then one
    // turn goes to the screens, and so on.
    return !QuickTutorial::currentStream().empty() && sessionState<Patience>().turns++ < kMostTurns;
}

}  // namespace

bool PlayerAutoPlay::FollowTutorial() {
    // False hands the turn to GoOn, which deals with message boxes and loadings itself.
    if (QMessageBox::isMessageBoxShowing() || IsInLoadingScene()) return false;
    if (const Handle<BattleHint> hint = BattleHint::Current()) {
        // A hint that names no widget gets a touch a quarter of the way across the screen.
        hint->taught ? TouchMiddleOf(*hint->taught) : TouchAt(input().screenSize() / 4);
    } else if (QuickTutorial::IsNarratorShown()) {
        Press(QuickTutorial::Instance()->btnNextMessage);
    } else if (const Handle<QV2TutorialNode> node = QV2TutorialViewNew::ShownNode()) {
        TouchMiddleOf(node->object());
    } else if (const Handle<TutorialNode> older = ShownOlderNode()) {
        UseOlderNode(*older);
    } else {
        // True without having pressed anything: the turn is spent waiting, and GoOn must not touch
        // the screens.
        if (AwaitsNextLesson()) return true;
        sessionState<Patience>().turns = 0;
        return false;
    }
    sessionState<Patience>().turns = 0;
    return true;
}

namespace {

// --- Loadings and battles ---------------------------------------------------------------------------------

/// The title waits for players who come back.
void PressPlay() {
    const Handle<TransitionManager> title = TransitionManager::Instance();
    if (title && title->WaitsForPlay()) Press(title->BtnPlay);
}

void BeginWhatWaits() {
    const Handle<LoadingManager> loading = LoadingManager::instance();
    if (!loading) return;
    // Looked up once, before OnTouchToPlay, which may change whether the prompt is active.
    const bool waits = loading->touchToPlay && loading->touchToPlay->isActive();
    if (waits && !loading->isReady()) loading->OnTouchToPlay();
    if (waits || UiRovivu3D::isOpenIntroNewRovivu()) loading->IsReadyPlay2();
}

void LeaveBattle() {
    const Handle<ControlResult> result = ControlResult::Instance();
    // Until the quit button shows, nothing happens and the next turn looks again.
    if (result && result->goBtnQuit && result->goBtnQuit->isActive()) result->Close();
}

// --- The map and its screens ------------------------------------------------------------------------------

/// Some buy ahead, others when the map tells them to.
bool WantsMore() {
    const Handle<ControlMapView> map = ControlMapView::instance();
    return PlayerAutoPlay::ofMainPlayer()->profile.BuysAhead || (map && map->IsPlayerTooWeak());
}

using Way = PopupIncreasePower::Way;

Way WantedWay() {
    // None has two effects: on the map the bot plays on, and in the shop it finds no button to
    // press and goes back.
    return WantsMore() ? PopupIncreasePower::BestWay() : Way::None;
}

void GoBack() {
    const List<Handle<SceneObject>>& panels = QSystem::instance()->state.listBtnBack;
    // The back key is the fallback for an empty list and for a tap that fails.
    if (panels.empty() || !canvases().tap(panels.first())) GUIManager::BackHandle(ViewLayerType::Main);
}

void ChooseOnMap() {
    // Whatever lies over the map is closed first, one thing in a turn. Then buying goes before
    // playing, so a mission starts only when nothing is wanted from the shop.
    if (!GuiManager::IsWorldMapActive() || !QSystem::instance()->state.listBtnBack.empty()) return GoBack();
    if (WantedWay() != Way::None) return PopupIncreasePower::GoShopToUpgradeWeapon();
    const Handle<ControlMapView> map = ControlMapView::instance();
    if (map) FastPlay::misID() != 0 ? map->QuickPlay() : map->PlayNextMission();
}

void Shop() {
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    // An upgrade is still under way; the next turn tries again.
    if (!shop || !shop->doneUpgrade) return;
    const Way way = WantedWay();
    const Shared<ItemConfig> gun = PopupIncreasePower::GetCheapestGun();
    // It takes two turns to buy a gun: this one brings it up in the shop, and the next finds it
    // shown and presses the button.
    if (way == Way::Gun && shop->CurItem() != gun) return GuiManager::ShowWeaponShop(gun->idItem);
    const Handle<ShopButtonCtrl> wanted = way == Way::Level  ? shop->_btnUpgrade
                                          : way == Way::Gun  ? shop->_btnBuyPrimary
                                          : way == Way::Rank ? shop->_btnUpgradeRank
                                                             : nullptr;
    // Leaves the shop when nothing is wanted and also when the button can't be used, so it can't
    // get stuck here.
    if (!wanted || !Press(wanted->_button)) GoBack();
}

/// It enters the other modes only where a lesson leads it.
void StartBattle() {
    // Asked before the mission type, because this view is confirmed in farm mode as well.
    if (GUIManager::IsLastestView("Screen_BattlePreparationView"))
        return GuiManager::BattleEquipmentOnPlayClick();
    const bool isFarm = QSystem::instance()->missiontype() == MissionType::FarmMode;
    if (isFarm || !GUIManager::IsLastestView("Screen_MissionInfoView")) return GoBack();
    const Handle<MissionInfoView> mission = MissionInfoView::instance();
    // If the start button can't be pressed, the download is tried, and a later turn can start the
    // mission.
    if (mission && !Press(mission->startButton)) Press(mission->download->_btnDownload);
}

void GoOnAtMap() {
    // Goes from the topmost layer down. Each branch returns after one action, so that the next
    // turn sees what the screens have become.
    if (QMessageBox::isMessageBoxShowing()) {
        // In the shop it asks whether to buy what the bot has just chosen.
        return IsInShop() ? QMessageBox::instance()->OnBtnYes() : QMessageBox::Hide();
    }
    // These hold the back key: a card's upgrade, and a box that is being opened.
    if (const auto upgrade = UpgradeCardView::Instance()) return upgrade->OnCloseClick();
    if (GUIManager::BlockBack()) return TouchAt(input().screenSize() / 2);
    if (Wrenkit::UI::ViewManager::GetInstance()->GetViewCount(ViewLayerType::Topmost) > 0) {
        return GUIManager::BackHandle(ViewLayerType::Topmost);
    }
    if (const auto supplies = PresentBox<SupplyBox>(); supplies && supplies->panel->isActive())
        return supplies->Hide();
    switch (QSystem::instance()->subMapState()) {
        case SubMapState::MAP_STATE_NONE:
            return ChooseOnMap();
        case SubMapState::MAP_STATE_BATLE:
            return StartBattle();
        case SubMapState::MAP_STATE_SHOP:
            return Shop();
        default:
            return GoBack();
    }
}

}  // namespace

void PlayerAutoPlay::CheckNewAction() {
    constexpr double kMoment = 1;  // seconds
    // Counts from now, so calling it again before the moment is over puts the next press off
    // further.
    ofMainPlayer()->nextPress = clock().realTime() + kMoment;
}

bool PlayerAutoPlay::canProcessTutorialNPC() {
    const QSystem& system = *QSystem::instance();
    // Outside the map state the answer is true, whatever the sub-map.
    return system.gameCurState() != GameState::GAME_STATE_MAP ||
           system.subMapState() == SubMapState::MAP_STATE_NONE;
}

void PlayerAutoPlay::GoOn() {
    // Comes first so that the pause holds for whatever this turn does, including the early
    // returns.
    CheckNewAction();
    // What was queued before it took over: it closes screens without the buttons that tell the queue.
    PopupController::Instance()->RemoveAllPopups();
    // A tutorial goes before the screens, or the bot would close what the lesson is about.
    if (FollowTutorial()) return;
    // Doesn't end the turn: the state below is handled as well.
    BeginWhatWaits();
    switch (QSystem::instance()->gameCurState()) {
        case GameState::GAME_STATE_CHECK_REQUIREMENT:
            return PressPlay();
        case GameState::GAME_STATE_MAP:
            return GoOnAtMap();
        // The fighting itself is done by UpdateAutoInBattle, which stands still during a cut
        // scene. Here only what lies in its way is cleared, and the result is closed once the game
        // has ended.
        case GameState::GAME_STATE_ACTION_PHRASE:
            if (QMessageBox::isMessageBoxShowing()) return QMessageBox::Hide();
            if (CutSceneManager::isPlayingCutScene()) CutSceneManager::CutSceneDone();
            if (QSystem::instance()->state.isGameEnded) LeaveBattle();
            return;
        case GameState::GAME_STATE_IGM:
            return GoBack();
        default:  // a loading
            return;
    }
}

}  // namespace QProject
