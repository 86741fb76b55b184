#pragma once

#include "zombies/walker/StateWalker.h"

namespace QProject {

/// Base of the giants that lead a battle: they are listed as bosses, wear armour that grows back, and end in
/// a blast.
class ArmouredWalker : public StateWalker {
public:
    void DoDespawn() override;

protected:
    void ListAsBoss();
    void PutOnArmour();
    void GoLiving();  ///< the last step of its start

    void InitWeakPoints();  ///< none is open
    void CloseWeakPoints();
    void RecordOnWeakPoint(const SkillDamage& hit, bool wholeNumber);

    // For those whom a freeze only slows, in place of the core's operations.
    void FreezeBySlowing(const std::string& from, const Handle<SceneObject>& stunEffect);
    void ThawFromSlowing(const std::string& reason);

    static void ShakeGround();
    /// So many seconds from now it blows up, and is gone.
    void DieAsBoss(float blastDelay, float goneDelay);
    void LeaveGift();
};

}  // namespace QProject
