#pragma once

#include "engine/object/Component.h"
#include "zombies/normal/Leap.h"

namespace QProject {

class RovivuJumperNew;

/// Carries a jumper along the arc of a thrown stone. It is switched on only during the flight.
class JumperJump : public Component {
public:
    float speed = 2;  ///< authored; so many times faster than the stone would fly

    /// Plans the arc for an angle in degrees; answers the seconds of the flight.
    float Init(float angle, const Vector3& position, const Vector3& des);
    void Play(const Handle<RovivuJumperNew>& zombie);
    float RemainTimeJump() const { return arc.seconds - arc.elapsed; }
    void frame() override;

private:
    Leap arc;
    Handle<RovivuJumperNew> rovivuJumperNew;
};

}  // namespace QProject
