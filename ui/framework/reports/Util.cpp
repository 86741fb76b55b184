/*
 * Asks the engine about network and date; when the network is of another kind, both the wifi and
 * the mobile question answer false.
 */
#include "ui/framework/reports/Util.h"

#include "engine/time/Clock.h"
#include "engine/web/Web.h"

namespace Wrenkit {

bool Util::IsInternetAvailable() {
    return engine::web().isReachable();
}

bool Util::IsOnWifi() {
    return engine::web().network() == engine::NetworkKind::LocalNetwork;
}

bool Util::IsOnMobileNetwork() {
    return engine::web().network() == engine::NetworkKind::CarrierData;
}

std::int64_t Util::GetCurrentDate() {
    return engine::clock().now().date().ticks();
}

}  // namespace Wrenkit
