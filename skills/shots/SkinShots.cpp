/*
 * Helpers that the skills share: they roll chances, look up and sort zombies, fill in the data of
 * a hit and show effects. They keep no state of their own and read the battle, the pools and the
 * HUD through their global instances. The lookups and effects cope with a missing battle, effect
 * or HUD by giving or doing nothing.
 */
#include "skills/shots/SkinShots.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/effects/beams/ZeusChainEffect.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"
#include "tools/FastPlay.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

// Rolls a whole number from 0 to 99 and compares strictly, so 25 passes for 0 to 24, and 100 or
// more passes for every roll.
bool SkinShots::Chance(float percent) {
    // Stands before the cheat, which thus can't switch on a skill that the skin lacks.
    if (percent <= 0) return false;
    const bool isCheated = QSystem::instance()->state.isUseCheat && FastPlay::IsCheatSkin();
    return float(gameRandom().below(100)) < (isCheated ? FastPlay::CheatSkinPercent() : percent);
}

SkinSkill::Roll SkinShots::ByFraction(float SkinSkills::*rate) {
    // Keeps the member pointer and not a value, so each roll reads the skin that the gun has then.
    // A rate of 0.25 becomes 25 for Chance.
    return [rate](GunController& gun, DamageType) { return Chance(gun.skin.*rate * 100); };
}

float SkinShots::Now() {
    return TimeScaleManager::ScaledTime();
}

bool SkinShots::IsPlaying() {
    const GameState state = QSystem::instance()->gameCurState();
    return state == GameState::GAME_STATE_ACTION_PHRASE || state == GameState::GAME_STATE_IGM;
}

Vector3 SkinShots::LaunchPlaceOf(const PlayerController& player) {
    constexpr float kAside = 2, kAbove = 1.2f;
    // Up to 2 to either side along the world's x axis, whichever way the player faces.
    return player.object().position() + Vector3{sharedRandom().range(-kAside, kAside), kAbove, 0};
}

// --- Zombies ----------------------------------------------------------------------------------------------

RovivuPoolManager& SkinShots::Pool() {
    return *QSystem::instance()->RovivuPool();
}

bool SkinShots::IsLiving(const Handle<RovivuBase>& zombie) {
    // The null test comes first, so an empty handle counts as not living.
    return zombie && zombie->GetLivingState() == RovivuLivingState::ROVIVU_LIVING;
}

Handle<RovivuBase> SkinShots::ZombieOf(const Collider& collider) {
    // Searches upwards because a collider may sit on a body part below the zombie's own object.
    return collider.object().componentUpwards<RovivuBase>();
}

Handle<RovivuBase> SkinShots::AnyZombieSeenBy(SceneObject& eye) {
    const Handle<Gameplay> battle = Gameplay::instance();
    return battle ? battle->FindRovivuRandom(eye) : nullptr;
}

bool SkinShots::IsKind(const RovivuBase& zombie, std::initializer_list<RovivuModel> kinds) {
    return std::ranges::find(kinds, zombie.GetRovivuType()) != kinds.end();
}

bool SkinShots::IsSailor(const RovivuBase& zombie) {
    return IsKind(zombie, {RovivuModel::Sailor, RovivuModel::Sailor2022});
}

bool SkinShots::Hangs(const RovivuBase& zombie) {
    return IsKind(zombie, {RovivuModel::Troll, RovivuModel::CrawlCeiling});
}

// --- Hits -------------------------------------------------------------------------------------------------

SkillDamage SkinShots::HitFrom(const Vector3& point, const RovivuBase& zombie,
                               const Handle<PlayerController>& player, double damage, Skill_Type skillType,
                               AnimSkill reaction) {
    // Fields that aren't set here keep the defaults of SkillDamage; callers add what they need to
    // the returned copy.
    SkillDamage hit;
    hit.player = player;
    hit.skill = reaction;
    hit.damage = damage;
    hit.pointHit = point;
    // Aims one above the zombie's position and isn't normalized, so the push grows with distance.
    // From (0, 0, 0) to a zombie at (3, 0, 0) it is (6, 2, 0).
    hit.dir = (zombie.object().position() + Vector3::up() - point) * 2;
    hit.skillType = skillType;
    return hit;
}

SkillDamage SkinShots::BlastFrom(const Vector3& point, const RovivuBase& zombie,
                                 const Handle<PlayerController>& player, double damage) {
    SkillDamage hit = HitFrom(point, zombie, player, damage, Skill_Type::FireEnvir, AnimSkill::Fire);
    // Replaces the lifted, doubled direction of HitFrom: for the same two places it is (3, 0, 0).
    hit.dir = zombie.object().position() - point;
    hit.isRagdoll = true;
    return hit;
}

bool SkinShots::IsOwnBlast(const SkillDamage& hit) {
    // An empty spab is ruled out first, or it would match a player whose own firework or drone
    // ability is empty too.
    return hit.spab && hit.player &&
           (hit.spab == hit.player->spAbFireworkExpl.get() ||
            hit.spab == hit.player->spAbDroneExplosion.get());
}

// --- What is seen -----------------------------------------------------------------------------------------

Handle<SceneObject> SkinShots::ShowAt(std::string_view path, const Vector3& place) {
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(path);
    if (!effect) return nullptr;
    effect->setPosition(place);
    // A pooled effect may still have the scale of its last use. Callers that want another size set
    // it after this.
    effect->setLocalScale(Vector3::one());
    return effect;
}

void SkinShots::ShowChain(const Vector3& from, const Vector3& to) {
    if (const Handle<SceneObject> chain = ShowAt("Effects/EF_ZeusChain", from))
        chain->component<ZeusChainEffect>()->StartAction(from, to);
}

void SkinShots::ShowName(const Handle<PlayerController>& player, DamageType skill) {
    // The other overload has no such test, so callers choose by overload whether other players'
    // skills are announced.
    if (player && player->IsRelatingToMain()) ShowName(skill);
}

void SkinShots::ShowName(DamageType skill) {
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance())
        hud->ShotPopupByDamageType(skill, ePopup::None);
}

}  // namespace QProject
