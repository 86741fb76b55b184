/*
 * Turns one use of an ability into hits on the zombies it reaches. The constructor looks up the
 * ability's row, FindRovivus fills zombiesAffected by asking the virtual DistanceTo about each
 * spawned zombie, and Start hands those that are left to their effect control in an AbilityStart.
 * The subclasses differ in how they measure reach, in the order and number of zombies they hit,
 * and in when they show an effect. FindRovivus has to run before the hits, as these read the list
 * it leaves behind. OnUpdate counts the cooldown down, and a use that finds nobody clears it.
 */
#include "battle/player/abilities/SpAb.h"

#include <algorithm>

#include "battle/gameplay/Happening.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/CDebug.h"
#include "core/system/QSystem.h"
#include "data/Queries.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/effects/EffectSkillOnLine.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

// Joins an ability's type to its row and to the type that zombies see. Several explosions share
// FireMiniGrenade as hitAs but keep rows of their own: Firework reads branch 18, DroneExplode
// branch 17.
struct Kind {
    Skill_Type type;
    int branch;        ///< in the table of abilities
    Skill_Type hitAs;  ///< how zombies take it
};
constexpr Kind kKinds[] = {
    {Skill_Type::Fire, 1, Skill_Type::Fire},
    {Skill_Type::FireRaidboss, 201, Skill_Type::FireRaidboss},
    {Skill_Type::FireSpecal, 6, Skill_Type::FireSpecal},
    {Skill_Type::FireEnvir, 4, Skill_Type::FireEnvir},
    {Skill_Type::FireRocketLauncher, 11, Skill_Type::FireMiniGrenade},
    {Skill_Type::FireRocketLauncherMini, 12, Skill_Type::FireMiniGrenade},
    {Skill_Type::WildLotusExplode, 14, Skill_Type::WildLotusExplode},
    {Skill_Type::DecimatorExplode, 15, Skill_Type::DecimatorExplode},
    {Skill_Type::Firework, 18, Skill_Type::FireMiniGrenade},
    {Skill_Type::SunShine, 19, Skill_Type::SunShine},
    {Skill_Type::VirusExplode, 16, Skill_Type::VirusExplode},
    {Skill_Type::DroneExplode, 17, Skill_Type::FireMiniGrenade},
    {Skill_Type::FireMiniGrenade, 5, Skill_Type::FireMiniGrenade},
    {Skill_Type::Trapper, 20, Skill_Type::Trapper},
    {Skill_Type::Bomb, 21, Skill_Type::Bomb},
    {Skill_Type::ExplosiveBoost, 22, Skill_Type::ExplosiveBoost},
    {Skill_Type::FragGrenade, 23, Skill_Type::FragGrenade},
    {Skill_Type::CryoCapsule, 24, Skill_Type::CryoCapsule},
    {Skill_Type::Ice, 2, Skill_Type::Ice},
    {Skill_Type::Lightning, 3, Skill_Type::Lightning},
};

/// Large bodies are hit from farther away.
float SizeOf(const RovivuBase& rovivu) {
    // The result multiplies the reach in SpAbArea::DistanceTo, so the listed models have fixed
    // factors whatever their scale. For the others the largest side counts: a scale of (1, 1.5, 1)
    // gives 1.5.
    switch (rovivu.ROVIVU_TYPE()) {
        case RovivuModel::Sailor2022:
        case RovivuModel::Queen:
        case RovivuModel::RipperBoss2023:
            return 1;
        case RovivuModel::Humvee_1:
            return 3;
        case RovivuModel::Piranhas:
            return 2;
        default: {
            const Vector3& scale = rovivu.object().localScale();
            return std::max({scale.x, scale.y, scale.z});
        }
    }
}

// False means that nothing was started, because the zombie is gone or has no effect control. Only
// a started ability is told to Happening.
bool Start(const RovivuSkillAffect& one, const AbilityStart& ability) {
    const Handle<RovivuSbApEffControl> effects = one.rovivu ? one.rovivu->rovivuSbApEffControl : nullptr;
    if (!effects) return false;
    effects->InitializeSpAb(ability);
    Happening::Tell(HappeningKind::Ability, enumName(ability.skillType));
    return true;
}

}  // namespace

// --- What all have in common ------------------------------------------------------------------------------

SpAb::SpAb(Skill_Type type, int branch) : skilltype(type) {
    // The lookup uses the type as it was passed in; skilltype then becomes hitAs, which ShowEffect
    // also uses to choose the effect. A branch above 0 replaces that of the table, but a type
    // missing from the table gets no row even then.
    const Kind* kind = std::ranges::find(kKinds, type, &Kind::type);
    if (kind != std::end(kKinds)) {
        skilltype = kind->hitAs;
        const int own = branch > 0 ? branch : kind->branch;
        fireSpABConfig = QSystem::instance()->queries.GetTotalSkillByBranch(own);
    }
    if (!fireSpABConfig) CDebug::LogError("Can not find " + enumName(type));
}

