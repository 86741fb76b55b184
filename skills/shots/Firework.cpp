/*
 * Launches a rocket at a zombie in view and shows a firework where it bursts. InitFireworkEff aims
 * the rocket and calls its Init, after which frame moves and steers it until time, nearness or a
 * trigger contact leads to Explode. Explode puts the rocket back, starts a FireworkSkill display
 * at that place and has the player deal the damage. The display only shows and sounds; it does no
 * damage itself.
 */
#include <cmath>

#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/routine/Routine.h"
#include "skills/EffectPoolManager.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

/// The display where a rocket has burst: a few bursts of any kind, each with its bangs.
class FireworkSkill : public Component {
public:
    // Authored.
    float MaxDelay = 1;  ///< seconds until the last burst
    int NumPartATime = 3;
    List<Handle<SceneObject>> types;  ///< kinds of bursts; their children are the particles

    void created() override { HideAll(); }

    void Play() {
        // A display used before may still have kinds switched on from its last show.
        HideAll();
        for (int i = 0; i < NumPartATime; ++i) start(Burst(i));
    }

    // Two bursts may draw the same kind, which then simply plays again. The sound is started per
    // child with particles, so a kind with three of them bangs three times.
    void Play(int index) {
        if (index >= types.size()) return;
        types[index]->setActive(true);
        for (const Handle<SceneObject>& child : types[index]->children()) {
            const Handle<ParticleSystem> particles = child->component<ParticleSystem>();
            if (!particles) continue;
            particles->play();
            SoundManager::PlayAudio2D(EffectID::Grenades_Explose);
        }
    }

private:
    void HideAll() {
        for (const Handle<SceneObject>& type : types) type->setActive(false);
    }

    Routine Burst(int number) {
        co_await nextFrame();
        // Burst 0 goes off right after the one-frame wait, so something is seen at once; the
        // others follow at random moments within MaxDelay.
        if (number > 0) co_await seconds(sharedRandom().range(0.0f, MaxDelay));
        Play(sharedRandom().below(types.size()));
    }
};

/// A rocket that wobbles towards a point above a zombie, and bursts there or at what it meets.
class FireworkBullet : public Component {
public:
    // Authored.
    Handle<SceneObject> BulletGo;  ///< what is seen of it
    // From 8 to 30 at 25 per second takes 22 / 25 = 0.88 seconds.
    float StartSpeed = 8, MaxSpeed = 30, Accelerate = 25;
    float DestroyTime = 1.5f, DestroyForce = 2.5f;  ///< seconds that it flies without a target, and with one
    float bulletR = 20, bulletS = 50;               ///< how far and how fast it wobbles

    void Init(const Handle<PlayerController>& owner, const RovivuBase& zb, double damage) {
        constexpr float kAside = 5, kAbove = 2;  // degrees; metres
        player = owner;
        dmg = damage;
        startTime = SkinShots::Now();
        isStarted = false;
        speed = StartSpeed;
        BulletGo->setActive(false);
        BulletGo->setLocalPosition({});
        // Turns away from the heading it already has, so the caller must aim the rocket before
        // Init.
        object().turn({0, sharedRandom().range(-kAside, kAside), 0});
        PickWobble();
        target = zb.headPart ? zb.headPart : zb.bodyPart;
        // Fixed at launch: the rocket makes for this point even if the zombie walks on. With
        // neither head nor body part, target stays null, and the rocket flies unsteered with the
        // shorter time limit.
        targetPos = (target ? target->object() : zb.object()).position() + Vector3::up() * kAbove;
    }

    void frame() override {
        constexpr float kArmed = 0.5f, DistanceExplose = 2.5f;
        const float age = SkinShots::Now() - startTime, delta = TimeScaleManager::ScaleDeltaTime();
        // The visible part stays hidden until the scaled clock has passed the start; flight begins
        // in the frame after that.
        if (!isStarted) return BulletGo->setActive(isStarted = age > 0);
        if (age > (target ? DestroyForce : DestroyTime)) return Explode();
        Move(delta);
        if (!target) return;
        Steer(delta);
        // The first half second doesn't count, or a rocket launched within 2.5 units of the point
        // would burst at the start.
        if (age > kArmed && distance(object().position(), targetPos) < DistanceExplose) Explode();
    }

