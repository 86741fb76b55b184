/*
 * Puts promotion packs, offer icons, the shop's offers and the piggy bank panels on show, each in
 * a known state of progress. Every opener except the one for the exclusive deal goes through
 * unlockOffers before it shows anything. Screens and pack popups come up through GUIManager, while
 * single panels are copied onto a sheet that lies above the map. lockOffers is the common way
 * back: it resets progress and packs, removes the sheet and returns to the world map.
 */
#include "app/OfferExhibits.h"

#include <vector>

#include "app/WidgetExhibits.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/PopupPromotionPacks.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/offers/piggy/PiggyBankEndBattle.h"
#include "meta/offers/piggy/PiggyBankUI.h"
#include "meta/offers/piggy/PopupPiggyBank.h"
#include "meta/shop/ShopBankView.h"
#include "ui/framework/Parameters.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupPiggyBankData.h"
#include "ui/navigation/state/PopupPromotionPacksData.h"

using namespace QProject;

namespace {

constexpr const char* kOfferSheet = "Offer sheet";
constexpr int kOffersMission = 18;

std::string promo(std::string_view name) {
    return format("com.tessaline.promo.{0}", name);
}

/// A player in the middle of the campaign, whose piggy bank has taken so many steps.
void unlockOffers(int piggyStep) {
    // Progress and piggy step go in before the packs are checked, and the icons are refreshed
    // last; in another order they would lag behind by one exhibit.
    User().HighestMissionWonId() = kOffersMission;
    User().piggyBank_CurStep = piggyStep;
    PromotionSystem::CheckUnlockPromotionPacks();
    PromotionIconController::RefreshShown();
}

void lockOffers() {
    User().HighestMissionWonId() = 0;
    PromotionSystem::ResetPiggyBank_Progress();
    PromotionSystem::SetDicPromoPacksUnlocked({});
    PromotionIconController::RefreshShown();
    EventLiveOpsController::ExclusiveSkins().clear();
    // putOnOfferSheet hands out only the panel, not the sheet, so the sheet is looked up by name;
    // both places have to use kOfferSheet.
    destroy(world().find(kOfferSheet));
    GUIManager::CloseAllHistory();
    GUIManager::ShowView("Screen_WorldMapView");
}

Handle<SceneObject> putOnOfferSheet(const std::string& path) {
    const Handle<SceneObject> sheet = create(kOfferSheet);
    sheet->add<Canvas>()->order = 900;  // above the map
    const Handle<SceneObject> made = world().copy(load<SceneObject>(path), sheet);
    // A prefab with a canvas of its own is stretched over the sheet; one without keeps its own
    // size.
    if (made->component<Canvas>()) made->box()->stretch();
    return made;
}

WidgetExhibit packExhibit(const char* name, const std::string& sku, int piggyStep = 6) {
    // Captures by value, because sku is mostly a temporary made by promo() and open runs after
    // packExhibit has returned.
    const auto open = [=] {
        unlockOffers(piggyStep);
        GUIManager::ShowView(PopupPromotionPacks::kShell, With(sku));
        return PopupPromotionPacks::Instance()->object().parent();
    };
    return {name, open, lockOffers};
}

Handle<SceneObject> openCardPack() {
    // The battle that unlocks the card system has to count as completed before the 30 frames run,
    // since the cards open during them.
    User().BattleCompletedVal().Init({1, ControlMapHelper::GetMissionUnlockByFunctionName("CardSystem")});
    Session::current().frames(30);  // the cards' pictures open
    // Borrows only the opener of a pack exhibit: the empty name goes nowhere, and the piggy step
    // is the default 6.
    return packExhibit("", promo("dealoftheweek")).open();
}

Handle<SceneObject> openPackPages() {
    unlockOffers(1);
    // Here the sku travels through the UI state and not as a parameter of ShowView, so it has to
    // be written first.
    GUIManager::UIState()->popupPromotionPacksData->sku = promo("adsfree.7d");
    GUIManager::ShowView(PopupPromotionPacks::kShell);
    const Handle<PopupPromotionPacks> popup = PopupPromotionPacks::Instance();
    // The page is turned two frames after the popup was shown; the object returned below is the
    // same popup, still on its first page at that moment.
    after(popup, frames(2), [popup] { popup->OnClickRightIcon(); });
    return popup->object().parent();
}

/// After an event that had a skin of its own.
Handle<SceneObject> openExclusiveDeal(bool isChoosing) {
    const auto pack = Tables().configPromotionPacks()->GetSkinExclusiveRecord();
    // The skin is listed before the card is filled by Init; lockOffers empties the list again.
    EventLiveOpsController::ExclusiveSkins() = {"AK47_1"};
    const auto card =
        putOnOfferSheet("UI/Popup_PromotionPack/PackExclusive")->component<PromotionPacksContentFormat>();
    card->Init(pack, nullptr, true);
    // The only difference between PackExclusive and PackExclusiveChoice.
    if (isChoosing) card->ChooseSkinClick();
    return card->object();
}

Handle<SceneObject> openOfferIcons() {
    unlockOffers(6);
    return PromotionIconController::Instance()->object();
}

Handle<SceneObject> openOffersInShop() {
    unlockOffers(6);
    GUIManager::ShowView("Screen_ShopBankView");
    return ShopBankView::Instance()->object().parent();
}

Handle<SceneObject> openResultPiggy() {
    unlockOffers(6);
    const Handle<SceneObject> panel = putOnOfferSheet("Prefab/UI/PiggyBank/PiggyBankEndBattle");
    panel->component<PiggyBankEndBattle>()->CheckPiggyBank();
    return panel;
}

Handle<SceneObject> openOlderPiggyPanel() {
    unlockOffers(6);
    const auto panel = putOnOfferSheet("Prefab/UI/PiggyBank/PiggyBankUI")->component<PiggyBankUI>();
    panel->Show();
    // The click on the piggy waits two frames after Show, so the panel is returned before it has
    // reacted.
    after(panel, frames(2), [panel] { panel->IconPiggy_OnClick(); });
    return panel->object();
}

Handle<SceneObject> openOlderPiggyPopup() {
    unlockOffers(10);
    // Asked for only after unlockOffers has written step 10, and handed over before Show, so that
    // the popup gets the bank that belongs to this step.
    GUIManager::UIState()->PopupBiggyBankData->Config = PromotionSystem::CurrentPiggyBank();
    const auto popup = putOnOfferSheet("Prefab/UI/PiggyBank/PopupPiggyBank")->component<PopupPiggyBank>();
    popup->Show();
    return popup->object();
}

void closeOlderPiggyPopup() {
    // The popup is closed while it still exists, for lockOffers destroys the sheet that it stands
    // on.
    world().first<PopupPiggyBank>()->Close();
    lockOffers();
}

}  // namespace

