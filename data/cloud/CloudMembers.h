#pragma once

#include <limits>
#include <span>
#include <variant>

#include "core/Game.h"
#include "engine/base/Json.h"

namespace QProject {

class UserData;

/// One member of the cloud record, and where its value lives. There are two kinds: the player's own data, and
/// what a feature keeps in the store under a key of its own.
struct CloudMember {
    std::string_view name;

    // The player's own data. Reading goes into a copy of the player's data and throws FormatError.
    Json (*write)(const UserData& user) = nullptr;
    void (*read)(UserData& user, const Json& value) = nullptr;  ///< null: not restored

    // A feature's value.
    enum class Form { Flag, Word, Number, LongNumber, Text, Record, Ticks };
    std::string_view storeKey = {};
    Form form = Form::Flag;
    int whenMissing = 0;  ///< what the feature reads when nothing is stored

    // How a restore changes it.
    std::string_view onlyWith = {};      ///< counts only when this member is there
    int otherwise = kNothing;            ///< stored in its place then
    static constexpr int kNothing = -1;  ///< the feature's own default holds
    int atMost = std::numeric_limits<int>::max();
    bool isLater = false;  ///< older records don't have it; what is stored here then stays
};

/// All members in the order of the record.
std::span<const CloudMember> CloudMembers();

/// Where the features remember that they were shown for the first time; sent as one list of flags.
inline constexpr std::string_view kFirstShowKeys[] = {
    "first_time_unlock_spinner",     "first_time_unlock_quest",
    "first_time_unlock_supply_box",  "first_time_unlock_bank",
    "first_time_unlock_tower_mode",  "first_time_open_tower_mode",
    "first_time_unlock_raid_boss",   "first_time_open_raid_boss",
    "first_time_unlock_card_system", "first_time_open_card_system",
    "first_time_show_rank",          "first_time_unlock_skincollection",
    "first_time_unlock_farm_mode",   "first_time_open_farm_mode",
    "first_time_open_supply_box",    "first_claim_booster",
    "first_time_get_free_skin",      "first_time_unlock_mail",
    "first_time_unlock_quest_pass",  "first_time_unlock_raid_pass",
    "first_time_unlock_est",         "first_time_unlock_gacha_card_box",
};

/// The record has the member that this one needs.
bool Counts(const CloudMember& member, const Json& pack);

/// A feature's value as the record has it.
Json ReadFromStore(const CloudMember& member);
/// What the store shall hold for it; none when the feature's default holds. Throws FormatError.
using StoreValue = std::variant<std::monostate, int, std::string>;
StoreValue ForStore(const CloudMember& member, const Json& pack);

}  // namespace QProject