bool SpAb::IsReady() const {
    return fireSpABConfig && fireSpABConfig->totalDam != 0 && status == SpAbStatus::Ready;
}

// Takes off whole seconds and keeps the rest: three updates of 0.4 make 1.2, so one second goes
// and 0.2 stays. A call takes off one second at most, and Ready is set by the update after the
// count has reached 0.
void SpAb::OnUpdate(float delta) {
    if (timeCooldown < 1) {
        status = SpAbStatus::Ready;
        return;
    }
    timeElapsed += delta;
    if (timeElapsed < 1) return;
    timeElapsed -= 1;
    timeCooldown -= 1;
}

// Calls the virtual overload with four arguments, so each subclass runs its own hit here, without
// a hit zombie and with the player's position as the point.
void SpAb::OnFirstHit(const Handle<PlayerController>& player) {
    OnFirstHit(player, nullptr, player->object().position(), false);
}

// Refills the list from nothing, so results of an earlier use don't last. Without a row it stays
// empty, which is why the DistanceTo methods may read fireSpABConfig unchecked.
void SpAb::FindRovivus(const Handle<RovivuBase>& hitRovivu, const Vector3& hitPoint) {
    const auto canBeHit = [](const Handle<RovivuBase>& one) {
        return one && one->IsInitialized() && !one->isDeadAlready && !one->isDead();
    };
    zombiesAffected.clear();
    if (!fireSpABConfig) return;
    // Distance 0 puts the directly hit zombie first when the list is sorted, and lets it in
    // without asking DistanceTo.
    if (canBeHit(hitRovivu)) zombiesAffected.add({0, hitRovivu});
    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    if (!pool) return;
    for (const Handle<RovivuBase>& one : pool->zombiesSpawned) {
        // The hit zombie is in the list already if it can be hit; a second entry would hurt it
        // twice.
        if (one == hitRovivu || !canBeHit(one)) continue;
        if (const std::optional<float> distance = DistanceTo(*one, hitPoint))
            zombiesAffected.add({*distance, one});
    }
    if (zombiesAffected.empty()) timeCooldown = 0;  // nobody was hit, so it is there again
}

// The edge itself is out of reach: with an area of 4, a zombie at 3.9 is hit and one at exactly 4
// isn't.
std::optional<float> SpAb::DistanceTo(const RovivuBase& rovivu, const Vector3& hitPoint) const {
    const float away = distance(rovivu.object().position(), hitPoint);
    return away < fireSpABConfig->areaOfEffect ? std::optional(away) : std::nullopt;
}

// An ability without a configured path for Step3 shows nothing, which is no error.
void SpAb::ShowEffect(const Vector3& place) const {
    const auto effects = ConfigManager::instance().configSkillSpAbEff();
    const std::string path = effects ? effects->GetSkillSpAbEff(skilltype, StepSkill::Step3) : std::string();
    if (path.empty()) return;
    if (const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(path)) effect->setPosition(place);
}

// --- Areas ------------------------------------------------------------------------------------------------

std::optional<float> SpAbArea::DistanceTo(const RovivuBase& rovivu, const Vector3& hitPoint) const {
    // With an area of 4, a Humvee_1 of size 3 is reached up to 12 away, so a bone at 11 counts.
    const float reach = fireSpABConfig->areaOfEffect * SizeOf(rovivu);
    // The first bone within reach decides, not the nearest one, so the distance depends on the
    // order of the list. A missing bone is given the full reach and thereby fails the test. A
    // zombie without listed bones can only be reached as the one hit directly.
    for (const Handle<SceneObject>& bone : rovivu.listDetectExplosion) {
        const float away = bone ? distance(bone->position(), hitPoint) : reach;
        if (away < reach) return away;
    }
    return {};
}

void SpAbArea::OnFirstHit(const Handle<PlayerController>& player, const Handle<RovivuBase>& hitRovivu,
                          const Vector3& hitPoint, bool powerFirstBullet) {
    // Sorting comes before the copy is reversed below, so the directly hit zombie, at distance 0,
    // is started after those farther away.
    FindRovivus(hitRovivu, hitPoint);
    zombiesAffected.sort([](const auto& a, const auto& b) { return a.distance < b.distance; });
    AbilityStart ability{
        .player = player, .config = fireSpABConfig, .pointHit = hitPoint, .skillType = skilltype};
    ability.isRagdoll = true;
    ability.freezeTime = stunTime;
    ability.spab = this;
    ability.powerFirstBullet = powerFirstBullet;
    List<RovivuSkillAffect> reached = zombiesAffected;  // a death may set off the same ability again
    reached.reverse();                                  // the farthest first
    bool hasHit = false;
    // The |= calls Start for each zombie even after a first success; a short-circuiting || would
    // stop at that one.
    for (const RovivuSkillAffect& one : reached) hasHit |= Start(one, ability);
    if (hasHit && player->gun) {
        player->gun->hasHitRovivu = true;
        player->gun->FireDoneEnd();
    }
    // The effect appears at the point even if nobody was reached.
    ShowEffect(hitPoint);
}

