/*
 * Turns a gun's heat share into a bar, a colour and a text for the lost damage. Both shares are
 * kept by gun id, and the level and damage percent come from one query. RefreshInGame() asks it
 * anew each time, while GetPercentDamageIngame() stores its first answer.
 */
#include "battle/hud/aim/OverHeatUIControl.h"

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Queries.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/widgets/MyProgressBar.h"

namespace QProject {

void OverHeatUIControl::started() {
    if (lbPercentDecr) lbPercentDecr->setText("");
}

void OverHeatUIControl::enabled() {
    Tables().configUpgradeItem();  // loads it
}

void OverHeatUIControl::RefreshInGame(int gunId) {
    const std::array<Color, 4> byLevel = {
        colorGreen, Color::fromBytes(255, 235, 4), colorOrange, {1, 0, 0, 1}};
    myProgress->SetValue(std::min(dicPercentProgress.get(gunId), 1.0f));
    int percent = 100;
    // The query also fills percent, the damage that is left: 80 is written as -20%, and 100 as
    // nothing. Levels 1 to 4 pick a colour; others leave the old one.
    const int level = theme::Queries::GetOverHeatLevel(gunId, percent, myProgress->value() * 100);
    if (level >= 1 && level <= int(byLevel.size())) myProgress->fore->color = byLevel[std::size_t(level - 1)];
    if (!lbPercentDecr) return;
    lbPercentDecr->setText(percent == 100 ? "" : format("-{0}% {1}", 100 - percent, QUtil::GetString("DMG")));
}

float OverHeatUIControl::GetPercentDamageIngame(int gunId) {
    if (const float* known = dicPercentDamage.find(gunId)) return *known;
    int percent = 100;
    theme::Queries::GetOverHeatLevel(gunId, percent, dicPercentProgress.get(gunId) * 100);
    // Once stored, later heat no longer changes it.
    return dicPercentDamage.set(gunId, float(percent) / 100);
}

DESCRIBE(OverHeatUIControl, Component) {
    FIELDS(myProgress, lbPercentDecr, colorGreen, colorOrange);
}

}  // namespace QProject
