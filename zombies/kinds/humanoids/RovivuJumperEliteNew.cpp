/*
 * Gives the jumper a shield between leaps: it becomes immune on landing and loses that on the next
 * take-off, unless it has landed with the animator's Attack flag set. SetImmune changes the flag,
 * the body parts and the shells together, while BeHitSkill turns skill damage away by itself as
 * long as the flag is set.
 */
#include "zombies/kinds/humanoids/RovivuJumperEliteNew.h"

#include "battle/effects/ParticleEffects.h"
#include "core/definitions/QAnimParam.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

void RovivuJumperEliteNew::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    RovivuJumperNew::Init(zombieid, biasHealth, egg, wave);
    SetImmune(false);
    for (const Handle<SkinnedRenderer>& tree : treeMesh) tree->values.set(kDissolved, 0.0f);
}

void RovivuJumperEliteNew::SetImmune(bool val) {
    immune = val;
    for (const Handle<RovivuPartDetectOnHit>& part : listParts) {
        if (immune) {
            part->part = RovivuPart::NonHit;
        } else {
            part->RestorePart();
        }
    }
    for (const Handle<SkinnedRenderer>& shell : shells) shell->setEnabled(immune);
}

void RovivuJumperEliteNew::BurnCover() {
    constexpr float kSeconds = 1.5f;
    if (treeMesh.size() < 2) return;
    for (const Handle<SkinnedRenderer>& tree : {treeMesh[0], treeMesh[1]}) {
        // A cover that has begun to dissolve, or has a tween at work, is left to it, so repeated
        // burning does not start the fade over.
        if (tree->values.vector(kDissolved).x != 0 || tweensOf(tree).any()) continue;
        tweenBetween(tree, 0.0f, 1.0f, kSeconds,
                     [tree](float share) { tree->values.set(kDissolved, share); });
    }
}

void RovivuJumperEliteNew::Jump(float timeAnimFly) {
    RovivuJumperNew::Jump(timeAnimFly);
    SetImmune(false);
}

void RovivuJumperEliteNew::JumpEnd() {
    RovivuJumperNew::JumpEnd();
    if (!animator->getBool(QAnimParam::Attack)) SetImmune(true);
}

void RovivuJumperEliteNew::BeHitSkill(const SkillDamage& hit) {
    constexpr float kSmallSparks = 0.15f;
    if (!immune) return RovivuJumperNew::BeHitSkill(hit);
    if (const auto effects = ParticleEffects::instance())
        effects->HitProtectedRovivu(object(), hit.pointHit, kSmallSparks);
    // The base class is not called on this path, so the 1 shown with the Block type is no damage
    // passed on to it.
    GuiManager::ShowDamage(1, DamageType::Block, hit.pointHit, false, false, this);
}

DESCRIBE(RovivuJumperEliteNew, RovivuJumperNew) {
    FIELDS(treeMesh, shells);
}

}  // namespace QProject
