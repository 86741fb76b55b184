/*
 * Builds the list of offer and sale screens together with the data that makes them worth showing.
 * Entries with a controller go through olderScreen or a hand-written open function, and the others
 * through loose, which copies a template and finds it again by name to remove it. Offers depend on
 * time, so the helpers write end times relative to the current clock into the shared offer
 * managers, mostly before the dialog is shown. Where packs are handed over directly, that happens
 * after showing, on the dialog that exists by then. The shared values aren't restored on closing.
 */
#include <utility>

#include "app/older/OlderScreens.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "core/definitions/GUNID.h"
#include "core/system/FeatureState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "engine/assets/Assets.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/recommended/CustomOfferMng.h"
#include "meta/offers/sales/SaleUI.h"
#include "meta/offers/vendor/StreetVendorMng.h"
#include "meta/older/MapScreen.h"
#include "meta/older/offers/DroneSaleMng.h"
#include "meta/older/offers/dialogs/BattlePass35.h"
#include "meta/older/offers/dialogs/DialogCustomOffer.h"
#include "meta/older/offers/dialogs/DialogDailyPack.h"
#include "meta/older/offers/dialogs/DialogFirstPurchase.h"
#include "meta/older/offers/dialogs/DialogFlashSale.h"
#include "meta/older/offers/dialogs/DialogLoginReward.h"
#include "meta/older/offers/dialogs/DialogNotEnough.h"
#include "meta/older/offers/dialogs/DialogPromoPack.h"
#include "meta/older/offers/dialogs/DialogSkinPack.h"
#include "meta/older/offers/dialogs/DialogSpecialOffer.h"
#include "meta/older/offers/dialogs/DialogTechOffer.h"
#include "meta/older/offers/dialogs/GuiRecommendPackEvent.h"
#include "meta/older/offers/dialogs/SegmentOffer.h"
#include "meta/older/offers/sales/BoostSaleUI.h"
#include "meta/older/offers/sales/SaleoffEventController.h"
#include "services/analytics/UAConversionDataMng.h"

