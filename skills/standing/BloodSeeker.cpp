/*
 * Marks the living zombies for a while and lets each mark blow up once. InitBloodSeekerSkill opens
 * the window on the player, which spawns a mark for each zombie, turns on the gun's
 * bloodSeekerEnable and starts a timer to turn it off. BloodSeekerExplode finds the mark of a
 * zombie and sets it off; if the zombie dies of that, a drop of blood flies to the player and
 * heals. The marks watch the flag and their zombie themselves and go back to the pool when either
 * fails.
 */
#include <cmath>

#include "battle/hud/feedback/ShotPopup.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/motion/ParabolUtils.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "skills/flung/FlungTools.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

Handle<SceneObject> BloodSeekerObject(const std::string& name) {
    return LoadSkillObject("BloodSeeker", name);
}

Vector3 TrunkOf(const RovivuBase& zombie) {
    // Falls back to the zombie's own position if it has no body part.
    return (zombie.bodyPart ? zombie.bodyPart->object() : zombie.object()).position();
}

}  // namespace

/// A drop of blood that flies to the player, and heals.
class BloodParticle : public SkillObject {
public:
    enum class Direction { L, R, U };

    void Init(const Handle<PlayerController>& owner, Direction way, float healRate) {
        constexpr float kScale = 0.5f, kBelowEyes = 0.75f;
        // No damage, as the drop just heals.
        Begin(owner, 0);
        object().setLocalScale(Vector3::one() * kScale);
        sourcePosition = object().position();
        // Fixed at the start: the drop flies to where the player was then, and doesn't follow.
        desPosition = player->object().position() + Vector3::down() * kBelowEyes;
        dir = way;
        heals = healRate;
        // The component may have flown before, since Absorb takes it with getOrAdd, so time and
        // state start over.
        a = 0;
        move = true;
        if (const auto trail = Borrow(BloodSeekerObject("FX_BloodSeeker_AddBufTrail"), sourcePosition))
            trail->setParent(object());
    }

private:
    static constexpr float t = 2;  ///< seconds of its flight
    static constexpr float curvature = 1.5f;

    void Update(float deltaTime) override {
        constexpr float kArrived = 0.5f, kStays = 3;
        if (!player) return Despawn();
        if (!move) return;
        // Capped so that a / t ends at exactly 1: after 1 of the 2 seconds it is 0.5, and a long
        // frame can't carry the drop past its goal.
        a = std::min(a + deltaTime, t);
        const Vector3 place =
            dir == Direction::U   ? ParabolUtils::Parabola(sourcePosition, desPosition, curvature, a / t)
            : dir == Direction::L ? ParabolUtils::ParabolLeft(sourcePosition, desPosition, curvature, a / t)
                                  : ParabolUtils::ParabolRight(sourcePosition, desPosition, curvature, a / t);
        object().setPosition(place);
        // Faces away from the player, not along the path.
        object().setForward(place - player->object().position());
        // Measured to the fixed goal, so the drop arrives even if the player has walked off.
        if (distance(place, desPosition) >= kArrived) return;
        // With a full health of 200 and a rate of 0.1 this gives 20. The dead and the unhurt get
        // nothing, but the drop is used up all the same.
        if (!player->isDead() && player->curHP() < player->maxHP())
            player->PlusHeath(player->maxHP() * heals);
        if (player->IsMain()) gunController->object().setLocalPosition(Vector3::zero());
        // Stops Update at the test above, so the healing happens once while the drop lingers.
        move = false;
        After(kStays, [this] { Despawn(); });
    }

    Vector3 sourcePosition, desPosition;
    Direction dir = Direction::U;
    float heals = 0;  ///< share of the full health
    float a = 0;      ///< seconds flown
    bool move = true;
};

