/*
 * Tests the filters of a mail against the player's data. Two codes compare words, the others
 * compare a number with the player's own. A single failing filter rejects the mail, and an empty
 * list lets everybody through.
 */
#include "meta/mail/MailBoxRuleFilter.h"

#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "net/bundles/BuildInfo.h"
#include "net/functions/ServiceRecords.h"

namespace QProject {

namespace {

// The text is parsed as the type of the player's number, and what follows the name picks the
// comparison. Both endings are strict: GAME_LEVEL_HIGHER with 10 fails at level 10 and holds at
// 11. An unknown ending or a text that is no number gives false.
template <class Number>
bool MeetsRule(std::string_view code, std::string_view text, std::string_view name, Number ofPlayer) {
    Number asked{};
    if (!code.starts_with(name) || !tryParse(text, asked)) return false;
    const std::string_view ending = code.substr(name.size());
    if (ending == "_HIGHER") return ofPlayer > asked;
    if (ending == "_LOWER") return ofPlayer < asked;
    return ending.empty() && ofPlayer == asked;
}

}  // namespace

bool MailBoxRuleFilter::IsMatchFilters(const List<DbItemDataFilter>& filters) {
    return !filters.find(
        [](const DbItemDataFilter& filter) { return !IsMatchFilter(filter.code, filter.value); });
}

bool MailBoxRuleFilter::IsMatchFilter(std::string_view filterCode, std::string_view filterValue) {
    QSystem& system = *QSystem::instance();
    if (filterCode == "USER_TYPE") return filterValue == (system.segments.IsFreeUser() ? "free" : "paid");
    if (filterCode == "TARGET_USER")
        return filterValue == (system.segments.IsOrganicUser() ? "organic" : "non-organic");
    // None of these names begins another, so at most one can fit a code and their order doesn't
    // matter.
    return MeetsRule(filterCode, filterValue, "INSTALL_DAY", system.segments.InstallDay()) ||
           MeetsRule(filterCode, filterValue, "GAME_LEVEL", User().level) ||
           MeetsRule(filterCode, filterValue, "MAX_MISSION", system.missions.GetHighestMissionID()) ||
           MeetsRule(filterCode, filterValue, "GAME_VERSION", BuildInfo::BuildNumber) ||
           MeetsRule(filterCode, filterValue, "TOTAL_DOLAR_SPEND", User().purchasedmoney);
}

}  // namespace QProject
