/*
 * Sets both colours of the particle system on its object, either from the authored pairs by the
 * player's blood setting, or by country alone.
 */
#include "battle/effects/guns/Eff_ChangeParColor.h"

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "services/platform/AutoDetectCountry.h"

namespace QProject {

void Eff_ChangeParColor::enabled() {
    constexpr Color kGreen = {0, 1, 0, 1}, kRed = {1, 0, 0, 1};
    ParticleSystem& blood = *object().component<ParticleSystem>();
    if (UseMinMaxColor) {
        const bool isRed = User().isRedBlood;
        blood.color = isRed ? HumanBloodMin : AlienBloodMin;
        blood.color2 = isRed ? HumanBloodMax : AlienBloodMax;
    } else {
        // Korea gets green, other countries red. One value goes to both colours, so no second one
        // is left over from before.
        blood.color = blood.color2 = AutoDetectCountry::IsKR() ? kGreen : kRed;
    }
}

DESCRIBE(Eff_ChangeParColor, Component) {
    FIELDS(UseMinMaxColor, HumanBloodMin, HumanBloodMax, AlienBloodMin, AlienBloodMax);
}

}  // namespace QProject
