/*
 * Keeps an event's number as JSON text among its other parameters and parses it anew at each
 * reading, so Params alone holds the state.
 */
#include "ui/framework/reports/LogEvent.h"

#include "engine/base/Json.h"

namespace Wrenkit {

LogEvent::LogEvent(const std::string& name, float value) {
    Param("Name", name).Param("Value", engine::Json(value).write());
}

float LogEvent::Value() const {
    return float(engine::Json::parse((*this)["Value"]).asNumber());
}

LogEvent& LogEvent::Param(const std::string& key, std::string value) {
    Params.set(key, std::move(value));
    return *this;
}

}  // namespace Wrenkit