namespace QProject {

namespace {

using TYPE = RecommendPackMng::TYPE;

// Shared by the segment offer and the gun sale.
constexpr int kOfferedGun = GUNID::AK47;

// --- What comes up by itself ------------------------------------------------------------------------------

Parameters firstConversion() {
    constexpr int kOffer = 1, kMission = 8;
    // Called for its effect alone, as the result is dropped. It runs before the parameters are
    // handed to the dialog, both for CustomOffer and for PromoPack.
    CustomOfferMng::Instance().GetAllSegmentPackOffer(kMission, true);
    return With(int(TYPE::FIRST_CONVERSION), kOffer);
}

Handle<SceneObject> openPromoPack() {
    const Handle<DialogPromoPackController> controller = OlderController<DialogPromoPackController>();
    // The parameters are computed first, then the dialog is shown, and only then does it get its
    // pack. ShowPack goes through controller->dialog, so keep it behind Show.
    GuiManager::Show(controller, firstConversion());
    controller->dialog->ShowPack(Tables().configFirstConversionPack()->GetConfigByIndex(1));
    return controller->guiObject;
}

/// Scheduled for some hours.
Parameters scheduleOffers(bool OlderServerOffers::*isScheduled,
                          OlderServerOffers::Timer OlderServerOffers::*timer, int FeatureState::*current) {
    // The product is computed in int before it is widened: 5 hours give 18,000,000, which fits.
    // From 597 hours on it would overflow, and the constexpr would no longer compile.
    constexpr std::int64_t kMilliseconds = 5 * 60 * 60 * 1000;
    // Both forms of the offer use this function, and the three member pointers select which one is
    // scheduled. They must belong to the same form. The tables are loaded for either form before
    // its flag, timer and current id are set.
    Tables().LoadSpecialOffers("Loop1");
    Tables().ReloadSpecialOfferConfigForm2();
    ServerConfigManager::Offers().*isScheduled = true;
    ServerConfigManager::Offers().*timer = {clock().now(), kMilliseconds};
    QSystem::instance()->features.*current = 0;
    return With();
}

Parameters announceVendor() {
    constexpr int kEvent = 1, kFramesToArrive = 240;
    StreetVendorMng& vendor = StreetVendorMng::Instance();
    // The time is passed as text in this day-first pattern, five days ahead of now.
    vendor.SetEventInfo(clock().now().addDays(5).write("dd/MM/yyyy HH:mm:ss"), kEvent);
    User().firstStartTime = clock().now().addDays(-10).ticks();
    // Items are taken by reference, so this lowers the mission limit in the shared vendor config.
    // That and the start time ten days back come before ValidateAllConditions, which would
    // otherwise judge the old values.
    for (StreetVendorConfigItem& item : vendor.streetVendorCf.aAllItems) item.iMinMissionId = 0;
    StreetVendorMng::ValidateAllConditions();
    vendor.RequestLoadAtlas();
    // Runs 240 frames inside this call, four seconds' worth at 60 a second, to give the requested
    // atlas time to arrive. The dialog is shown only after that, because its parameters are
    // returned last.
    Session::current().frames(kFramesToArrive);
    return With();
}

Parameters gunOnSale(int gun) {
    QSystem::instance()->properties.SetIdGunSale(0);  // the one that is on sale already isn't shown
    return With(gun, true);
}

// --- Screens that have no controller ----------------------------------------------------------------------

template <class Screen>
Handle<Screen> make(const std::string& name) {
    // The name is used twice: as the file name here and, with "(Clone)" added, to find the copy
    // when loose closes it. The component must sit on the template's root object, since it isn't
    // searched for below.
    const auto original = load<SceneObject>("Prefab/UI/Older/Offers/" + name);
    return world().copy(original, GuiManager::Instance()->_UIcamera)->template component<Screen>();
}

/// `show` gets the screen and opens it.
template <class Screen>
OlderScreen loose(const std::string& name, void (*show)(Screen& screen), bool hasWayOut = true) {
    // The name is captured by value because the function outlives this call. As show is a plain
    // function pointer, the lambdas passed for it can't capture anything.
    const auto open = [name, show] {
        const Handle<Screen> screen = make<Screen>(name);
        show(*screen);
        return Handle<SceneObject>(screen->object());
    };
    // Looks the copy up by name instead of keeping a handle: SkinPack is found as
    // "SkinPack(Clone)". Renaming the object while it is open would leave it in the scene.
    return {name, open, [name] { destroy(world().find(name + "(Clone)")); }, hasWayOut};
}

void showDrones(DialogDroneSale& dialog) {
    // Has to be set before ShowMe. Two days are added to the server time, so both must be in the
    // same unit.
    DroneSaleMng::Instance().timeEndSaleOff = ServerConfigManager::lServerTime() + 2 * Span::kPerDay;
    dialog.ShowMe();
}

void showPass(BattlePass35& panel) {
    panel.Show();
    // The first number of each entry picks the pack, here 200 and 0 of the same type. The packs
    // follow Show.
    panel.ShowPacks({{200, 0, TYPE::EVENT_BATTLE_PASS}, {0, 0, TYPE::EVENT_BATTLE_PASS}});
}

void showSegment(SegmentOffer& screen) {
    // The gun is stored in the conversion data before the screen is shown, while the pack and the
    // info button are set on the open screen.
    UAConversionDataMng::Instance().segmentLtv_gunId = kOfferedGun;
    screen.Show();
    screen.ShowPacks({{1, 0, TYPE::SEGMENT_OFFER}});
    screen.btnInfo->setActive(true);
}

Handle<SceneObject> openRecommended() {
    const Handle<GuiRecommendPackController> controller = OlderController<GuiRecommendPackController>();
    GuiManager::Show(controller);
    // The dialog is registered over the map before it gets its two packs, one of each type.
    ShowOverMap(controller->guiObject, SubMapState::MAP_STATE_RECOMMENDPACK);
    controller->dialog->ShowPacks({{1, 0, TYPE::FIRST_CONVERSION}, {1, 0, TYPE::DRONES}});
    return controller->guiObject;
}

Handle<SceneObject> openLoginReward() {
    const Handle<DialogLoginRewardController> controller = OlderController<DialogLoginRewardController>();
    GuiManager::Show(controller);
    // Switches the dialog that is already open to the boss challenge.
    controller->dialog->ShowEventBossChallenge();
    return controller->guiObject;
}

void showSummerSale(SaleoffEventController& dialog) {
    // The event data is initialised from this end time, so it comes first, then InitDataEvent,
    // then Show.
    SaleoffEventController::event().m_dEndEventTime = clock().now().addDays(3);
    dialog.InitDataEvent();
    dialog.Show();
}

}  // namespace

OlderScreenList olderOfferScreens() {
    // form1 and form2 bind the three matching members of each special offer. They run on opening,
    // so the five hours count from that moment and not from the making of the list.
    const auto form1 = [] {
        return scheduleOffers(&OlderServerOffers::hasSpecialOfferFromServer, &OlderServerOffers::specialOffer,
                              &FeatureState::specialOfferCurrentId);
    };
    const auto form2 = [] {
        return scheduleOffers(&OlderServerOffers::hasSpecialOfferForm2FromServer,
                              &OlderServerOffers::specialOfferForm2,
                              &FeatureState::specialOfferForm2CurrentId);
    };
    // Asks for the controller again when closing instead of holding on to the one that was opened.
    const auto closeRecommended = [] { OlderController<GuiRecommendPackController>()->DestroyThisUI(); };
    // TechOffer, BoostNote and BoostSale are marked as having no way out, so they are removed only
    // through their close function. The last two have an empty show function and appear just as
    // their templates are.
    return {
        olderScreen<DialogCustomOfferController>("CustomOffer", firstConversion),
        {"PromoPack", openPromoPack, [] { OlderController<DialogPromoPackController>()->DestroyThisUI(); }},
        olderScreen<DialogSpecialOfferController>("SpecialOffer", form1),
        olderScreen<DialogSpecialOfferForm2Controller>("SpecialOfferForm2", form2),
        loose<DialogSkinPack>("SkinPack", [](DialogSkinPack& dialog) { dialog.ShowMe(); }),
        olderScreen<DialogStreetVendorController>("StreetVendor", announceVendor),
        loose<DialogDroneSale>("DroneSale", showDrones),
        {"RecommendPacks", openRecommended, closeRecommended},
        loose<BattlePass35>("OlderPass", showPass),
        loose<SegmentOffer>("SegmentOffer", showSegment),
        loose<DialogNotEnough>("NotEnough",
                               [](DialogNotEnough& dialog) { dialog.MyScale({}, Vector3::one()); }),
        loose<DialogTechOffer>(
            "TechOffer",
            [](DialogTechOffer& dialog) { dialog.endEventTime = clock().now().addHours(30).ticks(); }, false),
        olderScreen<DialogDailyPackController>("DailyPack"),
        loose<BoostBonus>(
            "BoostNote", [](BoostBonus&) {}, false),
        olderScreen<DialogFirstPurchaseController>("FirstPurchase", [] { return With(false); }),
        {"LoginReward", openLoginReward,
         [] { OlderController<DialogLoginRewardController>()->DestroyThisUI(); }},
        olderScreen<SaleUIController>("GunSale", [] { return gunOnSale(kOfferedGun); }),
        loose<BoostSaleUI>(
            "BoostSale", [](BoostSaleUI&) {}, false),
        loose<SaleoffEventController>("SummerSale", showSummerSale)};
}

}  // namespace QProject