// --- Those that hold zombies ------------------------------------------------------------------------------

std::optional<float> SpAbBasic::DistanceTo(const RovivuBase& rovivu, const Vector3& hitPoint) const {
    // The zombie's height is replaced by that of the point, so only the distance along the ground
    // counts: 3 across and 10 up is 3 away.
    const float away = distance(rovivu.object().position().withY(hitPoint.y), hitPoint);
    return away < fireSpABConfig->areaOfEffect ? std::optional(away) : std::nullopt;
}

// Expects zombiesAffected to be filled by FindRovivus, and hits in that order, unsorted. Without a
// gun, freezeTime keeps its default.
void SpAbBasic::HitAll(const Handle<PlayerController>& player, const Vector3& hitPoint) {
    AbilityStart ability{
        .player = player, .config = fireSpABConfig, .pointHit = hitPoint, .skillType = skilltype};
    ability.isRagdoll = true;
    if (player->gun) ability.freezeTime = GunSkinManager::GetFreezeTime(player->gun->gunID);
    // FindRovivus clears the member list, so the loop walks a copy that another use of this
    // ability can't change under it.
    const List<RovivuSkillAffect> reached = zombiesAffected;
    for (const RovivuSkillAffect& one : reached) Start(one, ability);
}

void SpAbBasic::OnFirstHit(const Handle<PlayerController>& player, const Handle<RovivuBase>& hitRovivu,
                           const Vector3& hitPoint, bool /*powerFirstBullet*/) {
    FindRovivus(hitRovivu, hitPoint);
    HitAll(player, hitPoint);
    ShowEffect(hitPoint);
}

// Goes back to the full distance that SpAbBasic flattens: 3 across and 4 up is 5 away.
std::optional<float> SpAbIce::DistanceTo(const RovivuBase& rovivu, const Vector3& hitPoint) const {
    return SpAb::DistanceTo(rovivu, hitPoint);
}

// The hit zombie isn't passed on, so it has to lie within the area like the others. No effect is
// shown here, unlike in SpAbBasic.
void SpAbIce::OnFirstHit(const Handle<PlayerController>& player, const Handle<RovivuBase>& /*hitRovivu*/,
                         const Vector3& hitPoint, bool /*powerFirstBullet*/) {
    FindRovivus(nullptr, hitPoint);
    HitAll(player, hitPoint);
}

void SpAbIce::OnFirstHit(const Handle<PlayerController>& player) {
    // Leads back to the overload above by the virtual call, at the player's position.
    SpAb::OnFirstHit(player);
    ShowEffect(player->object().position());
}

// --- Lightning --------------------------------------------------------------------------------------------

void SpAbLightning::OnFirstHit(const Handle<PlayerController>& player,
                               const Handle<RovivuBase>& /*hitRovivu*/, const Vector3& /*hitPoint*/,
                               bool /*powerFirstBullet*/) {
    // The chain is measured from the player; the hit zombie and the hit point play no part.
    const Vector3 middle = player->object().position();
    FindRovivus(nullptr, middle);
    zombiesAffected.sort([](const auto& a, const auto& b) { return a.distance < b.distance; });
    const int most = fireSpABConfig ? fireSpABConfig->numChain : 0;
    // Sorted by distance, the nearest stay: with 7 found and numChain 4, the 3 from index 4 on are
    // dropped.
    if (zombiesAffected.size() > most) zombiesAffected.removeRange(most, zombiesAffected.size() - most);

    AbilityStart ability{
        .player = player, .config = fireSpABConfig, .pointHit = middle, .skillType = skilltype};
    ability.isRagdoll = true;
    const List<RovivuSkillAffect> reached = zombiesAffected;
    Handle<SceneObject> last = player->grenadesPos;  // the first arc leaves the hand
    for (const RovivuSkillAffect& one : reached) {
        if (!one.rovivu) continue;
        // The arc ends at the bone of that name, or at the zombie's own object if it has none.
        const Handle<SceneObject> body = one.rovivu->object().find("Bip001");
        const Handle<SceneObject> next = body ? body : Handle(one.rovivu->object());
        // Without a starting place the first arc is left out, but last still moves on, so the next
        // arc begins at the first zombie. fireSpABConfig is there whenever the loop runs, since
        // the list is empty without it.
        if (last)
            world()
                .create("Lightning")
                ->add<EffectSkillOnLine>()
                ->PlayEffect(last, next, fireSpABConfig->timeAlive);
        last = next;
        Start(one, ability);
    }
}

void SpAbLightning::OnFirstHit(const Handle<PlayerController>& player) {
    // The zombies are hit first, through the overload above; then the player's own show follows.
    SpAb::OnFirstHit(player);
    player->PlayLightingShow();
}

}  // namespace QProject
