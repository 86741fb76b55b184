#pragma once

#include "core/Game.h"

namespace QProject {

class AutoTargetCrosshair;
class FastCollider;
class PlayerController;
class RovivuPartDetectOnHit;
struct UpgradeWeaponRecord;

/// How far a player's aim reaches, and for guns that aim by themselves the targets they have locked: parts of
/// zombies in view, one more with each search.
class AutoAimManager {
public:
    AutoAimManager(const Handle<PlayerController>& player,
                   const List<Handle<AutoTargetCrosshair>>& autoTargetCrosshair);

    Handle<PlayerController> player;
    List<Handle<AutoTargetCrosshair>> autoTargetCrosshair;  ///< the marks on the screen
    float lenghtTest;                                       ///< of the aim
    List<Handle<FastCollider>> listTarget;                  ///< locked, the first one first

    Shared<UpgradeWeaponRecord> gunConfigCur() const;  ///< of the gun in the hands, or none
    void UpdateTestLength(const Shared<UpgradeWeaponRecord>& record);
    void UpdateAutoAim();
    void VisibleAllTarget();
    void Clear();

private:
    void Search(const UpgradeWeaponRecord& gun);
    void FindCandidates();
    void DropLostTargets(const List<Handle<FastCollider>>& crossed);
    void Release(const Handle<FastCollider>& target);
    bool IsInView(const FastCollider& part, float angle) const;
    void LockNearest(const List<Handle<FastCollider>>& crossed, const UpgradeWeaponRecord& gun);

    float myTime = 0;                       ///< since the last search
    List<Handle<FastCollider>> candidates;  ///< all that could be aimed at
    List<Handle<FastCollider>> weakPoints;  ///< those of them that are preferred
};

/// Counts the time between two shots while the trigger is held.
struct FiringData {
    enum class eCountFireRate : std::int32_t { Counting = 0, End = 1 };

    bool isFireBtnPressed = false;
    float countFireRate = 0;  ///< seconds since the last shot
    eCountFireRate countFireRateState = eCountFireRate::Counting;

    bool IsEnd() const { return countFireRateState == eCountFireRate::End; }  ///< the next shot may come
    void SetEnd() { countFireRateState = eCountFireRate::End; }
    void Reset() {
        countFireRate = 0;
        countFireRateState = eCountFireRate::Counting;
    }
    void UpdateCountFireRate(const Handle<PlayerController>& player);
};

}  // namespace QProject
