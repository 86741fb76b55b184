/*
 * Works out the points that a boost adds, and shows the running boosts with the time they have
 * left. The rates come from the bullet rush table. CheckBoosters writes them as percentages and
 * then calls ShowRunning, which frame repeats so that times and visibility keep up.
 */
#include "meta/passes/BoostX2UIController.h"

#include <algorithm>

#include "battle/items/BattleItemManager.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/passes/ConfigBulletRushBoostBonus.h"
#include "core/definitions/BoostType.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "ui/widgets/tooltips/ToolTip.h"

namespace QProject {

namespace {

float BonusRateOf(BoostType boost) {
    const auto rates = Tables().configBulletRushBoostBonus();
    // Without the table the rate is 0, and GetBoostBonus still gives 1 point.
    return rates ? rates->GetBonusRate(boost) : 0;
}

}  // namespace

int BoostX2UIController::GetBoostBonus(int score, float rate) {
    // A score of 100 at a rate of 0.5 gives 50. A score of 0 would give 0 and is raised to 1.
    return std::max(int(roundEven(rate * float(score))), 1);
}

int BoostX2UIController::GetBoostBonus(int score, BoostType boost) {
    return GetBoostBonus(score, BonusRateOf(boost));
}

void BoostX2UIController::CheckBoosters() {
    // The table holds fractions: 0.5 is shown as +50%.
    _txtX2CashValue->setText(format("+{0}%", BonusRateOf(BoostType::X2Cash) * 100));
    _txtX2PointValue->setText(format("+{0}%", BonusRateOf(BoostType::X2Point) * 100));
    ShowRunning();
}

void BoostX2UIController::ShowRunning() {
    const auto show = [](BoostType boost, SceneObject& part, Label& time) {
        const std::int64_t left = BattleItemManager::GetBoostTimeInTick(boost);
        part.setActive(left > 0);
        if (left > 0) time.setText(QUtil::TimeToString(left));
        // Gives 1 or 0, so that the sum of both calls is the number of parts on show.
        return int(left > 0);
    };
    const int count = show(BoostType::X2Cash, *_goX2Cash, *_txtTimeX2Cash) +
                      show(BoostType::X2Point, *_goX2Point, *_txtTimeX2Point);
    UpdateBGSize(count);
    object().setActive(count > 0);
}

void BoostX2UIController::UpdateBGSize(int count) {
    constexpr Vector2 kForOne = {280, 96}, kForTwo = {496, 96};
    // For 0 the old size stays, as ShowRunning hides the whole panel then.
    if (count > 0) _bgRect->setSize(count == 1 ? kForOne : kForTwo);
}

void BoostX2UIController::ShowToolTipX2Cash() {
    ToolTip::Instance()->ShowBoostsInfoToolTip(object().parent(), _goX2Cash, BoostType::X2Cash, false);
}

void BoostX2UIController::ShowToolTipX2Point() {
    ToolTip::Instance()->ShowBoostsInfoToolTip(object().parent(), _goX2Point, BoostType::X2Point, false);
}

DESCRIBE(BoostX2UIController, Component) {
    FIELDS(_bgRect, _goX2Cash, _goX2Point, _txtTimeX2Cash, _txtTimeX2Point, _txtX2CashValue,
           _txtX2PointValue);
    OPERATIONS(ShowToolTipX2Cash, ShowToolTipX2Point);
}

}  // namespace QProject
