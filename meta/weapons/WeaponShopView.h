#pragma once

#include "data/Stored.h"
#include "engine/math/Color.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/WeaponShopData.h"

namespace engine {
class Graphic;
class Label;
class ScrollView;
}  // namespace engine

namespace QProject {

class ModelPicture;
class NotificationDot;
class ShopButtonCtrl;
class ShopIAPButtonCtrl;
class ShopSaleCtrl;
class StarDisplayCtrl;
class TutorialHand;
class WeaponItemCtrl;
class WeaponStatsCtrl;
class WeaponToolTip;
class WeaponUpgradeEffect;
class WeaponViewBonusStats;
enum class PriceType : std::int32_t;
enum class TradeFeature : std::int32_t;
struct ConfigCardRecord;
struct ItemConfig;
struct SkinData;
struct TradeOptions;
struct UpgradeWeaponRecord;

/// What the shop tells and sells beside the guns: levels or, when no gun can be upgraded any more, ranks.
enum class WeaponShopView_InfoShow : std::int32_t { Level = 1, Rank = 2 };

/// The weapon shop. All guns stand in a list; the chosen one is shown, can be bought and equipped. Guns have
/// no levels of their own: an upgrade is for all of them, and how far it goes follows from their number.
///
/// A gun can have two prices: `price`, mostly in cash, and `priceUnlock`, mostly in gold.
class WeaponShopView : public View {
public:
    using InfoShow = WeaponShopView_InfoShow;
    /// Places in the statistics text of a gun's level.
    enum class GunAttribute : std::int32_t { Dmg = 0, ClipSize = 1, Rate = 2, Reload = 3 };

    static Handle<WeaponShopView> Instance();  ///< none while the screen doesn't exist
    /// The player has not been shown the ranks yet.
    static constexpr Stored<bool> FirstShow_Rank{"first_time_show_rank", true};
    /// For tutorials: opens the shop with that gun, in its plain look.
    static Routine DoSelectGun(std::string picName);

    bool doneUpgrade = true;  ///< false while the effect of an upgrade plays
    bool KeepHand = false;    ///< the tutorial's hand stays when the screen comes back

    // --- The guns (WeaponShopView.cpp) --------------------------------------------------------------------

    const Shared<ItemConfig>& CurItem() const { return _data.ItemConfigs[_selectedIndex]; }
    bool IsOwnedItem(int id) const { return _data.Inventory && _data.Inventory->contains(id); }
    bool IsOwnedCurItem() const;
    bool IsCurrentWeaponEquipped() const;
    int GetItemIndex(int itemId) const;  ///< 0 for an unknown one
    /// Of any gun, and of all: they share it. With `buffStar` its skin's stars count, too.
    static int GetLevelItem(const Shared<ItemConfig>& item, bool buffStar);
    /// "12/108": a clip, and what is left of the stock.
    std::string GetCurrentBulletText(int itemId, int clipSize) const;

    void Refresh();     ///< all that is told of the chosen gun
    void FollowSkin();  ///< model, bars and buttons, for the skin that is looked at
    void OnClickToggleLevelRank();
    void OnBtnEquipEffectQuestionClick();
    void OnBtnOwnEffectQuestionClick();

    // --- Buying and equipping (ShopPurchases.cpp) ---------------------------------------------------------

    void OnClickBuyByCash();  ///< for `price`
    void UnlockClick();       ///< for `priceUnlock`, or less while the gun is on sale
    void EquipWeapon();
    void OpenSkins();
    /// The card that comes with the first gun of its group; none when the player has it, or could have it.
    static Shared<ConfigCardRecord> CheckUnlockCardMastery(int gunId);

    // --- Upgrades (ShopUpgrades.cpp) ----------------------------------------------------------------------

    void UpgradeEquipment();
    void OnClickUpgradeRank();
    void GoNewUpgradeShop();  ///< to the boxes with techs, for guns that can be promoted

    // The tutorial's hand shows what to press next: upgrade, or go back when the player is strong enough for
    // the mission, or has no cash left.
    void ActiveTutorialHand(bool forceUpgradeOneTime);
    /// Tells its hand and that of the skins when their work is done, without showing either.
    void LetHandsJump(bool forceUpgradeOneTime);
    void HandTargetUpgrade();
    void HandTargetBack();
    void HideHand();
    bool IsHandDone() const { return isHandJumping && ShallHandJump(); }  ///< it shall point the way back

    // --- What the gun can do (ShopStatistics.cpp) ---------------------------------------------------------

    void ShowGunPower();          ///< opens or closes the bubble with the parts of the player's power
    void OnButtonShowGunPower();  ///< the panel with all bonuses
    /// Three lengths of a bar: what the gun has, what the next levels add, and what is still open.
    static List<int> GetItemStatsData(GunAttribute att, const Shared<UpgradeWeaponRecord>& record);

