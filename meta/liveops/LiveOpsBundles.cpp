// The bundles of the live events: their tables, the pictures that they share, and the skins in them.

#include "config/ConfigLoader.h"
#include "config/ConfigManager.h"
#include "engine/assets/Bundle.h"
#include "engine/object/SceneObject.h"
#include "meta/liveops/ELO_StepUpPurchaseObject.h"
#include "meta/liveops/LiveOps.h"
#include "net/RealTimeController.h"
#include "net/bundles/AtlasLoader.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

namespace {

/// An empty table when the bundle has none, so that screens always find one.
template <class Table>
void Read(Shared<Table>& table, const char* name, const Handle<Bundle>& bundle) {
    HeldTable held;
    ConfigLoader::LoadConfigDirect(held, name, bundle, name);
    // The cast isn't checked at run time, so the name must belong to a table of exactly this type.
    table = held ? Shared<Table>(std::static_pointer_cast<Table>(held.typed)) : Shared<Table>::make();
}
// One word gives both the field and the name looked up in the bundle, so the two can't drift
// apart. It needs `config` and `bundle` under these names in the calling function.
#define READ(Table) Read(config->Table, #Table, bundle)

/// The fields of a table's rows that hold a kind of reward and its key.
template <class Table, class Row>
List<std::string*> SkinsOf(Table& table, std::string Row::*key, ItemType Row::*type) {
    // Pointers into the rows, not copies: ReplaceSkins writes through them and so changes the
    // table itself. They hold only as long as the table lives and its rows stay where they are.
    List<std::string*> skins;
    for (const auto& row : table.records) {
        if ((*row).*type == ItemType::WEAPON_SKIN) skins.add(&((*row).*key));
    }
    return skins;
}

/// The tables of an event, and the places in them that name a skin.
struct LoadedEvent {
    // Also keeps alive the tables that `skins` points into.
    Shared<ELOConfig> config;
    List<std::string*> skins;
    bool makesExclusive = false;  ///< its skins can't be won again later, but bought in a deal
};

LoadedEvent LoadWheel(const Handle<Bundle>& bundle) {
    using Row = ConfigELOLuckyWheelDetailRecord;
    const auto config = Shared<ELOConfigLuckyWheel>::make();
    READ(ConfigELOLuckyWheelDetail);
    READ(ConfigELOLuckyWheelPrice);
    READ(ConfigELOLuckyWheelRate);
    return {config, SkinsOf(*config->ConfigELOLuckyWheelDetail, &Row::Val, &Row::Type), true};
}

LoadedEvent LoadSteps(const Handle<Bundle>& bundle) {
    using Row = ConfigELOStepUpPurchaseItemDetailRecord;
    const auto config = Shared<ELOConfigStepUpPurchase>::make();
    READ(ConfigELOStepUpPurchaseItems);
    READ(ConfigELOStepUpPurchaseItemDetail);
    config->ELO_StepUpPurchaseObject = bundle->load<ELO_StepUpPurchaseObject>("Data");
    return {config, SkinsOf(*config->ConfigELOStepUpPurchaseItemDetail, &Row::Val, &Row::Type), true};
}

// Leaves makesExclusive false: its skins count as current while it runs, but never enter the lists
// for the exclusive deal.
LoadedEvent LoadWheelOfFortune(const Handle<Bundle>& bundle) {
    using Row = ConfigELOWheelOfFortuneDetailRecord;
    const auto config = Shared<ELOConfigWheelOfFortune>::make();
    READ(ConfigELOWheelOfFortuneDetail);
    READ(ConfigELOQuest);
    READ(ConfigELOEventTicketPack);
    READ(ConfigELOWheelOfFortuneRate);
    return {config, SkinsOf(*config->ConfigELOWheelOfFortuneDetail, &Row::Val, &Row::Type)};
}

LoadedEvent LoadGachaBox(const Handle<Bundle>& bundle) {
    const auto config = Shared<ELOConfigGachaBox>::make();
    READ(ConfigELOGachaBoxRate);
    READ(ConfigELOGachaBoxDetail);
    READ(ConfigELOGachaBoxRateSkin);
    // No skins are reported, so neither ReplaceSkins nor NoteSkins has anything to do for this
    // kind.
    return {config, {}};
}

LoadedEvent LoadExchangeSpin(const Handle<Bundle>& bundle) {
    using Offer = ConfigELOExchangeSpinExchangeRewardRecord;
    using Slot = ConfigELOExchangeSpinRewardRecord;
    const auto config = Shared<ELOConfigExchangeSpin>::make();
    READ(ConfigELOExchangeSpinRewards);
    READ(ConfigELOExchangeSpinMilestones);
    READ(ConfigELOExchangeSpinExchangeRewards);
    // The order matters, because ReplaceSkins goes by position. With two skins among the offers
    // and one among the slots, replacements 0 and 1 go to the offers and 2 to the slot.
    List<std::string*> skins =
        SkinsOf(*config->ConfigELOExchangeSpinExchangeRewards, &Offer::RewardID, &Offer::Type);
    skins.addRange(SkinsOf(*config->ConfigELOExchangeSpinRewards, &Slot::RewardID, &Slot::Type));
    return {config, skins};
}

LoadedEvent LoadTables(EventID kind, const Handle<Bundle>& bundle) {
    switch (kind) {
        case EventID::EVENT_LUCKY_WHEEL:
            return LoadWheel(bundle);
        case EventID::EVENT_STEP_UP_PURCHASE:
            return LoadSteps(bundle);
        case EventID::EVENT_WHEEL_OF_FORTUNE:
            return LoadWheelOfFortune(bundle);
        case EventID::EVENT_GACHA_BOX:
            return LoadGachaBox(bundle);
        case EventID::EVENT_EXCHANGE_SPIN:
            return LoadExchangeSpin(bundle);
        default:
            // Without a config, LoadEvent passes the event over.
            return {};
    }
}

/// A new player's event offers skins of its own.
void ReplaceSkins(const ConfigEventLiveOpsRecord& event, const List<std::string*>& skins) {
    const auto& schedule = LiveOps::Run().configEventLiveOpsLocal;
    const auto row = event.IsLocal && schedule ? schedule->GetConfigByEventName(event.EventName) : nullptr;
    // The shorter list sets the end: with three skins and two replacements, the first two change
    // and the third stays as the bundle has it. Without a row nothing changes.
    for (int i = 0; row && i < std::min(skins.size(), row->RewardSkins.size()); ++i)
        *skins[i] = row->RewardSkins[i];
}

/// What becomes of an event's skins in the shop.
void NoteSkins(const ConfigEventLiveOpsRecord& event, const LoadedEvent& loaded, bool isRunning) {
    LiveOps& run = LiveOps::Run();
    // An event that isn't running may be over or still to come. The skins of one still to come are
    // noted in AllEventSkins at most.
    const bool isPassed = event.IsPassed(RealTimeController::Instance()->RealTimestampSec());
    for (const std::string* skin : loaded.skins) {
        if (isRunning) run.CurEventSkins.add(*skin);
        if (!loaded.makesExclusive) continue;
        run.AllEventSkins.add(*skin);
        if (isRunning) run.NextExclusiveSkins.set(*skin, event.EventEndTimeStamp);
        // ExclusiveSkins is a plain list that Load doesn't clear, so without the check each
        // further pass would add the same skins again.
        if (!isRunning && isPassed && !run.ExclusiveSkins.contains(*skin)) run.ExclusiveSkins.add(*skin);
    }
}

bool IsNamed(const EventLiveOpsController::Events& events, const std::string& name) {
    return events.find([&](const LiveEvent& event) { return event->EventName == name; });
}

}  // namespace

