/*
 * Switches a control between its large and its small look whenever InputManager changes its mind
 * about the mouse. started() notes the large place and makes the key cap before the first
 * SetSmall(), which needs both; late() then compares the state in each frame.
 */
#include "battle/hud/KeyedButton.h"

#include <algorithm>
#include <cmath>

#include "battle/hud/Shown.h"
#include "battle/player/InputManager.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"

namespace QProject {

void KeyedButton::started() {
    largePlace = object().box()->anchoredPosition();
    if (!key.empty()) MakeCap();
    SetSmall(InputManager::UsesMouse());
}

void KeyedButton::late() {
    if (isSmall != InputManager::UsesMouse()) SetSmall(!isSmall);
}

/// On the side that faces the middle of the screen, and not shrunk with the control.
void KeyedButton::MakeCap() {
    constexpr float kAway = 20, kAroundText = 20, kNarrowest = 32;
    // Undoes the shrinking in SetSmall(): a control 144 wide with a small width of 72 is scaled by
    // 0.5, so the cap gets 2 and ends at its own size.
    const float growth = object().box()->width() / width;
    const bool isAbove = place.y > 0;
    cap = world().copy(load<SceneObject>("Prefab/UI/Battle/KeyCap"),
                       button.empty() ? Handle<SceneObject>(object()) : object().find(button));
    const Handle<Label> text = cap->find("Text")->component<Label>();
    text->setText(key);
    cap->box()->setWidth(std::max(text->preferredWidth() + kAroundText, kNarrowest));
    cap->box()->setAnchor(isAbove ? Anchor::Top : Anchor::Bottom, {0, (isAbove ? kAway : -kAway) * growth});
    cap->setLocalScale(Vector3::one() * growth);
}

void KeyedButton::SetSmall(bool small) {
    isSmall = small;
    Box& box = *object().box();
    // Only the size of goal.x counts: -80 becomes 80 for a control that now stands at 300.
    const Vector2 goal = small ? place : largePlace;
    // The control stays on its side, which the left hand may have changed.
    box.setAnchoredPosition({std::copysign(std::abs(goal.x), box.anchoredPosition().x), goal.y});
    object().setLocalScale(Vector3::one() * (small ? width / box.width() : 1));
    SetShown(cap, small);
}

DESCRIBE(KeyedButton, Component) {
    FIELDS(key, place, width, button);
}

}  // namespace QProject
