#pragma once

#include <optional>
#include <string_view>
#include <utility>

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/WeaponSkinData.h"

namespace engine {
class Box;
class ScrollView;
}  // namespace engine

namespace QProject {

class GunSkinItemCtrl;
class NotificationDot;
class QV2TutorialNode;
class SkillSetButton;
class TutorialHand;
class WeaponSkinStat;
class WeaponToolTip;
enum class PriceType : std::int32_t;
enum class TRACKING_SUB_ACTION_TYPE : std::int32_t;
struct ItemConfig;
struct SkinForSaleRecord;
struct WeaponSkinRecord;

/// The skins of the gun that the weapon shop shows: a list of cells, what the chosen one gives, and the ways
/// to get and wear it. It lies inside of the shop's panel, and comes and goes with that.
///
/// Cell 0 is the plain gun, cell i the skin `_skinConfigs[i - 1]`.
class WeaponSkinView : public View {
public:
    using Data = WeaponSkinData;

    static Handle<WeaponSkinView> Instance();  ///< none while the shop doesn't exist
    static constexpr bool HideEquipEffectPanel = false, HideSkinKillRovivus = false;

    // --- The list (WeaponSkinView.cpp) --------------------------------------------------------------------

    static void InitListGunSkins(const std::string& picName, int skinID);  ///< opens the shop on that skin
    void InitListGunSkins();
    /// Shows what `UIState::WeaponSkinData` asks for. If that is not of this gun, the player's choice stays;
    /// a gun that wasn't shown before begins with the skin that it wears.
    void ShowSkinsOf(const ItemConfig& gun);
    void Dispatch(const GunSkinsUIActionEvent& action);
    void SelecteSkinHandler(GunSkinsUIAction actionType, const std::string& query);
    void NextSkin() { Step(1); }
    void PreSkin() { Step(-1); }
    void RefreshSkinItems();
    int SkinIndex() const;                        ///< of the one that is looked at; 0: the plain gun
    Shared<WeaponSkinRecord> SkinConfig() const;  ///< its row; none for the plain gun
    void OnBtnSkinCollectionClick();

    List<Handle<GunSkinItemCtrl>> _gunSkinItems;
    Shared<SkinForSaleRecord> _skinForSaleRecord;  ///< of the skin that is looked at; may be none

    // --- What is told of a skin (SkinInfo.cpp) ------------------------------------------------------------

    void Refresh();
    /// Fills the bubble: what this skin adds, flat and as a share, and what all that the player owns does.
    void ShowPower(std::pair<double, double> skinBuff, double skinDmg);
    void OnBtnPowerClick();
    void HidePower();
    void OnBtnEquipEffectQuestionClick();
    void OnBtnOwnEffectQuestionClick();

    // --- The buttons (SkinButtons.cpp) --------------------------------------------------------------------

    void SetupPrimaryButtonStatus();
    void ShowButtons(bool isShown, bool canEquip);  ///< they stand in the place of the shop's

    // --- Getting and wearing (SkinPurchases.cpp) ----------------------------------------------------------

    void BuySkin();
    void BuySkinByTime();
    void BuySkinByZbKill();
    void BuySkinByCurrency(bool goToShopIfNotEnough) { Offer(_skinForSaleRecord, goToShopIfNotEnough); }
    void BuySkinYes(const Shared<SkinForSaleRecord>& sale);  ///< the one that the question was about
    void GetSkinByAds();
    void GetFreeSkinOnCompleteMission() { GrantIfEarned(true); }
    void AddSkin() { AddSkin(_skinForSaleRecord); }
    void AddSkin(Shared<SkinForSaleRecord> sale);  ///< every way to a skin ends here
    void AskForEquipNewSkin(const std::string& gunpic, int index);
    void EquipSkin();
    void EquipGun();
    void BuyGunToUnlockSkin();
    void CheatGetSkin();  ///< gives what is looked at, or takes it away
    static void TrackSubAction(TRACKING_SUB_ACTION_TYPE subActionType);

    // --- Hints (SkinHints.cpp) ----------------------------------------------------------------------------

