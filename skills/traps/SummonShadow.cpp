/*
 * Sets a giant behind the target that traps the zombies of the field and strikes them in time with
 * its own animation. Init starts the rise, and a second later Trap fills two sets: zombies, which
 * the blows hit, and walkingDeads, which Update drags. The clips of the figure call AttackDone
 * through SummonShadowEvent; the first blow starts the dragging and the fourth leads to the end.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

/// A giant rises, holds the whole field but the boss, draws the walkers to itself, and strikes four times.
class SummonShadow : public SkinStrike {
public:
    // Authored.
    Handle<SceneObject> displayEffect, explosionEffect;
    Handle<ParticleSystem> attackEffect;
    Handle<SceneObject> boss;  ///< the figure
    Handle<Animator> animator;
    LayerMask collisionMask = QDefine::WallLayerMask;  ///< what stops the dragging

    void Init(GunController& gun, const Vector3& pos) {
        constexpr float kBuried = 2, kRises = 5, kTrapsAfter = 1;
        // No damage is fixed here, since Strike asks the gun anew for each blow.
        Start(gun, 0);
        // The end of an earlier use switches both of these off, so they have to be switched on
        // again.
        displayEffect->setActive(true);
        boss->setActive(true);
        object().setPosition(pos);
        object().setForward(ToPlayer());
        // A count left at 4 would make AttackDone ignore every clip.
        attackCount = 0;
        walkingDeads.Clear();
        boss->setLocalPosition(Vector3::down() * kBuried);
        // The time is way over speed: 2 / 5 = 0.4 seconds, so the figure is up before Trap runs at
        // 1.
        tweenLocalPosition(boss, Vector3::zero(), kBuried / kRises).ease(Easing::Linear);
        After(kTrapsAfter, [this] { Trap(); });
    }

    /// A blow, at the end of each of the figure's clips.
    void AttackDone() {
        constexpr int kBlows = 4, kSparks = 15;
        constexpr float kFade = 0.25f, kLastBlow = 10, kStands = 2, kFades = 0.1f;
        // Clips may go on after the last blow; their events must not strike again or start the
        // timers twice.
        if (!IsActive || attackCount >= kBlows) return;
        ++attackCount;
        // The count has already gone up, so the first blow leads to AttackMelee2 and the fourth to
        // AttackMelee5.
        animator->crossFadeSeconds(format("AttackMelee{0}", attackCount + 1), kFade);
        if (attackCount < kBlows) {
            attackEffect->emit(kSparks);
            return Strike(skin.SummonShadowDamageRate);
        }
        explosionEffect->setActive(true);
        Strike(kLastBlow);
        After(kStands, [this] { displayEffect->setActive(false); });
        // The figure goes 2 + 0.1 = 2.1 seconds after the last blow, just behind its display
        // effect.
        After(kStands + kFades, [this] {
            boss->setActive(false);
            Despawn();
        });
    }

private:
    void Trap() {
        const Handle<RovivuBase> battlesBoss = QSystem::instance()->boss();
        for (const Handle<RovivuBase>& zombie : strikes::SpawnedAlive()) {
            // Added before the tests, so that the battle's boss and those not in the living state
            // still enter the set for the blows, though they are neither held nor dragged.
            zombies.Add(zombie);
            if (zombie == battlesBoss || zombie->livingState != RovivuLivingState::ROVIVU_LIVING) continue;
            Lock(zombie, true);
            if (zombie.as<RovivuWalkingBase>()) walkingDeads.Add(zombie);
        }
    }

    void Strike(float timesGunDamage) {
        DamageType rolled = DamageType::Normal;
        // Asked once for each blow, so all whom it hits are dealt the same amount.
        const double blow = gunController->GetDamage(rolled) * timesGunDamage;
        if (player->IsMain()) player->CameraGrenadesExplose();
        for (const Handle<RovivuBase>& zombie : zombies.Alive())
            Hurt(*zombie, blow, DamageType::SummonShadow);
    }

    void Update(float deltaTime) override {
        const bool isSucked = attackCount > 0;
        // The trapped stand still until the first blow has fallen.
        if (!isSucked) return;
        // Trap puts only walkers into this set, which is why the cast may be used unchecked.
        for (const Handle<RovivuBase>& zombie : walkingDeads.Alive())
            Drag(*zombie.as<RovivuWalkingBase>(), deltaTime);
    }

    void Drag(RovivuWalkingBase& walker, float deltaTime) const {
        constexpr float kSpeed = 1, kNearEnoughSquared = 1.5f, kKnee = 0.5f;
        if (!walker.explorer || walker.hasParasite()) return;
        const Vector3 from = walker.object().position();
        const Vector3 way = Place() - from;
        const float step = kSpeed * deltaTime;
        // Compared as a square, so the dragging stops about 1.22 units away. Height counts here,
        // as the way is flattened only later.
        if (way.squaredLength() <= kNearEnoughSquared) return;
        // Looks ahead from knee height just as far as this frame's step, at one unit a second; a
        // wall within it cancels the step, and the next frame tries again.
        if (physics().ray(from + Vector3::up() * kKnee, way.normalized(), step, collisionMask)) return;
        const Vector3 move = way.withY(0).normalized() * step;
        walker.object().move(move, Axes::World);
        // Gets the same move as the object, so that the two stay together.
        walker.explorer->move(move, Axes::World);
    }

    void OnDespawn() override {
        SkinStrike::OnDespawn();
        tweensOf(boss).stop();
        explosionEffect->setActive(false);
    }

    MetRovivus walkingDeads;
    int attackCount = 0;  ///< blows struck
};

/// On the figure: hands the event of its clips on.
class SummonShadowEvent : public Component {
public:
    Handle<SummonShadow> summonShadow;  ///< authored

    void AttackDone() { summonShadow->AttackDone(); }
};

/// Behind the target; on walkable ground near there when the target doesn't stand on its feet.
static std::optional<Vector3> SummonShadowSpot(const SkinTrigger& hit) {
    constexpr float kBehind = 1.75f, kRaised = 2, kWithin = 10;
    const Vector3 place = hit.target->object().position();
    // Goes on from the target along the flat line that leads from the player to it.
    const Vector3 behind = place + (place - hit.player->object().position()).withY(0).normalized() * kBehind;
    if (const auto states = hit.target->stateManager(); states && hit.target.as<RovivuWalkingBase>()) {
        using enum RovivuState;
        const RovivuState state = states->currentState;
        // While a walker climbs or jumps, its height is no floor for the giant, so these states go
        // on to the search below, as do other zombies and those without a state manager.
        if (state != ClimbUp && state != ClimbDown && state != Jump && state != StepUpFenceAndJump)
            return behind;
    }
    // Starts 2 units higher and looks within 10. Without a result the skill doesn't begin.
    return navigation().nearestPoint(behind + Vector3::up() * kRaised, kWithin);
}

static void InitSummonShadowSkill(const SkinTrigger& hit) {
    const std::optional<Vector3> spot = hit.target ? SummonShadowSpot(hit) : std::nullopt;
    const auto shadow =
        spot ? strikes::As<SummonShadow>(strikes::SpawnEffect(hit, "Effects/EF_SummonShadow", *spot))
             : nullptr;
    if (!shadow) return;
    // A shadow exists only if spot had a value, so it can be read here.
    shadow->Init(hit.gun(), *spot);
    SkinShots::ShowName(DamageType::SummonShadow);
}

const SkinSkill kSummonShadow(DamageType::SummonShadow,
                              SkinSkill::Timed(&SkinSkills::SummonShadowRate,
                                               &SkinSkills::SummonShadowDelayMin),
                              InitSummonShadowSkill);

DESCRIBE(SummonShadow, SkinStrike) {
    FIELDS(displayEffect, explosionEffect, attackEffect, boss, animator, collisionMask);
}
DESCRIBE(SummonShadowEvent, Component) {
    FIELDS(summonShadow);
    OPERATIONS(AttackDone);
}

}  // namespace QProject