// --- Queries ----------------------------------------------------------------------------------------------

Handle<Sprite> EventLiveOpsController::GetSpriteRGBA(std::string_view name) {
    // There is no atlas until Load has opened the shared bundle; until then callers get null.
    const Handle<SpriteAtlas>& atlas = LiveOps::Run().Event_RGBA_Atlas;
    return atlas ? atlas->sprite(name) : nullptr;
}

Handle<Sprite> EventLiveOpsController::GetSpriteRGB(std::string_view name) {
    const Handle<SpriteAtlas>& atlas = LiveOps::Run().Event_RGB_Atlas;
    return atlas ? atlas->sprite(name) : nullptr;
}

Shared<ELOConfig> EventLiveOpsController::GetELOConfig(std::string_view eventName) {
    return LiveOps::Run().DicELOConfig.get(eventName);
}

List<std::string>& EventLiveOpsController::ExclusiveSkins() {
    return LiveOps::Run().ExclusiveSkins;
}

EventLiveOpsController::LuckyWheelRewardState EventLiveOpsController::GetLuckyWheelRewardState(
    std::string_view skinKey) {
    using enum LuckyWheelRewardState;
    const LiveOps& run = LiveOps::Run();
    // The running events come first, because a skin can be in both lists: one event that offered
    // it is over while another offers it now. A key found in neither list counts as still to come.
    if (run.CurEventSkins.contains(skinKey)) return CurLuckyWheel;
    return run.ExclusiveSkins.contains(std::string(skinKey)) ? PassedLuckyWheel : NextLuckyWheel;
}

