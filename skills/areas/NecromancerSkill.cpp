/*
 * Runs a ball that acts at two moments. In the first frame of the charge, Curse slows, burns and
 * marks the zombies in reach, as the row allows; once the charge is over, Explode hits those in
 * reach by then. Marks are items with a countdown of their own, which Update advances, and they
 * report back to Execute, which kills a zombie that is low on health. The marks are kept apart
 * from the ball: ResetData ends a run but leaves them in their list, and only Execute and
 * OnDespawn take them out.
 */
#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "engine/object/Describe.h"
#include "skills/frame/SpawnedTools.h"
#include "skills/marks/ExplosiveTouchItem.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/base/Harm.h"

namespace QProject {

struct NecromancerSkillSet {
    float affectRangeRate = 0, slowRate = 0;
    float explosionDamageRate = 0, acidDamageRate = 0;  ///< of the gun's damage
    bool isDamageRovivuOverTime = false, isSlow = false;
    bool isSkill30PercentHpRemain = false;  ///< it marks
};

static const SkillName kNecromancer("Necromancer");

/// A ball charges under the zombie that was hit. It slows, burns and marks those around it, and explodes;
/// then each mark kills its zombie if little is left of it.
class NecromancerSkill : public SkillWithRows<NecromancerSkillSet> {
public:
    // Authored.
    Handle<SceneObject> _efxTemplate;
    Handle<ExplosiveTouchItem> _iconTemplate;
    float _chargeUpTime = 4.7f, _explosionDestroyDelay = 2, _baseAffectRange = 3.5f;

    QProject::DamageType DamageType() const override { return kNecromancer; }

private:
    List<double> DescribedValues(const NecromancerSkillSet& first) const override {
        constexpr float kTicksOfFire = 23.499998f;  // in one charge
        // The acid's share is rounded to one decimal before it is added. An acid rate of 0.2 comes
        // to about 4.7, and with an explosion rate of 3 the text shows 770.
        const double acid = std::nearbyint(double(first.acidDamageRate * kTicksOfFire) * 10) / 10;
        return {100 * (first.explosionDamageRate + (first.isDamageRovivuOverTime ? acid : 0))};
    }

    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int) override {
        // Frees the slowed zombies and gives back the ball of a run that this one cuts off, before
        // the new ball takes its handle.
        ResetData();
        skillTime = 0;
        _waterBall = Borrow(_efxTemplate, GroundSpawnPoint(evt.rovivu->object().position()));
        _waterBall->setLocalScale(Vector3::one() * currentSkillSet.affectRangeRate);
        // With the default times this is 4.7 + 2 = 6.7, so the effect stays for a while after the
        // explosion.
        _skillLifeCooldown.Restart(_chargeUpTime + _explosionDestroyDelay);
        isExplosed = false;
    }

    void ResetData() {
        held.ReleaseSlowed();
        GiveBack(std::exchange(_waterBall, nullptr));
        isSpawn = false;
    }

    void Update(float deltaTime) override {
        // Without a ball nothing below runs, and that includes the countdown of the marks.
        if (!_waterBall) return;
        if (_skillLifeCooldown.RunsOut(deltaTime)) return ResetData();
        const Vector3 center = _waterBall->position();
        // The copy is also needed because Execute removes marks from the list while the loop below
        // walks over them.
        const List<Handle<ExplosiveTouchItem>> counting = marks;  // new ones count from the next frame
        skillTime += deltaTime;
        if (skillTime <= _chargeUpTime) {
            // Happens once in a run: a zombie that comes near later in the charge is neither
            // slowed, burnt nor marked, but the explosion still hits it.
            if (!std::exchange(isSpawn, true)) Curse(center);
        } else if (!std::exchange(isExplosed, true)) {
            Explode(center);
        }
        // After the explosion: in a long frame both fall due, and a mark judges what the explosion leaves.
        for (const Handle<ExplosiveTouchItem>& mark : counting) mark->UpdateCoolDown(deltaTime);
    }

