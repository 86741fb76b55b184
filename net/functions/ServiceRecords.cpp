/*
 * Lists the members of the service's documents under the names they have in its JSON, and gives
 * Timestamp its way from the clock to dates and text.
 */
#include "net/functions/ServiceRecords.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

Timestamp Timestamp::Now() {
    // Sets the seconds alone: _nanoseconds stays 0, and both texts stay empty until GetString.
    return {clock().now().toReadingSeconds()};
}

Date Timestamp::GetDate() const {
    // The bounds are applied before the conversion, because _seconds can hold numbers far outside
    // of what a Date covers.
    return Date::fromReadingSeconds(
        std::clamp(_seconds, Date().toReadingSeconds(), Date::largest().toReadingSeconds()));
}

std::string Timestamp::GetString() {
    // Keeps both parts in the members, so they go stale when _seconds changes, until the next
    // call.
    date = GetDate().write(Date::kShortDate);
    time = GetDate().write(Date::kShortTime);
    return date + " - " + time;
}

DESCRIBE(RequestError) {
    FIELDS(error, reason);
}
DESCRIBE(ReponseCreateUser) {
    FIELDS(user_created);
}
DESCRIBE(Timestamp) {
    FIELDS(_seconds, _nanoseconds, date, time);
}
DESCRIBE(DbProfileInfo) {
    FIELDS(info, timestamp);
}
DESCRIBE(DbServicesConfig) {
    FIELDS(enable, maintenance, maintenance_status, maintenance_start, maintenance_end, db_id, time);
}
DESCRIBE(DbInboxCount) {
    FIELDS(inbox_count, unread_count);
}
DESCRIBE(DbItemData) {
    FIELDS(name, code, value);
}
DESCRIBE(DbItemDataFilter) {
    FIELDS(name, code, value);
}
DESCRIBE(DbInboxData) {
    FIELDS(content, rewards, timestamp, title, from, status, db_id, user_filters, date_begin, date_end);
}
DESCRIBE(DbInbox) {
    FIELDS(inbox);
}
DESCRIBE(DbCodeData) {
    FIELDS(code, creator, date_begin, date_end, rewards, db_id);
}

}  // namespace QProject
