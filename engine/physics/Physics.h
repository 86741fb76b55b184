#pragma once

namespace engine {

/// Colliders, bodies, contacts and queries of the session.
class Physics {
public:
    Physics();
    ~Physics();
    void step(float seconds);
    void deliverContacts();
};

Physics& physics();

}  // namespace engine
