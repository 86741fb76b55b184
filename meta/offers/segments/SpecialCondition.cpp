/*
 * Lets each pack through except the held-back one, which needs an unpaid player and a first start
 * at least a day ago.
 */
#include "meta/offers/segments/SpecialCondition.h"

#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"

namespace QProject {

bool SpecialCondition::IsShowPackForUnpaidUser(int idPack) {
    if (idPack != idGunPackPermanentForUnpaidUser) return true;
    std::int64_t firstStart;
    // A start time that is missing or unreadable holds the pack back as well.
    if (QSystem::instance()->services.isPaidUser() ||
        !tryParse(PlayerPrefs::GetString("FirstStartTime"), firstStart))
        return false;
    // The clock counts in ticks, hence the conversion from seconds.
    return clock().now().ticks() - firstStart >= tick_1day * Span::kPerSecond;
}

}  // namespace QProject
