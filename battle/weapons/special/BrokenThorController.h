#pragma once

#include <memory>
#include <vector>

#include "battle/weapons/special/beam/BeamSteering.h"
#include "battle/weapons/special/beam/BrokenThorSound.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace engine {
class Label;
class Renderer;
class TweenComponent;
}  // namespace engine

namespace QProject {

class BrokenThorRayMain;
class PlayerController;
class RovivuBase;
class RovivuPartDetectOnHit;
struct UpgradeWeaponRecord;

/// The beam gun. Its rays crackle before the muzzle all the time and leap onto zombies that come near. While
/// the trigger is held they meet on the aim and the gun heats up; at full heat it has to cool down all the
/// way. Kept by the gun controller, which drives it late in every frame. Its parts are in `beam/`.
class BrokenThorController {
public:
    static constexpr float NormalRange = 5;  ///< of the idle rays
    static constexpr int MaxRovivu = 4;      ///< that they are on at once

    /// Starts hidden.
    BrokenThorController(const Handle<SceneObject>& gunObject, const UpgradeWeaponRecord& record,
                         const Handle<PlayerController>& player);
    ~BrokenThorController();

    const int NumOfRay;
    BrokenThorSound Sound;
    bool isActive = false;             ///< shown
    bool isFocus = false;              ///< all its rays meet in one point; written by SetIsFocus
    bool IsOverHeat = false;           ///< it has to cool down first
    float heat = 0;                    ///< 0 to 1
    Vector3 PlayerForward, PlayerPos;  ///< in this frame
    float DistanceToNearObject = 0;    ///< to the wall ahead

    void Show();
    void Hide();
    void DestroyRays();  ///< before another one takes its place
    bool IsOn(const Handle<SceneObject>& gunObject) const { return model == gunObject; }
    void Update(const Vector3& firePoint);

    void FireDone(bool freezeBySkin, bool isPowerFirstBullet);  ///< a shot: it focuses
    void SetIsFocus(bool value);
    void FocusShotStraight(const Vector3& origin, const Vector3& des,
                           const Handle<RovivuPartDetectOnHit>& part, bool isPowerFirstBullet);
    void FocusShotReflect(const Vector3& origin, const Vector3& des, const Vector3& normal);
    bool IsStraight() const { return steering.IsStraight(); }
    /// The way of a bent beam. The rays are drawn along what is left of it after the call.
    List<Vector3>& CalculateSlidePath();

    float FireRate() const;  ///< seconds between two harms of one ray
    bool CountsHit();        ///< true once in that time, though the focused beam is traced in every frame
    void CreateElectricEffect(const Handle<RovivuBase>& zombie);
    void PlayRovivuBehitSound(const Handle<RovivuBase>& zombie, bool isFocusHit);
    /// For each of so many rays which of so many zombies it is on, the nearest being 0; -1 for none.
    static List<int> ShareRays(int rays, int zombies);

private:
    void MultiplyEffect(std::string_view path, int angle);
    void UpdateTimers();
    void UpdateFocus(const Vector3& firePoint);
    void UpdateIdle(const Vector3& firePoint);
    void CheckRovivus(const Vector3& forward, const Vector3& centre);
    void CheckRaysOnRovivus(bool ofSubRays);
    void SetupDmgTime();
    void Shot(const Vector3& origin, const Vector3& des, const Handle<RovivuPartDetectOnHit>& part,
              bool isPowerFirstBullet);
    void RemoveReflectRay(bool immediately);
    void UpdateHeat();
    void Overheat();
    void Recover();
    void ShowOverheatText(bool shown);
    void ShowHeat();
    void UpdateFovShift(float share);

    Handle<PlayerController> player;
    Handle<SceneObject> model;
    std::vector<std::unique_ptr<BrokenThorRayMain>> lighttings;
    List<Handle<RovivuBase>> zombies;  ///< in reach, the nearest first
    BeamSteering steering;
    List<Vector3> slidePath;
    bool shotFreeze = false, powerFirstBullet = false;  ///< of the last shot
    bool isRefect = false;                              ///< the focused beam is thrown back by a wall
    Vector3 reflectVector, reflectPoint;                ///< that wall's normal, and where
    float heatRate;                                     ///< each second in focus
    float coolRateMod;                                  ///< it cools so many times as fast
    float transitionCheckTime = 0;                      ///< seconds in which rays may start to converge
    float focusLoopSoundTimer = 0;                      ///< real seconds until that sound
    float lastTimeLightFX = 0;
    float nextCountedHit = 0;
    float fovShiftValue = 0;  ///< how far it has zoomed, 0 to 1
    Handle<Renderer> barRenderer;
    Handle<SceneObject> focusParticle;
    Handle<Label> overheatTxt;
    Handle<TweenComponent> overheatAnimTween;  ///< lends its curve and duration
    float overheatTxtAnimTime = 0;
};

}  // namespace QProject