std::vector<WidgetExhibit> offerExhibits() {
    // PackPiggy and PackPiggyFull share one sku and differ only in the piggy step, 3 against 10.
    // The sku of PackForGold is given whole, without the prefix that promo() adds.
    return {{"PackPages", openPackPages, lockOffers},
            packExhibit("PackArsenal", promo("destruction")),
            packExhibit("PackSkin", promo("skindeal.ak47")),
            packExhibit("PackNoAds", promo("adsfree.7d")),
            packExhibit("PackForGold", "gold.fieldkit"),
            {"PackCard", openCardPack, lockOffers},
            packExhibit("PackBoxes", promo("box.combo5")),
            packExhibit("PackPiggy", promo("piggy1"), 3),
            packExhibit("PackPiggyFull", promo("piggy1"), 10),
            {"PackExclusive", [] { return openExclusiveDeal(false); }, lockOffers},
            {"PackExclusiveChoice", [] { return openExclusiveDeal(true); }, lockOffers},
            {"OfferIcons", openOfferIcons, lockOffers},
            {"OffersInShop", openOffersInShop, lockOffers},
            {"PiggyBankEndBattle", openResultPiggy, lockOffers},
            {"PiggyBankUI", openOlderPiggyPanel, lockOffers},
            {"PopupPiggyBank", openOlderPiggyPopup, closeOlderPiggyPopup}};
}
