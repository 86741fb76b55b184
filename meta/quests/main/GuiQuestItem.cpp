/*
 * Shows one main quest with its progress and boost, and plays the skull's flight when it is paid.
 * The flight is a chain: FlySkull starts it, and the end of each size tween calls the next step by
 * name, through MoveSkull1, MoveSkull2 and MoveSkull3 to MoveOut. All steps reuse the same two
 * tweens below groupOB2, one for the way and one for the size. Meanwhile frame watches for a step
 * that does not end, and OnCompletedMoveIn sets the tweens back for the next quest.
 */
#include "meta/quests/main/GuiQuestItem.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "meta/quests/QuestTexts.h"
#include "meta/quests/main/GuiQuestItemSimple.h"
#include "meta/quests/screen/QuestInfoView.h"
#include "services/analytics/TrackingManager.h"
#include "skills/EffectPoolManager.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

void GuiQuestItem::ItemQShow(Handle<QuestInfoView> host, int questId) {
    parentHandler = host;
    RefreshInfo(questId);
}

void GuiQuestItem::RefreshInfo(int questId) {
    constexpr float kBoostSize = 0.6f;
    bkgFinish->setActive(false);
    iconCheck->setActive(false);
    finishGO->setActive(true);
    // With kSameQuest the item keeps its records and is merely drawn again.
    if (questId != kSameQuest) TakeQuest(questId);
    if (!questRecord || !questData) return;
    RefreshInfoCounter();
    const bool hasBoost = questRecord->idBoost != 0;
    // Hidden by its scale; whether the object is active is left alone.
    goBoost->setLocalScale(hasBoost ? Vector3::one() : Vector3());
    if (!hasBoost) return;
    spBoost->spriteName = questRecord->iconBoost;
    spBoost->fitToPicture();
    spBoost->object().setLocalScale({kBoostSize, kBoostSize, 1});
}

void GuiQuestItem::RefreshInfoCounter() {
    if (!questRecord || !questData) return;
    progressBar->setValue(questData->GetDivCounter());
    // Differs from progressBar for tiny shares, which ShownShare turns into 0.
    progressBarCur->setValue(GuiQuestItemSimple::ShownShare(*questData));
    txtDesc->setText(toUpper(QuestTexts::Of(*questRecord, *questData) + QuestTexts::Progress(*questData)));
    ShowValues();
}

// --- The skull's flight -----------------------------------------------------------------------------------

float GuiQuestItem::StepSeconds() const {
    return skullDuration * QSystem::factorAnimationTutorialSpeed();
}

Handle<TweenComponent> GuiQuestItem::TweenOf(int group) const {
    // Takes the first tween of the group, even on an inactive object. The callers use the result
    // unchecked, so the template must hold tweens of the groups kSkullWay and kSkullSize.
    for (const auto& tween : groupOB2->componentsBelow<TweenComponent>(Include::Inactive)) {
        if (tween->group == group) return tween;
    }
    return nullptr;
}

void GuiQuestItem::MoveSkull(const SceneObject& from, const SceneObject& to) {
    TweenComponent& way = *TweenOf(kSkullWay);
    way.from = {from.localPosition().x, from.localPosition().y, 0, 0};
    way.to = {to.localPosition().x, to.localPosition().y, 0, 0};
    way.duration = StepSeconds();
    playTweens(*groupOB2, kSkullWay);
}

void GuiQuestItem::ScaleSkull(float from, float to, const char* next) {
    constexpr float kPatience = 5;  // times the step
    TweenComponent& size = *TweenOf(kSkullSize);
    size.from = {from, from, 1, 0};
    size.to = {to, to, 1, 0};
    size.duration = StepSeconds();
    // Replaces the call of the step before, and must be set before the tween plays. The step is
    // found by its name, so renaming a method means changing the string that names it.
    size.finished.bound = {BoundCall{.object = object(), .call = next, .argument = {}}};
    playTweens(*groupOB2, kSkullSize);
    // Starts the watch anew for this step: at 0.5 seconds a step, frame steps in after 2.5.
    moveSkullStepTime = kPatience * StepSeconds();
}

