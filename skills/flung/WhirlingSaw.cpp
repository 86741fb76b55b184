/*
 * Throws a pair of saws from the player past the zombie and back, cutting what their colliders
 * touch. The root object flies, while the two blades only slide aside within it. Update drives the
 * states: out to targetPos, for a high target a leap by Strike, then home to originPos, where it
 * despawns. Trigger touches, the leap and FinalDamage all end in Hit, which passes over the dead.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/flung/FlungTools.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// Two saws fly past the zombie that was hit and back again, and cut all that they touch. At one high above
/// the ground they turn, after a leap to its head.
class WhirlingSaw : public SkillObject {
public:
    // Authored.
    float Speed = 0;
    Handle<SceneObject> dmgFx;  ///< at each zombie that is hit
    Handle<SceneObject> saw1, saw2;

    void Init(const Handle<RovivuBase>& targetRovivu, const Handle<GunController>& gun, double dmg,
              const Vector3& targetPosition);
    void FinalDamage();  ///< for a clip to call: hits all that are near

    void triggerEntered(Collider& other) override;

private:
    enum class State { FlyingOut, Striking, FlyingBack };
    static constexpr float kApart = 1.5f, kTogether = 0.5f;  ///< of a blade from the middle

    void Update(float deltaTime) override;
    // The blades may still be spreading on arrival: at a Speed of 30 the last 9 take 0.3 seconds,
    // the tween 0.5.
    void OnDespawn() override { tweensOf(saw1).stop(), tweensOf(saw2).stop(); }
    void MoveBlades(float aside);
    void Strike();
    void TurnBack();
    void Hit(const Handle<RovivuBase>& zombie);

    Vector3 originPos, targetPos;
    State state = State::FlyingOut;
    bool tweenback = false;  ///< the blades spread again
    Handle<RovivuBase> zbTarget;
    bool targetInHigh = false;
    OrderedSet<HandleKey<RovivuBase>> touched;  ///< on this way; a zombie has many colliders
};

void WhirlingSaw::Init(const Handle<RovivuBase>& targetRovivu, const Handle<GunController>& gun, double dmg,
                       const Vector3& targetPosition) {
    constexpr float kHigh = 1, kBeyond = 15;
    Begin(gun->playerController, gun->skin.WhirlingSawDamageRate * dmg);
    zbTarget = targetRovivu;
    originPos = object().position();
    targetInHigh = zbTarget->object().position().y - targetPosition.y > kHigh;
    // A low target is flown past, to 15 beyond it, while one more than 1 above the ground is
    // approached only to the point beneath, where the leap starts. From 10 away the goal lies 25
    // off, or 10 for a high one.
    targetPos = targetPosition + (targetPosition - originPos).normalized() * (targetInHigh ? 0 : kBeyond);
    state = State::FlyingOut;
    tweenback = false;
    touched.clear();
    object().lookAt(targetPos);
    saw1->setLocalPosition({kApart, 0, 0});
    saw2->setLocalPosition({-kApart, 0, 0});
    MoveBlades(kTogether);
}

void WhirlingSaw::MoveBlades(float aside) {
    constexpr float kSeconds = 0.5f;
    tweenLocalPosition(saw1, {aside, 0, 0}, kSeconds);
    tweenLocalPosition(saw2, {-aside, 0, 0}, kSeconds);
}

// Being within 1 of the goal counts as arrival, and only then does the state change. While
// Striking, the object is left to Strike's tweens, as both would otherwise set its position.
void WhirlingSaw::Update(float deltaTime) {
    constexpr float kArrived = 1, kSpreadsWithin = 10;
    if (state == State::Striking) return;
    const bool isBack = state == State::FlyingBack;
    const Vector3 place = object().position(), goal = isBack ? originPos : targetPos;
    const float way = distance(place, goal);
    // The exchange lets the spread start once; without it each frame of the last 10 would start
    // the tween again.
    if (isBack && way < kSpreadsWithin && !std::exchange(tweenback, true)) MoveBlades(kApart);
    if (way >= kArrived) return object().setPosition(moveTowards(place, goal, Speed * deltaTime));
    if (isBack) return Despawn();
    if (targetInHigh && IsAlive(zbTarget)) return Strike();
    TurnBack();
}

// The head's place is read once, so the leap doesn't follow a zombie that moves, yet the hit still
// goes to it if it lives. Speed divides here and must be authored above 0.
void WhirlingSaw::Strike() {
    state = State::Striking;
    const Vector3 lastpos = object().position(), head = HeadOf(*zbTarget);
    const float time = distance(lastpos, head) / Speed;
    tweenPosition(object(), head, time).onComplete([this, lastpos, time] {
        Hit(zbTarget);
        tweenPosition(object(), lastpos, time).onComplete([this] { TurnBack(); });
    });
}

void WhirlingSaw::TurnBack() {
    state = State::FlyingBack;
    // The way back counts afresh, so a zombie cut on the way out can be cut again.
    touched.clear();
}

void WhirlingSaw::triggerEntered(Collider& other) {
    const Handle<RovivuBase> zombie = other.object().componentUpwards<RovivuBase>();
    // The add answers whether the zombie is new, so its further colliders do nothing on this way.
    if (IsActive && zombie && touched.add(zombie)) Hit(zombie);
}

// Doesn't consult touched, so it also hits zombies that the blades have already cut.
void WhirlingSaw::FinalDamage() {
    constexpr float kRange = 3;
    for (const Handle<RovivuBase>& zombie : RovivusWithin(object().position(), kRange)) Hit(zombie);
}

void WhirlingSaw::Hit(const Handle<RovivuBase>& zombie) {
    constexpr float kForce = 10000;
    if (!IsAlive(zombie)) return;
    const BulletDamage hit =
        HitAwayFrom(object().position(), *zombie, player, damage, DamageType::WhirlingSaw);
    DealSkillHit(*zombie, hit);
    gunController->PoolSpawn(dmgFx, hit.pointHit);
    ThrowBodyAlong(*zombie, hit.dir, kForce);
}

void InitWhirlingSawSkill(const SkinTrigger& hit) {
    constexpr float kRight = 0.75f, kBack = 1;
    const auto ground = hit.target ? strikes::GroundPoint(*hit.target) : std::nullopt;
    if (!ground) return;
    const SceneObject& eye = hit.player->object();
    // The spawn place becomes originPos in Init, so the shift below also decides where the saws
    // come home.
    Vector3 from = eye.position();
    if (hit.player->IsMain())
        from += Vector3::down() * PlayerController::PlayerStandHeight + eye.right() * kRight -
                eye.forward() * kBack;
    const auto copy = hit.Spawn("WhirlingSaw", "FX_WhirlingSaw", from);
    if (!copy) return;
    copy->component<WhirlingSaw>()->Init(hit.target, &hit.gun(), hit.damage, *ground);
    SkinShots::ShowName(DamageType::WhirlingSaw);
}

const SkinSkill kWhirlingSawSkill(DamageType::WhirlingSaw,
                                  SkinSkill::Timed(&SkinSkills::WhirlingSawRate,
                                                   &SkinSkills::WhirlingSawDelayMin),
                                  InitWhirlingSawSkill);

DESCRIBE(WhirlingSaw, SkillObject) {
    FIELDS(Speed, dmgFx, saw1, saw2);
    OPERATIONS(FinalDamage);
}

}  // namespace QProject
