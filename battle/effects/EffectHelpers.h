#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// Spins an object, each copy to one side or the other.
class MyRotation : public Component {
public:
    Vector3 rot;  ///< degrees per second about its own axes

    void started() override;
    void frame() override;
};

/// Shows a second effect a while after the first.
class playEF : public Component {
public:
    Handle<SceneObject> Effect;  ///< its template
    float DelayPlay = 0;         ///< seconds
    bool RandomPlay = false;     ///< the delay is drawn between the next two
    float RandomFrom = 0, RandlomTo = 0;

    void started() override;

private:
    Routine Play();
};

/// Plays the object's particles again and again.
class PlayParticle : public Component {
public:
    float delayFrom = 2.5f, delayTo = 7.5f;  ///< seconds between two times

    void started() override { DrawDelay(); }
    void frame() override;

private:
    void DrawDelay();
    float delay = 0;  ///< seconds left
};

}  // namespace QProject