    bool KeepHand = false;  ///< the hand stays when the screen comes back
    Handle<QProject::TutorialHand> TutorialHand();
    void HandTargetBuyGun();
    void HandTargetBuySkin();
    static Shared<ItemConfig> GetCheapestGun();               ///< the last one when the player has all
    int GetIndexCheapestSkin(std::string_view gunPic) const;  ///< its cell; 0 without skins
    static int GetItemIndex(int itemId);                      ///< in the table of guns; 0 for an unknown one

    // The free skins that the player has looked at today are no news any more.
    static List<std::string> FreeWeaponSkinClicked();
    static void SetFreeWeaponSkinClicked(const List<std::string>& skinKeys);
    static void ResetWeaponSkinClicked() { SetFreeWeaponSkinClicked({}); }
    static void ClickOnWeaponSkin(std::string_view picName, int skin);
    static bool IsClickedWeaponSkin(std::string_view picName, int skin);

    void PreRender() override;
    void Show() override;
    void Hide() override;
    void created() override;
    void enabled() override;
    void destroyed() override;
    void frame() override;

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<engine::ScrollView> ScrollRectRef;
    Handle<engine::Box> RectScroll;  ///< its window
    Handle<SceneObject> _skinItemsHolder, _leftPivot, _rightPivot;
    Handle<NotificationDot> redNotiScrollRight, redNotiScrollLeft;

    Handle<engine::Label> _skinName, _skinProperties, _skinIndex, _gunPowerTxt;
    Handle<engine::Image> _skinPic;
    List<Handle<WeaponSkinStat>> ListWeaponSkinStat;  ///< what wearing it gives; the first is copied
    List<Handle<engine::Label>> txtSkinBonusAtt, txtSkinBonusValue;  ///< three rows: what owning it gives
    Handle<SceneObject> _buffStat, _equipEffectHeader, _equipEffectContent, _skinCondition;
    Handle<engine::Image> _equipEffectBG;
    Handle<WeaponToolTip> GunPWToolTip;
    Handle<SkillSetButton> _btnSkillSet;

    Handle<SceneObject> _buttonHolder;
    Handle<ShopButtonCtrl> _btnBuyPrimary, _btnBuySecondary, _btnEquipGun;
    Handle<SceneObject> _goNoti, notiDot;               ///< the dot in its holder: the skin is earned
    Handle<QProject::QV2TutorialNode> QV2TutorialNode;  ///< on the way to the collections
    Handle<engine::Button> _btnCheatForceGet;
    Handle<engine::Label> _textBtnCheatGetSkin;

private:
    using ButtonData = ShopButtonCtrl::Data;

    void BuildCells();
    void ReleaseCells();
    void Select(int cell);
    void Step(int way);
    Routine ScrollAfterLayout();
    void SetupAutoScroll();

    void ShowGunInfo();
    void ShowSkinInfo(const WeaponSkinRecord& skin);
    void ShowPicture();
    void CountPowers();
    static void CheckDailyPassEndSeason();

    void DescribeOwned(ButtonData& primary);
    void DescribeLocked(ButtonData& primary);
    void DescribeSale(ButtonData& primary, ButtonData& secondary);
    std::string KillsToGo() const;  ///< empty for a skin that isn't earned by kills

    void Offer(const Shared<SkinForSaleRecord>& sale, bool goToShopIfNotEnough);
    static bool IsSoldForMoney(PriceType way);  ///< for gold or cash
    void GrantIfEarned(bool isEarned);
    void HideHand();

    Data _data;  ///< what is looked at
    Shared<ItemConfig> _gunConfigs;
    List<Shared<WeaponSkinRecord>> _skinConfigs;  ///< owned ones first
    List<Shared<WeaponSkinRecord>> skinsOfCells;  ///< that list, as the cells were made for it
    int gunOfCells = 0;
    int _curIndex = 0;  ///< the chosen cell
    bool _haveskin = false, _isequiped = false;
    bool isOpen = false;

    std::string shownPicture;
    Handle<SceneObject> particleUI;
    double oldGunPower = 0, oldSkinPower = 0;  ///< as they were shown last
    Tween gunPowerCount, skinPowerCount;

    RoutineHandle initListGunCoroutine;
    std::optional<int> scrolledTo;  ///< the cell
    bool autoScroll = false;
    float counter = 0;                          ///< of the scrolling, from 0 to 1
    float desHorizontalNormalizedPosition = 0;  ///< 0 is the left end
    Handle<QProject::TutorialHand> _tutorialHand;
};

}  // namespace QProject
