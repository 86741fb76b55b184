/*
 * Death of the smallest kinds: the animator stops, the agent's object comes home, and the shared
 * steps of dying follow. A second call does nothing.
 */
#include "zombies/normal/RovivuVermin.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"

namespace QProject {

void RovivuVermin::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    if (isDeadAlready) return;
    animator->setEnabled(false);
    // The agent may sit on an object of its own; below the zombie it moves along with it.
    if (SceneObject& walker = NewAgent->object(); &walker != &object()) {
        walker.setParent(object());
        walker.setLocalPosition({});
        walker.setLocalRotation({});
    }
    DieOnTheSpot(part, skill, strength, skillType);
    HandleDead(part);
    if (boxCollider) boxCollider->setEnabled(false);
}

DESCRIBE(RovivuVermin, RovivuSpecialNew) {}
DESCRIBE(RovivuParasiteNew, RovivuVermin) {}
DESCRIBE(RovivuScarab, RovivuVermin) {}

}  // namespace QProject
