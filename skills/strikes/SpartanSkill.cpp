/*
 * Drops volleys of spears or arrows around a zombie when a gun's hit sets off one of two skills.
 * Both skills go through StartVolleys, which scales the damage and starts a routine on the player;
 * the routine spawns one volley at a time around the target's latest place. From then on each
 * projectile runs by itself: Init fixes its course, Update drops it and ends it, and
 * triggerEntered hurts zombies on the way. A projectile must already stand at its starting point
 * when Init is called, because the course is worked out from there.
 */
#include <functional>
#include <utility>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/routine/Routine.h"
#include "skills/strikes/SkinStrike.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A spear or arrow of a volley: waits, falls, hurts whatever it passes through, and sticks in the ground.
class SpartanSkill : public SkinStrike {
public:
    // EXIST_TIME is the upper limit for a projectile that does not land. A normal one starts at
    // most 12 above its landing point, falls that far in about 0.24 s, and then stays for
    // STAY_TIME, so it is gone well before.
    static constexpr float EXIST_TIME = 6, STAY_TIME = 2, moveSpeed = 50;
    using Impact = std::function<void(const Vector3&)>;

    Handle<SceneObject> HitFx;  ///< authored

    void Init(GunController& gun, const Vector3& landing, double dmg, Impact impact) {
        Start(gun, dmg);
        targetPosition = landing;
        doImpact = std::move(impact);
        // Copies are spawned again and again, so whatever the last flight left in these flags has
        // to be reset here.
        isStop = playSound = false;
        // A random wait for each projectile keeps a volley from coming down as one block.
        delayStartCount = gameRandom().unit();
        dir = (landing - Place()).normalized();
        HitFx->setActive(false);
        After(EXIST_TIME, [this] { Despawn(); });
    }

    void triggerEntered(Collider& other) override {
        const GameState state = QSystem::instance()->gameCurState();
        if (state != GameState::GAME_STATE_ACTION_PHRASE && state != GameState::GAME_STATE_IGM) return;
        // The collider may belong to a part of the body, so the zombie is looked for upwards from
        // it.
        const Handle<RovivuBase> zombie = other.object().componentUpwards<RovivuBase>();
        if (!IsActive || !zombie) return;
        BulletDamage hit = SkillHitOn(*zombie, player, damage, DamageType::Spartan);
        hit.pointHit = Place();
        hit.dir = dir;
        zombie->BeHit(hit);
        GuiManager::ShowDamage(damage, DamageType::Spartan, Place(), false, false, zombie.get());
    }

private:
    void Update(float deltaTime) override {
        constexpr float kArrived = 0.4f;
        // The wait is counted down first; once the projectile has stuck, isStop ends the update
        // here, so the impact and the timer below come only once per flight.
        if ((delayStartCount -= deltaTime) > 0 || isStop) return;
        if (!std::exchange(playSound, true)) SoundManager::PlayAudio2D(EffectID::Spear);
        // The height test catches a projectile that jumps over the arrival radius: at 60 frames a
        // second one step is 50 / 60 = 0.83, more than the 0.8 across that radius.
        isStop = distance(Place(), targetPosition) < kArrived || Place().y < targetPosition.y;
        // World axes are needed because the model is turned towards the centre of the volley,
        // while dir leads to its own landing point.
        if (!isStop) return object().move(dir * (moveSpeed * deltaTime), Axes::World);
        HitFx->setActive(true);
        if (doImpact) doImpact(Place());
        After(STAY_TIME, [this] { Despawn(); });
    }

    Vector3 targetPosition, dir;
    Impact doImpact;
    float delayStartCount = 0;  ///< seconds until it falls
    bool isStop = false, playSound = false;
};

