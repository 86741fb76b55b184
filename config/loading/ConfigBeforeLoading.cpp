/*
 * Registers the tables behind the loading screens and takes apart their packed text columns.
 * Vectors and marks stay as text in the record and are split anew at each call, whereas the skill
 * numbers of a boss are parsed once into a list. The lookups by mark number go through Point and
 * then ThreeParts, which together turn a bad number or a malformed mark into empty parts.
 */
#include "config/loading/ConfigBeforeLoading.h"

#include "config/TableClass.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigBeforeLoadingRecord) {
    FIELDS(BattleInfoID, UseConfigAfterLoading, RovivuID, Position, Rotation, Scale, StrongPoint1, WeakPoint1,
           StrongPoint2, WeakPoint2, StrongPoint3, WeakPoint3);
    // An empty UseConfigAfterLoading thus counts as 0, which keeps the zombie screen.
    whenEmpty("0", {"UseConfigAfterLoading", "RovivuID"});
}
DESCRIBE_ENUM(LoadOutBattleType, Control, Sensitive, LeftRight, Gun, GunSkin, GunSkinGold, ShowText,
              ShowDailyQuest, ShowBank, ShowBuyGun, Show3Mission, ControlNoChangeGun, Card, Rada,
              ControlNoChangeGunAndReload, ControlNoConsumable, RemoveIVAfterPurchase);
DESCRIBE(ConfigAfterLoadingRecord) {
    FIELDS(BattleInfoID, LoadOutBattleType, KeyResourceString, PicName, IsRandom, IsForce);
}
DESCRIBE(ConfigBossLoadingRecord) {
    FIELDS(battleInfoId, description, skillNumbers);
}
DESCRIBE(ConfigBossLoadingSkillRecord) {
    FIELDS(id, bossId, skillNumber, skillSprite, skillName);
}
static const RegisterTable<ConfigBeforeLoading> kConfigBeforeLoading("ConfigBeforeLoading");
static const RegisterTable<ConfigAfterLoading> kConfigAfterLoading("ConfigAfterLoading");
static const RegisterTable<ConfigBossLoading> kConfigBossLoading("ConfigBossLoading");
static const RegisterTable<ConfigBossLoadingSkill> kConfigBossLoadingSkill("ConfigBossLoadingSkill");

namespace {

/// The three parts of a|b|c; empty ones for any other text.
List<std::string> ThreeParts(std::string_view text) {
    List<std::string> parts = split(text, '|');
    // Three empty strings stand in for a malformed mark, so callers can index 0 to 2 without
    // checking the size.
    return parts.size() == 3 ? parts : List<std::string>::filled(3);
}

}  // namespace

Vector3 ConfigBeforeLoadingRecord::Parse(std::string_view input) {
    const List<std::string> parts = split(input, '|');
    // The wrong number of parts gives the default vector, so an empty Scale yields the same as an
    // empty Position.
    if (parts.size() != 3) return {};
    return {QUtil::FloatParse(parts[0]), QUtil::FloatParse(parts[1]), QUtil::FloatParse(parts[2])};
}

// For 1|Head|5002 this gives 1; a part that is no number gives 0, unlike in Parse, which throws.
int ConfigBeforeLoadingRecord::GetLeftOrRight(std::string_view input) {
    return parseOr(ThreeParts(input)[0], 0);
}
std::string ConfigBeforeLoadingRecord::GetRovivuBoneName(std::string_view input) {
    return ThreeParts(input)[1];
}
int ConfigBeforeLoadingRecord::GetKeyResourceString(std::string_view input) {
    return parseOr(ThreeParts(input)[2], 0);
}

std::string_view ConfigBeforeLoadingRecord::Point(int index) const {
    // Strong and weak points alternate, so index 3 is WeakPoint2. The views refer to the record's
    // own strings and hold only while it lives unchanged.
    const std::string_view points[] = {StrongPoint1, WeakPoint1,   StrongPoint2,
                                       WeakPoint2,   StrongPoint3, WeakPoint3};
    return index >= 0 && index < int(std::size(points)) ? points[index] : "";
}

Shared<ConfigBeforeLoadingRecord> ConfigBeforeLoading::GetConfigBeforeLoadingByRovivuIDID(
    int rovivuID) const {
    const Shared<Row> row = FirstWith(&Row::RovivuID, rovivuID);
    // The fallback needs a table with at least one row.
    return row ? row : records.first();
}

void ConfigBossLoadingRecord::ParseData() {
    // Cleared first so that parsing again does not append the numbers twice; 1;3;4 gives 1, 3 and
    // 4.
    SkillNumbers.clear();
    for (const std::string& number : split(skillNumbers, ';')) SkillNumbers.add(parse<int>(number));
}

Shared<ConfigBossLoadingSkillRecord> ConfigBossLoadingSkill::GetConfigByBossAndSkillNumber(
    int bossId, int skillNumber) const {
    // Both numbers must match; if several rows do, the first in table order wins.
    return FirstWhere([&](const Row& row) { return row.bossId == bossId && row.skillNumber == skillNumber; });
}

}  // namespace QProject
