/*
 * Makes the abilities a player has, counts them down and carries out their use. An ability is used
 * in one of two ways: without a position it must be ready and then goes into cooldown, while at a
 * given position it strikes at once and its cooldown plays no part. Abilities of type Fire used in
 * the first way travel as a ControlSkillBullet, which comes back to UseSpAbCallBack to learn
 * whether its path is blocked. Whichever way is taken, the effect on zombies begins in the
 * ability's OnFirstHit.
 */
#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/player/abilities/ControlSkillBullet.h"
#include "battle/player/abilities/SpAb.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/quests/QuestTypes.h"
#include "data/weapons/GunSystem.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "meta/quests/DailyQuestManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

// Gives constructors of different classes one common signature, so that the table below can hold
// them as plain function pointers.
template <class Kind>
std::shared_ptr<SpAb> Make(Skill_Type type, int branch) {
    return std::make_shared<Kind>(type, branch);
}

// The one place that ties a member of the player to its class and type. The loops below both run
// over it, so an ability without a row is neither created nor updated by them. A type may occur
// twice: Fire belongs to spAbFire with branch 0 and to ownFire with branch 7.
const struct {
    // A pointer to a member, not to an object, so one constant table serves every player.
    std::shared_ptr<SpAb> PlayerController::*ability;
    std::shared_ptr<SpAb> (*make)(Skill_Type, int);
    Skill_Type type;
    int branch = 0;  ///< of its own in the table of abilities
} kAbilities[] = {
    {&PlayerController::spAbFire, Make<SpAbArea>, Skill_Type::Fire},
    {&PlayerController::spAbFireRaidboss, Make<SpAbArea>, Skill_Type::FireRaidboss},
    {&PlayerController::spAbFireSpecal, Make<SpAbArea>, Skill_Type::FireSpecal},
    {&PlayerController::spAbFireEnvir, Make<SpAbArea>, Skill_Type::FireEnvir},
    {&PlayerController::spAbFireRocketLauncher, Make<SpAbArea>, Skill_Type::FireRocketLauncher},
    {&PlayerController::spAbFireRocketLauncherMini, Make<SpAbArea>, Skill_Type::FireRocketLauncherMini},
    {&PlayerController::spAbWildLotusExplosion, Make<SpAbArea>, Skill_Type::WildLotusExplode},
    {&PlayerController::spAbDecimatorExplosion, Make<SpAbArea>, Skill_Type::DecimatorExplode},
    {&PlayerController::spAbFireworkExpl, Make<SpAbArea>, Skill_Type::Firework},
    {&PlayerController::spAbSunShine, Make<SpAbArea>, Skill_Type::SunShine},
    {&PlayerController::spAbVirusExplosion, Make<SpAbArea>, Skill_Type::VirusExplode},
    {&PlayerController::spAbDroneExplosion, Make<SpAbArea>, Skill_Type::DroneExplode},
    {&PlayerController::spAbFireMiniGrenade, Make<SpAbArea>, Skill_Type::FireMiniGrenade},
    {&PlayerController::spAbTrapper, Make<SpAbArea>, Skill_Type::Trapper},
    {&PlayerController::spAbBomb, Make<SpAbArea>, Skill_Type::Bomb},
    {&PlayerController::spAbExplosiveBoost, Make<SpAbBasic>, Skill_Type::ExplosiveBoost},
    {&PlayerController::spAbFragGrenade, Make<SpAbBasic>, Skill_Type::FragGrenade},
    {&PlayerController::spAbCryoCapsule, Make<SpAbBasic>, Skill_Type::CryoCapsule},
    {&PlayerController::spAbIce, Make<SpAbIce>, Skill_Type::Ice},
    {&PlayerController::spAbLight, Make<SpAbLightning>, Skill_Type::Lightning},
    {&PlayerController::ownFire, Make<SpAbArea>, Skill_Type::Fire, 7},
    {&PlayerController::ownIce, Make<SpAbIce>, Skill_Type::Ice, 8},
    {&PlayerController::ownLightning, Make<SpAbLightning>, Skill_Type::Lightning, 9},
};

}  // namespace

// Each call makes new objects, so a second one would drop the abilities held so far together with
// their cooldowns.
void PlayerController::CreateAbilities() {
    for (const auto& row : kAbilities) this->*row.ability = row.make(row.type, row.branch);
}

// Empty members are passed over, which allows a call before CreateAbilities.
void PlayerController::UpdateAbilities(float delta) {
    for (const auto& row : kAbilities) {
        if (SpAb* ability = (this->*row.ability).get()) ability->OnUpdate(delta);
    }
}

bool PlayerController::IsReady(const std::shared_ptr<SpAb>& ability) const {
    return ability && ability->IsReady();
}

