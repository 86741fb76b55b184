#pragma once

#include <functional>
#include <string>

#include "engine/object/Component.h"

namespace QProject {
using namespace engine;

// They stand on a child and tell its parent, which sets the handlers.

/// What the child's animation clips call.
class ChildAnimEventListener : public Component {
public:
    std::function<void(const std::string&)> AnimTrigger;

    void CallTrigger(const std::string& param) {
        if (AnimTrigger) AnimTrigger(param);
    }
};

/// What the child's collider meets.
class ChildCollision : public Component {
public:
    std::function<void(const Contact&)> CollisionEnter;
    std::function<void(Collider&)> TriggerEnter;

    void contactBegan(const Contact& contact) override {
        if (CollisionEnter) CollisionEnter(contact);
    }
    void triggerEntered(Collider& other) override {
        if (TriggerEnter) TriggerEnter(other);
    }
};

}  // namespace QProject
