#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

class FastCollider;
class GunController;
class PlayerController;
class RovivuBase;
struct BulletDamage;
struct BulletHit;
struct Shot;

/// Marks a body part: the door through which the hits of guns and drones reach a zombie. Stands beside the
/// part's `FastCollider`, somewhere below the zombie.
class RovivuPartDetectOnHit : public Component {
public:
    RovivuPart part = RovivuPart::None;       ///< authored; some kinds change it for a while
    RovivuPart cachePart = RovivuPart::None;  ///< as authored
    Handle<RovivuBase> rovivuBase;            ///< whose part it is
    Handle<FastCollider> fastCollider;

    void created() override;

    /// Rolls the shooter's damage and deals it. `extraeffect` names what a deadly hit does besides. False
    /// when the part takes no harm.
    bool BeHit(const Shot& shot, const Vector3& pointHit, const Vector3& dir,
               std::string_view extraeffect = {});

    void RestorePart() { part = cachePart; }
    // Whether shots meet it. A lost part is passed through until the zombie's next life, or until it heals.
    void EnableDetect() { SetDetect(true); }
    void DisableDetect() { SetDetect(false); }
    bool NeedDetectWithMissPart(RovivuPart misspart) const;

    void CreateArrow(const Handle<GunController>& gun, const Handle<SceneObject>& arrow,
                     const BulletHit& hit);
    void RemoveAllArrow();

private:
    void Register();
    void SetDetect(bool isOn);
    void OnMissPartChange();

    bool IsBlocking() const;
    void HitBlocked(const Shot& shot, const Vector3& pointHit, const Vector3& dir,
                    std::string_view extraeffect);
    void CallMyPartHit(const Shot& shot, const Vector3& pointHit, const Vector3& dir,
                       std::string_view extraeffect);
    void ShowDamageNumber(const BulletDamage& hit, double lostHP);

    Routine ShowAristocrat(Handle<PlayerController> player);
    Routine ShowForcedDead();
    Routine DoSomethingWithMyPart(Vector3 dir, Handle<PlayerController> player);
    void LosePart(const Handle<PlayerController>& player, const Vector3& dir);
    void LoseBody(const Handle<PlayerController>& player, const Vector3& dir);
    void ShowLastShot(const Handle<PlayerController>& player);
};

}  // namespace QProject
