/*
 * Raises a tornado on the ground at the struck zombie, which hurts, drags and carries zombies
 * until its hits are used up. Init deals a first hit and starts CauseDamageOverTime, which sets
 * the life span. Update meanwhile gathers the near into zombies, enters the dead among them in
 * deadRovivus, circles those through Carry and drags the living. After its last hit the routine
 * sets hasCompleted, which stops Update, flings what is still carried and despawns the object a
 * moment later.
 */
#include <limits>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "skills/flung/FlungTools.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// Stands on the ground for a while: hurts the zombies at its foot, pulls the living in, and whirls the dead
/// up before it flings them away.
class TornadoStrike : public SkillObject {
public:
    void Init(const Handle<GunController>& gun, double dmg);

private:
    static constexpr float height = 8;
    static constexpr float firstDmgRange = 3, freqDmgRange = 2.2f, goUpRange = 2.5f;
    static constexpr float pullBackMaxRange = 10, pullBackMinRange = 1.2f, pullBackSpeed = 5;
    static constexpr float kOverFeet = 0.1f;  ///< where its rays start

    /// A body that it carries.
    struct RovivuInfo {
        Vector3 center;  ///< it circles this point, which rises
        float dist = 0;
        bool hasDone = false;  ///< flung, or never carried
    };

    void Update(float deltaTime) override;
    void OnDespawn() override;
    Routine CauseDamageOverTime(float interval, float rate);
    void CheckRovivus(float range);
    void CauseDamage(float rate);
    void CheckDeadRovivus(float checkDist);  ///< 0: however far
    void MoveDeadRovivus(bool hasDone, float deltaTime = 0);
    void Carry(RovivuBase& zombie, RovivuInfo& info, bool isFinishing, float deltaTime);
    void PullBackRovivus(float deltaTime);

    float existingTime = 0;
    OrderedSet<HandleKey<RovivuBase>> zombies;  ///< all that ever came near
    OrderedMap<HandleKey<RovivuBase>, RovivuInfo> deadRovivus;
    Vector3 pos;
    float throwingAwayHeight = 0;
    bool hasCompleted = false;
};

void TornadoStrike::Init(const Handle<GunController>& gun, double dmg) {
    constexpr float kVolume = 4, kBelowCeiling = 0.7f;
    // Begin takes the plain damage, because the first hit and the later ones each multiply it by a
    // rate of their own.
    Begin(gun->playerController, dmg);
    hasCompleted = false;
    pos = object().position();
    existingTime = skin.TornadoStrikeDuration;
    zombies.clear();

    CheckRovivus(firstDmgRange);
    CauseDamage(skin.TornadoStrikeDamageRate);
    CheckDeadRovivus(goUpRange);
    // Only bodies already taken up stay listed; Update gathers the near living zombies again.
    zombies.clear();
    zombies.addRange(deadRovivus.keys());  // the first frame takes them up afresh
    deadRovivus.clear();

    start(
        CauseDamageOverTime(skin.TornadoStrikeDamageOverTimeInterval, skin.TornadoStrikeDamageOverTimeRate));
    SoundManager::PlayAudio2D(EffectID::HadesLava, 0, kVolume);
    const auto ceiling =
        physics().ray(pos + Vector3::up() * kOverFeet, Vector3::up(), height, QDefine::WallLayerMask);
    // Bodies are let go below the ceiling: a foot at 0 under a ceiling at 5 gives 4.3, and with no
    // ceiling within reach it is 8.
    throwingAwayHeight = ceiling ? ceiling->point.y - kBelowCeiling : pos.y + height;
}

Routine TornadoStrike::CauseDamageOverTime(float interval, float rate) {
    constexpr float kFades = 0.2f;
    // The life span is a whole number of intervals, not existingTime itself: 1 second at 0.3 gives
    // 3 hits and 0.9 seconds. An interval of 0 gives no hits and goes straight to the end.
    const int count = interval > 0 ? int(roundEven(existingTime / interval)) : 0;
    for (int i = 0; i < count; ++i) {
        co_await seconds(interval);
        CauseDamage(rate);
    }
    hasCompleted = true;
    MoveDeadRovivus(true);
    After(kFades, [this] { Despawn(); });
}

