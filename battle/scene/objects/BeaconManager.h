#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class BeaconController;
class BeaconSpawnPoint;
struct BattleConfig;
struct ConfigMissionBeaconRecord;

/// The beacons that a mission defends. The first that is charged wins the battle; one that is destroyed
/// loses it.
class BeaconManager : public Component {
public:
    static constexpr float ROVIVU_ATTACK_RANGE = 1.3f;

    static Handle<BeaconManager> instance();  ///< none in scenes without one

    Handle<BeaconSpawnPoint> SpawnPoint;  ///< set in the scene
    Handle<SceneObject> BaseBeacon, BaseSimpleBeacon;
    Shared<BattleConfig> battleConfig;
    List<Handle<BeaconController>> Beacons;

    static void Init(const Shared<BattleConfig>& battle);
    static void StartCharging();
    static void Revive();
    static bool HasNoHarmToBecon();
    static Handle<BeaconController> FindNearest(const Vector3& position);  ///< of equally near ones the first
    /// The bare model, for pictures of it.
    static Handle<SceneObject> SpawnSimpleBeacon(const Handle<SceneObject>& parent, const Vector3& position);

    Handle<BeaconController> SpawnBeacon(const Shared<ConfigMissionBeaconRecord>& row);
    static void OnChangeStatus(BeaconController& beacon);
    static void Win();
    static void Lose();

private:
    static List<Handle<BeaconController>> All();
    void LoadTemplates();
};

}  // namespace QProject
