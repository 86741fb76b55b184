/*
 * Decides whether a boost on the screen before a battle is locked, open or about to be introduced.
 * UpdateActive makes that choice from the player's progress, the recorded boost ids and the state
 * of the tutorials. For an introduction it first hands over some boosts and then queues a chain of
 * steps: open the lock, let the narrator speak, point at the boost, point at the start button.
 * When several boosts wait at once, their lessons follow each other and only the last one leads to
 * the start button.
 */
#include "flow/battle/BoostFlows.h"

#include "battle/items/BattleItemManager.h"
#include "battle/items/BoostItemUI.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/map/ControlMapHelper.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/MissionInfoData.h"

namespace QProject {

int BoostFlow::MissionUnlock(BoostType boost) {
    // The boost's number is the index into kKinds, so the rows there must stay in the order of the
    // enum, starting at 0.
    return ControlMapHelper::GetMissionUnlockByFunctionName(kKinds[int(boost)].function);
}

bool BoostFlow::IsUnlock(BoostType boost) {
    // One less than the mission, because the boost opens when that mission is the next to play:
    // for mission 10 a highest completed battle of 9 is enough. A mission of -1 asks for -2.
    return User().battleCompleted.Max() >= MissionUnlock(boost) - 1;
}

// Not a pure question: it can record the boost and save. While tutorials are still to come, a won
// mission alone doesn't count, or the lesson would be skipped; owning at least one boost counts in
// either case.
bool BoostFlow::IsAvailable(BoostType boost) {
    const int mission = MissionUnlock(boost);
    const bool isTaught = mission > 0 && Tutorials::AreToCome();
    const bool isWon = !isTaught && User().battleCompleted.Max() >= mission;
    if (isWon || BattleItemManager::GetBoostQuantity(boost) > 0) Record(boost);
    return User().unlockedBoostIDs.contains(int(boost));
}

void BoostFlow::Record(BoostType boost) {
    // Keeps each id in the list once and saves only when something has changed, so IsAvailable can
    // call this again and again.
    if (User().unlockedBoostIDs.contains(int(boost))) return;
    User().unlockedBoostIDs.add(int(boost));
    BattleItemManager::SaveData();
}

void BoostFlow::UpdateActive() {
    if (!IsUnlock(kind.boost)) return boostItem->Lock();
    if (IsAvailable(kind.boost) || !Tutorials::areOn()) return boostItem->Unlock(false);
    // One that still waits for the map would outlast this visit. The next one will do.
    if (!QuickTutorial::currentStream().empty()) return boostItem->Lock();
    // Handing over comes before the lesson and records the boost. From then on IsAvailable holds,
    // and the next UpdateActive simply unlocks it.
    HandOver();
    Tutorials::AreToCome() ? RunTutorial() : boostItem->Unlock(false);
}

/// The lesson only shows them: it never comes back, even when it is cut short.
void BoostFlow::HandOver() {
    constexpr int kGiven = 3;
    BattleItemManager::UpdateBoostQuantity(kind.boost, kGiven, TradeFeature::Tutorial);
    Record(kind.boost);
    boostItem->Refresh();
}

// --- Its introduction -------------------------------------------------------------------------------------

void BoostFlow::RunTutorial() {
    const auto track = [this](int step, const char* description) {
        return QuickTutorial::TrackData(step, kind.TUTORIAL_LOCATION, description);
    };
    // Locked until OpenLock plays the unlocking. IsAnotherToCome also relies on this lock to
    // recognise a boost whose lesson hasn't begun.
    boostItem->Lock();
    Steps lesson;
    lesson.add(track(2, "Play Unlocked Animation")).add(Explain());
    lesson.add(track(3, "NPC Finished Talking")).add(PointAtBoost());
    lesson.add(track(4, "Seleted Booster"));
    Steps start = PointAtStart();
    start.add(track(5, "Start Mission")).call([] { QSystem::instance()->SaveGameLocal(); });
    // Decided only when this boost has been explained. If another one still waits, the lesson ends
    // here without the start button, its tracking step and the save; the last lesson does all
    // three.
    lesson.run([start] { return IsAnotherToCome() ? Steps().play() : start.play(); });
    lesson.endWhen([item = boostItem] { return !item; });  // the player has left the screen
    // OpenLock stands outside the lesson, so the lesson's end condition doesn't cover it and it
    // has to check the boost item itself.
    Steps chain;
    chain.add(track(1, "Enter Mission Info")).add(OpenLock()).add(lesson);
    QuickTutorial::Push(chain, TutorialPriority::Default);
}

/// The player has it, and its lock still waits for its lesson.
bool BoostFlow::IsAnotherToCome() {
    const Handle<MissionInfoView> screen = MissionInfoView::instance();
    return screen && screen->boostItemUIList.find([](const Handle<BoostItemUI>& item) {
        return item->objLock->isActive() && IsAvailable(item->boostType);
    });
}

/// Once the battle can be started.
Steps BoostFlow::OpenLock() const {
    constexpr float kSettle = 0.25f;  // seconds
    return Steps()
        .call(
            [kind = kind] { QuickTutorial::Log() = format("{0} wait map download", kind.TUTORIAL_LOCATION); })
        .wait(seconds(kSettle))
        .wait(until(
            [item = boostItem] { return !item || GUIManager::UIState()->MissionInfoData->ReadForPlay; }))
        .call([item = boostItem] {
            // The wait before this also ends when the item is gone, hence the second check.
            if (item) item->Unlock(true);
        });
}

Steps BoostFlow::Explain() const {
    constexpr float kPause = 1;  // seconds
    return Steps()
        .call([kind = kind] {
            QuickTutorial::Log() = format("{0} wait play unlock animation", kind.TUTORIAL_LOCATION);
        })
        .wait(until([item = boostItem] { return item->UnlockDone(); }))
        .add(QuickTutorial::WaitForPlayer([item = boostItem] { return !item || item->object().isActive(); }))
        .call([] { BlockRayCast::Block(kPause); })
        .wait(seconds(kPause))
        .add(QuickTutorial::ShowNPC(QUtil::GetString(kind.text)));
}

/// One that is free for a time is taken already.
Steps BoostFlow::PointAtBoost() const {
    // The button is looked at when the step is reached, not when the chain is put together.
    // Without an active button the step is empty and the lesson goes on.
    return Steps().run([item = boostItem] {
        if (!item->btnUse->isActive()) return Steps().play();
        const Handle<QV2TutorialNode> node = QV2TutorialNode::On(*item->btnUse);
        node->offsetMaskSize = {60, 60};
        node->offsetBorder = {30, 30};
        return QuickTutorial::ShowNode(node, false).play();
    });
}

Steps BoostFlow::PointAtStart() const {
    // The node is set up inside a function handed to ShowNode; PointAtStart itself doesn't touch
    // the button while RunTutorial is still building the chain.
    const auto find = [button = startButton] {
        const Handle<QV2TutorialNode> node = QV2TutorialNode::On(button->object());
        node->offsetRectHandPosition = {0, 15, 0};
        node->offsetMaskPosition = {};
        node->offsetMaskSize = {60, 60};
        node->offsetBorder = {25, 25};
        return node;
    };
    return QuickTutorial::ShowNode(find, false);
}

DESCRIBE(BoostFlow, IconFlow) {
    FIELDS(boostItem, startButton);
}
DESCRIBE(BoostToxicFlow, BoostFlow) {}
DESCRIBE(BoostExplosiveFlow, BoostFlow) {}
DESCRIBE(BoostPenetratingFlow, BoostFlow) {}

}  // namespace QProject
