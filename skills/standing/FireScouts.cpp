/*
 * Sends out one or two scout drones beside a player each time the skin skill fires. The trigger
 * gets or adds the player's component and launches the right-hand drone; it goes on to the other
 * side only if that worked and the player has a drone equipped. Both sides share one launch
 * routine, which copies the prototype while its handle is empty and otherwise switches the same
 * object back on and restarts it.
 */
#include "battle/drones/UAVFireScout.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigUpgradeDrone.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/frame/SkillTools.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"

namespace QProject {

/// On a player: its two UAVs, which are made once and launched again and again.
class FireScouts : public Component {
public:
    bool InitUAV1() { return Launch(uavFireScout1, "UAVHunter", 1); }
    void InitUAV2(const std::string& name) { Launch(uavFireScout2, name, -1); }

private:
    /// `side`: 1 is the player's right.
    bool Launch(Handle<UAVFireScout>& uav, const std::string& name, float side) {
        constexpr float kAside = 1.5f, kAbove = 0.25f;
        constexpr int kDrone = 1, kLevel = 1;  // whose numbers it has
        // The name counts only while the handle is empty; a later call with another name restarts
        // the drone already there.
        if (!uav) {
            const Handle<SceneObject> original =
                name.empty() ? nullptr : LoadSkillObject("UAVFireScout", name);
            // An empty name ends here too, and the handle stays empty, so a later call tries
            // again.
            if (!original) return false;
            uav = world()
                      .copy(original, object().position(), Quaternion::identity())
                      ->component<UAVFireScout>();
            const auto row = Tables().configUpgradeDrone()->GetConfigByIdLevel(kDrone, kLevel);
            Handle<BaseDrone>(uav)->Init(object().component<PlayerController>(), *row);
        }
        uav->object().setActive(true);
        // The offset follows the player's facing at each launch: side 1 gives 1.5 to the right and
        // 0.25 up, side -1 the same to the left.
        uav->Restart(object().right() * kAside * side + Vector3::up() * kAbove);
        return true;
    }

    Handle<UAVFireScout> uavFireScout1, uavFireScout2;
};

void InitUAVFireScout(const SkinTrigger& hit) {
    const Handle<FireScouts> scouts = hit.player->object().getOrAdd<FireScouts>();
    if (!scouts->InitUAV1()) return;
    SkinShots::ShowName(DamageType::UAVFireScout);
    if (!hit.player->drone) return;
    const int drone = User().equippedDrone;
    scouts->InitUAV2(drone == 1   ? "UAVCyclop"
                     : drone == 2 ? "UAVHunter"
                     : drone == 3 ? "UAVCaterpillar"
                                  : "");
}

const SkinSkill kFireScoutSkill(DamageType::UAVFireScout,
                                SkinSkill::Timed(&SkinSkills::UAVFireScoutRate,
                                                 &SkinSkills::UAVFireScoutDelayMin),
                                InitUAVFireScout);

DESCRIBE(FireScouts, Component) {}

}  // namespace QProject
