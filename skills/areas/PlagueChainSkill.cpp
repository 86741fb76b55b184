/*
 * Charges a ball that slows zombies frame by frame, then bursts once over a wider circle. At the
 * burst the slowed are let go and the clock restarts, to time how long the acid look stays.
 * Zombies with acid wear another material and are kept in a list, so that Update, a death, a new
 * run or a despawn can give them their own back. A separate cooldown limits the life of the ball,
 * and without a ball Update does nothing.
 */
#include "battle/weapons/GunController.h"
#include "engine/drawing/Material.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/base/Harm.h"
#include "zombies/body/Materials.h"

namespace QProject {

struct PlagueChainSkillSet {
    float affectRangeRate = 0, slowRate = 0;
    float explosionDamageRate = 0;  ///< of the gun's damage
    bool isDamageRovivuOverTime = false, isUsingBetterFX = false;
};

static const SkillName kPlagueChain("PlagueChain");

/// A ball of plague slows all that come near while it charges, then bursts over a wider area, and may leave
/// acid on those that it hits.
class PlagueChainSkill : public SkillWithRows<PlagueChainSkillSet> {
public:
    // Authored.
    Handle<SceneObject> _efxTemplate, _betterEfxTemplate;
    Handle<Material> _incendiaryAmmoMat;  ///< of those with acid on them
    float _chargeUpTime = 2.6f, _explosionDestroyDelay = 2, _baseAffectRange = 4;
    float _acidTime = 3, _acidDamageRate = 1.5f;

    QProject::DamageType DamageType() const override { return kPlagueChain; }

private:
    List<double> DescribedValues(const PlagueChainSkillSet& first) const override {
        return {first.explosionDamageRate * 100};
    }

    /// The ground below, or the walkable ground near it, whichever is nearer.
    static Vector3 GetAdjustedSpawnPos(const Vector3& place) {
        constexpr float kAbove = 1, kLooksDown = 100, kWalkableWithin = 2;
        const Vector3 below = GroundBelow(place, kAbove, kLooksDown).value_or(place);
        // With no walkable point within 2, this falls back to the ground found below.
        const Vector3 walkable = navigation().nearestPoint(place, kWalkableWithin).value_or(below);
        // Ground 0.5 away wins over a walkable point 1.2 away. On a tie the walkable point is
        // taken, which is the ground itself when none was found.
        return distance(below, place) < distance(walkable, place) ? below : walkable;
    }

    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int) override {
        constexpr float kLingers = 1;
        const bool isBetter = currentSkillSet.isUsingBetterFX;
        // A run that was cut off may have left zombies slowed or in the acid material. They are
        // let go before the new run uses the same lists.
        held.ReleaseSlowed();
        UnOnFireRovivus();
        skillTime = 0;
        isExploded = false;
        GiveBack(_waterBall);
        _waterBall = Borrow(isBetter ? _betterEfxTemplate : _efxTemplate,
                            GetAdjustedSpawnPos(evt.rovivu->object().position()));
        _waterBall->setLocalScale(Vector3::one() * currentSkillSet.affectRangeRate);
        // With the default times this is 2.6 + 2 + 1 = 5.6, or 8.6 with the better effect.
        _skillLifeCooldown.Restart(_chargeUpTime + _explosionDestroyDelay + kLingers +
                                   (isBetter ? _acidTime : 0));
    }

    void Update(float deltaTime) override {
        if (!_waterBall) return;
        if (_skillLifeCooldown.RunsOut(deltaTime)) return GiveBack(std::exchange(_waterBall, nullptr));
        skillTime += deltaTime;
        if (isExploded) {
            // Also called in the frames after that, when the list is already empty and nothing
            // happens.
            if (skillTime >= _acidTime) UnOnFireRovivus();
        } else if (skillTime <= _chargeUpTime) {
            // Searched anew in each frame of the charge, so zombies that come near later are
            // slowed too. One that walks out again isn't released here; that waits for the burst.
            for (const Handle<RovivuBase>& zombie : RovivusAround(_waterBall->position(), SlowRange()))
                held.Slow(zombie, currentSkillSet.slowRate);
        } else {
            held.ReleaseSlowed();
            Burst(_waterBall->position());
            isExploded = true;
            // From here the clock counts the time since the burst, which is what _acidTime is
            // compared with.
            skillTime = 0;
        }
    }

    float SlowRange() const { return currentSkillSet.affectRangeRate * _baseAffectRange; }

    void Burst(const Vector3& center) {
        constexpr float kWider = 1.8f;
        // At rate 1 and the default range, the ball slows within 4 and bursts within 7.2.
        for (const Handle<RovivuBase>& zombie : RovivusAround(center, kWider * SlowRange())) {
            Spawned::HitFrom(center, *this, zombie,
                             gunController->damage * currentSkillSet.explosionDamageRate, false);
            // Asked after the hit, which may have killed the zombie. A dead one must not enter the
            // list, since its OnRovivuDead may already have passed and would not take it out
            // again.
            if (!IsActive || !IsAlive(zombie) || !currentSkillSet.isDamageRovivuOverTime) continue;
            _onFireRovivus.add(zombie);
            zombie->harm.SetRovivuOnFire(player, gunController->damage * _acidDamageRate, _acidTime, false,
                                         RovivuPart::None);
            zombie->materials.UpdateMaterial(_incendiaryAmmoMat, HeldRovivus::MainTexName, false);
        }
        ShakeCamera();
    }

    /// They get their own skins back, and burn on.
    void UnOnFireRovivus() {
        // The list is emptied before the first material is reset, and the loop walks over the old
        // contents.
        for (const Handle<RovivuBase>& zombie : std::exchange(_onFireRovivus, {}))
            HeldRovivus::ResetMaterials(zombie);
    }

    void OnRovivuDead(const Handle<RovivuBase>& zombie) override {
        // remove tells whether the zombie was listed, so the materials of one without this skill's
        // acid are left alone.
        if (_onFireRovivus.remove(zombie)) HeldRovivus::ResetMaterials(zombie);
    }
    void OnDespawn() override {
        UnOnFireRovivus();
        _waterBall = nullptr;
    }

    Handle<SceneObject> _waterBall;  ///< none between runs
    RovivuList _onFireRovivus;
    float skillTime = 0;  ///< since the start, then since the burst
    bool isExploded = false;
    Cooldown _skillLifeCooldown;
};

DESCRIBE(PlagueChainSkillSet) {
    FIELDS(affectRangeRate, slowRate, explosionDamageRate, isDamageRovivuOverTime, isUsingBetterFX);
}
// The authored fields only; the ball, the list and the clocks belong to a single run.
DESCRIBE(PlagueChainSkill, SpawnedSkill) {
    FIELDS(_efxTemplate, _betterEfxTemplate, _incendiaryAmmoMat, _chargeUpTime, _explosionDestroyDelay,
           _baseAffectRange, _acidTime, _acidDamageRate);
}

}  // namespace QProject
