/*
 * Casts an upright beam that damages the zombies inside it in pulses. ActiveSkill ends any earlier
 * beam, finds the spot, fits the borrowed effect to the current row and starts listening for hits.
 * Update then calls Pulse at intervals, and Pulse records whom it struck in hitRovivus, the list
 * by which OnRovivuBeHitEvent decides which gun hits count. One Update after the last pulse the
 * gathered zombies are slowed and OnDespawn clears up.
 */
#include <algorithm>
#include <cmath>
#include <limits>

#include "battle/player/PlayerController.h"
#include "core/CDebug.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/casts/CastTools.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

/// The look of the beam, fitted to its time and width.
class PulseCannonBeam : public Component {
public:
    // Authored.
    Handle<ParticleSystem> _mainFX;
    List<Handle<ParticleSystem>> _fxToSetLifeTime, _fxToSetLifeTimeMax, _fxToSetDuration;
    List<Handle<SceneObject>> _fxToSetScale;
    List<Handle<SceneObject>> _rotatedFxToSetScale;  ///< those of them whose height is z

    void created() override {
        // Kept in the same order as _fxToSetScale, because SetScaleRate pairs the two lists by
        // index.
        for (const Handle<SceneObject>& fx : _fxToSetScale) fxToSetScaleOriginalScale.add(fx->localScale());
    }
    void SetDuration(float seconds) {
        for (const auto& fx : _fxToSetLifeTime) fx->lifetime = seconds;
        // Changes only the upper end of the lifetime range, whereas the list above has its whole
        // lifetime set.
        for (const auto& fx : _fxToSetLifeTimeMax) fx->lifetime.to = seconds;
        for (const auto& fx : _fxToSetDuration) fx->duration = seconds;
    }
    /// Its height stays.
    void SetScaleRate(float rate) {
        for (int i = 0; i < _fxToSetScale.size(); ++i) {
            const bool isRotated = _rotatedFxToSetScale.contains(_fxToSetScale[i]);
            const Vector3 wider = isRotated ? Vector3(rate, rate, 1) : Vector3(rate, 1, rate);
            // Starts from the original scale, not the present one, so that repeated casts don't
            // multiply up. A rate of 1.5 turns (2, 3, 2) into (3, 3, 3), and for a rotated effect
            // (2, 2, 3) into (3, 3, 3).
            _fxToSetScale[i]->setLocalScale(scaled(fxToSetScaleOriginalScale[i], wider));
        }
    }
    void Play() { _mainFX->play(); }

private:
    List<Vector3> fxToSetScaleOriginalScale;
};

struct PulseCannonSkillSet {
    // damageCount is a float that Update compares with a whole count, so a fraction brings one
    // more pulse: 2.5 gives three. damageRate is the share of the skill's damage dealt by each
    // pulse.
    float damageCount = 0, damageRate = 0, radiusRate = 1;
    bool isRovivuSlowByGun = false, isKillRovivuByGunIncreaseArmor = false;
    float damageDelay = 0;  ///< seconds between two pulses
};

static const SkillName kPulseCannon("PulseCannon");

/// An upright beam pulses where the zombie stood. Those that both it and the gun hit may be slowed at its
/// end.
class PulseCannonSkill : public SkillWithRows<PulseCannonSkillSet> {
public:
    // Authored.
    Handle<SceneObject> _skillFXTemplate;
    float _baseRadius = 0, _damageZoneHeight = 0;

    QProject::DamageType DamageType() const override { return kPulseCannon; }

    void CauseDmg(const Handle<RovivuBase>& zombie, double dmg, bool = false) override {
        Spawned::HitFrom(beamPos, *this, zombie, dmg);
    }

    void destroyed() override {
        // The event handler is bound to this object, so it must be removed before the object is
        // gone.
        SpawnedSkill::destroyed();
        StopWatchingHits();
        CDebug::Log("pulse cannon destroy");
    }

private:
    List<double> DescribedValues(const PulseCannonSkillSet& row) const override {
        const double percent = double(row.damageRate) * 100;
        // Percent for each pulse, percent for all, whole time rounded to a tenth, and delay. A
        // rate of 0.5 with 6 pulses 0.25 seconds apart gives 50, 300, 1.5 and 0.25.
        return {percent, percent * double(row.damageCount),
                std::nearbyint(double(row.damageCount * row.damageDelay) * 10) / 10, double(row.damageDelay)};
    }

    void ActiveSkill(SkillManager&, const RovivuBehitEvent& evt, int) override {
        constexpr float kAbove = 0.2f, kLooksDown = 100, kOverGround = 0.25f, kFadesOut = 1.5f;
        // Also empties the hit lists and removes the old handler, so that a new cast neither
        // inherits zombies nor listens twice.
        OnDespawn();  // of a beam that still pulses
        isDone = false;
        currentDamageCount = 0;
        // Starts as if a full delay had passed, so the first pulse comes with the next Update.
        skillTime = currentSkillSet.damageDelay;

        const Vector3 place = evt.rovivu->object().position();
        // For a ceiling crawler the search starts at its own position, since a start above it
        // could lie in the ceiling it hangs from.
        const bool hangs = evt.rovivu->GetRovivuType() == RovivuModel::CrawlCeiling;
        const std::optional<Vector3> ground = GroundBelow(place, hangs ? 0 : kAbove, kLooksDown);
        // Without ground below, the beam stands at the zombie's own position.
        beamPos = ground ? *ground + Vector3::up() * kOverGround : place;
        _skillFX = Borrow(_skillFXTemplate, beamPos);
        _skillFX->setRotation(Quaternion::euler(-90, 0, 0));
        PulseCannonBeam& beam = *_skillFX->component<PulseCannonBeam>();
        // Ends 1.5 seconds before the pulses do, to leave time for fading: 10 pulses at 0.5
        // seconds give 3.5. Beams of 1.5 seconds or less get 0, never a negative time.
        beam.SetDuration(
            std::max(currentSkillSet.damageDelay * currentSkillSet.damageCount - kFadesOut, 0.0f));
        beam.SetScaleRate(currentSkillSet.radiusRate);
        beam.Play();

        isWatchingHits = true;
        QSystem::Events().AddEventHandler<&PulseCannonSkill::OnRovivuBeHitEvent>(this);
    }

