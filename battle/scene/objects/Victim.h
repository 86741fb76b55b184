#pragma once

#include <string>

#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// Somebody whom the player protects.
class Victim : public engine::Component {
public:
    std::string Name;
    float Radius = 1;
    void DecreaseHP(double /*dame*/) { UNBUILT("Victim.DecreaseHP"); }
};

}  // namespace QProject
