#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

/// Whole days; 0 for a time that never was.
int DaysSince(std::int64_t ticks) {
    return ticks < 1 ? 0 : (clock().now() - Date(ticks)).days();
}

}  // namespace

int QSystem::InstallDay() const {
    return DaysSince(userData.firstStartTime);
}
int QSystem::LastPurchasedDay() const {
    return DaysSince(userData.lasttime_purchased);
}
float QSystem::AveragePaidAmount() const {
    const bool hasPaid = userData.purchasedmoney > 0 && userData.purchasedCount > 0;
    return hasPaid ? userData.purchasedmoney / userData.purchasedCount : 0;
}

}  // namespace QProject
