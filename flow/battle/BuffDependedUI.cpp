/*
 * Shows or hides one booster's bonus, checked each frame against the player's boosters. The layout
 * element follows the same decision, and the text is rewritten only when the value changes.
 */
#include "flow/battle/BuffDependedUI.h"

#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/ui/AutoLayout.h"
#include "engine/ui/Label.h"

namespace QProject {

void BuffDependedUI::frame() {
    const Booster* const booster =
        QSystem::instance()->userData.BoosterManager.DicBooster().find(boosterType);
    const bool isShown = booster && IsShown(*booster);
    if (isShown != container->isActiveSelf()) container->setActive(isShown);
    object().component<LayoutElement>()->setIgnoresLayout(!isShown);
    // shownValue starts at -1, so a first value of 0.15 differs and is written as "+15%".
    if (!isShown || booster->Value == shownValue) return;
    shownValue = booster->Value;
    txtValue->setText(format("+{0}%", int(roundEven(shownValue * 100))));
}

bool BuffDependedUI::IsShown(const Booster& booster) const {
    return booster.RemainItems > 0 || ShowIngame().get(boosterType);
}

DESCRIBE(BuffDependedUI, Component) {
    FIELDS(boosterType, container, txtValue);
}

}  // namespace QProject
