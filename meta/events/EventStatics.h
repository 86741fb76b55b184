#pragma once

#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/object/Handle.h"
#include "engine/session/Session.h"

namespace engine {
class Bundle;
}

namespace QProject {

/// Fixed values of the events.
struct EventStatics {
    static constexpr int currentEventCodeNumer = 0, currentMonkeyEventCodeNumer = 0;
    static constexpr int currentMysteryEventCodeNumer = 1;
    static constexpr int battlePassMaxBuyBP35 = 0;  ///< pass packs that can be bought
    static constexpr std::string_view currentEventLogName = "MemorialDay2017";  ///< for the statistics
    static constexpr int KILL_BOSS_TOKEN = 20;                                  ///< event tokens for a boss
    static constexpr int loginRewardMoney = 3000;                               ///< for each day

    /// Hosts and ports that a live build may be told while it runs; see NetworkInfos.
    struct ToldServers {
        std::string dynamicAppsflyerUrl, dynamicAppsflyerPort;
        std::string dynamicLogicServerUrl, dynamicLogicServerPort;
    };
    static ToldServers& Servers() { return engine::sessionState<ToldServers>(); }

    // Out of the first bundle that the game downloads.
    static void LoadSomethingPrerequisites() { UNBUILT("EventStatics.LoadSomethingPrerequisites"); }
    static void LoadCDNGuns() { UNBUILT("EventStatics.LoadCDNGuns"); }  ///< sends for the skins it names
    /// Out of the event's bundle: which skins have effects of their own.
    static void LoadConfigResourceAffects(const engine::Handle<engine::Bundle>& /*bundle*/) {
        UNBUILT("EventStatics.LoadConfigResourceAffects");
    }
    /// The skin ("AK47_4") in whose bundle an asset of such an effect lies; empty for other assets.
    static std::string skinEffectDataInfo(std::string_view /*assetName*/) {
        UNBUILT("EventStatics.skinEffectDataInfo");
        return {};
    }

    // Skins of guns that came with an event: their flames, trails and bullets are assets of their own.
    static bool FlameBulletInfo(std::string_view /*picName*/, int /*skin*/) {
        UNBUILT("EventStatics.FlameBulletInfo");
        return false;
    }
    static bool TrailBulletInfo(std::string_view /*picName*/, int /*skin*/) {
        UNBUILT("EventStatics.TrailBulletInfo");
        return false;
    }
    static bool RingMaterialInfo(std::string_view /*picName*/, int /*skin*/) {
        UNBUILT("EventStatics.RingMaterialInfo");
        return false;
    }
    static std::string BulletEffectInfo(std::string_view /*picName*/, int /*skin*/) {  ///< may be empty
        UNBUILT("EventStatics.BulletEffectInfo");
        return {};
    }
    /// Who has shot all arrows at the targets may buy more.
    static constexpr bool miniEventBullEyesRespawnByGold = false;
};

}  // namespace QProject
