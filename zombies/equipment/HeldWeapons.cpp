// The pieces of the second generation that do more than hang on their bone.

#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/sound/SoundSource.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/equipment/Taser_Light.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Throws sparks and screams while it bores.
class EquipmentNew_Drill : public EquipmentNew {
public:
    Handle<SceneObject> Particles;
    Handle<SoundSource> SFX_attack;

    void Init(std::uint16_t equipmentId, const Handle<RovivuEquipmentNew>& holder) override {
        EquipmentNew::Init(equipmentId, holder);
        Particles->setActive(false);
        SFX_attack->setPitch(1 + RovivuNormalNew::RandomPitch(-1, 3));
    }
    void BeginAttackLoop() override {
        Particles->setActive(true);
        SFX_attack->play();
    }
    void EndAttackLoop() override {
        Particles->setActive(false);
        SFX_attack->stop();
    }
    void AnimDone() override { ForcedDropItem(); }
    void frame() override {
        EquipmentNew::frame();
        // The animator of a dead or frozen zombie leaves no state any more.
        if (!IsLive() || QSystem::instance()->IsGameEnd()) EndAttackLoop();
        TimeScaleManager::TimeScale() > 0 ? SFX_attack->resume() : SFX_attack->pause();
        SFX_attack->isMuted = !IsSoundEffectOn();
    }
};
DESCRIBE(EquipmentNew_Drill, EquipmentNew) {
    FIELDS(Particles, SFX_attack);
}

/// Clinks on the ground.
class EquipmentNew_LaboratoryContainer : public EquipmentNew {
public:
    void contactBegan(const Contact&) override {
        constexpr float kVolume = 0.5f;
        SoundManager::PlayAudio3D(QUtil::GetPathEffByID(EffectID::BottleDrop), 0, kVolume,
                                  RovivuNormalNew::RandomPitch(-1, 3), object(), false, false);
    }
};
DESCRIBE(EquipmentNew_LaboratoryContainer, EquipmentNew) {}

/// Its shots are for show; the harm is the zombie's strike.
class EquipmentNew_MP5 : public EquipmentNew {
public:
    Handle<ParticleSystem> flash, bulletTrail;
    float interval = 0.1f;                          ///< seconds between two shots of a burst
    Vector2 firingNormalizedTime = {0.36f, 0.46f};  ///< shares of the attack between which it fires one

    void Init(std::uint16_t equipmentId, const Handle<RovivuEquipmentNew>& holder) override {
        myCounter = 0;
        EquipmentNew::Init(equipmentId, holder);
    }
    void UpdateAttack(float time) override {
        if (!IsLive() || time < firingNormalizedTime.x || time > firingNormalizedTime.y) return;
        myCounter += TimeScaleManager::ScaleDeltaTime();
        if (myCounter < interval) return;
        myCounter = 0;
        FakeShot();
    }
    void AttackDone(const Handle<SceneObject>& target) override {
        if (!IsLive()) return;
        const Vector3 aim = sessionState<AimOfGuns>().Next(*target);
        flash->object().lookAt(aim);
        bulletTrail->object().lookAt(aim);
        FakeShot();
    }

private:
    struct AimOfGuns : AimInTurn {};

    void FakeShot() {
        constexpr auto kShotSound = EffectID(44);  // has a row in the table of effects, but no name
        SoundManager::PlayAudio2D(kShotSound);
        flash->play();
        bulletTrail->emit(1);
    }

    float myCounter = 0;
};
DESCRIBE(EquipmentNew_MP5, EquipmentNew) {
    FIELDS(flash, bulletTrail, interval, firingNormalizedTime);
}

/// Good for one shock.
class EquipmentNew_Taser : public EquipmentNew {
public:
    Handle<Taser_Light> taser_Light;

    void Init(std::uint16_t equipmentId, const Handle<RovivuEquipmentNew>& holder) override {
        EquipmentNew::Init(equipmentId, holder);
        taser_Light->object().setActive(false);
    }
    void AttackDone(const Handle<SceneObject>& target) override {
        if (!IsLive()) return;
        taser_Light->object().setActive(true);
        taser_Light->Play(target);
    }
    void AnimDone() override { ForcedDropItem(); }
};
DESCRIBE(EquipmentNew_Taser, EquipmentNew) {
    FIELDS(taser_Light);
}

}  // namespace QProject
