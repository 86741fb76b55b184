/*
 * Registers the three glove tables and holds the longer methods of the main one. A record turns
 * its own detailID into coloured lines of text and takes the amounts from its other fields. The
 * table methods find a glove by handID, then read a field from it or scale a value of the gun by
 * its bonus.
 */
#include "config/skins/ConfigHandSkin.h"

#include "config/TableClass.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(HandSkinRecord) {
    FIELDS(handID, picName, matName, index, indexInShop, nameID, hintID, detailID, numOfPart, inChallengeMode,
           clipSizeExt, criticalRateBonus, headShotRate, flashEffectColor, bulletTrailColor, fireRateBonus,
           accuracyRateBonus, iceBulletRate, freezeTime, headshotCashBonus, buffStarLevel, penetrateBonus,
           damageBonus);
}
DESCRIBE(HandSkinExtendRecord) {
    FIELDS(handID, picName, extend);
}
DESCRIBE(HandSkinToxicRecord) {
    FIELDS(handID, picName, damageRate, damageTime);
}
static const RegisterTable<ConfigHandSkin> kConfigHandSkin("ConfigHandSkin");
static const RegisterTable<ConfigHandSkinExtend> kConfigHandSkinExtend("ConfigHandSkinExtend");
static const RegisterTable<ConfigHandSkinToxic> kConfigHandSkinToxic("ConfigHandSkinToxic");

std::string HandSkinRecord::DetailOf(std::string_view code) const {
    // Takes a fraction and shows at most two decimals: 0.125 becomes 12.5%.
    const auto percent = [](double part) { return toText(part * 100, "0.##") + "%"; };
    if (code == "BS") return " +" + std::to_string(buffStarLevel * 100) + "%";
    if (code == "PB") return " +" + std::to_string(penetrateBonus);
    if (code == "DB") return " +" + percent(damageBonus);
    if (code == "AR") return " +" + percent(accuracyRateBonus);
    if (code == "IB") return " +" + percent(iceBulletRate);
    if (code == "CR") return " +" + percent(criticalRateBonus);
    if (code == "HR") return " +" + std::to_string(headShotRate) + "%";
    if (code == "FR") return " +" + percent(fireRateBonus);
    if (code == "FT") return " +" + std::to_string(freezeTime) + "s";
    if (code == "CE") return " +" + std::to_string(clipSizeExt);
    if (code == "HC") return " +" + std::to_string(headshotCashBonus);
    // An unknown code adds nothing, so the line keeps just its text.
    return "";
}

// With headShotRate 5, the part FF0000:101:HR gives [FF0000], text 101, " +5%" and [-]. A part of
// two pieces has no amount, and one with fewer than two or more than three pieces is left out.
std::string HandSkinRecord::GetDetailString() const {
    const List<std::string> details = split(detailID, ';', EmptyPieces::Drop);
    std::string lines;
    for (int i = 0; i < details.size(); ++i) {
        const List<std::string> parts = split(details[i], ':');
        if (parts.size() != 2 && parts.size() != 3) continue;
        lines += "[" + parts[0] + "]" + QUtil::GetString(parse<int>(parts[1])) +
                 (parts.size() == 3 ? DetailOf(parts[2]) : "") + "[-]";
        if (i + 1 < details.size()) lines += "\n";
    }
    return lines;
}

ConfigHandSkin::ByIndex ConfigHandSkin::IndexOf(const RowList& gloves) {
    ByIndex found;
    // Gloves with the same index share one slot, and the later row takes it.
    for (const Shared<Row>& glove : gloves) found.set(glove->index, glove);
    return found;
}

int ConfigHandSkin::GetGlovesNameResourceId(int handID) const {
    const Shared<Row> glove = FindByKey(handID);
    return glove ? glove->nameID : -1;
}
std::string ConfigHandSkin::GetHandSkinNameById(int handID) const {
    const Shared<Row> glove = FindByKey(handID);
    return glove ? glove->picName : "";
}

// Gives the added part alone, not the new total: a bonus of 0.5 on a rate of 20 gives 10.
// GetFireRate works the same way.
std::uint8_t ConfigHandSkin::GetCriticalRate(int handID, std::uint8_t criticalRate) const {
    return toByte(GetCriticalBonus(handID) * criticalRate);
}
std::uint16_t ConfigHandSkin::GetFireRate(int handID, std::uint16_t fireRate) const {
    return toUShort(GetFireRateBonus(handID) * fireRate);
}

}  // namespace QProject