void GuiQuestItem::FlySkull() {
    constexpr float kHoleSize = 0.1f, kHoleLife = 0.5f, kBetweenHoles = 0.2f;
    if (parentHandler) parentHandler->QuestPanelUpdateReward();
    playTweens(*groupOB2, kPaid);
    MoveSkull(*skullSource, *skullTarget1);
    ScaleSkull(1, 2.5f, "MoveSkull1");
    bkgFinish->setActive(true);
    // One hole for each skull earned, with the last argument growing by 0.2: three skulls give 0,
    // 0.2 and 0.4.
    for (int i = 0; i < questRecord->skull; ++i) {
        const Handle<SceneObject> hole = EffectPoolManager::ShowHoldBullet(
            iconCheck->position() + Vector3{0, -0.2f, 0}, kHoleSize, kHoleLife, kBetweenHoles * float(i));
        if (hole) hole->setParent(groupOB1);
    }
}

void GuiQuestItem::MoveSkull1() {
    // This step and the next change the size alone; the skull rests at skullTarget1, where its
    // first way ended. Each starts from the size that the one before has reached.
    ScaleSkull(2.5f, 3.5f, "MoveSkull2");
    skullEffect1->setActive(true);
}

void GuiQuestItem::MoveSkull2() {
    ScaleSkull(3.5f, 2.5f, "MoveSkull3");
    skullNumber->setActive(false);
}

void GuiQuestItem::MoveSkull3() {
    skullEffect1->setActive(false);
    // The second way begins where the first ended, so the skull does not jump.
    MoveSkull(*skullTarget1, *skullTarget2);
    ScaleSkull(2.5f, 1.5f, "MoveOut");
    playTweens(*groupOB2, kSkullEnd);
}

void GuiQuestItem::frame() {
    // An empty time means that no step is being watched. A step that ends in time sets the watch
    // anew through ScaleSkull, or clears it in MoveOut.
    if (!moveSkullStepTime || (*moveSkullStepTime -= clock().deltaTime()) > 0) return;
    // Cleared first, so the size tween is enabled once and not again in each later frame.
    moveSkullStepTime.reset();
    TweenOf(kSkullSize)->setEnabled(true);
}

void GuiQuestItem::MoveOut() {
    // The flight is over; a watch still running would start the size tween again while the item
    // leaves.
    moveSkullStepTime.reset();
    MainQuestCell::MoveOut();
    for (const auto& particles : skullEffect2->componentsBelow<ParticleSystem>()) particles->play();
}

// --- The next quest ---------------------------------------------------------------------------------------

void GuiQuestItem::OnCompletedMoveIn() {
    constexpr int kStepWithAssist = 18;
    const int tracked = QSystem::instance()->features.tutorialStepTracking;
    if (QSystem::IsFirebaseABTesting_NewTutorial()) {
        if (User().tutorialStep == kStepWithAssist) QTutorialManager::AddTutoAssistShow(kStepWithAssist);
    } else if (QTutorialManager::isTutorialPlay() && (tracked == 12 || tracked == 36)) {
        TrackingManager::EndTutorial(tracked, "");
    }
    for (const auto& tween : groupOB2->componentsBelow<TweenComponent>()) {
        // Stopped before kBack plays, so that tweens left from the flight do not pull against it.
        tween->setEnabled(false);
        if (tween->group == kBack) tween->duration = StepSeconds();
    }
    playTweens(*groupOB2, kBack);
    MainQuestCell::OnCompletedMoveIn();
}

void GuiQuestItem::CheckAgainLater() {
    constexpr float kSeconds = 0.5f;
    // Drops a check still waiting, so repeated calls leave one, counted from the latest.
    checking.stop();
    checking = callAfter(this, kSeconds, [this] {
        RefreshInfoCounter();
        CheckMyQuest2();
    });
}

void GuiQuestItem::OfferSkip() {
    if (questData->IsCompleted())
        QMessageBox::Show(QMessageType::Information, "information", "This object was finished.");
}

DESCRIBE(GuiQuestItem, MainQuestCell) {
    FIELDS(spBoost, goBoost, bkgFinish, groupOB2, skullDuration);
    OPERATIONS(CheckMyQuest, MoveSkull1, MoveSkull2, MoveSkull3);
}

}  // namespace QProject
