/*
 * Runs a table of steps as one coroutine that polls shared session state. StartTutorial starts
 * RunTutorial, which builds the table once the texts are loaded and awaits RunStep for the rows in
 * turn. SetTrigger, AddNode and TutorialNodeClick only write down triggers, targets and clicks,
 * which RunStep reads once a frame. EndStep clears highlight and counts between steps, and
 * StopTutorial uses it too after cutting the run short.
 */
#include "tutorial/QV2TutorialController.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GUNID.h"
#include "core/loading/Loading.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QV2TutorialNodeOB.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

namespace {

std::string UpgradeTip(int level) {
    constexpr int kText = 101801;
    return format(QUtil::GetString(kText), level, QV2TutorialController::tutorial_UpgradeGunLevel);
}

// --- What a player may have done before -------------------------------------------------------------------

constexpr int kSecondGun = GUNID::AK47;

// An upgrade that can't be made or paid for counts as needless too, for its step would wait for a
// click that brings nothing.
bool IsUpgradeNeedless() {
    const GunSystem& guns = *GunSystem::Instance();
    return User().GunLevel() >= QV2TutorialController::tutorial_UpgradeGunLevel || !guns.CanUpgradeGun() ||
           !guns.HasEnoughMoneyToUpgradeGun();
}

bool OwnsSecondGun() {
    return User().Inventory().contains(kSecondGun);
}

bool IsChoiceNeedless() {
    // The second part holds once the shop's trigger carries that gun, which is just what the next
    // row waits for.
    return OwnsSecondGun() || QV2TutorialController::IsTrigger(TutorialTriggerType::GunShop, kSecondGun);
}

bool IsPurchaseNeedless() {
    return OwnsSecondGun() || User().GameMoney() < Tables().configItem()->GetConfigByID(kSecondGun)->price;
}

}  // namespace

QV2TutorialController::State& QV2TutorialController::instance() {
    return sessionState<State>();
}

// Texts and the gun level are read here once and stay in the rows, so the resource strings have to
// be loaded before. The rows fill the fields of QV2TutorialConfig by position; what a row leaves
// out keeps its default. The last one asks for 0 clicks, so it shows nothing and only waits for
// the map.
void QV2TutorialController::InitConfigs() {
    using Node = TutorialNodeType;
    using Trigger = TutorialTriggerType;
    constexpr int kTextSecondGun = 101804;
    const std::string secondGun = QUtil::GetString(kTextSecondGun);
    instance().hasConfigs = true;
    // clang-format off
    instance().tutorialConfigs = {
        //  node               trigger              id          clicks  needless            tip                            hand           hole    hand     delay
        {1, Node::Upgrade,     Trigger::GunShop,    kAny,       1,      IsUpgradeNeedless,  UpgradeTip(User().GunLevel()), Anchor::Right, 0, 100, 0,  0,   0.3f},
        {2, Node::TabGun2,     Trigger::GunShop,    kAny,       1,      IsChoiceNeedless,   secondGun,                     Anchor::Right},
        {3, Node::BuyGun,      Trigger::GunShop,    kSecondGun, 1,      IsPurchaseNeedless, secondGun,                     Anchor::Left},
        {4, Node::StartBattle, Trigger::BattleInfo, kAny,       1,      nullptr,            "",                            Anchor::Left,  0, 0,   75, 140, 0.3f},
        {5, Node::Back,        Trigger::WorldMap,   kAny,       0},
    };
    // clang-format on
}

// --- The run ----------------------------------------------------------------------------------------------

void QV2TutorialController::StartTutorial() {
    constexpr int kFirstVersion = 60;
    State& state = instance();
    if (!Tutorials::areOn() || User().newUserVersion < kFirstVersion || state.isRunning) return;
    if (!state.tutorialView) state.tutorialView = QV2TutorialViewNew::Create("QV2TutorialViewNew");
    state.isRunning = true;  // before the start, for the run may be over within it
    state._runCo = QSystem::instance()->start(RunTutorial());
}

Routine QV2TutorialController::RunTutorial() {
    State& state = instance();
    if (!state.hasConfigs) {
        co_await WaitResourceString();
        InitConfigs();
    }
    ResetNodeValue();
    bool isLedOn = true;  // to the next screen: only the click on a step's target does that
    for (int i = 0; i < state.tutorialConfigs.size(); ++i) {
        const QV2TutorialConfig row = state.tutorialConfigs[i];
        if (row.step < state.currentStep) continue;
        // After a step that ended without its click, a row runs only if its screen is already
        // open. With the gun at level 2, row 1 ends in the open shop with 0 of 1 clicks. Row 2
        // still runs there, but if it and row 3 end unclicked too, row 4 is passed over unless the
        // battle info is open.
        if (isLedOn || IsTrigger(row.triggerType, kAny)) {
            Routine step = RunStep(row);
            co_await std::move(step);  // one that fails is logged, and the next one follows
            // Has to be read before EndStep, which sets the clicks back to 0.
            isLedOn = IsDoneStep(row.requiredAmount);
            EndStep();
        }
        state.currentStep += 1;
    }
    state.isRunning = false;
    QSystem::instance()->SaveGameLocal();  // all that was won and bought has waited for this
}

