/*
 * Sets a pair of mines beside each other at the target and takes them through a chain of steps:
 * rise, wait, jump, burst, smoke, despawn. Each step starts the next from its own end, through a
 * tween's completion or a timer, so there is no update and no state variable. Both mines move at
 * the same height, and OnDespawn puts them back in the ground for the next use of the copy.
 */
#include <functional>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// Two mines come out of the ground, wait, jump, and burst.
class BouncingBetty : public SkinStrike {
public:
    static constexpr float WaitTime = 1.75f, ExplosinRadius = 7;

    // Authored. Each mine sits under a holder of its own.
    Handle<SceneObject> betty1, betty2;
    List<Handle<SceneObject>> upEffects, explosionEffects, bettyModels;

    void Init(const RovivuBase& zombie, GunController& gun, double dmg) {
        constexpr float kAside = 0.75f, kForSailor = 2;
        Start(gun, dmg);
        scale = SkinShots::IsSailor(zombie) ? kForSailor : 1;
        // The holders are shifted along the object's sideways axis, so turning it along the line
        // to the player makes the mines stand side by side as the player sees them.
        object().setForward(-ToPlayer());
        betty1->parent()->setLocalPosition({kAside * scale, 0, 0});
        betty2->parent()->setLocalPosition({-kAside * scale, 0, 0});
        // From a buried height of -0.5 the rise takes 0.5 s; with the wait of 1.75 s and a jump of
        // 1.4 / 5 = 0.28 s, the mines burst about 2.5 s after Init.
        Rise(0, kEmerges, [this] { After(WaitTime, [this] { Jump(); }); });
    }

private:
    static constexpr float kEmerges = 1, kJumps = 5;  ///< metres per second

    static void Show(const List<Handle<SceneObject>>& parts, bool isShown) {
        for (const Handle<SceneObject>& part : parts) part->setActive(isShown);
    }
    void SetHeight(float height) {
        for (const auto& mine : {betty1, betty2}) mine->setLocalPosition({0, height, 0});
    }

    // Starts from the present height of the first mine, which stands for both. The target must lie
    // above it, or the duration would not be positive.
    void Rise(float to, float speed, std::function<void()> then) {
        const float from = betty1->localPosition().y;
        SoundManager::PlayAudio2D(EffectID::Capture);
        tweenBetween(this, from, to, (to - from) / speed, [this](float height) { SetHeight(height); })
            .ease(Easing::Linear)
            .onComplete(std::move(then));
    }

    void Jump() {
        constexpr float kHeight = 1.4f;
        Show(upEffects, true);
        // The height grows with the scale but the speed does not, so a doubled jump of 2.8 takes
        // 0.56 s.
        Rise(kHeight * scale, kJumps, [this] { Explode(); });
    }

    void Explode() {
        constexpr float kAboveMine = 2, kSmokes = 1;
        if (const Handle<PlayerController> main = QSystem::instance()->state.player)
            main->CameraGrenadesExplose();
        for (const auto& mine : {betty1, betty2}) Blast(mine->position() + Vector3::up() * kAboveMine);
        for (const Handle<SceneObject>& effect : explosionEffects)
            effect->setLocalScale(Vector3::one() * scale);
        Show(explosionEffects, true);
        Show(bettyModels, false);
        After(kSmokes, [this] { Despawn(); });
    }

    // Called once for each mine and without a list of those already hit, so a zombie near both is
    // hurt twice. The range is measured from a point 2 above the mine: at scale 1 that is 3.4
    // above the ground, which leaves a reach of about 6.1 along flat ground.
    void Blast(const Vector3& point) {
        PlayBlast();
        for (const Handle<RovivuBase>& zombie : strikes::SpawnedAlive()) {
            if (distance(zombie->object().position(), point) <= ExplosinRadius)
                DealSkillHit(*zombie, HitFrom(point, *zombie, damage, DamageType::BouncingBetty));
        }
    }

    void OnDespawn() override {
        constexpr float kBuried = -0.5f;
        Show(upEffects, false);
        Show(explosionEffects, false);
        Show(bettyModels, true);
        // The next Rise takes its starting height from here; mines left in the air would not come
        // out of the ground again.
        SetHeight(kBuried);
    }

    float scale = 1;
};

// Without walkable ground at the target nothing happens, and the name is not shown either.
static void InitBouncingBettySkill(const SkinTrigger& hit) {
    const std::optional<Vector3> spot = strikes::MeshPoint(hit);
    if (!spot) return;
    if (const auto mines =
            strikes::As<BouncingBetty>(strikes::SpawnEffect(hit, "Effects/EF_BouncingBetty", *spot)))
        mines->Init(*hit.target, hit.gun(), hit.damage * hit.skin().BouncingBettyDamageRate);
    SkinShots::ShowName(DamageType::BouncingBetty);
}

const SkinSkill kBouncingBetty(DamageType::BouncingBetty,
                               SkinSkill::Timed(&SkinSkills::BouncingBettyRate,
                                                &SkinSkills::BouncingBettyDelayMin),
                               InitBouncingBettySkill);

DESCRIBE(BouncingBetty, SkinStrike) {
    FIELDS(betty1, betty2, upEffects, explosionEffects, bettyModels);
}

}  // namespace QProject
