#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A box that a bat attacks from.
class BatAttackArea : public Component {
public:
    Vector3 Size;
    Handle<SceneObject> View;  ///< shows the box to those who lay out a scene

    Vector3 GetCenterPosition() const;
    Vector3 GetRandomPositionInSide() const;

    void created() override;
};

/// The boxes of a battle. Their numbers count from 1.
class BatAreaManager : public Component {
public:
    static Handle<BatAreaManager> Instance();

    List<Handle<BatAttackArea>> batAttackAreas;

    void Init(const List<Handle<BatAttackArea>>& areas) { batAttackAreas = areas; }
    Handle<BatAttackArea> GetBatAttackAreaPosWithIndex(int index) const { return batAttackAreas[index - 1]; }

    void created() override;
};

}  // namespace QProject