Routine QV2TutorialController::RunStep(QV2TutorialConfig row) {
    State& state = instance();
    // The check may end the wait early: row 3 wants the trigger to carry the second gun, but also
    // ends if that gun is owned while the shop's trigger carries another.
    while (!IsTrigger(row.triggerType, row.customId)) {
        if (IsNeedless(row)) co_return;
        co_await nextFrame();
    }
    BlockRayCast::Block(row.delayToTrigger);
    co_await seconds(row.delayToTrigger);
    // Asked again, for things may have changed during the delay. The target is looked up only now,
    // so one that was registered meanwhile is found.
    if (IsNeedless(row)) co_return;
    state.currentNode = state.tutorialNodeDic.get(row.nodeType);
    if (!state.currentNode) {
        log::warning(format("Null at node type: {0}", row.nodeType));
        co_return;
    }
    if (row.requiredAmount > 0 && state.tutorialView) {
        state.tutorialView->ShowNode(state.currentNode, row.desc, row.handAnchor, row.maskWidth,
                                     row.maskHeight, row.handWidth, row.handHeight);
    }
    while (!IsDoneStep(row.requiredAmount)) {
        // A target that is destroyed or hidden ends the step without its click, so a player who
        // leaves the screen isn't held here, and the step isn't reported as finished.
        const bool canBeClicked = state.currentNode && state.currentNode->object().isActive();
        if (!canBeClicked || IsNeedless(row)) co_return;
        co_await nextFrame();
    }
    AppsflyerEventTracking::TrackEventFinishMainTutorial(row.nodeType, row.triggerType);
}

bool QV2TutorialController::IsNeedless(const QV2TutorialConfig& row) {
    // Any value of the trigger will do here, unlike in the wait of RunStep. A row without a check
    // is never needless.
    return row.isNeedless && IsTrigger(row.triggerType, kAny) && row.isNeedless();
}

void QV2TutorialController::EndStep() {
    if (instance().tutorialView) instance().tutorialView->HideNode();
    instance().currentNode = nullptr;
    ResetNodeValue();
}

void QV2TutorialController::StopTutorial() {
    State& state = instance();
    state._runCo.stop();
    state.tutorialConfigs.clear();
    // With an empty table marked as made, a later start builds none and ends without a step, even
    // if this run was stopped before it had one.
    state.hasConfigs = true;
    state.isRunning = false;
    EndStep();  // or its highlight would keep all touches for ever
}

bool QV2TutorialController::IsDoneStep(int requiredAmount) {
    // A negative amount waits for ForceNextTutorial, 0 is done at once, and 1 needs one counted
    // click.
    return requiredAmount < 0 ? instance().isForceNext : instance().requiredClick >= requiredAmount;
}

void QV2TutorialController::ResetNodeValue() {
    instance().isForceNext = false;
    instance().requiredClick = 0;
}

// --- What the screens tell --------------------------------------------------------------------------------

void QV2TutorialController::AddNode(const Handle<QV2TutorialNode>& node) {
    instance().tutorialNodeDic.set(node->nodeType, node);
}

void QV2TutorialController::TutorialNodeTypeClick(TutorialNodeType type) {
    if (const Handle<QV2TutorialNode> node = instance().tutorialNodeDic.get(type)) node->Click();
}

void QV2TutorialController::TutorialNodeClick(const Handle<QV2TutorialNode>& node) {
    State& state = instance();
    // Only the present target counts. The null test comes first, as currentNode is null between
    // steps and would equal a null node.
    if (!node || node != state.currentNode) return;
    state.requiredClick += 1;
    const Handle<QV2TutorialNodeOB> overlay =
        state.tutorialView ? state.tutorialView->tutorialNodeUI : nullptr;
    if (node->nodeType != TutorialNodeType::Upgrade || !overlay) return;
    // The first counted click makes requiredClick 1, so the tip then names level 2.
    if (state.currentStep == 0) overlay->Tip->setText(UpgradeTip(state.requiredClick + 1));
    overlay->WeaponShopViewMoveMask();
}

void QV2TutorialController::SetTrigger(TutorialTriggerType type, int customValue, bool isTrigger) {
    // Each type has one slot, so a new call replaces both flag and value.
    instance().tutorialTriggerDic.at(std::size_t(type)) = {isTrigger, customValue};
}

bool QV2TutorialController::IsTrigger(TutorialTriggerType type, int customId) {
    const TriggerValue& trigger = instance().tutorialTriggerDic.at(std::size_t(type));
    return trigger.isTrigger && (customId == kAny || customId == trigger.customValue);
}

// --- Waits ------------------------------------------------------------------------------------------------

Routine QV2TutorialController::WaitEndBattle(int mission) {
    while (!ControlResult::Instance() || !ControlResult::Instance()->object().isActive() ||
           User().BattleCompletedVal().Max() < mission)
        co_await nextFrame();
}

Routine QV2TutorialController::WaitLoadingMap() {
    constexpr int kNearlyDone = 99;
    const Handle<LoadingManager> manager = LoadingManager::instance();
    while (!dynamic_cast<const MapLoading*>(manager->CurrentLoading()) || manager->loadingStep != kNearlyDone)
        co_await nextFrame();
}

Routine QV2TutorialController::WaitWorldMap() {
    while (!GuiManager::CheckOnWorldMap()) co_await nextFrame();
}

Routine QV2TutorialController::WaitUntilStep(int step) {
    while (TutorialTotalStep() != step) co_await nextFrame();
}

Routine QV2TutorialController::WaitResourceString() {
    // Without a controller in the world there is nothing to wait for, and this ends at once.
    const auto texts = world().first<ResourceStringController>();
    while (texts && !texts->Loaded) co_await nextFrame();
}

}  // namespace QProject
