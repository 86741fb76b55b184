/*
 * Runs the shop screen from loading to closing and answers questions about its categories. Render
 * builds missing categories and listens for actions; OnShowComplete, and later each refresh,
 * starts FillAndShow, which spreads the filling over several frames and makes the first jump. The
 * view stays invisible and blocks touches until isInit is set, and OnHideComplete clears it so
 * that the next visit starts the same way. The category to open with is kept in the session, so it
 * can be named before a shop exists.
 */
#include "meta/shop/ShopBankView.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "config/shop/ShopBankCategoryType.h"
#include "core/GameDirector.h"
#include "core/definitions/GameState.h"
#include "core/definitions/PriceType.h"
#include "core/system/QSystem.h"
#include "data/Stored.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/ValueTypes.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/bundles/DownloadManager.h"
#include "services/ads/native/NativeAdsDisplayObject.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

namespace {

// Belongs to the session and not to the view; created() enters the instance.
struct ShopOfTheRun {
    Handle<ShopBankView> instance;
    ShopBankCategoryType opening = ShopBankCategoryType::NONE;
    bool forceShowPiggyAgain = false;
};
constexpr StoredRecord<List<std::string>> kHiddenCategories{"shop_bank_hide_categories"};
constexpr float kJumpSeconds = 0.25f;

}  // namespace

Handle<ShopBankView> ShopBankView::Instance() {
    return sessionState<ShopOfTheRun>().instance;
}

ShopBankCategoryType& ShopBankView::select_ShopBankType() {
    return sessionState<ShopOfTheRun>().opening;
}

bool& ShopBankView::forceShowPiggyAgain() {
    return sessionState<ShopOfTheRun>().forceShowPiggyAgain;
}

void ShopBankView::Refresh() {
    if (const Handle<ShopBankView> shop = Instance()) shop->RefreshCells();
}

void ShopBankView::TrackSubAction(TRACKING_SUB_ACTION_TYPE subActionType) {
    AppsflyerEventTracking::TrackSubAction("Payment", subActionType, VIEW_SUB_ACTION::BANK);
}

void ShopBankView::JumpToGold() {
    if (!EventShortTimeController::IsInSpecialSpace())
        BasicPacksPromotionSystem::CheckActivePack(PriceType::PriceTypePay);
    // Set before the event is sent, because OnAction reads the category from here. If the shop
    // isn't listening, the wish stays and JumpToStart takes it at the next opening.
    select_ShopBankType() = Category::GOLD;
    GameDirector::Events().HandleEvent(ShopBankActionUIEvent(ShopBankUIAction::JumpToCategory));
}

// --- Which categories there are ---

std::optional<List<std::string>> ShopBankView::HideCategory() {
    return kHiddenCategories.IsStored() ? std::optional(*kHiddenCategories) : std::nullopt;
}

void ShopBankView::SetHideCategories(std::string_view remoteCf) {
    // An empty text is stored as an empty list, which hides nothing and overrules the table. That
    // differs from nothing being stored, where `defaultShow` decides.
    kHiddenCategories.Set(remoteCf.empty() ? List<std::string>() : split(remoteCf, '|'));
}

bool ShopBankView::IsHidden(Category category) {
    const auto hidden = HideCategory();
    // While nothing is stored, the category must have a record in the layout table.
    return hidden ? hidden->contains(enumName(category))
                  : !Tables().configShopBankView()->GetRecordByType(category)->defaultShow;
}

bool ShopBankView::HasCategory(Category category) {
    // The button may exist and be switched off, so this doesn't tell whether the category is on
    // show.
    return IsOpen() && Instance()->SectionOf(category).button;
}

bool ShopBankView::IsBundleAvailable(Category category) {
    // A category that requires no bundles passes at once, even while cards are locked. One that
    // requires some also needs the cards unlocked.
    return std::ranges::all_of(
        Tables().configShopBankView()->GetRequiredBundleNames(category), [](const std::string& bundle) {
            return DownloadManager::IsBundleCachedShort(bundle) && CardSystemController::Unlocked();
        });
}

// --- Opening and closing ---

void ShopBankView::created() {
    View::created();
    sessionState<ShopOfTheRun>().instance = this;
    rect_ScrollView->moved.add(this, &ShopBankView::OnScroll);
    NativeAdsDisplay->LeaveOutWhileInvisible(*nativeAdsContainer);
}

void ShopBankView::Show() {
    View::Show();
    QSystem& system = *QSystem::instance();
    // The state is taken only when no other is set, and Hide gives back only this one, so the
    // state of another screen is left alone.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE)
        system.SetSubMapState(SubMapState::MAP_STATE_BANK_QV2);
}