    void PreRender() override;
    void Render(const Shared<UIState>& state) override;
    void Show() override;
    void Hide() override;
    void created() override;
    void enabled() override;
    void destroyed() override;
    void frame() override;

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<engine::ScrollView> _scroll;  ///< of the guns
    Handle<ModelPicture> _gunPic;
    Handle<SceneObject> _infoHolder;  ///< hidden while the next gun comes in
    Handle<SceneObject> _gunInfos;    ///< what is special about the guns: a GunInfoCtrl named after each
    Handle<engine::Label> _gunName, _des;
    Handle<engine::Label> _gunPower, _nextPower;
    Handle<engine::Label> _levelTitle, _progress;
    Handle<engine::Label> _dmgBonus, _gunBuff;  ///< what owning the gun gives
    Handle<WeaponStatsCtrl> _dmgStat, _clipStat, _rateStat, _reloadStat;
    Handle<WeaponToolTip> _powerToolTip;
    Handle<WeaponViewBonusStats> _bonusStats;

    Handle<SceneObject> _toggleGroup;  ///< between levels and ranks
    Handle<engine::Label> _toggleText;
    Handle<engine::Graphic> _toggleMarker;
    Color color_Toggle_Level, color_Toggle_Rank;

    Handle<SceneObject> _buttonHolder;  ///< buying and equipping
    Handle<ShopButtonCtrl> _btnBuyPrimary, _btnBuySecondary, _btnUpgrade, _btnUpgradeRank;
    Handle<ShopIAPButtonCtrl> _btnBuyIAP;
    Handle<ShopSaleCtrl> _saleCtrl;
    Handle<SceneObject> _btnSkin;
    Handle<SceneObject> _gunPowerNoti;  ///< an upgrade can be paid
    Handle<engine::Label> _tipLbl;
    Handle<SceneObject> _promoteGroup;    ///< for guns that can be promoted; none can at present
    Handle<StarDisplayCtrl> _stars;       ///< their levels, in that group
    Handle<SceneObject> _newUpgradeNoti;  ///< there too: a box is free
    Handle<SceneObject> _allGunsLabel;    ///< says that an upgrade is for all guns
    Handle<WeaponUpgradeEffect> _upgradeEffect;
    Handle<SceneObject> topLeftCorner;               ///< where the way back is
    Handle<NotificationDot> _newsAbove, _newsBelow;  ///< farther on in the list

private:
    /// A way to get the gun.
    struct Deal {
        int price;
        PriceType currency;
        bool isUnlock;
        bool isSale;
    };

    void OnAction(const WeaponShopUIActionEvent& action);
    void SelectGun(int index);
    void ExplainRanks();
    static void AddTutorialNodes(WeaponItemCtrl& item, int index);
    void ShowList();
    void PlayAppearance();
    void AnimSwipeGunPic(int dir);
    void SetupAutoScroll();
    void ScrollOn();
    void SetButtonHolder();

    void InitInfoShow(InfoShow mode);
    void OnChangeInfo(InfoShow mode);
    void ShowProgress();
    void ShowGain();
    Color MarkerColor(InfoShow mode) const;
    static float MarkerPlace(InfoShow mode);
    static void Explain(int text);

    void SetupWeaponInfo();
    void ShowModel(int skin);
    void ShowSpecials();
    bool IsPowerShown() const;
    void HidePower();
    void ShowPower();
    void InitCurrentItemStats();
    static double DamageBooster();  ///< the part that a running booster adds

    void SetupButtons();
    void SetupBuyButtons();
    void SetupEquipButton();
    void SetupUpgradeButtons();
    void SetupGunOnSale();
    void SetupBtnSkin();

    Deal DealFor(bool isUnlock) const;
    void Offer(bool isUnlock);
    bool Purchase(const Deal& deal, bool isTutorial = false);
    void PurchaseInTutorial();
    static std::int64_t Balance(PriceType currency);
    static bool Spend(int price, PriceType currency, TradeFeature place, const TradeOptions& options);

    void SetupStar();
    int FragmentsOfPromotion() const;  ///< that the next level costs besides; 0 for none
    SkinData* PartsThatPay() const;    ///< none: the gun's upgrades cost cash
    void Celebrate(WeaponShopUIAction action);
    static void ClickInFirstTutorial(const Handle<ShopButtonCtrl>& button);
    void UpgradeThisItemOK();
    void UpgradeRankOK();

    Handle<QProject::TutorialHand> Hand();
    bool IsHandShown() const;
    bool ShallHandJump() const;

    WeaponShopData _data;
    int _selectedIndex = 0;  ///< in the table of guns
    List<Handle<WeaponItemCtrl>> _weaponItems;
    int shownGun = 0, shownSkin = 0;  ///< whose model stands there
    Tween powerCount;
    InfoShow currentInfo_Show = InfoShow::Level;
    bool canSwitchInfo = true;  ///< false while the marker moves

    bool autoScroll = false;
    float counter = 0;       ///< of the scrolling, from 0 to 1
    float scrollTarget = 0;  ///< 1 is the top
    Handle<QProject::TutorialHand> _hand;
    bool isHandJumping = false;  ///< it leaves the upgrade button when that is done
    bool reCheckTutorialHand = false;
};

}  // namespace QProject
