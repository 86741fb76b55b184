#pragma once

#include "battle/effects/SoundPalette.h"
#include "battle/weapons/GunTypes.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Camera;
class LineRenderer;
}  // namespace engine

namespace QProject {

class CameraController;
class GunController;
class IDealDamage;
class PlayerController;
class RovivuBase;
class RovivuPartDetectOnHit;
enum class EffectID : std::int32_t;
struct BulletHit;
struct OnBattleEndEvent;
struct OnGunChangeInCombatEvent;
struct OnGunInitCompleteEvent;
struct OnGunStatusChangeEvent;
struct OnTargetPanelSetupDoneEvent;
struct RovivuDeadEvent;
struct Shot;
struct UpgradeWeaponRecord;

/// A gun with a way of firing of its own. Sits on the gun's model; while that is shown, the gun controller
/// keeps it as `CurrentGun` and every shot is handed to it.
class GunBase : public Component {
public:
    virtual QProject::GunType GunType() const { return GunType::Unknown; }
    /// Seconds in which a zombie there shows no other reaction to a hit.
    virtual float ImmuBehitDuration(const Vector3& /*place*/, const Handle<RovivuBase>& /*zombie*/) {
        return 0;
    }
    /// Each time that its model is shown. `fireRate` is in milliseconds.
    virtual void Init(const Handle<PlayerController>& player, float fireRate, int gunId);
    virtual void Fire(Shot& shot) = 0;
    virtual void StopFire() = 0;                                    ///< the hands have left off shooting
    virtual double GetModifiedBaseDmg() { return 1; }               ///< factor of the gun's damage
    virtual void InitDone() {}                                      ///< the player's gun is ready
    virtual void DoFxBehitOnRovivu(const Vector3& /*position*/) {}  ///< in place of the usual blood
    bool IsMainWeapon() const;                                      ///< the player has it in the hands

    void enabled() override;
    void disabled() override;

protected:
    /// A bullet has hit something that is no zombie.
    virtual void BulletHitEnvr(const Shot& shot, const BulletHit& hit, float trailSize, int order);
    virtual void ApplyEffectOnDeadRovivu(const Handle<RovivuBase>& /*zombie*/,
                                         const Handle<IDealDamage>& /*lastDamageDealer*/) {}

    // What it hears on the bus while it is shown.
    virtual void OnGunChangeInCombat(OnGunChangeInCombatEvent&) {}
    virtual void OnRovivuDead(RovivuDeadEvent& event);  ///< kills by shots get the gun's effect
    virtual void OnTargetPanelSetupDone(OnTargetPanelSetupDoneEvent&) {}
    virtual void OnGunInitComplete(OnGunInitCompleteEvent&) {}
    virtual void OnBattleEnd(OnBattleEndEvent&) {}
    virtual void OnHandsChange(TwoHandStatus /*status*/) {}  ///< of its player; `gunStatus` is the old one

    /// True once in each interval of its fire rate.
    bool CanDealDmg();
    /// The key was released, or the hands do something else.
    bool HasLeftShooting() const;
    bool IsOfMainPlayer() const;
    bool IsKilledByGun(RovivuBase& zombie, const Handle<IDealDamage>& lastDamageDealer) const;
    Shared<CameraController> View() const;  ///< of its player; none while there is none
    void ResetViewInPause(float camTargetFov) const;
    /// From now on shots leave at `muzzle`, and the damage factor and the sounds are this gun's.
    void TakeOverShots(const Handle<SceneObject>& muzzle, const List<Handle<SoundClip>>& clips,
                       const std::string& mixerGroup);

    static Vector3 BehindMuzzle(const Vector3& muzzle, const Vector3& toPoint);  ///< where a ray starts
    /// What a bullet meets, through as many zombies as the player's gun can pass.
    List<BulletHit> Cast(const Vector3& fromPoint, const Vector3& toPoint, bool isWallPiercing) const;
    /// It counts, however often this shot has hit the zombie before.
    void HitPart(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part, const Vector3& pointHit) const;
    static void CheckHitSkillItem(const Handle<SceneObject>& target, double damage, bool powerFirstBullet);
    static Handle<SceneObject> SpawnEffect(EffectID effect, std::string_view bundle, const Vector3& position);

    static void ApplyDragDollForceToDeadRovivu(RovivuBase& zombie, const Vector3& dir,
                                               const Vector3& pointHit, float duration, float force,
                                               bool reuseRagdoll);
    static void RemoveRagdollDelay(const Handle<RovivuBase>& zombie, float delay);
    static void RemoveRagdollForceDelay(const Handle<RovivuBase>& zombie, float delay);
    static void FreezeRagdollDelay(const Handle<RovivuBase>& zombie, float delay);
    void UpdateDebugLine(const List<Vector3>& points);  ///< for the developer's eyes

    // Only the main player's gun is heard.
    void SetUpSounds(int maxPlaying, const List<Handle<SoundClip>>& clips, const std::string& mixerGroup);
    void Playsound(std::string_view name, const Vector3& position, const SoundStyle& style = {});
    void PlayAtCamera(std::string_view name, const SoundStyle& style = {});
    void StopSound(std::string_view name, float fade = 0);
    void ChangeGlobalSound(bool off);  ///< mutes all other effects

    Handle<PlayerController> _player;
    Handle<GunController> gun;
    Shared<UpgradeWeaponRecord> gunConfig;  ///< as it was at `Init`
    Handle<Camera> playerCamera;
    float _fireRate = 0;      ///< milliseconds between two ticks
    float _nextFireTime = 0;  ///< since the scene was loaded
    bool _isFiring = false;
    int _gunId = 0;
    TwoHandStatus gunStatus = TwoHandStatus::None;  ///< the last that was announced
    Handle<SoundPalette> soundPalette;

private:
    void OnGunStatusChange(OnGunStatusChangeEvent& event);

    Handle<LineRenderer> debugLine;
};

}  // namespace QProject
