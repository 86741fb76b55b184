/*
 * Allocates, copies and fills the records that the screens draw from. The constructor gives each
 * pointer a record, so the Update methods write through the pointers without testing them. One
 * group of methods reads the player through User(); the other stores what the caller passes. Some
 * records hold addresses inside the player's data and follow later changes, while copied numbers
 * stay as they are until the same method runs again. Nothing here tells a screen to redraw, so new
 * values appear with its next render.
 */
#include "ui/navigation/UIState.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "ui/navigation/state/BattlePreparationData.h"
#include "ui/navigation/state/DroneShopData.h"
#include "ui/navigation/state/LevelUpData.h"
#include "ui/navigation/state/LoadingData.h"
#include "ui/navigation/state/MessagePopupData.h"
#include "ui/navigation/state/MissionInfoData.h"
#include "ui/navigation/state/PassRuleData.h"
#include "ui/navigation/state/PiggyBankData.h"
#include "ui/navigation/state/PopupConfirmReceiveGiftData.h"
#include "ui/navigation/state/PopupConvertModuleData.h"
#include "ui/navigation/state/PopupDailyRewardsData.h"
#include "ui/navigation/state/PopupEquippedData.h"
#include "ui/navigation/state/PopupExchangeModuleData.h"
#include "ui/navigation/state/PopupExchangeTechData.h"
#include "ui/navigation/state/PopupFeatQuestData.h"
#include "ui/navigation/state/PopupGachaInfoData.h"
#include "ui/navigation/state/PopupIncreasePowerData.h"
#include "ui/navigation/state/PopupInfoData.h"
#include "ui/navigation/state/PopupLegacyCollectionData.h"
#include "ui/navigation/state/PopupNotEnoughModuleData.h"
#include "ui/navigation/state/PopupPiggyBankData.h"
#include "ui/navigation/state/PopupPromotionPacksData.h"
#include "ui/navigation/state/PopupReceiveWeaponData.h"
#include "ui/navigation/state/PopupRewardReceivedData.h"
#include "ui/navigation/state/PopupTechInfoData.h"
#include "ui/navigation/state/PopupUnlockGunData.h"
#include "ui/navigation/state/PromoteSystemShopData.h"
#include "ui/navigation/state/PurchasePassData.h"
#include "ui/navigation/state/TechInventoryData.h"
#include "ui/navigation/state/WeaponShopData.h"
#include "ui/navigation/state/WeaponSkinData.h"
#include "ui/navigation/state/WorldMapData.h"

