#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// Places in a scene, in rows and columns, between which the player can step.
class PointStandOnScene : public Component {
public:
    List<Handle<SceneObject>> arrPointStand;  ///< row by row
    int maxLine = 3, maxColum = 3;
    int defaultLine = 1, defaultColum = 1;

    void started() override { Replay(); }
    void Replay();                                          ///< the player is back at the first place
    Vector3 GetPosStandByIndex(int line, int colum) const;  ///< beyond the last one the last
};

}  // namespace QProject