void TornadoStrike::Update(float deltaTime) {
    if (hasCompleted) return;
    CheckRovivus(goUpRange);
    CheckDeadRovivus(0);
    MoveDeadRovivus(false, deltaTime);
    PullBackRovivus(deltaTime);
}

void TornadoStrike::OnDespawn() {
    MoveDeadRovivus(true);  // or they would hang in the air
    deadRovivus.clear();
}

void TornadoStrike::CheckRovivus(float range) {
    for (const Handle<RovivuBase>& zombie : RovivusAround(object().position(), range)) {
        if (std::abs(zombie->object().position().y - pos.y) <= height) zombies.add(zombie);
    }
}

void TornadoStrike::CauseDamage(float rate) {
    constexpr float kBelowFoot = 0.25f;
    for (const Handle<RovivuBase>& zombie : zombies.values()) {
        if (!IsAlive(zombie)) continue;
        const Vector3 way = zombie->object().position() - pos;
        // Listed zombies may have walked off, so the reach is tested at each hit: a level distance
        // up to 2.2, and less than 0.25 below the foot.
        if (way.withY(0).length() > freqDmgRange || way.y <= -kBelowFoot) continue;
        const double before = zombie->curTotalHP();
        const BulletDamage hit = HitAwayFrom(pos, *zombie, player, damage * rate, DamageType::TornadoStrike,
                                             std::numeric_limits<float>::lowest());
        zombie->BeHit(hit);
        // The number appears only if health has dropped, so a hit that did nothing shows none. It
        // is the hit's damage, not the measured loss.
        if (zombie->curTotalHP() < before)
            GuiManager::ShowDamage(hit.damage, hit.damageType, HeadOf(*zombie), false, false, zombie.get());
    }
}

void TornadoStrike::CheckDeadRovivus(float checkDist) {
    for (const Handle<RovivuBase>& zombie : zombies.values()) {
        if (!zombie || zombie->isDespawned) {  // its next life begins somewhere else
            zombies.remove(zombie);
            deadRovivus.remove(zombie);
            continue;
        }
        if (!zombie->isDead() || deadRovivus.contains(zombie)) continue;
        const Vector3 place = zombie->object().position();
        if (checkDist > 0 && distance(place, pos) > checkDist) continue;
        if (!zombie->IsBoss()) {
            // Physics would otherwise pull at a body that Carry places by hand; MakeRagdoll brings
            // it back at the fling.
            zombie->RemoveRagdoll(true);
            zombie->ActiveShadow(false);
        }
        // The centre lies on the tornado's axis at the body's own height. A boss is entered as
        // done, so it isn't carried, and later calls pass over it.
        deadRovivus.set(zombie, {pos.withY(place.y), distance(place, pos), zombie->IsBoss()});
    }
}

void TornadoStrike::MoveDeadRovivus(bool hasDone, float deltaTime) {
    for (const Handle<RovivuBase>& zombie : deadRovivus.keys()) {
        RovivuInfo& info = deadRovivus.at(zombie);
        if (!info.hasDone && zombie && !zombie->isDespawned) Carry(*zombie, info, hasDone, deltaTime);
    }
}

