#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
}

namespace QProject {

class BaseDrone;
class RovivuBase;

/// The missiles of a caterpillar, which fires them in volleys at all zombies that it sees, and turns from
/// blue to red meanwhile. A second base of the kinds that carry one.
class MissileBattery {
public:
    static constexpr int shotPerGun = 3;  ///< to each side of a spine
    static constexpr float kRouteHeight = 0.65f, kRouteLength = 4.75f;

    // Authored.
    Handle<SceneObject> trailOb;
    List<Handle<SceneObject>> spines;  ///< where missiles start
    Handle<SceneObject> bulletPrefab;
    List<Handle<SceneObject>> shotFxs;  ///< shown during a volley
    Handle<Material> glowMat;
    Color glowNormCol = {0.07450981f, 0.5254902f, 0.7490196f, 0};
    Color glowFocusCol = {0.7490196f, 0.07450981f, 0.07450981f, 0};
    Color droneNormCol = {0.837696f, 5.612564f, 8, 1};
    Color droneFocusCol = {8, 0.837696f, 0.837696f, 1};

    List<Handle<RovivuBase>> targets;  ///< the nearest to the player first
    int totalBullet = 0;               ///< of a volley

    /// One of so many; those of the first half come more often.
    static int GetNearRandom(int count);

protected:
    int MissilesOfVolley() const { return 2 * shotPerGun * spines.size(); }
    void SetUp(BaseDrone& drone);
    void ListTargets(const BaseDrone& drone);
    void KeepInView(BaseDrone& drone) const;
    void Reload(BaseDrone& drone, float delta);  ///< one frame; begins a volley when that is due
    void Calm();

private:
    Routine Volley(Handle<BaseDrone> drone);
    void LaunchMissiles(BaseDrone& drone);
    void ShowLaunch(bool isShown);
    void StartColorSwitch(BaseDrone& drone, float from, float to);
    Routine SwitchColor(float from, float to, float time);
    void SetColor(float focus);  ///< 0 at rest, 1 when firing

    Handle<Material> droneMat;
    RoutineHandle colorSwitch;
};

}  // namespace QProject
