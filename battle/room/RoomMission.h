#pragma once

#include <memory>

#include "battle/room/RoomCamera.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/object/World.h"

namespace QProject {

/// A mission in the player's own room, seen through the device's camera. No zombie comes before a floor is
/// found. Bonus zombies rise from the floor, which is looked for again each time. Stands on the player.
class RoomMission : public Component {
public:
    static Handle<RoomMission> instance() { return world().first<RoomMission>(); }
    static bool IsLookingForFloor();  ///< the first wave waits

    /// The battle that is selected, or the first one, becomes such a mission and is loaded.
    static void Begin();

    std::shared_ptr<RoomCamera> camera;  ///< a stand-in, unless the device has one

    void LookForFloor();  ///< again

    void created() override;
    void started() override;
    void frame() override;

private:
    Routine Search();
    Routine WelcomePlayer();
    Routine BringBonusRovivus();
    bool isLooking = true;
    RoutineHandle search, bonus;
};

}  // namespace QProject
