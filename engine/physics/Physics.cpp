#include "engine/physics/Physics.h"

namespace engine {

Physics::Physics() = default;
Physics::~Physics() = default;
void Physics::step(float) {}
void Physics::deliverContacts() {}

}  // namespace engine