// --- Loading ----------------------------------------------------------------------------------------------

void EventLiveOpsController::LoadBundle() {
    // Two passes at once would clear and fill the same lists in turn, so a new one replaces the
    // one under way.
    loading.stop();
    loading = start(Load());
}

/// What no server knows will never arrive, and is passed over, as is what doesn't open.
Routine EventLiveOpsController::Load() {
    LiveOps& run = LiveOps::Run();
    run.AllEventSkins.clear();
    for (const std::string& bundle : run.BUNDLES.values()) {
        const Wait arrival = until([bundle] { return HasArrived(bundle); });
        co_await arrival;
    }
    co_await DownloadManager::WaitDownload(BUNDLEDATA);
    const Handle<Bundle> shared = DownloadManager::GetWWW(BUNDLEDATA);
    // The atlases are loaded once; a later pass keeps those it finds.
    if (shared && !run.Event_RGBA_Atlas) {
        run.Event_RGBA_Atlas = shared->load<SpriteAtlas>("EventLiveOps_RGBA_Atlas");
        run.Event_RGB_Atlas = shared->load<SpriteAtlas>("EventLiveOps_RGB_Atlas");
        AtlasLoader::CacheAtlasCDN(run.Event_RGBA_Atlas);
        AtlasLoader::CacheAtlasCDN(run.Event_RGB_Atlas);
        shared->load<SceneObject>("BoxGacha3DGunSkin");
    }
    // Cleared only after the waits above, so that GetLuckyWheelRewardState can answer from the
    // last pass while bundles are still on their way.
    run.CurEventSkins.clear();
    run.ListEventLuckyWheelActivated.clear();
    // A copy, because LoadEvent gives up control between events and the controller's list may be
    // replaced meanwhile.
    const LiveEvents known = run.ListAllEventLiveOps;
    for (const LiveEvent& event : known) co_await LoadEvent(event);
    const LiveEvent owing = EventWithDebts();
    // An event with open debts may have dropped out of the list, yet its tables are needed to
    // settle them. If it is in the list, the loop has loaded it already.
    if (owing && !IsNamed(known, owing->EventName)) co_await LoadEvent(owing);
    ConfigManager::instance().Empty("_configPromotionPacksItems");  // it may have new skins to sell
}

Routine EventLiveOpsController::LoadEvent(LiveEvent event) {
    LiveOps& run = LiveOps::Run();
    co_await DownloadManager::WaitDownload(event->BundleConfigName);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(event->BundleConfigName);
    if (!bundle) co_return;
    const LoadedEvent loaded = LoadTables(event->EventLiveOpsType, bundle);
    if (!loaded.config) co_return;
    loaded.config->EventLiveOpsType = event->EventLiveOpsType;
    // Has to come before NoteSkins, which would otherwise note the bundle's own skins instead of
    // those this player is offered.
    ReplaceSkins(*event, loaded.skins);

    // Asked only after the download, since the events that run can change during the wait.
    const bool isRunning = run.ListEventLiveOpsActivated.contains(event);
    const bool isWheel = event->EventLiveOpsType == EventID::EVENT_LUCKY_WHEEL;
    if (isRunning && isWheel) run.ListEventLuckyWheelActivated.add(event);
    NoteSkins(*event, loaded, isRunning);
    const LiveEvent owing = EventWithDebts();
    // Tables are kept for events that run and for the one with debts. Of the others, only what
    // NoteSkins has noted remains.
    if (isRunning || (owing && owing->EventName == event->EventName))
        run.DicELOConfig.set(event->EventName, loaded.config);
    // Comes last, so the event's tables can be used while its introduction is still loading. The
    // next event in Load has to wait for it, though.
    if (isRunning) co_await DownloadManager::WaitDownload(event->BundleIntro);
}

bool EventLiveOpsController::HasArrived(const std::string& bundle) {
    // Load asks this for one bundle after another. A single valid bundle that isn't cached holds
    // up the whole pass, and no event's tables are read before it is there.
    return DownloadManager::IsBundleCached(bundle) || !DownloadManager::IsBundleValid(bundle);
}

}  // namespace QProject
