#pragma once

#include <string_view>

#include "core/Game.h"
#include "net/functions/ServiceRecords.h"

namespace QProject {

/// Decides whether a mail of the server is meant for this player. A rule that isn't understood holds for
/// nobody.
class MailBoxRuleFilter {
public:
    static bool IsMatchFilters(const List<DbItemDataFilter>& filters);  ///< all of them
    /// Codes of numbers ask for equality, unless they end with "_HIGHER" or "_LOWER".
    static bool IsMatchFilter(std::string_view filterCode, std::string_view filterValue);
};

}  // namespace QProject
