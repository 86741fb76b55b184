/*
 * Turns the engine's contact and trigger callbacks into events, so that other objects can follow a
 * collider without being components on it. Each override raises the event of its own stage and
 * passes its argument on unchanged.
 */
#pragma once

#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/physics/Collider.h"

namespace Util {

/// Hands on what its object touches to whoever listens.
class ColliderEventListener : public engine::Component {
public:
    engine::Event<const engine::Contact&> onCollisionEnter, onCollisionStay, onCollisionExit;
    // Triggers report just the other collider, while collisions hand over the whole contact.
    engine::Event<engine::Collider&> onTriggerEnter, onTriggerStay, onTriggerExit;

    engine::Handle<engine::Collider> Collider() const { return object().component<engine::Collider>(); }

    void contactBegan(const engine::Contact& contact) override { onCollisionEnter.raise(contact); }
    void contactStayed(const engine::Contact& contact) override { onCollisionStay.raise(contact); }
    void contactEnded(const engine::Contact& contact) override { onCollisionExit.raise(contact); }
    void triggerEntered(engine::Collider& other) override { onTriggerEnter.raise(other); }
    void triggerStayed(engine::Collider& other) override { onTriggerStay.raise(other); }
    void triggerLeft(engine::Collider& other) override { onTriggerExit.raise(other); }
};

}  // namespace Util
