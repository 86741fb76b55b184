#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Color.h"
#include "engine/session/Session.h"

namespace engine {
class Bundle;
class Json;
}  // namespace engine

namespace QProject {

/// A product of an event's store.
struct EventBundleIAPInfo {
    int index = 0;
    std::string iap;
    float price = 0;
    std::string rewardType;
    int rewardValue = 0;
};

struct EventBundleIAPInfoLite {
    int index = 0;
    std::string iap;
};

/// The tickets of a small event.
struct MiniEventInfo {
    int ticketperday = 0, maxtimebuy = 0, price = 0, ticketonetimebuy = 0;
};

/// Fixed values of the events, and which skins have effects of their own.
struct EventStatics {
    // --- Values -------------------------------------------------------------------------------------------

    // Seconds that the start waits for its downloads.
    static constexpr float timeWaitForDownloadFake = 90, checkingStatusTimeout = 120,
                           checkingStatusTimeoutExtra = 0, realDownloadingTimeout = 100,
                           preCheckingBMDataStatus = 5;
    static constexpr std::array<std::string_view, 5> staticTextLoadings = {
        "Boosters are vital in difficult missions.", "Upgrade armor to survive longer and kill them all!",
        "Finish all daily quests to earn gold bonus from HQ.",
        "Do main quests to rank up and unlock new guns.",
        "Weapon skins are much cooler and more powerful than the original ones."};

    static constexpr bool FULL_UI = false;
    static constexpr std::string_view currentEventLogName = "MemorialDay2017";  ///< for the statistics
    static constexpr int currentMonkeyEventCodeNumer = 0, curTrialMissionEventCodeNumer = 1;
    static constexpr int monkeyEventUniversalTicketBuyMoreMaxPack = 1;
    static constexpr int PERCENT_PUMPKIN = 80;
    static constexpr int KILL_BOSS_TOKEN = 20;  ///< event tokens for a boss
    static constexpr std::string_view eventGlove = "HandHalloween";
    static constexpr int loginRewardMoney = 3000;  ///< for each day
    static constexpr int battlePassVersion = 0;
    static constexpr int battlePassMaxBuyBP35 = 0;  ///< pass packs that can be bought

    static constexpr std::string_view currentMysteryEventCodeName = "mystery01",
                                      currentMysteryEventLogName = "Mystery",
                                      MysteryEventTrialSkin = "MultiRayLaser_29";
    static constexpr int currentMysteryEventCodeNumer = 1, MinSSRRewardAvailable = 2;

    static constexpr std::string_view offercampaignEventName = "Crazy Sale!";
    static constexpr int offercampaign_pack01_gold = 0, offercampaign_pack01_cashx = 1,
                         offercampaign_gunskinrule_ignored_delta_with_newest = 10;

    /// Who has shot all arrows at the targets may buy more.
    static constexpr bool miniEventBullEyesRespawnByGold = false;
    static constexpr int miniEventBullEyesRespawnByGoldValue = 300, miniEventBullEyesRespawnAmountTicket = 3;

    static constexpr int supplyStationAdsPerDays = 3, supplyStationDuration = 10;
    static constexpr std::array<int, 4> supplyStationBigReward = {1, 40, 2, 50};

    /// Those that can change while the game runs.
    struct Changing {
        float checkingStatusTimeoutExtraRealDownloading = 0;  ///< seconds
        int Form = 1, currentEventCodeNumer = 0;
        std::string currentEventCodeName = "memorialday2017";
        bool ActiveMysteryEvent = false, currentMysteryEventHaveKillTrak = false;  ///< no event runs any more
    };
    static Changing& Current() { return engine::sessionState<Changing>(); }
    static void SaveEventStaticInfoDB();    ///< form, number and name of the event
    static void LoadDefaultConfigFromDB();  ///< those of them that are stored

    /// Hosts and ports that a live build may be told while it runs; see NetworkInfos.
    struct ToldServers {
        std::string dynamicAppsflyerUrl, dynamicAppsflyerPort;
        std::string dynamicLogicServerUrl, dynamicLogicServerPort;
    };
    static ToldServers& Servers() { return engine::sessionState<ToldServers>(); }

    // --- Effects of skins (SkinEffects.cpp) ---------------------------------------------------------------

    // Out of the first bundle that the game downloads.
    static void LoadSomethingPrerequisites();
    static void LoadEffectList();  ///< without that bundle, the shipped one
    static void LoadCDNGuns();     ///< sends for the skins it names
    static void LoadConfigResourceAffects(const Handle<engine::Bundle>& bundle);  ///< out of the event's
    static void DoLoadAffectResourceConfig(std::string_view rawJson);

    // That skin has an asset of this kind among those of the events.
    static bool MaterialPathInfo(std::string_view picName, int skin);
    static bool FlameBulletInfo(std::string_view picName, int skin);
    static bool TrailBulletInfo(std::string_view picName, int skin);
    static bool CubeBulletInfo(std::string_view picName, int skin);
    static bool CifiEffectInfo(std::string_view picName, int skin);
    static bool RingMaterialInfo(std::string_view picName, int skin);
    // Where it lies; empty when it has none.
    static std::string SoundBreakerLightInfo(std::string_view picName, int skin);  ///< "texture;r:g:b"
    static std::string BodyEffectInfo(std::string_view picName, int skin);
    static std::string BulletEffectInfo(std::string_view picName, int skin);
    static std::string SkinAttachmentInfo(std::string_view picName, int skin);  ///< joined by "|"
    /// The skin ("AK47_4") in whose bundle an asset of such an effect lies; empty for other assets.
    static std::string skinEffectDataInfo(std::string_view assetName);

    // Sections of the list of effects: [{"key": gun, "value": [...]}, ...].
    static OrderedMap<std::string, List<int>> ConvertStringToDictionaryStringListInt(
        const engine::Json& section);
    static OrderedMap<std::string, List<std::string>> ConvertStringToDictionaryStringArrayString(
        const engine::Json& section);
    static std::string FilterStringByMyRule(const std::string& text);  ///< reads "empty" and "Guns/{0}&gun"

    // --- Products -----------------------------------------------------------------------------------------

    /// Empty while no event sells anything.
    struct Catalogs {
        List<EventBundleIAPInfo> iapInfos, monkeyEvtIapInfos, staticSellingIapInfos;
        List<EventBundleIAPInfoLite> dynamicIapInfos, targetUserOfferMoreIAPs;
        List<MiniEventInfo> miniEventInfos;
    };
    static Catalogs& Products() { return engine::sessionState<Catalogs>(); }
    static std::optional<EventBundleIAPInfo> GetIAPProduct(std::string_view askIap);
    static std::optional<EventBundleIAPInfoLite> GetIAPDynamicProduct(std::string_view askIap);
    static List<std::string> GetListStringOfIAPInfos();

    static List<EventBundleIAPInfo> ConvertStringToListEventIAPInfo(std::string_view text, bool printDebug);
    static List<MiniEventInfo> ConvertStringToListEventTicketInfo(std::string_view text);
    static List<EventBundleIAPInfoLite> ConvertStringToListEventIAPInfoLite(std::string_view text);

    // --- Colours ------------------------------------------------------------------------------------------

    static Color GetColorFromName(std::string_view name);  ///< "BLUE"; white for an unknown one
    static Color GetColorFromComplexStr(std::string_view r, std::string_view g, std::string_view b);
    static float GetFloat(std::string_view text);  ///< of a fraction: "128/255"
};

}  // namespace QProject
