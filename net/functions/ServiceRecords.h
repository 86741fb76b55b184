#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

// The documents of the service for users and mails. Their members are named as in its JSON.

namespace QProject {

/// The body of a reply with status 500.
struct RequestError {
    std::string error;
    std::string reason;
};

struct ReponseCreateUser {
    std::string user_created;
};

/// A reading of the clock, in seconds from the start of 1970. No time zone is involved.
struct Timestamp {
    std::int64_t _seconds = 0;
    std::int64_t _nanoseconds = 0;
    std::string date = {};  ///< written by GetString, as is the next
    std::string time = {};

    static Timestamp Now();   ///< by the device's local clock
    Date GetDate() const;     ///< the nearest date, for seconds that are none
    std::string GetString();  ///< "1/31/2026 - 11:59 PM"
};

struct DbProfileInfo {
    std::string info;
    Timestamp timestamp;
};

struct DbServicesConfig {
    bool enable = false;
    bool maintenance = false;
    std::string maintenance_status;
    Timestamp maintenance_start;
    Timestamp maintenance_end;
    std::string db_id;
    std::int64_t time = 0;
};

struct DbInboxCount {
    int inbox_count = 0;
    int unread_count = 0;
};

/// A reward: `value` of the kind `code`.
struct DbItemData {
    std::string name;
    std::string code;
    int value = 0;
};

/// A rule on who gets a mail.
struct DbItemDataFilter {
    std::string name;
    std::string code;
    std::string value;
};

/// A mail.
struct DbInboxData {
    std::string content;
    List<DbItemData> rewards;
    Timestamp timestamp;
    std::string title;
    std::string from;
    std::string status;  ///< "Unread", "Readed" or "Collected"
    std::string db_id;
    List<DbItemDataFilter> user_filters;
    Timestamp date_begin;
    Timestamp date_end;
};

struct DbInbox {
    List<DbInboxData> inbox;
};

/// A gift code.
struct DbCodeData {
    std::string code;
    std::string creator;
    Timestamp date_begin;
    Timestamp date_end;
    List<DbItemData> rewards;
    std::string db_id;
};

}  // namespace QProject
