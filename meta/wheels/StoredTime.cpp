/*
 * Keeps an optional date as JSON text, written and read in the clock's zone.
 */
#include "meta/wheels/StoredTime.h"

#include "engine/base/Json.h"
#include "engine/time/Clock.h"

namespace QProject {

std::optional<Date> StoredTime::Read(const Stored<std::string>& stored) {
    Date time;
    // Text that doesn't parse as a date counts as none, like the empty one.
    if (!Date::tryParseIso(Json::tryParse(stored.Get()).asText(), time, clock().zone())) return {};
    return time;
}

void StoredTime::Write(const Stored<std::string>& stored, const std::optional<Date>& time) {
    stored = time ? Json(time->toIso(clock().zone())).write() : "";
}

}  // namespace QProject
