/*
 * Turns the effect rows of a tech into coloured text and lights its stars. SetProperty walks the
 * rows for a type and rarity, TechEffectConfigToString words each one, and GetParamStr supplies
 * its numbers. The level matters just for parameters that are looked up by star; the others read
 * the same at each level.
 */
#include "meta/older/equipment/techs/TechPropertyCtrl.h"

#include "battle/weapons/TechEffectData.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigTech.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "ui/widgets/rewards/TechItemDisplayUGUI.h"

namespace QProject {

std::string TechPropertyCtrl::GetParamStr(const std::string& param, std::string_view effType, int rare,
                                          int level) {
    if (param == "NONE") return {};
    // The marker kByStar stands for a value kept in another table by effect, rarity and level. If
    // that table has no row, the parameter is left empty.
    if (param != TechEffectData::kByStar) return param;
    const auto row = Tables().configTechEffectBaseOnStar()->GetRecordById(effType, rare, level);
    return row ? format("{0:##,0.###}", row->value) : "";
}

std::string TechPropertyCtrl::TechEffectConfigToString(const TechEffectRecord& row, int level, int index) {
    const auto marked = [&](const std::string& param, std::string_view color) {
        return format("<color={0}><b> {1} </b></color>", color,
                      GetParamStr(param, row.effType, row.rare, level));
    };
    const std::string_view saturated =
        TechItemDisplay::ColorOf(TechItemDisplay::rareColorsSaturated, row.rare);
    // The text decides where each parameter goes. The first is yellow, the other two take the
    // strong colour of the rarity.
    const std::string text = format(QUtil::GetString(row.effStrId), marked(row.firstParam, "#FFF680"),
                                    marked(row.secondParam, saturated), marked(row.thirdParam, saturated));
    return format(
        "<color={0}>{1}</color>",
        index == 0 ? TechItemDisplay::ColorOf(TechItemDisplay::rareColorsLight, row.rare) : "#FFFFFF", text);
}

void TechPropertyCtrl::SetProperty(int techId, int rare, int level) {
    // Level 3 lights the stars 0, 1 and 2.
    for (int i = 0; i < _stars.size(); ++i) _stars[i]->setActive(i < level);
    std::string lines;
    int index = 0;
    for (const auto& row : Tables().configTechEffect()->GetRecordById(techId, rare)) {
        // The break goes before each line but the first, so the text doesn't end in an empty one.
        if (index > 0) lines += "\n";
        lines += "• " + TechEffectConfigToString(*row, level, index++);
    }
    _lbProperty->setText(lines);
}

DESCRIBE(TechPropertyCtrl, Component) {
    FIELDS(_stars, _lbProperty);
}

}  // namespace QProject
