#pragma once

#include <optional>

#include "config/offers/ConfigPromotionPacks.h"
#include "config/passes/RaidPassReward.h"
#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {
class Button;
class Image;
class Label;
class SceneObject;
}  // namespace engine

namespace QProject {

class ExclusiveDealSelection;
class GachaItemCardUI;
class ItemDisplay;
class ItemReward;
class PromotionPackConverItemGroup;
class PromotionPacksContentItem;
struct ConfigPromotionPacksRecord;
struct PackGun;
struct PromoPacksData;

/// The card of a promotion pack: what is in it, its price and its time. Each layout is a template of this
/// component with only the widgets that it needs.
class PromotionPacksContentFormat : public Component {
public:
    using Item = ConfigPromotionPacksItemsRecord;
    using Items = List<Shared<Item>>;

    // --- Set in the template; each may be missing ---------------------------------------------------------

    // By slot. An image's parent is the slot's frame. Pictures and the piggy bank use the slots too.
    List<Handle<Image>> imgGuns, imgGunsFade;
    List<Handle<Label>> txtGunsName, txtSkinPower, txtSkinGun;
    List<Handle<SceneObject>> gunPreviews, btnToolTips;
    List<Handle<PromotionPackConverItemGroup>> lst_GameObjectConver;
    Handle<Image> imgGun_Main;
    List<Handle<ItemReward>> lstItemRewardCurrency;
    // The piggy bank.
    Handle<Image> img_ProgressFill;
    Handle<Label> txt_ProgressPercent, txt_PiggyDesc;
    Color piggyBankFullText_Color = Color::white();
    // A card, and boxes of cards.
    Handle<GachaItemCardUI> cardUI;
    List<Handle<Image>> lst_ImgBehind;
    Handle<Image> img_BG_Name;
    Handle<Label> txt_CardName, txt_CardName_Rarity, txt_CardAmount;
    Handle<Label> txt_upperBoxCount, txt_premiumBoxCount, txt_ultraBoxCount;
    // Boosts and consumables lie in the chest; the older groups stay hidden.
    Handle<ItemDisplay> group_BattleItemChest;
    Handle<SceneObject> group_Boost, group_Consumable;
    // Buying.
    Handle<Image> img_BtnBuy;
    Handle<Label> txt_realPrice, txt_fakePrice, txt_SaleOffPercent;
    Handle<SceneObject> go_GoldPrice;  ///< the coin beside a price in gold
    Handle<SceneObject> go_GroupFakePrice, go_GroupSaleOff, go_GroupBuy, go_GroupOwned, groupClose;
    Handle<engine::Button> btn_Buy, btn_BuySecondary, btn_Video, btn_Close;
    Handle<ExclusiveDealSelection> exclusiveDealSelection;
    // Texts and times.
    Handle<Label> txt_Title, txt_Info, txt_TimeCountDown;
    Handle<SceneObject> go_GroupTimeCountDown, go_NoServerTime;

    Handle<PromotionPacksContentItem> root;  ///< its holder; may be none
    bool showCloseBtn = false;               ///< it is in the popup, not in the shop
    Shared<ConfigPromotionPacksRecord> current_PackRecord;
    Shared<PromoPacksData> promoPackData;  ///< none for a pack that isn't unlocked
    List<std::string> imgGunsPicNames;     ///< what the filled slots show
    std::string skinIdToPreview;

    // --- Filling (PromotionPacksContentFormat.cpp, PackCardItems.cpp) -------------------------------------

    void Init(const Shared<ConfigPromotionPacksRecord>& packRecord,
              Handle<PromotionPacksContentItem> holder = nullptr, std::optional<bool> showButtonX = {});
    void CheckOwnedItem();  ///< fills it anew
    void SetupPackInfo();
    void StopCountDown();  ///< and hides the holder
    void SetupRemoveAdsPack_OwnedState();
    void SetLockedRemoveAdsPack();  ///< another product keeps the ads away
    void SetupRestorePurchasePack();
    bool IsRestorePurchasePack() const;
    /// The boosts, then the consumables; a combo counts for each of its three kinds.
    static List<RaidPassReward> BattleItemsOf(const Items& items);

    // --- Buttons (PackCardActions.cpp) --------------------------------------------------------------------

    static bool IsGoldPriced(std::string_view sku);
    void BuyButtonClick();
    void BuyPackByGold();
    void OnPurchaseComplete();  ///< it is granted, recorded and saved: this only shows
    void CloseButtonClick();
    void VideoButtonClick();
    void ChooseSkinClick();
    void OnToolTipBtnPointerDown(int imgGunIndex);

    void enabled() override { StartCountDown(); }
    void disabled() override;

private:
    void ShowPrice();
    void ShowOldPrice();
    void ShowGuns(const Items& guns);
    void ShowGun(int slot, const Item& item);
    void ShowSkinPower(int slot, const PackGun& skin);
    void ShowGunOfSkin(int slot, const PackGun& skin);
    void ShowPromoItems(const Items& items);
    void ShowPiggyBank(const Items& items);
    void ShowPiggyTexts();
    void ShowCard(const Item& item);
    void ShowCurrencies(const Items& items);
    void ShowBoxes(const Items& boxes);
    void ShowBattleItems(const Items& items);
    void ShowOwned();
    void CountDownTo(const Date& end);
    void StartCountDown();
    Routine IE_CountDownLimitTime(Date endTime);
    Routine CountDownRemoveAdsTime();
    void LeavePopupAfterPurchase();

    std::optional<Date> countsDownTo;  ///< by the device's clock
    RoutineHandle IECountDownTime, IECountDownRemoveAdsTime;
};

}  // namespace QProject
