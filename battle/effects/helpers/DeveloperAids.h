#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A panel on which the material of a gun is tuned.
class TestGun : public Component {
public:
    Handle<SceneObject> MainGun;  ///< has the renderer
    // Each from 0 to 1.
    float hSliderValue = 1, floatShininess = 0.3f, floatReflection = 1;

    void ToggleRotation();

    void started() override;
    void frame() override;
    void destroyed() override;

private:
    Handle<SceneObject> panel;
};

/// Writes down where its object stands in its parent, as cells for a table.
class CopyTransform : public Component {
public:
    std::string ThongSoTransform;
    void started() override;
};

/// Puts a box back on the ground ten times in a second.
class ThuCaiviTri : public Component {
public:
    Handle<SceneObject> cucBox;
    bool isOneTime = false;  ///< ends after this frame
    bool oneTime = true;     ///< it still works

    void frame() override;

private:
    float limitTime = 0;  ///< seconds since the last time
};

/// Tells the log when its object is switched.
class CheckEnable : public Component {
public:
    void enabled() override;
    void disabled() override;
};

}  // namespace QProject
