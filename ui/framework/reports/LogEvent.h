#pragma once

#include <string>

#include "engine/base/OrderedMap.h"

namespace Wrenkit {

/// An event for statistics: texts by name, among them its "Name" and "Value".
class LogEvent {
public:
    LogEvent(const std::string& name, float value);

    const std::string& Name() const { return (*this)["Name"]; }
    float Value() const;

    LogEvent& Param(const std::string& key, std::string value);  ///< answers the event, for chains
    const std::string& operator[](const std::string& key) const { return Params.at(key); }
    bool Has(const std::string& key) const { return Params.contains(key); }

    engine::OrderedMap<std::string, std::string> Params;
};

}  // namespace Wrenkit
