/*
 * Weighs the player's fire power against what a battle asks. With takes both numbers once, and
 * IsEnough, Percent and the two texts work from that snapshot, so a later upgrade needs a new
 * With.
 */
#include "data/SuggestedPower.h"

#include <algorithm>

#include "config/missions/ConfigBattle.h"
#include "core/util/NumberExtensions.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Numbers.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

double SuggestedPower(const BattleConfig& battle) {
    // A positive SuggestPower wins even in the event's space; only without one does the gun level
    // decide there.
    const bool goesByLevel = battle.SuggestPower <= 0 && EventShortTimeController::IsInSpecialSpace();
    return goesByLevel ? GunSystem::Instance()->GetGunPower(battle.suggestGunLevel) : battle.PowerAsked();
}

PowerMatch PowerMatch::With(const BattleConfig& battle) {
    const Booster* booster = User().BoosterManager.DicBooster().find(BoosterType::Damage);
    const double boost = booster && booster->RemainItems > 0 ? booster->Value : 0;
    return {GunSystem::Instance()->GetFirePowerUI() * (1 + boost), SuggestedPower(battle)};
}

bool PowerMatch::IsEnough() const {
    return owned >= asked || Owned() == Asked();
}

int PowerMatch::Percent() const {
    constexpr int kWhole = 100;
    const int percent = asked > 0 ? toInt(roundEven(owned / asked * kWhole)) : kWhole;
    // Keeps rounding from contradicting IsEnough: 996 of 1000 rounds to 100 but gives 99 if the
    // two texts differ, and 100 if they match.
    return IsEnough() ? std::max(percent, kWhole) : std::min(percent, kWhole - 1);
}

std::string PowerMatch::Owned() const {
    return DoubleExtensions::ConvertNumericOutBattleWithOutDot(owned);
}
std::string PowerMatch::Asked() const {
    return DoubleExtensions::ConvertNumericOutBattleWithOutDot(asked);
}

}  // namespace QProject
