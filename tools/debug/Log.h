#pragma once

#include "engine/object/Component.h"

namespace QProject {

/// Notes when its object is switched on and off.
class Log : public engine::Component {
public:
    void enabled() override;
    void disabled() override;
};

}  // namespace QProject