    void Update(float deltaTime) override {
        constexpr float kSlowRate = 0.5f, kSlowTime = 4;
        if (isDone) return;
        if (float(currentDamageCount) < currentSkillSet.damageCount) {
            if ((skillTime += deltaTime) < currentSkillSet.damageDelay) return;
            // The surplus is dropped, so a long frame brings one pulse at most and the beam lasts
            // a little longer instead.
            skillTime = 0;
            ++currentDamageCount;
            return Pulse();
        }
        // Must come before OnDespawn, which empties slowRovivus. Zombies that died in the meantime
        // are passed over.
        for (const Handle<RovivuBase>& zombie : slowRovivus) {
            if (IsAlive(zombie)) zombie->ForceSlowRovivu(kSlowRate, kSlowTime);
        }
        OnDespawn();
        isDone = true;
    }

    void Pulse() {
        const Vector3 top = beamPos + Vector3::up() * _damageZoneHeight;
        const float radius = _baseRadius * currentSkillSet.radiusRate;
        // A cast leaves out what its start lies in, so it begins wholly below their feet.
        const List<RayHit> bodies =
            QUtil::GetRovivuColForGun(beamPos + Vector3::down() * (radius + 1), top, radius);
        RovivuList zombiesHitThisTime;
        for (const BulletHit& hit : QUtil::GetRovivuPartColForGun(
                 beamPos, top, bodies, radius, std::numeric_limits<int>::max(), true, true, false)) {
            const auto part = hit.hitObject ? hit.hitObject->component<RovivuPartDetectOnHit>() : nullptr;
            // One zombie may be met through several body parts; the list for this pulse makes sure
            // it is damaged once.
            if (!part || !part->rovivuBase || zombiesHitThisTime.contains(part->rovivuBase)) continue;
            zombiesHitThisTime.add(part->rovivuBase);
            // Entered before the damage and kept for the whole beam, unlike zombiesHitThisTime, so
            // a later gun hit still counts after the zombie has left the beam.
            if (!hitRovivus.contains(part->rovivuBase)) hitRovivus.add(part->rovivuBase);
            CauseDmg(part->rovivuBase, damage * double(currentSkillSet.damageRate));
        }
    }

    void OnRovivuBeHitEvent(const RovivuBehitEvent& evt) {
        // A gun hit before the first pulse has struck that zombie doesn't count.
        if (!evt.fromGun || !hitRovivus.contains(evt.rovivu)) return;
        if (currentSkillSet.isRovivuSlowByGun && !slowRovivus.contains(evt.rovivu))
            slowRovivus.add(evt.rovivu);
        // deadRovivus keeps further hits on the same corpse from setting the player's flag again.
        if (currentSkillSet.isKillRovivuByGunIncreaseArmor && evt.rovivu->isDead() &&
            !deadRovivus.contains(evt.rovivu)) {
            player->isChangeHP = true;
            deadRovivus.add(evt.rovivu);
        }
    }

    void StopWatchingHits() {
        // The exchange lets this be called any number of times and removes the handler once.
        // QSystem may already be gone when the skill is destroyed.
        if (std::exchange(isWatchingHits, false) && QSystem::instance())
            QSystem::Events().RemoveEventHandler<&PulseCannonSkill::OnRovivuBeHitEvent>(this);
    }

    /// Ends the present beam.
    void OnDespawn() override {
        // Before the first cast there is no effect, so GiveBack is handed null here.
        GiveBack(std::exchange(_skillFX, nullptr));
        hitRovivus = slowRovivus = deadRovivus = {};
        StopWatchingHits();
    }

    Handle<SceneObject> _skillFX;
    Vector3 beamPos;
    // isDone starts true, which keeps Update idle until the first cast.
    bool isDone = true, isWatchingHits = false;
    float skillTime = 0;  ///< since the last pulse
    int currentDamageCount = 0;
    RovivuList hitRovivus, slowRovivus, deadRovivus;  ///< by the beam; by the gun too; killed by the gun
};

DESCRIBE(PulseCannonBeam, Component) {
    // fxToSetScaleOriginalScale is left out because created() fills it from the scene objects.
    FIELDS(_mainFX, _fxToSetLifeTime, _fxToSetLifeTimeMax, _fxToSetDuration, _fxToSetScale,
           _rotatedFxToSetScale);
}

DESCRIBE(PulseCannonSkillSet) {
    FIELDS(damageCount, damageRate, radiusRate, isRovivuSlowByGun, isKillRovivuByGunIncreaseArmor,
           damageDelay);
}

DESCRIBE(PulseCannonSkill, SpawnedSkill) {
    FIELDS(_skillFXTemplate, _baseRadius, _damageZoneHeight);
}

}  // namespace QProject
