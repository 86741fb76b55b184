/*
 * Draws distinct random player names, turns a tooltip's list of text numbers into lines, and
 * registers the three tables with their row fields.
 */
#include "config/texts/ConfigNames.h"

#include "config/TableClass.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigBadWordsRecord) {
    FIELDS(restriction);
}
DESCRIBE(UsernameRecord) {
    FIELDS(id, name);
}
DESCRIBE(TooltipRecord) {
    FIELDS(id, iconName, name, descId);
}
static const RegisterTable<ConfigBadWords> kConfigBadWords("ConfigBadWords");
static const RegisterTable<ConfigUsername> kConfigUsername("ConfigUsername");
static const RegisterTable<ConfigTooltip> kConfigTooltip("ConfigTooltip");

ConfigUsername::RowList ConfigUsername::GetRandom(int amount) const {
    if (amount > count()) return {};
    // Asking for the whole table gives it in table order, not shuffled.
    if (amount == count()) return records;
    RowList names;
    while (names.size() < amount) {
        const Shared<Row> name = sharedRandom().pick(records);
        // A row drawn twice is dropped and another is drawn; amount is below count() here, so an
        // unused row is still left to find.
        if (!names.contains(name)) names.add(name);
    }
    return names;
}

std::string TooltipRecord::GetDesc() const {
    List<std::string> lines;
    for (const std::string& piece : split(descId, ';')) {
        // A piece that isn't a number is skipped and leaves no blank line: "12;x;15" gives two
        // lines, texts 12 and 15.
        if (int id; tryParse(piece, id)) lines.add(QUtil::GetString(id));
    }
    return join(lines, "\n");
}

}  // namespace QProject