/// The mark on one zombie. It explodes at the next hit, and goes with the zombie or with the window of marks.
class BloodSeeker : public SkillObject {
public:
    float bloodSeekerExplosionScale = 2.5f;  ///< authored
    bool exploded = false;

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie, double dmg);
    // Marks are pooled, so a kept handle may lead to one that is back or sits on another zombie.
    // Ask this before using a mark out of the map.
    bool IsOn(const Handle<RovivuBase>& zombie) const { return IsActive && rovivu == zombie; }
    void Explode();

private:
    void Update(float /*deltaTime*/) override {
        // Place uses the zombie without a check, so this test must come first in each frame.
        IsAlive(rovivu) && gunController->bloodSeekerEnable ? Place() : Despawn();
    }
    void Place();
    void Absorb();

    Handle<RovivuBase> rovivu;
    Handle<SceneObject> fx;  ///< at its feet
};

void BloodSeeker::Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie, double dmg) {
    // The damage is settled when the window opens; the hit that sets the mark off doesn't change
    // it.
    Begin(owner, owner->gun->skin.BloodSeekerDamageRate * dmg);
    rovivu = zombie;
    exploded = false;
    fx = Borrow(BloodSeekerObject("FX_BloodSeeker_GroundMarker"), rovivu->object().position());
    // Puts the mark right at once instead of leaving it inside the trunk until the next Update.
    Place();
}

/// Neither hangs below the zombie, with which it would be hidden before it could go back.
void BloodSeeker::Place() {
    using enum RovivuModel;
    const RovivuModel kind = rovivu->ROVIVU_TYPE();
    const bool isLow = kind == Dog || kind == Snail,
               isRound = kind == Desmodus || kind == Boomer || kind == Toad;
    // How far the mark floats in front of the trunk, on the player's side, and how far above it.
    // At scale 1 a Dog has it 0.9 ahead and 0.4 up, a kind not named here 0.7 ahead and 0.25 down;
    // at scale 2 these double.
    const float before = isLow ? 0.9f : kind == Brute ? 1 : 0.7f;
    const float lifted = isLow ? 0.4f : isRound ? 0.25f : -0.25f;
    const float groundSinks = kind == Bat || kind == Troll ? 0.25f : 0;

    const Vector3 feet = rovivu->object().position(), scale = rovivu->object().localScale();
    // Made level first, so a player who stands higher or lower doesn't tilt the mark.
    const Vector3 toPlayer = (player->object().position() - feet).withY(0).normalized();
    object().setForward(toPlayer);
    object().setPosition(TrunkOf(*rovivu) + (toPlayer * before + Vector3::up() * lifted) * scale.z);
    object().setLocalScale(kind == Brute ? scale * 2 : scale);
    // The ground marker may not have been lent; the mark works without it.
    if (!fx) return;
    fx->setPosition(feet + Vector3::down() * groundSinks * scale.z);
    fx->setLocalScale(scale);
}

// Needs a zombie that is still there, which BloodSeekerExplode checks through IsOn. The hit and
// the drop hang on the blast being spawned; the mark goes back in either case.
void BloodSeeker::Explode() {
    if (const auto blast =
            gunController->PoolSpawn(BloodSeekerObject("FX_BloodSeeker_BloodExplo"), TrunkOf(*rovivu))) {
        BulletDamage hit = SkillHitOn(*rovivu, player, damage, DamageType::BloodSeeker);
        hit.pointHit = HeadOf(*rovivu);
        DealSkillHit(*rovivu, hit);
        blast->setForward((rovivu->object().position() - player->object().position()).withY(0));
        blast->setLocalScale(rovivu->object().localScale() * bloodSeekerExplosionScale);
        // Asked after the hit, so it tells whether the zombie is dead once the explosion has
        // struck. Absorb has to run before Despawn, as it uses this mark's player, skin and
        // zombie.
        if (rovivu->isDead()) Absorb();
    }
    Despawn();
}

