#pragma once

#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

/// Something to tween, which notes what is written to it.
class Dial : public engine::Component {
public:
    float value = 0;
    int writes = 0;
    float read() const { return value; }
    void write(float now) {
        value = now;
        ++writes;
    }
};

/// Linear, so that its values are easy to tell.
inline engine::Tween turnDial(engine::Handle<Dial> dial, float to, float seconds) {
    return engine::tweenValue(dial, &Dial::read, &Dial::write, to, seconds).ease(engine::Easing::Linear);
}