/// Also after every action of the screens, while the player is shopping.
void ShopBankView::Render() {
    canvasGroup_Center->alpha = isInit ? 1 : 0;
    if (!isInit) go_BlockTouch->setActive(true);
    // During a visit a newly built category has to be filled right away. Before the first fill
    // this isn't needed, since OnShowComplete starts one.
    if (BuildCategories() && isInit) RefreshItemShow();
    // Render runs many times in a visit; removing the handler first keeps it from being registered
    // twice.
    GameDirector::Events().RemoveEventHandler<&ShopBankView::OnAction>(this);
    GameDirector::Events().AddEventHandler<&ShopBankView::OnAction>(this);
    AppsflyerEventTracking::FollowView(VIEW_SUB_ACTION::BANK);
}

void ShopBankView::OnShowComplete() {
    View::OnShowComplete();
    BoxGachaManager::CheckUpgradeLevelOldUser();
    RefreshItemShow();
}

void ShopBankView::Hide() {
    View::Hide();
    // A wish that was not used must not decide where the next visit opens.
    select_ShopBankType() = Category::NONE;
    GameDirector::Events().RemoveEventHandler<&ShopBankView::OnAction>(this);
    const Handle<QSystem> system = QSystem::instance();
    if (system && system->subMapState() == SubMapState::MAP_STATE_BANK_QV2)
        system->SetSubMapState(SubMapState::MAP_STATE_NONE);
}

void ShopBankView::OnHideComplete() {
    View::OnHideComplete();
    isInit = false;
}

void ShopBankView::OnAction(const ShopBankActionUIEvent& event) {
    if (event.ActionType == ShopBankUIAction::RefreshView) return RefreshItemShow();
    JumpToCategory(select_ShopBankType(), kJumpSeconds);
}

// --- Filling ---

void ShopBankView::RefreshItemShow() {
    // At most one filling runs at a time. A run that is stopped halfway may leave touches blocked,
    // and the new one releases them at its end.
    filling.stop();
    if (object().isActive()) filling = start(FillAndShow());
}

/// In steps, so that no frame takes long. Whoever opens the shop may name its category afterwards.
Routine ShopBankView::FillAndShow() {
    constexpr float kTutorialsLead = 0.5f;  // seconds until its hand has taken over
    co_await endOfFrame();
    RefreshCells();
    co_await endOfFrame();
    FitCanvas();
    CheckShowPromotionPacks();
    FillGrowthFund();
    FillBattleItems(Category::BOOST);
    FillBattleItems(Category::CONSUMABLE);
    co_await endOfFrame();
    // Needs all the fills above, since they decide which cards and cells are active.
    ShowSections();
    // Only the first fill of a visit moves the list; a refresh leaves the player where he is.
    if (!isInit) JumpToStart();
    co_await endOfFrame();
    isInit = true;
    canvasGroup_Center->alpha = 1;
    // While a tutorial is running, touches stay blocked half a second longer.
    if (!QuickTutorial::currentStream().empty()) co_await seconds(kTutorialsLead);
    go_BlockTouch->setActive(false);
    select_ShopBankType() = Category::NONE;
}

void ShopBankView::FitCanvas() {
    constexpr float kNarrowAspect = 1.6f;
    Canvas& canvas = *object().componentUpwards<Canvas>();
    CanvasScale scale = canvas.scale();
    // A canvas of 1440 by 1080 has an aspect of 1.33 and gets the reference width 2200; one of
    // 1920 by 1080 has 1.78 and gets 1920.
    scale.reference = {canvas.size().x / canvas.size().y <= kNarrowAspect ? 2200.f : 1920.f, 1080};
    canvas.setScale(scale);
}

void ShopBankView::JumpToStart() {
    constexpr float kToTopSeconds = 0.15f;
    // Reading the wish also clears it, so it leads to one jump only. Without a wish the list goes
    // to its topmost section, and with nothing on show it stays put.
    if (const Category wanted = std::exchange(select_ShopBankType(), Category::NONE);
        wanted != Category::NONE) {
        JumpToCategory(wanted, kJumpSeconds);
    } else if (!dic_HeaderPosCategory.empty()) {
        JumpToCategory(dic_HeaderPosCategory.keys().first(), kToTopSeconds);
    }
}

DESCRIBE(ShopBankView, View) {
    FIELDS(go_BlockTouch, noMoreForceAds, nativeAdsContainer, NativeAdsDisplay, rect_ScrollView, rect_Content,
           rect_Selected_Category, canvasGroup_Center, group_ButtonShopBankCategory);
    FIELDS(shopBank_buttonCategory, shopBank_Row, shopBank_Column, shopBank_BoxContent, promoPacksContentItem,
           shopBank_ItemCashGold, shopBank_ItemFund, shopBank_ItemBoost, shopBank_ItemConsumable);
}

}  // namespace QProject
