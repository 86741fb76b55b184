#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

class HittableObject;
class RovivuBase;
enum class CardStat : std::int32_t;

/// The effect of a card that works in the battle.
class CardActivity {
public:
    virtual ~CardActivity() = default;
    CardStat MyCardStat{};
    float CurTimeLive = 0;  ///< seconds that it still works
    bool isActive = true;
    float Output0 = 0;  ///< its first value, by the card's level

    /// The player was hit; so much of the shield is left.
    virtual void Behit(double /*shield*/, const Handle<RovivuBase>& /*attacker*/) {
        UNBUILT("CardActivity.Behit");
    }
    virtual void Despawn() { UNBUILT("CardActivity.Despawn"); }
};

/// The first bullet of a clip does more.
class CardActivity_PowerFirstBullet : public CardActivity {
public:
    bool Played = false;  ///< that bullet was fired
    float time_ = 0;

    void ExtraCall() { UNBUILT("CardActivity_PowerFirstBullet.ExtraCall"); }  ///< shows it on the gun
    /// True when the bullet meets that target for the first time.
    bool TriggerPowerFirstBullet(const Handle<HittableObject>& /*target*/) {
        UNBUILT("CardActivity_PowerFirstBullet.TriggerPowerFirstBullet");
        return false;
    }
};

/// The bullets of a clip freeze.
class CardActivity_IceBullet : public CardActivity {
public:
    void TriggerIceBullet(const Handle<RovivuBase>& /*zombie*/) {
        UNBUILT("CardActivity_IceBullet.TriggerIceBullet");
    }
};

}  // namespace QProject
