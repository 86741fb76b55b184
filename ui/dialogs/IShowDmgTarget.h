#pragma once

#include "core/Game.h"

namespace engine {
class SceneObject;
}

namespace QProject {

/// What the numbers of its damage rise from, and what a health bar can stand for. Always a component.
class IShowDmgTarget {
public:
    virtual ~IShowDmgTarget() = default;

    virtual bool BigTarget() const = 0;  ///< its health is the bar along the top
    virtual double TotalHP() const = 0;
    virtual double CurTotalHP() const = 0;
    virtual double OldCurTotalHP() const = 0;              ///< before the last hit
    virtual Handle<SceneObject> ShowDmgTrans() const = 0;  ///< the numbers appear above it; may be none
    virtual float ScaleRate() const = 0;
};

}  // namespace QProject
