#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace QProject {

enum class AttackType : std::int32_t;

/// A state of the animation tables, as a change of state reports it.
struct AnimationInfo {
    std::string stateName;
    float speed = 1;  ///< of its clip

    bool IsName(std::string_view name) const { return stateName == name; }
    AttackType GetAttackAnimation() const;  ///< by the words in the name
};

}  // namespace QProject
