/*
 * Throws a bubble from the player at the zombie that was hit and lets it split twice.
 * InitBouncingBubbleSkill spawns the object and calls Init, which starts one Hop. Hop moves a
 * bubble along an Arc and ends by calling the burst it was given; that burst starts the next hops
 * through HopAway, so the chain runs FirstBurst, SecondBurst, ThirdBurst. The stages share damage,
 * range and the nine children of childrenRoot. Beside this, Update counts down the slowness kept
 * in slowedRovivus and despawns the object once the last bursts are done and no zombie is slowed
 * any more.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/sound/SoundClip.h"
#include "skills/flung/FlungTools.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A big bubble is thrown at a zombie and bursts into three, each of which hops away and bursts into three
/// more. Every burst hurts and slows.
class BouncingBubble : public SkillObject {
public:
    // Authored. A bubble's first child is its model.
    Handle<SceneObject> main;
    Handle<SceneObject> childrenRoot;  ///< holds nine small ones
    Handle<SceneObject> rovivuEffectFx, impactFx, explosionFx;
    Handle<SoundClip> soundFirst, soundSecond;
    float time = 0;  ///< seconds of every hop

    void Init(const Handle<GunController>& gun, double dmg, const Vector3& origin,
              const Vector3& destination);

private:
    static constexpr float mainRange = 3;
    static constexpr int kSplitsInto = 3;

    /// A parabola over a line: through (0, c), (x3, y3) and (length, 0).
    struct Arc {
        Vector3 originPos, forwardDir, upDir;
        float length = 0, c = 0, x3 = 0, y3 = 0;
        // The big bubble starts with true and so bursts at the end of its line even in mid-air.
        // Small ones start with false, and Hop sets it when they meet a surface.
        bool isCollided = false;  ///< it doesn't fall on from its end

        // With y = a*x*x + b*x + c, b follows from y(length) = 0 and a from y(x3) = y3. The
        // divisions need a length above 0 and an x3 strictly between 0 and length. After the first
        // burst length is 4, c 0, x3 2 and y3 1.4: a is 5.6 / -16 = -0.35, b is 1.4, and x = 2
        // gives -1.4 + 2.8 = 1.4, the top.
        Vector3 At(float x) const {
            const float a = (length * y3 - c * (length - x3)) / (length * x3 * (x3 - length));
            const float b = -c / length - length * a;
            return originPos + forwardDir * x + upDir * (a * x * x + b * x + c);
        }
    };
    struct EffectData {
        float Time = 0;  ///< seconds of slowness left
        Handle<SceneObject> SlowFx;
    };
    using Burst = std::function<void(const Vector3&)>;

    void Update(float deltaTime) override;
    void OnDespawn() override;
    // Bubble, arc and burst come by value: a coroutine keeps its own copies of such parameters
    // across its waits, while references to a caller's locals would dangle.
    Routine Hop(Handle<SceneObject> bubble, Arc arc, Burst burst);
    void HopAway(int child, int way, const Vector3& from, float scale, float length, float height,
                 Burst burst);
    void FirstBurst(const Vector3& place);
    void SecondBurst(int child, const Vector3& place);
    void ThirdBurst(const Vector3& place);
    void SlowAndHurt(const Vector3& place, float radius, double dmg);
    void ShowImpact(const Vector3& place, float scale, const Handle<SoundClip>& sound, float volume);
    void CauseDmg(RovivuBase& zombie, double dmg);
    static void ThrowRovivu(RovivuBase& zombie);
    void SlowRovivu(const Handle<RovivuBase>& zombie);
    void Recover(const Handle<RovivuBase>& zombie);
    // 3 becomes 2 for the second stage, and 2 / 1.5 = 1.33 becomes 1 for the third.
    float NextRange() const { return roundEven(range / 1.5f); }

    float range = 0;    ///< of this stage
    int doneCount = 0;  ///< bursts of the last stage
    OrderedMap<HandleKey<RovivuBase>, EffectData> slowedRovivus;
};

void BouncingBubble::Init(const Handle<GunController>& gun, double dmg, const Vector3& origin,
                          const Vector3& destination) {
    constexpr float kStartHeight = 1.25f, kTopAt = 0.4f, kTop = 1.75f;
    Begin(gun->playerController, dmg);
    for (const Handle<SceneObject>& child : childrenRoot->children()) child->setActive(false);
    doneCount = 0;
    range = mainRange;

    const Vector3 way = destination - origin;
    const Vector3 right = cross(Vector3::up(), player->object().forward().withY(0));
    // Height is measured square to the line of flight, so a throw at a higher or lower target
    // bends just like a level one.
    const Vector3 mainUpDir = cross(way, right).normalized();
    object().setForward(way.withY(0));
    main->setPosition(object().position());
    const Arc arc{origin,       way.normalized(),      mainUpDir, way.length(),
                  kStartHeight, kTopAt * way.length(), kTop,      true};
    start(Hop(main, arc, [this](const Vector3& place) { FirstBurst(place); }));
}

// Follows the arc frame by frame, then, if no floor was met, falls until a surface or the time
// limit stops it. In each case it hides the bubble first and calls burst last. The burst may start
// a new hop with the same bubble, so nothing here may touch the bubble after that call.
Routine BouncingBubble::Hop(Handle<SceneObject> bubble, Arc arc, Burst burst) {
    constexpr float kFasterAtEnds = 0.1f, kSquash = 0.15f, kFloor = 0.95f, kFallsFaster = 4, kLongestFall = 5;
    const float speed = arc.length / time;
    const auto meets = [](const Vector3& from, const Vector3& motion) {
        return physics().ray(from, motion.normalized(), motion.length(), QDefine::WallLayerMask);
    };
    // Hidden until the arc has placed it for the first time.
    bubble->setActive(false);
    Vector3 motion;
    for (float x = 0; x < arc.length;) {
        co_await nextFrame();
        // fromMiddle goes from 0.5 at the start through 0 to 0.5 at the end, so squash goes from
        // 0.15 to -0.15 and back. The model is 1.15 wide and 0.85 high at the ends, 0.85 wide and
        // 1.15 high in the middle, and undistorted at one and three quarters.
        const float fromMiddle = std::abs(x / arc.length - 0.5f), squash = (4 * fromMiddle - 1) * kSquash;
        const Vector3 before = bubble->position();
        x += (1 + kFasterAtEnds * fromMiddle) * TimeScaleManager::ScaleDeltaTime() * speed;
        motion = arc.At(x) - before;
        bubble->setPosition(arc.At(x));
        bubble->child(0)->setLocalScale({1 + squash, 1 - squash, 1 + squash});
        bubble->setActive(true);
        // squash is above 0 only in the first and last quarter of the arc, so no ray is cast in
        // between.
        const auto wall = squash > 0 ? meets(before, motion) : std::nullopt;
        // Only a nearly level surface, up to about 18 degrees of slope, ends the hop, and only
        // while the bubble isn't rising. Otherwise the floor it has just left could stop it at
        // once.
        if (!wall || wall->normal.y <= kFloor || motion.y > 0) continue;
        bubble->setPosition(wall->point);  // or the next ones would start below the floor
        arc.isCollided = true;
        break;
    }
    // Bends the last motion steeply down: a level one becomes (1, -2) before normalizing, about 63
    // degrees below the horizon.
    const Vector3 falling = (motion.normalized() + Vector3::down() * 2).normalized();
    // Here a surface of any slope counts. The limit of 5 seconds lets a bubble over a void burst
    // too; without it doneCount would stay short of nine and Update would never despawn the
    // object.
    for (float fallen = 0; !arc.isCollided && fallen < kLongestFall;) {
        co_await nextFrame();
        const float deltaTime = TimeScaleManager::ScaleDeltaTime();
        const Vector3 step = falling * speed * deltaTime * kFallsFaster;
        const auto wall = meets(bubble->position(), step);
        bubble->setPosition(wall ? wall->point : bubble->position() + step);
        arc.isCollided = bool(wall);
        fallen += deltaTime;
    }
    bubble->setActive(false);
    burst(bubble->position());
}

void BouncingBubble::HopAway(int child, int way, const Vector3& from, float scale, float length, float height,
                             Burst burst) {
    const Handle<SceneObject> bubble = childrenRoot->child(child);
    // way 0, 1 and 2 give 0, 120 and 240 degrees from the world's forward, whatever the direction
    // of the throw.
    const Vector3 direction =
        Quaternion::angleAxis(360.0f / kSplitsInto * float(way), Vector3::up()) * Vector3::forward();
    bubble->setLocalScale(Vector3::one() * scale);
    bubble->setPosition(from);
    // isCollided is left at false, so a bubble whose arc ends above lower ground falls on.
    start(Hop(bubble, {from, direction, Vector3::up(), length, 0, length / 2, height}, std::move(burst)));
}

void BouncingBubble::FirstBurst(const Vector3& place) {
    constexpr float kVolume = 0.5f, kNextScale = 0.8f, kNextLength = 4, kNextHeight = 1.4f;
    for (const Handle<RovivuBase>& zombie : RovivusWithin(place, range)) {
        // Damage comes first here, because those it kills are thrown and only the survivors are
        // slowed.
        CauseDmg(*zombie, damage);
        zombie->isDead() ? ThrowRovivu(*zombie) : SlowRovivu(zombie);
    }
    ShowImpact(place, 1, soundFirst, kVolume);
    gunController->PoolSpawn(explosionFx, place);
    // Halved only after each zombie in range took the full hit. From 100, the three stages deal
    // 100, 50 and, with the division in ThirdBurst, 25.
    damage /= 2;
    range = NextRange();
    for (int i = 0; i < kSplitsInto; ++i)
        HopAway(i, i, place, kNextScale, kNextLength, kNextHeight,
                [this, i](const Vector3& at) { SecondBurst(i, at); });
}

void BouncingBubble::SecondBurst(int child, const Vector3& place) {
    constexpr float kScale = 0.7f, kVolume = 0.5f, kNextScale = 0.5f, kNextLength = 2, kNextHeight = 0.8f;
    SlowAndHurt(place, range, damage);
    ShowImpact(place, kScale, soundSecond, kVolume);
    // Child 0 goes on with 0, 3 and 6, child 1 with 1, 4 and 7, child 2 with 2, 5 and 8. No two
    // splits share a bubble, however their hops overlap, and the one that has just burst is used
    // again for k = 0.
    for (int k = 0; k < kSplitsInto; ++k)
        HopAway(child + kSplitsInto * k, k, place, kNextScale, kNextLength, kNextHeight,
                [this](const Vector3& at) { ThirdBurst(at); });
}

void BouncingBubble::ThirdBurst(const Vector3& place) {
    constexpr float kScale = 0.4f, kVolume = 0.1f;
    // Works on reduced copies and leaves the members alone, since a second burst still to come
    // reads them.
    SlowAndHurt(place, NextRange(), damage / 2);
    ShowImpact(place, kScale, soundSecond, kVolume);
    ++doneCount;
}

void BouncingBubble::SlowAndHurt(const Vector3& place, float radius, double dmg) {
    for (const Handle<RovivuBase>& zombie : RovivusWithin(place, radius)) {
        if (!IsAlive(zombie)) continue;
        // A zombie killed by the hit below has its entry already; the next Update finds it dead
        // and takes it out.
        SlowRovivu(zombie);
        CauseDmg(*zombie, dmg);
    }
}

void BouncingBubble::ShowImpact(const Vector3& place, float scale, const Handle<SoundClip>& sound,
                                float volume) {
    if (const auto impact = gunController->PoolSpawn(impactFx, place))
        impact->setLocalScale(Vector3::one() * scale);
    SoundManager::PlayAudio2D(sound, 0, volume);
}

void BouncingBubble::CauseDmg(RovivuBase& zombie, double dmg) {
    // The push starts from object(), where the skill was spawned, not from the burst.
    DealSkillHit(zombie, HitAwayFrom(object().position(), zombie, player, dmg, DamageType::BoucingBubble));
}

void BouncingBubble::ThrowRovivu(RovivuBase& zombie) {
    constexpr float kForce = 10000;
    if (zombie.IsBoss()) return;
    const Vector3 way{gameRandom().range(-1.0f, 1.0f), gameRandom().unit(), gameRandom().range(-1.0f, 1.0f)};
    zombie.MakeRagdoll(way.normalized() * kForce, zombie.object().position());
}

void BouncingBubble::SlowRovivu(const Handle<RovivuBase>& zombie) {
    constexpr float kBossTime = 2, kTime = 4, kSpeed = 0.5f;
    // A further hit neither renews the time nor adds an effect: slowed at 0 s and hit again at 3
    // s, a common zombie is still freed at 4 s.
    if (slowedRovivus.contains(zombie)) return;
    slowedRovivus.set(zombie, {zombie->IsBoss() ? kBossTime : kTime,
                               QUtil::InstantiateFireFxOnZb(rovivuEffectFx, gunController, zombie, true)});
    zombie->SlowDown(kSpeed);
}

// The zombie may be gone by now, but its entry must go all the same, or Update would wait for it
// forever. SlowFx is read before the entry that holds it is removed.
void BouncingBubble::Recover(const Handle<RovivuBase>& zombie) {
    if (zombie && !zombie->IsRovivuLocked()) zombie->ResumeMove();
    if (gunController) gunController->Despawn(slowedRovivus.at(zombie).SlowFx, true);
    slowedRovivus.remove(zombie);
}

void BouncingBubble::Update(float deltaTime) {
    for (const Handle<RovivuBase>& zombie : slowedRovivus.keys()) {
        if ((slowedRovivus.at(zombie).Time -= deltaTime) <= 0 || !IsAlive(zombie)) Recover(zombie);
    }
    if (doneCount == kSplitsInto * kSplitsInto && slowedRovivus.empty()) Despawn();
}

// Gives back the speed of those still slowed and leaves slowedRovivus empty for the next use; Init
// doesn't clear it.
void BouncingBubble::OnDespawn() {
    for (const Handle<RovivuBase>& zombie : slowedRovivus.keys()) Recover(zombie);
}

void InitBouncingBubbleSkill(const SkinTrigger& hit) {
    constexpr float kBelowEyes = 0.45f;
    if (!hit.target) return;
    const RovivuModel kind = hit.target->ROVIVU_TYPE();
    const float raised = kind == RovivuModel::Queen          ? 1
                         : kind == RovivuModel::Troll        ? -0.8f
                         : kind == RovivuModel::CrawlCeiling ? -0.6f
                                                             : 0;
    const Vector3 eye = hit.player->object().position();
    if (const auto copy =
            hit.Spawn("BouncingBubble", "EF_BouncingBubble", eye + Vector3::down() * kBelowEyes)) {
        // The line begins PlayerStandHeight below the eye, and the arc adds its start height of
        // 1.25 to that.
        copy->component<BouncingBubble>()->Init(&hit.gun(), hit.damage * hit.skin().BouncingBubbleDamageRate,
                                                eye + Vector3::down() * PlayerController::PlayerStandHeight,
                                                hit.target->object().position() + Vector3::up() * raised);
    }
    SkinShots::ShowName(DamageType::BoucingBubble);
}

const SkinSkill kBouncingBubbleSkill(DamageType::BoucingBubble,
                                     SkinSkill::Timed(&SkinSkills::BouncingBubbleRate,
                                                      &SkinSkills::BouncingBubbleDelayMin),
                                     InitBouncingBubbleSkill);

DESCRIBE(BouncingBubble, SkillObject) {
    FIELDS(main, childrenRoot, rovivuEffectFx, impactFx, explosionFx, soundFirst, soundSecond, time);
}

}  // namespace QProject