    RovivuList InReach(const Vector3& center) const {
        // The rate also sets the scale of the ball, so sight and reach change together: 1.2 on the
        // default 3.5 gives 4.2.
        return RovivusAround(center, currentSkillSet.affectRangeRate * _baseAffectRange);
    }

    void Curse(const Vector3& center) {
        for (const Handle<RovivuBase>& zombie : InReach(center)) {
            if (currentSkillSet.isSlow) held.Slow(zombie, currentSkillSet.slowRate);
            // Lit at the start of the charge and for its full length, so it ends at about the time
            // the ball bursts.
            if (currentSkillSet.isDamageRovivuOverTime)
                zombie->harm.SetRovivuOnFire(player, gunController->damage * currentSkillSet.acidDamageRate,
                                             _chargeUpTime, false, RovivuPart::None);
            if (currentSkillSet.isSkill30PercentHpRemain) Mark(zombie);
        }
        ShakeCamera();
    }

    void Mark(const Handle<RovivuBase>& zombie) {
        constexpr int kLook = 1;
        const Handle<ExplosiveTouchItem> mark = marks.add(SpawnItem(_iconTemplate, object().position()));
        // The same length as the charge, but counted from one frame later, so the mark doesn't
        // fire before the explosion has taken its share of health.
        mark->Init(player, zombie, _chargeUpTime, kLook);
        // The handler holds a bare pointer to this skill, which is why OnDespawn must despawn the
        // marks that are still listed.
        mark->OnExplosive = [this](const auto& fired, const auto& marked) { Execute(fired, marked); };
    }

    void Explode(const Vector3& center) {
        held.ReleaseSlowed();
        for (const Handle<RovivuBase>& zombie : InReach(center))
            Spawned::HitFrom(center, *this, zombie,
                             gunController->damage * currentSkillSet.explosionDamageRate, false);
        ShakeCamera();
    }

    void Execute(const Handle<ExplosiveTouchItem>& mark, const Handle<RovivuBase>& zombie) {
        constexpr float kKillsBelow = 0.3f, kRagdollForce = 10000;
        // The mark is taken out and despawned before the tests below, so it is gone even when the
        // zombie is spared.
        marks.remove(mark);
        mark->Despawn();
        if (!IsAlive(zombie) || !zombie->MayDieAtOnce()) return;
        // Rounding to float lets the share be compared with 0.3f exactly: of 1000, a zombie with
        // 300 left lives on and one with 299 dies.
        if (float(float(zombie->curTotalHP()) / zombie->totalHP) >= kKillsBelow) return;
        BulletDamage hit = SkillHitOn(*zombie, player, damage * currentSkillSet.explosionDamageRate,
                                      QProject::DamageType::ExplosiveTouch);
        hit.isForcedDead = true;
        // Points from the player to the zombie, not from the ball.
        hit.dir = (Spawned::AimPointOf(zombie) - player->object().position()).normalized();
        hit.skillRagdollForce = kRagdollForce;
        zombie->BeHit(hit);
    }

    void OnDespawn() override {
        ResetData();
        // The list is emptied first and the loop walks over the old contents, so nothing that
        // changes marks meanwhile can disturb it.
        for (const Handle<ExplosiveTouchItem>& mark : std::exchange(marks, {})) {
            if (mark) mark->Despawn();
        }
    }

    Handle<SceneObject> _waterBall;          ///< none between runs
    List<Handle<ExplosiveTouchItem>> marks;  ///< those of a run that was cut off count on
    float skillTime = 0;
    bool isSpawn = false, isExplosed = false;
    Cooldown _skillLifeCooldown;
};

DESCRIBE(NecromancerSkillSet) {
    FIELDS(affectRangeRate, slowRate, explosionDamageRate, acidDamageRate, isDamageRovivuOverTime, isSlow,
           isSkill30PercentHpRemain);
}
// Lists the authored fields only; what changes during a run stays out.
DESCRIBE(NecromancerSkill, SpawnedSkill) {
    FIELDS(_efxTemplate, _iconTemplate, _chargeUpTime, _explosionDestroyDelay, _baseAffectRange);
}

}  // namespace QProject
