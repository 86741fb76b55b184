/*
 * Spawns a pooled lightning effect, gives it its two ends and keeps it halfway between them.
 * PlayEffect sets this up and starts a timer that destroys the object, and the destruction returns
 * the effect to the pool through StopEffect.
 */
#include "zombies/effects/EffectSkillOnLine.h"

#include "battle/effects/beams/LightningEffect.h"
#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/definitions/Skill_Type.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

void EffectSkillOnLine::PlayEffect(const Handle<SceneObject>& start, const Handle<SceneObject>& end,
                                   float timeAlive) {
    constexpr float kAliveWithoutEffect = 1;  // seconds
    const auto effects = ConfigManager::instance().configSkillSpAbEff();
    const std::string path =
        effects ? effects->GetSkillSpAbEff(Skill_Type::Lightning, StepSkill::Step5) : std::string();
    goNode1 = start;
    goNode2 = end;
    if (start && end && !path.empty()) effect = EffectPoolManager::SpawnEff(path);
    // With nothing to show, the object still goes away by the timer, after one second.
    if (!effect) timeAlive = kAliveWithoutEffect;
    if (const auto arc = effect ? effect->component<LightningEffect>() : nullptr) {
        arc->startPoint = start;
        arc->midPoint = effect;
        arc->endPoint = end;
    }
    late();  // the pool keeps it out of sight, and the arc bends towards it
    after(this, seconds(timeAlive), [this] { destroy(&object()); });
}

void EffectSkillOnLine::late() {
    // If an end is missing, the effect stays where it was last put.
    if (!effect || !goNode1 || !goNode2) return;
    effect->setPosition(mix(goNode1->position(), goNode2->position(), 0.5f));
}

void EffectSkillOnLine::StopEffect() {
    EffectPoolManager::DeSpawnEff(effect);
    // Forgotten at once, so that late() cannot move what the pool may have lent out again.
    effect = nullptr;
}

DESCRIBE(EffectSkillOnLine, Component) {}

}  // namespace QProject