void BloodSeeker::Absorb() {
    // Must match the number of values in Direction, since the roll of 0 to 2 is cast to it.
    constexpr int kDirections = 3;
    if (const auto drop = gunController->PoolSpawn(BloodSeekerObject("Add_Buffer"), TrunkOf(*rovivu)))
        drop->getOrAdd<BloodParticle>()->Init(player,
                                              BloodParticle::Direction(gameRandom().below(kDirections)),
                                              skin.BloodSeekerRovivuDieHealRate);
}

/// On a player: the marks of the window that is open, or was last.
class BloodSeekerWindow : public Component {
public:
    // Entries stay after their marks have gone; they are dropped when the next window opens.
    OrderedMap<HandleKey<RovivuBase>, Handle<BloodSeeker>> zombiesMarked;

    /// The marks and the time of an earlier one end.
    void Open(const SkinTrigger& hit, const Handle<SceneObject>& fxBloodSeeker) {
        for (const auto& entry : std::exchange(zombiesMarked, {})) {
            // A mark that has gone already, or serves another zombie, must not be sent back on
            // behalf of this one.
            if (entry.value && entry.value->IsOn(entry.key)) entry.value->Despawn();
        }
        for (const Handle<RovivuBase>& zombie : AllLivingRovivus()) {
            // Listed as living, a zombie can still be flagged dead already; it gets no mark.
            const auto copy =
                zombie->isDeadAlready ? nullptr : hit.gun().PoolSpawn(fxBloodSeeker, TrunkOf(*zombie));
            if (!copy) continue;
            zombiesMarked.set(zombie, copy->getOrAdd<BloodSeeker>());
            zombiesMarked.at(zombie)->Init(hit.player, zombie, hit.damage);
        }
        // Has to be on before the new marks have their next Update, or they would go at once.
        hit.gun().bloodSeekerEnable = true;
        // Ends the earlier timer, which would close the new window too soon: with 10 seconds each
        // and a second opening at 6, it would fire 4 seconds into the new one.
        stopRoutines();
        start(DisableBloodSeeker(&hit.gun(), hit.skin().BloodSeekerDuration));
    }

private:
    static Routine DisableBloodSeeker(Handle<GunController> gun, float bloodSeekerTime) {
        co_await seconds(bloodSeekerTime);
        // Nothing else to do here: each mark sees the flag in its next Update and goes.
        gun->bloodSeekerEnable = false;
    }
};

void InitBloodSeekerSkill(const SkinTrigger& hit) {
    const Handle<SceneObject> mark = BloodSeekerObject("FX_BloodSeeker_Marker");
    // Checked before anything is shown, so no name or timer appears without marks.
    if (!mark) return;
    SkinShots::ShowName(DamageType::BloodSeeker);
    ShotPopup::CreateEffectTimer(hit.skin().BloodSeekerDuration);
    hit.player->object().getOrAdd<BloodSeekerWindow>()->Open(hit, mark);
}

void PlayerController::BloodSeekerExplode(const Handle<RovivuBase>& zombie, double /*damage*/) {
    const Handle<BloodSeekerWindow> window = object().component<BloodSeekerWindow>();
    const Handle<BloodSeeker> mark = window ? window->zombiesMarked.get(zombie) : nullptr;
    // The flag is set before Explode runs, so a further call for the same zombie, even from within
    // the hit, finds it set and stops.
    if (mark && mark->IsOn(zombie) && !std::exchange(mark->exploded, true)) mark->Explode();
}

const SkinSkill kBloodSeekerSkill(DamageType::BloodSeeker,
                                  SkinSkill::Timed(&SkinSkills::BloodSeekerRate,
                                                   &SkinSkills::BloodSeekerDelayMin),
                                  InitBloodSeekerSkill);

DESCRIBE(BloodParticle, SkillObject) {}
DESCRIBE(BloodSeeker, SkillObject) {
    FIELDS(bloodSeekerExplosionScale);
}
DESCRIBE(BloodSeekerWindow, Component) {}

}  // namespace QProject