    /// Neither its own player nor what flies beside it stops it.
    void triggerEntered(Collider& other) override {
        // Unlike the distance test, a contact counts from the moment of launch.
        if (other.object().layer() != kLayerPlayer && other.object().layer() != kLayerBullet) Explode();
    }

    void DeSpawn() { EffectPoolManager::DeSpawnEff(object()); }

private:
    void PickWobble() {
        // Depth stays 0, so the wobble runs across the line of flight and doesn't alter the speed
        // forwards.
        const float x = sharedRandom().range(-1.0f, 1.0f);
        bulletD = {x, sharedRandom().range(-1.0f, 1.0f), 0};
    }

    void Move(float delta) {
        if (speed < MaxSpeed) speed += delta * Accelerate;
        // The root flies straight and carries the steering and distance tests; only the visible
        // child is shifted sideways.
        object().move({0, 0, speed * delta});
        const Vector3 off = BulletGo->localPosition() + bulletD * delta * bulletS;
        BulletGo->setLocalPosition(off);
        // Beyond the limit a new direction is drawn in each frame until one has brought it back,
        // so it can overshoot a little.
        if (std::abs(off.x) > bulletR || std::abs(off.y) > bulletR) PickWobble();
    }

    void Steer(float delta) {
        constexpr float kSteersWithin = 30, kStraight = 2, kTurn = 1.25f;
        const Vector3 way = targetPos - object().position();
        // Turns by a share of the remaining angle: a frame of 0.02 seconds closes 2.5 percent of
        // it. Far away or within 2 degrees it holds its heading.
        if (way.length() < kSteersWithin && angle(object().forward(), way) > kStraight)
            object().setRotation(slerp(object().rotation(), Quaternion::lookRotation(way), delta * kTurn));
    }

    void Explode() {
        // A contact and a time limit can both ask for the burst; an inactive rocket ignores the
        // call.
        if (!object().isActive()) return;
        // Copied before DeSpawn, because a pooled rocket may be given new values once it is back.
        const Vector3 place = object().position();
        const Handle<PlayerController> owner = player;
        const double damage = dmg;
        DeSpawn();
        if (!SkinShots::IsPlaying() || !owner) return;
        // Damage doesn't depend on the display: if none can be shown, the explosion below still
        // takes place.
        if (const Handle<SceneObject> display = SkinShots::ShowAt("Effects/EF_Firework", place))
            display->component<FireworkSkill>()->Play();
        owner->UseFireworkExplosion(damage, place);  // shows its name too
    }

    Handle<PlayerController> player;
    Handle<RovivuPartDetectOnHit> target;
    Vector3 targetPos, bulletD;
    double dmg = 0;
    float speed = 0, startTime = 0;
    bool isStarted = false;
};

namespace {

// Gives up silently when no zombie is seen or no rocket can be had.
void InitFireworkEff(const SkinTrigger& shot) {
    const Handle<RovivuBase> target = SkinShots::AnyZombieSeenBy(shot.player->object());
    if (!target) return;
    const Vector3 place = SkinShots::LaunchPlaceOf(*shot.player);
    const Handle<SceneObject> rocket = SkinShots::ShowAt("Effects/EF_FireworkBullet", place);
    if (!rocket) return;
    rocket->lookAt(target->object().position());
    rocket->component<FireworkBullet>()->Init(shot.player, *target, shot.damage);
}

const SkinSkill kFirework(DamageType::Firework, SkinShots::ByFraction(&SkinSkills::FireworkRate),
                          InitFireworkEff);

}  // namespace

DESCRIBE(FireworkSkill, Component) {
    FIELDS(MaxDelay, NumPartATime, types);
}
DESCRIBE(FireworkBullet, Component) {
    FIELDS(BulletGo, StartSpeed, MaxSpeed, Accelerate, DestroyTime, DestroyForce, bulletR, bulletS);
}

}  // namespace QProject
