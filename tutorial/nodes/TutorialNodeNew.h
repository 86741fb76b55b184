#pragma once

#include "tutorial/nodes/TutorialNode.h"

namespace QProject {

/// The node of the new variant. It waits for its moment in the battle, and wants the aim on a zombie.
class TutorialNodeNew : public TutorialNode {
public:
    bool HideBeforeTutor = false, HideAfterTutor = false;

    bool PassCondition();  ///< it may show now; else it waits for that, and shows itself then
    void ShowMe() override;
    void ShowDone() override;
    void EndShow() override;
    void OnDrag(Vector2 delta) override;
    void OnDragEnd();

    void started() override;
    void frame() override;

protected:
    void LayOut() override;

private:
    static constexpr int kFireControl = 2, kGrenadeControl = 7;

    bool HasLight() const;
    bool IsTeachingAim() const;
    void CountAim();
    Routine CountAimLater();
    Routine WaitForWave(int wave, int kills);
    Routine WaitForWorldMap();
    Routine WaitForGrenade();
    void Pass();

    bool isPassCondition = false;
    float waitTime = 0;            ///< seconds since the last pulse
    float waitTimeGrenadeTut = 0;  ///< seconds in which a grenade would have helped
    Vector3 localScaleBackup;
    bool checkforcus = false;   ///< this drag has met a zombie
    float timecheckforcus = 0;  ///< game time from which that counts
};

}  // namespace QProject
