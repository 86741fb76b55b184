/*
 * Builds the sets of state names by which states are told apart. Prefix and word are joined with
 * nothing between them, so a dot belongs in the prefix: "Move.Move" and "Walk1" give
 * "Move.MoveWalk1".
 */
#include "zombies/animation/managers/StateFamily.h"

namespace QProject {

StateNames::StateNames(const std::string& prefix, Words words) {
    for (const char* const word : words) names_.add(prefix + word);
}

StateNames StateNames::ByCause(const std::string& prefix, Words more) {
    return StateNames(prefix, {"Head", "BodyUpper", "BodyBelow", "LeftArmUpper", "LeftArmBelow",
                               "RightArmUpper", "RightArmBelow", "LeftLegUpper", "LeftLegBelow",
                               "RightLegUpper", "RightLegBelow", "Fire", "Ice", "Lightning"}) +
           StateNames(prefix, more);
}

// Works on a copy, and keeps a name twice if both operands hold it.
StateNames StateNames::operator+(const StateNames& others) const {
    StateNames all = *this;
    all.names_.addRange(others.names_);
    return all;
}

}  // namespace QProject