namespace QProject {

// The one list of records, on which both the constructor and Clone rely. A record added to the
// class but not here would stay null after construction, and Clone would not give the copy its
// own. The callback gets the pointer itself by reference, so that it can put another record in its
// place.
template <class Use>
void UIState::ForEachRecord(UIState& state, Use use) {
    use(state.LoadingData);
    use(state.WeaponShopData);
    use(state.WMViewData);
    use(state.BattlePreparationData);
    use(state.PopupEquippedData);
    use(state.PopupInfoData);
    use(state.PopupUnlockGunData);
    use(state.PopupFeatQuestData);
    use(state.MessagePopupData);
    use(state.WeaponSkinData);
    use(state.DroneShopData);
    use(state.PopupDailyRewardsData);
    use(state.PopupConfirmReceiveGiftData);
    use(state.PopupBiggyBankData);
    use(state.LevelData);
    use(state.MissionInfoData);
    use(state.piggyBankData);
    use(state.promoteSystemShopData);
    use(state.popupExchangeModuleData);
    use(state.popupNotEnoughModuleData);
    use(state.popupConvertModuleData);
    use(state.popupExchangeTechData);
    use(state.techInventoryViewData);
    use(state.popupTechInfoData);
    use(state.popupGachaInfoData);
    use(state.popupRewardRecieveData);
    use(state.popupLegacyCollection);
    use(state.popupPromotionPacksData);
    use(state.purchasePassViewData);
    use(state.passRuleData);
    use(state.PopupReceiveWeaponData);
    use(state.PopupIncreasePowerData);
}

UIState::UIState() {
    // Making a record needs its full type, which is why the header of each record is included
    // above.
    ForEachRecord(*this, []<class Record>(Shared<Record>& record) { record = Shared<Record>::make(); });
}

Shared<UIState> UIState::Clone() const {
    // This copies the pointers, so for a moment both states lead to the same records. The loop
    // then replaces each with a copy; without it, an update of one state would show in the other.
    const Shared<UIState> clone = Shared<UIState>::make(*this);
    ForEachRecord(*clone, []<class Record>(Shared<Record>& record) {
        // A null pointer stays null. The copy goes one level deep: an address inside a record,
        // such as equipedItems, still leads to the same map of the player.
        if (record) record = Shared<Record>::make(*record);
    });
    return clone;
}

// --- From the player's data -------------------------------------------------------------------------------

void UIState::Init() {
    // Runs with the default arguments, so a gun already selected stays selected and the challenge
    // mode intro is switched off.
    UpdateWeaponShopData();
    UpdateBattlePreparationData();
    UpdateLevelData();
}

void UIState::UpdateWeaponShopData(int selectWp, bool showChallengeModeIntro) {
    UserData& player = User();
    // Inside the class the member WeaponShopData hides the type of that name, hence the namespace
    // in front.
    QProject::WeaponShopData& shop = *WeaponShopData;
    const Shared<ConfigWeapon> guns = ConfigManager::instance().configItem();
    shop.ItemConfigs = guns->GetAllConfig();
    // The record takes addresses here, so the shop sees later changes without another update. The
    // player's data must outlive their use.
    shop.Inventory = &player.Inventory();
    shop.AmmoInventory = &player.AmmoInventory();
    shop.EquippedItems = &player.EquipedItems();
    shop.GunSkinData = &player.GunSkinData();
    constexpr int kKeepSelection = -1;
    constexpr int kFirstSlot = 0;
    // With 7 passed, the selection becomes 7. With -1 passed and 7 selected, it stays 7. With -1
    // passed and 0 selected, 0 counts as no choice and the gun in slot 0 is taken. Passing 0
    // stores 0, so the next call with -1 also goes to slot 0.
    if (selectWp != kKeepSelection) {
        shop.SelectedWpId = selectWp;
    } else if (shop.SelectedWpId == 0) {
        shop.SelectedWpId = player.EquipedItems().get(kFirstSlot);
    }
    // Written on every call, so a refresh that leaves the argument out also clears an intro
    // requested earlier.
    shop.WillShowChallengeModeIntro = showChallengeModeIntro;
}

void UIState::UpdateWeaponShopShowChallengeMode(bool show) {
    WeaponShopData->WillShowChallengeModeIntro = show;
}

void UIState::UpdateWorldMapViewData() {
    UserData& player = User();
    WMViewData->dicMission = player.DicMission();
    WMViewData->level = player.level;
    WMViewData->newUserVersion = player.newUserVersion;
}

void UIState::UpdateBattlePreparationData() {
    UserData& player = User();
    // Armor and equipped items are linked by address and stay current. The current armor and the
    // drone are copied numbers, so a change of either needs another update.
    BattlePreparationData->armor = &player.armor;
    BattlePreparationData->curArmor = player.curArmor;
    BattlePreparationData->equippedDrone = player.equippedDrone;
    BattlePreparationData->equipedItems = &player.EquipedItems();
}

void UIState::UpdatePopupEquipment(int itemIdChangeTo) {
    const Shared<ConfigWeapon> guns = ConfigManager::instance().configItem();
    // The loop appends, so without this a second opening would list the earlier guns again before
    // the present ones.
    PopupEquippedData->ItemConfigs.clear();
    for (const auto& [slot, item] : User().EquipedItems()) {
        PopupEquippedData->ItemConfigs.add(guns->GetConfigByID(item));
    }
    PopupEquippedData->ItemIdToChange = itemIdChangeTo;
}

void UIState::UpdateMissionInfoData(MissionType type, int markid) {
    MissionInfoData->MissionType = type;
    MissionInfoData->IdMark = markid;
    MissionInfoData->equipedItems = &User().EquipedItems();
}

void UIState::UpdateLevelData() {
    LevelData->PlayerLevel = User().level;
}

// --- From whoever opens the screen ------------------------------------------------------------------------

void UIState::UpdatePromoteSystemShopData(int curTab) {
    // The cast does not check the number; the caller has to pass one of the values of Tab.
    promoteSystemShopData->curTab = PromoteSystemShopData::Tab(curTab);
}

// Assigning a braced list replaces the record as a whole. The values go in by position, so their
// order has to follow the record's fields.
void UIState::UpdatePopupExchangeModuleData(int itemid, int amount) {
    *popupExchangeModuleData = {itemid, amount};
}

void UIState::UpdatePopupNotEnoughModuleData(int itemid, int moreFragment) {
    *popupNotEnoughModuleData = {itemid, moreFragment};
}

// Sets a single field and leaves anything else in the record as it was.
void UIState::UpdatePopupConvertModuleData(int itemid) {
    popupConvertModuleData->itemId = itemid;
}

// All three are plain ints, so swapping two of them would still compile.
void UIState::UpdatePopupExchangeTechData(int techid, int techrare, int techlevel) {
    *popupExchangeTechData = {techid, techrare, techlevel};
}

void UIState::UpdatePopupTechInfoData(int techid, int techrare) {
    *popupTechInfoData = {techid, techrare};
}

void UIState::UpdateTechInventoryViewData(int gunid, int gunlevel, int techslot, int techselectedid) {
    techInventoryViewData->gunId = gunid;
    techInventoryViewData->gunLevel = gunlevel;
    techInventoryViewData->techSlot = techslot;
    techInventoryViewData->techSelectedId = techselectedid;
}

void UIState::UpdatePopupGachaInfoData(std::string boxname) {
    popupGachaInfoData->boxname = std::move(boxname);
}

// The callback stays in the record until the next call replaces it, and what it has captured stays
// with it. A clone gets its own copy of the callback.
void UIState::UpdatePurchasePassViewData(EventID eventid, std::function<void()> buyPass_SuccessAction) {
    *purchasePassViewData = {eventid, std::move(buyPass_SuccessAction)};
}

void UIState::UpdatePassRuleData(int eventId) {
    passRuleData->eventId = eventId;
}

void UIState::UpdatePopupLegacyCollection(std::string title, List<int> skinids) {
    *popupLegacyCollection = {std::move(title), std::move(skinids)};
}

void UIState::UpdatePopupFeatQuest(const Vector3& pos, std::int16_t featid) {
    *PopupFeatQuestData = {pos, featid};
}

// The action is replaced even when an empty one is passed, so the action of an earlier popup
// cannot run from this one.
void UIState::UpdatePopupInfoData(int popupType, std::string title, std::function<void()> okAction) {
    *PopupInfoData = {QProject::PopupInfoData::EPopupInfo(popupType), std::move(title), std::move(okAction)};
}

// The record holds the title before the gun, the reverse of the parameters.
void UIState::UpdatePopupUnlockGunData(int gunid, std::string title) {
    *PopupUnlockGunData = {std::move(title), gunid};
}

void UIState::UpdateWeaponSkinData(std::string picname, int skinid) {
    *WeaponSkinData = {std::move(picname), skinid};
}

// Fills piggyBankData only; PopupBiggyBankData is a separate record.
void UIState::UpdatePiggyBankData(Handle<SceneObject> btnOnWM) {
    piggyBankData->btnOnWM = btnOnWM;
}

void UIState::UpdateIncreasePowerData(std::string message, double powerPlayer, double powerRequire) {
    *PopupIncreasePowerData = {std::move(message), powerPlayer, powerRequire};
}

}  // namespace QProject