namespace {

/// What falls from the sky, and how often.
struct Volleys {
    const char *bundle, *projectile, *impact;
    int total;
    float interval;  ///< seconds
};

void InitProjectileImpact(const SkinTrigger& hit, const Volleys& volleys, const Vector3& place) {
    hit.Spawn(volleys.bundle, volleys.impact, place.withY(0));
}

// Landing points lie on a disc of radius 4.5 around the centre and at its height. Each start is 8
// above its landing point, shifted by up to 4 in any direction, so it is 4 to 12 higher and the
// paths slant differently.
void SpawnVolley(const SkinTrigger& hit, const Volleys& volleys, const Vector3& centre) {
    constexpr int MAX_SPEAR_PER_ZB = 16;
    constexpr float SPEAR_SPAWN_AREA_RADIUS = 4, SPEAR_TARGET_AREA_RADIUS = 4.5f, SPEAR_SPAWN_HEIGHT = 8;
    for (int i = 0; i < MAX_SPEAR_PER_ZB; ++i) {
        const Vector2 aside = gameRandom().insideUnitCircle() * SPEAR_TARGET_AREA_RADIUS;
        const Vector3 landing = centre + Vector3{aside.x, 0, aside.y};
        const Vector3 from = landing + Vector3::up() * SPEAR_SPAWN_HEIGHT +
                             gameRandom().insideUnitSphere() * SPEAR_SPAWN_AREA_RADIUS;
        const auto spear = strikes::As<SpartanSkill>(hit.Spawn(volleys.bundle, volleys.projectile, from));
        if (!spear) continue;
        spear->object().lookAt(centre);
        // The callback copies hit and volleys, since it is called on landing, when this function
        // has long returned.
        spear->Init(hit.gun(), landing, hit.damage,
                    [=](const Vector3& place) { InitProjectileImpact(hit, volleys, place); });
    }
}

/// The volleys follow the target; when it has left the field they fall where it was last.
Routine SpawnProjectile(SkinTrigger hit, Volleys volleys) {
    // The list tells whether the target is still in the same life; the handle alone would not show
    // that it went back to its pool and came again as a new zombie.
    MetRovivus target;
    target.Add(hit.target);
    Vector3 centre = hit.target->object().position();
    // With three volleys and an interval of 2 they fall at 0, 2 and 4 seconds; the end of the game
    // stops those still to come.
    for (int i = 0; i < volleys.total && !QSystem::instance()->IsGameEnd(); ++i) {
        if (!target.Present().empty()) centre = hit.target->object().position();
        SpawnVolley(hit, volleys, centre);
        co_await seconds(volleys.interval);
    }
}

// The hit is a copy, so scaling its damage does not reach the caller's. A hidden target ends the
// skill before any sound or popup.
void StartVolleys(SkinTrigger hit, float damageRate, const Volleys& volleys, DamageType popup) {
    if (strikes::IsHidden(hit)) return;
    hit.damage *= damageRate;
    hit.player->start(SpawnProjectile(hit, volleys));
    SoundManager::PlayAudio2D(EffectID::SpearThunder);
    hit.ShowPopup(popup);
}

void InitSpartanSkill(const SkinTrigger& hit) {
    StartVolleys(hit, hit.skin().SpartanDamageRate,
                 {"Skill_Spartan", "FX_SpartanSpear", "FX_SpartanImpact", 1, 0}, DamageType::Spartan);
}

void InitRainingArrowSkill(const SkinTrigger& hit) {
    constexpr int TOTAL_RAINING = 3;
    constexpr float RAINING_INTERVAL = 2;
    StartVolleys(
        hit, hit.skin().RainingArrowDamageRate,
        {"Skill_RainingArrow", "FX_RainingArrow", "FX_RainingArrows_Impact", TOTAL_RAINING, RAINING_INTERVAL},
        DamageType::RainingArrow);
}

const SkinSkill kSpartan(DamageType::Spartan,
                         SkinSkill::Timed(&SkinSkills::SpartanRate, &SkinSkills::SpartanDelayMin),
                         InitSpartanSkill);
const SkinSkill kRainingArrow(DamageType::RainingArrow,
                              SkinSkill::Timed(&SkinSkills::RainingArrowRate,
                                               &SkinSkills::RainingArrowDelayMin),
                              InitRainingArrowSkill);

}  // namespace

DESCRIBE(SpartanSkill, SkinStrike) {
    FIELDS(HitFx);
}

}  // namespace QProject
