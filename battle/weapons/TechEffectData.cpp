/*
 * Turns one configured tech row and a level into the numbers that an effect works with, and sums
 * effects of one kind. The constructor settles each of the three parameters on its own: a row may
 * give a plain number or point to a table looked up by type, rare and level.
 */
#include "battle/weapons/TechEffectData.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigTech.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

TechEffectData::TechEffectData(const TechEffectRecord& row, int level)
    : effectType(readEnum(row.effType, TechEffectType::BOOST_DAMAGE, /*ignoreCase=*/false)),
      firstParam(GetParamValue(row.firstParam, row.effType, row.rare, level)),
      secondParam(GetParamValue(row.secondParam, row.effType, row.rare, level)),
      thirdParam(GetParamValue(row.thirdParam, row.effType, row.rare, level)),
      techid(row.techid),
      techrare(row.rare),
      techlevel(level) {
    if (const auto tech = Tables().configTechType()->GetRecordById(techid))
        techName = QUtil::GetString(tech->nameid);
}

float TechEffectData::GetParamValue(const std::string& param, std::string_view effType, int rare, int level) {
    if (param == kByStar) {
        const auto row = Tables().configTechEffectBaseOnStar()->GetRecordById(effType, rare, level);
        return row ? row->value : 0;
    }
    float value = 0;
    return tryParse(param, value) ? value : 0;
}

void TechEffectData::Add(const TechEffectData& other) {
    // This is a range over the enum's values, 0 to 3, so their order matters: a type slipped in
    // between would start to add up as well.
    const bool isBonus =
        effectType >= TechEffectType::BOOST_DAMAGE && effectType <= TechEffectType::BOOST_DAMAGE_HEAD_SHOT;
    if (!isBonus || effectType != other.effectType) return;
    firstParam += other.firstParam;
    secondParam += other.secondParam;
    thirdParam += other.thirdParam;
}

}  // namespace QProject
