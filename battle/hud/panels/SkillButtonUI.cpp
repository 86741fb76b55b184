/*
 * Passes the progress of a skill on to two rings, a time label and a shine. It keeps no progress
 * of its own, so the caller has to set each part whenever it changes.
 */
#include "battle/hud/panels/SkillButtonUI.h"

#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

void SkillButtonUI::SetOutterRing(float fill) {
    outerRing->setFillAmount(fill);
}

void SkillButtonUI::SetInnerRing(float fill) {
    innerRing->setFillAmount(fill);
}

void SkillButtonUI::SetTime(int seconds) {
    timeLb->setText(QUtil::SecondToShortString(seconds));
}

// Leaves SetActive alone, so a hidden button stays hidden.
void SkillButtonUI::Reset() {
    SetOutterRing(1);
    SetInnerRing(1);
    SetEffectActive(true);
    timeLb->setText("");
}

DESCRIBE(SkillButtonUI, Component) {
    FIELDS(outerRing, innerRing, timeLb, effect);
}

}  // namespace QProject
