#pragma once

#include "engine/navigation/NavLink.h"
#include "engine/navigation/NavMeshBuilder.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"

namespace engine {

inline Handle<SceneObject> block(const Vector3& center, const Vector3& size, float tilt = 0) {
    const Handle<SceneObject> object = create("block");
    object->setPosition(center);
    object->setEulerAngles({tilt, 0, 0});
    object->add<BoxCollider>()->setSize(size);
    return object;
}

inline constexpr int kOnWalls = 5;  ///< an agent type

/// Open, for that type.
inline Handle<NavLink> linkBetween(const Vector3& start, const Vector3& end) {
    const Handle<SceneObject> object = create("link");
    object->setActive(false);
    const Handle<NavLink> link = object->add<NavLink>();
    link->agentType = kOnWalls;
    (link->start = create("start", object))->setPosition(start);
    (link->end = create("end", object))->setPosition(end);
    object->setActive(true);
    return link;
}

/// A floor of 30 x 30 units at height 0 with a wall across it at z = 0 that leaves a gap at x > 10.
struct Arena {
    explicit Arena(int agentType = 0) {
        block({0, -0.5f, 0}, {30, 1, 30});
        block({-2.5f, 1, 0}, {25, 2, 1});
        build(agentType);
    }
    static void build(int agentType = 0) {
        navigation().add(NavGround::read(buildNavGround(agentType, solidTriangles()).write()));
    }
};

}  // namespace engine
