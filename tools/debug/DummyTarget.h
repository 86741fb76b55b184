#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Marks a place on the way to the player.
class DummyTarget : public Component {
public:
    float radius = 0;

    float GetValueDistanceToPlayer(const SceneObject& player) const;  ///< squared
    float RandomDistance() const;                                     ///< below the radius
};

/// Two paths of such places.
class DummyTargetManager : public Component {
public:
    static Handle<DummyTargetManager> Instance();

    List<Handle<DummyTarget>> listDummyPath1, listDummyPath2;
    int currPath = 1;  ///< taken last

    /// The places of the other path that lie nearer to the player than that object.
    List<Handle<DummyTarget>> getListTarget(const SceneObject& currTransform,
                                            const SceneObject& playerTarget);
};

}  // namespace QProject
