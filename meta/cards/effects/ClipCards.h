#pragma once

#include "engine/base/OrderedMap.h"
#include "meta/cards/CardActivity.h"

namespace QProject {

class HittableObject;

/// Lasts until the gun ends it with its next reload; the gun does what the card says.
class ClipCardActivity : public CardActivity {
public:
    void Init(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie) override;
};

class CardActivity_DoubleClipSize : public ClipCardActivity {};
class CardActivity_DoubleCritChangeInClipSize : public ClipCardActivity {};
class CardActivity_DoubleCritDamageInClipSize : public ClipCardActivity {};
class CardActivity_DoubleDamageInClipSize : public ClipCardActivity {};

/// The bullets of a clip freeze for `Output0` seconds; who thaws is hurt by `Output1`.
class CardActivity_IceBullet : public ClipCardActivity {
public:
    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie) override;
    void TriggerIceBullet(const Handle<RovivuBase>& zombie);
    void MyUpdate(float seconds) override;
    void Despawn() override;

private:
    struct Frozen {
        Handle<RovivuBase> zombie;
        float seconds;  ///< left
    };

    void Thaw(int index);

    Handle<PlayerController> player;
    List<Frozen> frozen;
};

/// The first bullet of a clip, or the first few, hurt more by `Output0`.
class CardActivity_PowerFirstBullet : public CardActivity {
public:
    Handle<SceneObject> TargetOne;  ///< set in the template: the flash of guns that fire one bullet

    bool Played = false;  ///< those bullets were fired
    int time_ = 0;        ///< how many are left; 0 counts as one

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie) override;
    void MyUpdate(float seconds) override;
    void ExtraCall();  ///< one of them is fired
    /// True when that bullet meets the target for the first time.
    bool TriggerPowerFirstBullet(const Handle<HittableObject>& target);
    void Despawn() override;

private:
    void TurnAsCamera();

    Handle<PlayerController> player;
    List<Handle<HittableObject>> hit;  ///< by the present bullet
};

}  // namespace QProject