// The cooldown starts with the use and not with the hit, so a shot that meets nothing costs as
// much as one that does.
void PlayerController::UseSpAb(const std::shared_ptr<SpAb>& ability) {
    if (!IsReady(ability)) return;
    ability->status = SpAb::SpAbStatus::Cooldown;
    ability->timeCooldown = ability->wait;
    // A strength of 0 leaves the damage in the config as it is. Otherwise a fire power of 200 and
    // a strength of 3 give 600, worked out now and not when the bullet arrives.
    if (ability->strength > 0)
        ability->fireSpABConfig->totalDam = GunSystem::Instance()->GetFirePower() * ability->strength;
    // This goes by type, so ownFire flies just as spAbFire does. The others strike from here
    // without a target or point.
    if (ability->skilltype == Skill_Type::Fire) {
        world().create("FireSpAb")->add<ControlSkillBullet>()->FireSpAb(ability, this);
    } else {
        ability->OnFirstHit(this);
    }
    SoundManager::SkillShot(ability->skilltype);
    Happening::Tell(HappeningKind::OwnAbility, enumName(ability->skilltype));
}

// Returns how many zombies the ability lists as affected when OnFirstHit comes back. Without a HUD
// or an ability nothing is struck and the result is 0.
int PlayerController::UseSpAb(const std::shared_ptr<SpAb>& ability, const Vector3& position,
                              bool powerFirstBullet) {
    constexpr int kOneUse = 2;  // frames; what dies in them was killed at once
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud || !ability) return 0;
    const int now = clock().frameNumber();
    // Blasts close together share one count of the dead. One in frame 100 resets the count and
    // sets the limit to 102; another in frame 101 moves the limit to 104 and keeps the count; one
    // in frame 104 starts again from 0.
    if (now < hud->countFrameCheckSkill) {
        hud->countFrameCheckSkill += kOneUse;
    } else {
        hud->countFrameCheckSkill = now + kOneUse;
        if (const Handle<Gameplay> battle = Gameplay::instance()) battle->CountZBDeadAtOneSkill = 0;
    }
    ability->OnFirstHit(this, nullptr, position, powerFirstBullet);
    return ability->zombiesAffected.size();
}

// Tests one stretch of the flight and returns true if something stopped it. Walls are asked for
// only when no collider of the pool was met.
bool PlayerController::UseSpAbCallBack(const std::shared_ptr<SpAb>& ability, const Vector3& start,
                                       const Vector3& end) {
    // The number of a layer, not a mask; it is shifted into bit 14 below.
    constexpr int kWalls = 14;
    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    if (!ability || !pool) return false;
    const FastColliderHit hit = QUtil::GetFirstColForSkill(
        object().position(), start, end, pool->object().componentsBelow<FastCollider>(), radiusSkill);
    if (hit.collider) {
        const SceneObject& thing = hit.collider->object();
        if (const Handle<RovivuPartDetectOnHit> part = thing.component<RovivuPartDetectOnHit>()) {
            // A dead zombie takes no new hit, yet it still stops the bullet, because true is
            // returned all the same.
            if (part->rovivuBase && !part->rovivuBase->isDead())
                ability->OnFirstHit(this, part->rovivuBase, hit.point, false);
        } else if (const Handle<OBThrowByRovivu> thrown = thing.componentUpwards<OBThrowByRovivu>()) {
            // Thrown things are hit with the gun's damage and not with that of the ability;
            // without a gun it is 0.
            DamageType kind = DamageType::Normal;
            const double damage = gun ? gun->GetDamage(kind) : 0;
            thrown->Behit(end, damage, kind, nullptr, false);
        }
        return true;
    }
    const std::optional<RayHit> wall = physics().line(start, end, LayerMask(1 << kWalls));
    if (wall) ability->OnFirstHit(this, nullptr, wall->point, false);
    return wall.has_value();
}

// The counters go by zombies reached, and they are told even when that is 0, unlike the happening.
void PlayerController::UseFireEnvirSpAb(const Vector3& position) {
    CameraGrenadesExplose();
    const int reached = UseSpAb(spAbFireEnvir, position, false);
    if (reached > 0) Happening::Tell(HappeningKind::Tank, "fuel");
    if (!IsRelatingToMain()) return;
    DailyQuestManager::Counter(DailyQuestType::BurstRovivu, reached);
    DailyQuestManager::Counter(DailyQuestType::KillRovivuNoHeadshot, reached);
}

// Uses the same spAbIce as FreezeAround, whatever its cooldown is at the moment.
void PlayerController::UseNovaSpAb(const Vector3& position) {
    const int reached = UseSpAb(spAbIce, position, false);
    if (reached > 0) Happening::Tell(HappeningKind::Tank, "nitrogen");
    if (IsRelatingToMain()) DailyQuestManager::Counter(DailyQuestType::FreezeRovivu, reached);
}

}  // namespace QProject
