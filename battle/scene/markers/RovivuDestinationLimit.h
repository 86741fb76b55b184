#pragma once

#include <array>
#include <optional>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/object/World.h"

namespace engine {
class NavAgent;
}

namespace QProject {

/// The arc around the player on which zombies choose where to go. It follows the player from stand to stand.
class RovivuDestinationLimit : public Component {
public:
    static Handle<RovivuDestinationLimit> instance() {
        return world().first<RovivuDestinationLimit>(Include::Inactive);
    }

    Handle<SceneObject> Dummy;             ///< authored behind it: from there the arc is looked for ahead
    Handle<SceneObject> Trans01, Trans02;  ///< authored marks at its ends
    float Radius = 2.5f;
    List<Vector3> ListPossibleDes;        ///< where one can walk
    List<Vector3> ListBeetlePossibleDes;  ///< on walls, for those who crawl there

    /// `yaw`: where the player faces at this stand; none: where the object does. `onlyPlayer`: the player's
    /// own position is the one destination.
    void SetData(const Handle<SceneObject>& hero, float minimumX, float maximumX, bool onlyPlayer,
                 std::optional<float> yaw);
    Vector3 ShuffledDestination() const;  ///< any of the places
    /// One that it can reach.
    Vector3 ShuffledBeetleDestination(const NavAgent& agent);

private:
    void ShowMarks(bool isShown);
    void CaculatePos();
    void Sweep(Vector3 way, float step, const Vector3& end);
    void Sample(const Vector3& way);
    void FindWalls(const Vector3& end);

    /// Directions of its two ends; those of the last stand that had limits.
    std::array<Vector3, 2> ends = {Vector3::back(), Vector3::back()};
    List<Vector3> untried;
};

}  // namespace QProject
