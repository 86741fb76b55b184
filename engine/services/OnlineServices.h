#pragma once

#include <string>

#include "engine/services/Service.h"

namespace engine {

/// The platform's general online services, which only want to be started.
class OnlineServices : public Service {
public:
    virtual void start(const std::string& environment) = 0;  ///< tells nobody when it fails
};

}  // namespace engine
