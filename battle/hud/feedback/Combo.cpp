/*
 * Prepares the combo's labels and backing, hides the count and bonus, and offers the few calls
 * that others make on it. ComboController::Init makes the screen and stores its Combo, and
 * Instance finds it through GuiManager, so it is null until then.
 */
#include "battle/hud/feedback/Combo.h"

#include <limits>

#include "battle/Gameplay.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

Handle<Combo> Combo::Instance() {
    const Handle<ComboController> controller = GuiManager::Instance()->comboController.as<ComboController>();
    return controller ? controller->combo : nullptr;
}

void Combo::started() {
    // Colours are saved before the labels turn transparent, so they keep their authored alpha.
    baseNumberColor = baseKillsColor = kills->color;
    basePlusGoldColor = plusGold->color;
    maxCombo = currentCombo = 0;
    for (const Handle<Label>& text : {kills, killsSub, plusGold}) text->setAlpha(0);
    showPlusGold = false;
    // Far below any limit, so that no combo counts as running out.
    currentTimeCombo = std::numeric_limits<float>::lowest();
    lastBackPlusGoldLocalPos = backPosition();
    for (const Handle<Label>& text : {plusGold, textPlusGold}) {
        if (const auto renderer = text ? text->object().component<Renderer>() : nullptr)
            renderer->sortingLayer = "Par";
    }
}

void Combo::EndCombo() {
    if (const Handle<Combo> combo = Instance()) combo->currentTimeCombo = combo->timeCombo;
}

std::pair<int, int> Combo::GetComboReward(int cur) {
    const Handle<Gameplay> battle = Gameplay::instance();
    // With a multiplier of 2, a count of 5 gives {10, 2}; without a battle it gives {5, 1}.
    const int bias = battle ? battle->GetBiasReward() : 1;
    return {cur * bias, bias};
}

Vector3 Combo::backPosition() const {
    return backPlusGold->localPosition();
}

void Combo::SetBackPosition(const Vector3& position) {
    backPlusGold->setLocalPosition(position);
}

void Combo::FinishScale() {
    // Returns to the place noted in started, whatever a tween did to it.
    SetBackPosition(lastBackPlusGoldLocalPos);
    backPlusGold->setLocalScale(Vector3::one());
}

Handle<SceneObject> ComboController::Init() {
    const Handle<SceneObject> screen = GuiController::Init();
    combo = screen ? screen->component<Combo>() : nullptr;
    return screen;
}

DESCRIBE(Combo, Component) {
    FIELDS(kills, killsSub, plusGold, textPlusGold, backPlusGold, timeCombo);
    OPERATIONS(FinishMove, FinishScale);
}
DESCRIBE(ComboController, GuiController) {}

}  // namespace QProject
