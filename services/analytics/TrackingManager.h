#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Shared.h"
#include "engine/session/Session.h"

namespace QProject {

enum class TradeFeature : std::int32_t;
enum class VirtualCurrency : std::int32_t;
struct UpgradeWeaponRecord;

/// What the analytics service is told of the player.
class TrackingManager {
public:
    static std::string& userId() { return engine::sessionState<Player>().id; }  ///< goes with each event

    static void LogFirebase_SetAllProperties() { UNBUILT("TrackingManager.LogFirebase_SetAllProperties"); }
    static void LogFirebase_PropertiesAdvance() { UNBUILT("TrackingManager.LogFirebase_PropertiesAdvance"); }
    // With what the player has after it.
    static void LogFirebase_ReceiveVirtualCurrency(VirtualCurrency /*currency*/, int /*value*/,
                                                   TradeFeature /*location*/,
                                                   std::string_view /*itemName*/ = {}) {
        UNBUILT("TrackingManager.LogFirebase_ReceiveVirtualCurrency");
    }
    static void LogFirebase_SpendVirtualCurrency(VirtualCurrency /*currency*/, int /*value*/,
                                                 TradeFeature /*location*/,
                                                 std::string_view /*itemName*/ = {}) {
        UNBUILT("TrackingManager.LogFirebase_SpendVirtualCurrency");
    }
    static void AmmoPurchased(const engine::Shared<UpgradeWeaponRecord>& /*gun*/) {
        UNBUILT("TrackingManager.AmmoPurchased");
    }
    static void SetFirstPlayData(std::string_view /*kind*/, std::int64_t /*ticks*/) {
        UNBUILT("TrackingManager.SetFirstPlayData");
    }

private:
    struct Player {
        std::string id;
    };
};

}  // namespace QProject
