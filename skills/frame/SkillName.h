#pragma once

#include <string>

#include "engine/base/OrderedMap.h"

namespace QProject {

enum class DamageType : std::int32_t;
using engine::OrderedMap;

/// A skill that the `SkillManager` starts has one name for its damage, its word on the screen, its template,
/// its levels and its entries at skins. It stands beside the skill's class:
///
///     const SkillName kFrostNova("FrostNova");
///
/// A damage and a word of that name come into being with it, unless there are some.
class SkillName {
public:
    explicit SkillName(const char* name);
    operator DamageType() const;

    static OrderedMap<std::string, DamageType> All();  ///< in the order of their damages

private:
    const char* name;
};

}  // namespace QProject
