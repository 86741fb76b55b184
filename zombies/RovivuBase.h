#pragma once

#include "battle/BulletHit.h"
#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

class RovivuPartDetectOnHit;
enum class EquipmentTypeNew : std::int32_t;

/// A zombie.
class RovivuBase : public Component {
public:
    Handle<RovivuPartDetectOnHit> bodyPart;

    bool Equipped(EquipmentTypeNew /*type*/) const {
        UNBUILT("RovivuBase.Equipped");
        return false;
    }
    virtual bool isImmune() const { return false; }  ///< no damage reaches it now

    /// Adds the parts that a shot meets, in order. `penetrateCount` counts the hits so far; `blockRaycast`
    /// says that the shot ends here.
    virtual bool IsBulletHit(const Vector3& /*lineStart*/, const Vector3& /*lineEnd*/, float /*radius*/,
                             List<BulletHit>& /*bulletHits*/, int /*penetrateLimit*/,
                             bool /*isArmorPiercing*/, int& /*penetrateCount*/, bool& /*blockRaycast*/) {
        UNBUILT("RovivuBase.IsBulletHit");
        return false;
    }
    virtual void ExplosiveBoostEffect(const BulletHit& /*hit*/) {
        UNBUILT("RovivuBase.ExplosiveBoostEffect");
    }
    virtual void PiercingBoostEffect(const BulletHit& /*hit*/) { UNBUILT("RovivuBase.PiercingBoostEffect"); }
};

}  // namespace QProject
