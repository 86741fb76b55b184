#pragma once

#include <string>

#include "engine/base/Json.h"
#include "engine/services/Service.h"

namespace engine {

/// Takes notes on what players do. Nothing comes back, and nothing here can fail the caller.
class Analytics : public Service {
public:
    /// The parameters are an object of texts, whole numbers, reals and flags.
    virtual void event(const std::string& name, const Json& parameters = {}) = 0;
    virtual void setUser(const std::string& id) = 0;
    virtual void setProperty(const std::string& name, const std::string& value) = 0;
    virtual void setCollecting(bool isOn) = 0;  ///< off: it takes no notes
    /// The service's own name for this installation; may be empty.
    virtual std::string installation() const = 0;
};

}  // namespace engine
