#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
}

namespace QProject {

/// A widget that changes sides, and what changes with it beside its anchors.
struct MirrorUIData {
    Handle<Box> RectTransform;
    bool SymmetryPosition = false;
    bool SymmetryScale = false;  ///< the picture itself is turned over
};

/// Turns the controls of a screen over for players who hold the device the other way round.
class MirrorUIGeneral : public Component {
public:
    List<MirrorUIData> Data;  ///< set in the template

    bool IsMirror() const { return _isMirror; }
    void Mirror(bool mirror);

private:
    bool _isMirror = false;
};

}  // namespace QProject