void TornadoStrike::Carry(RovivuBase& zombie, RovivuInfo& info, bool isFinishing, float deltaTime) {
    constexpr float kParked = 999, kWidest = 1.8f, kFeels = 0.2f, kForce = 10000;
    constexpr float kWidens = 0.5f, kRises = 3, kTurns = 360;  // in a second
    Vector3 place = zombie.object().position();
    info.hasDone = place.x > kParked && place.y > kParked && place.z > kParked;
    if (info.hasDone) return;

    // Taken before the centre rises: the body is then level with it, and the circle stays flat. A
    // later reading would tilt the radius downwards.
    Vector3 radial = place - info.center;
    // On the axis there is no direction to circle in, so the one towards the player is used.
    if (radial == Vector3::zero() && player) radial = (player->object().position() - info.center).withY(0);
    // From 1 the radius reaches 1.8 in 1.6 seconds; a body that starts wider keeps its distance.
    if (info.dist < kWidest) info.dist += kWidens * deltaTime;
    info.center.y += kRises * deltaTime;

    std::optional<RayHit> wall;
    if (!isFinishing) {
        const Quaternion turn = Quaternion::angleAxis(kTurns * deltaTime, Vector3::up());
        const Vector3 next = info.center + turn * radial.normalized() * info.dist;
        // A wall within 0.2 ahead leaves the body where it is and ends the ride.
        wall = physics().ray(place + Vector3::up() * kOverFeet, (next - place).normalized(), kFeels,
                             QDefine::WallLayerMask);
        if (!wall) zombie.object().setPosition(place = next);
    }
    const bool isAtTop = info.center.y >= throwingAwayHeight;
    info.hasDone = wall || isAtTop || isFinishing;
    if (!info.hasDone) return;
    const Vector3 tangent = cross(Vector3::up(), (place - info.center).normalized());
    // The first match wins: off the wall, or sideways and down from the top, or sideways along the
    // circle when time is up.
    const Vector3 push = wall ? wall->normal : isAtTop ? (tangent + Vector3::down()) / 2 : tangent;
    zombie.MakeRagdoll(push * kForce, place);
}

void TornadoStrike::PullBackRovivus(float deltaTime) {
    for (const Handle<RovivuBase>& zombie : AllLivingRovivus()) {
        if (!IsAlive(zombie) || zombie->CCImmune() || !zombie->CanAffect()) continue;
        const Vector3 place = zombie->object().position(), level = (pos - place).withY(0);
        const float way = level.length();
        // Zombies are dragged no nearer than about 1.2, which is inside the 2.2 that CauseDamage
        // reaches. The lower bound also keeps way above zero for the division below.
        if (way <= pullBackMinRange || way >= pullBackMaxRange) continue;
        if (physics().ray(place + Vector3::up() * kOverFeet, level / way, way, QDefine::WallLayerMask))
            continue;
        const Handle<SceneObject> follower = zombie->NavigationFollower();
        // A zombie with a follower is also lifted towards the foot's height, but not pushed down
        // if it stands higher. Both move by the same offset, so they stay together.
        const Vector3 direction = follower ? level.withY(std::max(pos.y - place.y, 0.0f)) : level;
        const Vector3 offset = direction.normalized() * deltaTime * pullBackSpeed;
        zombie->object().move(offset, Axes::World);
        if (follower) follower->move(offset, Axes::World);
    }
}

void InitTornadoStrikeSkill(const SkinTrigger& hit) {
    if (!hit.target) return;
    const float above = hit.target->ROVIVU_TYPE() == RovivuModel::CrawlCeiling ? -0.5f : 0.5f;
    const std::optional<Vector3> ground = CastGround(hit.target->object().position(), above);
    if (!ground) return;
    if (const auto copy = hit.Spawn("TornadoStrike", "EF_TornadoStrike", *ground))
        copy->component<TornadoStrike>()->Init(&hit.gun(), hit.damage);
    SkinShots::ShowName(DamageType::TornadoStrike);
}

const SkinSkill kTornadoStrikeSkill(DamageType::TornadoStrike,
                                    SkinSkill::Timed(&SkinSkills::TornadoStrikeRate,
                                                     &SkinSkills::TornadoStrikeDelayMin),
                                    InitTornadoStrikeSkill);

// Nothing is authored: the numbers are constants here or come from the skin in Init.
DESCRIBE(TornadoStrike, SkillObject) {}

}  // namespace QProject
