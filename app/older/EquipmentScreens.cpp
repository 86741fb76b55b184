/*
 * Lists the older equipment screens and gives them something to show, since the data they need may
 * no longer exist in the game. An entry knows how to open its screen: data that the screen reads
 * at its start goes into the tables, the user's data or the UI state first, and what must be set
 * on the screen itself is filled in once it is there. layered() builds entries for screens that
 * live in the view layers, while olderPanel() takes a path and a function for the rest. What these
 * functions write to tables and user data isn't taken back on closing, so a later screen can meet
 * it.
 */
#include "app/older/OlderScreens.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/progression/ConfigMedal.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/weapons/ConfigPromoteWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GUNID.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "meta/events/EventStatics.h"
#include "meta/older/equipment/PromoteSystemShopView.h"
#include "meta/older/equipment/collection/LegacyCollection.h"
#include "meta/older/equipment/modules/ModuleCells.h"
#include "meta/older/equipment/modules/ModuleScreens.h"
#include "meta/older/equipment/shop/ControlBaseShop.h"
#include "meta/older/equipment/shop/ControlItemShopUpgradeEffect.h"
#include "meta/older/equipment/shop/ShopWidgets.h"
#include "meta/older/equipment/skins/ControlDroneSkin.h"
#include "meta/older/equipment/skins/ControlItemSkin.h"
#include "meta/older/equipment/skins/GuiHandSkinInfo.h"
#include "meta/older/equipment/skins/ItemDetails.h"
#include "meta/older/equipment/skins/PopupItemInfo.h"
#include "meta/older/equipment/techs/TechInventoryView.h"
#include "meta/skins/MedalSystemHelper.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

namespace {

/// One that lies in a layer of the game's screens. `fill` runs once it is shown, on what players don't have.
template <class Screen>
OlderScreen layered(const std::string& name, ViewLayerType layer, std::function<void()> prepare,
                    std::function<void(Screen&)> fill = {}) {
    // open and close are separate copies, so they share the view through this pointer: what open
    // stores, close finds.
    const auto opened = std::make_shared<Handle<Wrenkit::UI::View>>();
    const auto open = [=] {
        constexpr float kAfterItsStart = 0.1f;
        // Comes before the push, so that the data is in place when the screen starts.
        if (prepare) prepare();
        *opened =
            Wrenkit::UI::ViewManager::GetInstance()->PushView("Prefab/UI/Older/Equipment/" + name, layer);
        const Handle<SceneObject> object = (*opened)->object();
        // The fill waits 0.1 past the push, so that the screen's own start doesn't write over it.
        // Screen must then be found on the pushed object or below it; without a fill it is never
        // looked up, which is why plain View will do for such entries.
        if (fill)
            callAfter(Handle<Object>(object), kAfterItsStart,
                      [=] { fill(*object->template componentBelow<Screen>()); });
        return object;
    };
    const auto close = [=] {
        // Closing a screen that was never opened does nothing.
        if (*opened) Wrenkit::UI::ViewManager::GetInstance()->RemoveView(**opened, layer);
    };
    return {name, open, close};
}

Shared<UIState> state() {
    return GUIManager::UIState();
}

// --- Skins ------------------------------------------------------------------------------------------------

void showGunSkins(ControlItemSkin& skins) {
    constexpr int kForSale = 2;
    skins.SetItemConfig(Tables().configItem()->GetConfigByID(GUNID::AK47));
    skins.SetTargetShopIndex(kForSale);
}

/// The first drone has one more look for as long as the program runs.
void showDroneSkins(ControlDroneSkin& skins) {
    constexpr int kTextName = 924204, kTextHint = 924205;
    const auto table = Tables().configDroneSkin();
    // The table of drones must not be empty, as its first entry is used without a check.
    const std::string drone = Tables().configDrone()->GetAllConfig().first()->picName;
    // Adds the record when the drone has no skins yet, so opening the screen again doesn't add a
    // second one.
    if (table->GetSkinRecords(drone).empty()) {
        const auto skin = Shared<DroneSkinRecord>::make();
        skin->picName = drone;
        skin->index = 1;
        skin->nameID = kTextName;
        skin->hintID = kTextHint;
        table->records.add(skin);
    }
    skins.SetItemConfig(Tables().configDrone()->GetAllConfig().first());
}

/// The game has none.
void makeGlove() {
    constexpr int kTextName = 924201, kTextHint = 924202;
    const auto table = Tables().configHandSkin();
    // Three screens call this, and whichever opens first adds the glove. The later ones find the
    // table filled and leave it alone.
    if (!table->records.empty()) return;
    const auto glove = Shared<HandSkinRecord>::make();
    // The same number that the "Glove" entry below passes to ShowGloveDetail().
    glove->handID = 1;
    glove->picName = EventStatics::eventGlove;
    glove->nameID = kTextName;
    glove->hintID = kTextHint;
    glove->headShotRate = 5;
    glove->detailID = "FFB21F:924203:HR";
    table->records.add(glove);
}

void showGloveInfo(GuiHandSkinInfo& info) {
    makeGlove();
    info.Show(true);
}

/// No box has texts of its own any more.
void showBox(PopupItemInfo& info) {
    // The order matters: ShowBoxDetail() opens the box's page, and the texts written after it are
    // the ones that stay.
    info.ShowBoxDetail(1, true);
    info.boxInfo->ShowBoxInfo("Field box", "Modules for three guns, and a tech now and then.",
                              GUIManager::Instance()->AtlasRGBA, "box_module_2");
}

// These entries share one prefab and differ in name and in the page that show picks, so "Skin"
// becomes the screen "ItemInfoSkin".
OlderScreen itemInfo(const std::string& what, std::function<void(PopupItemInfo&)> show) {
    return olderPanel<PopupItemInfo>("ItemInfo" + what, "Equipment/ItemInfo", std::move(show));
}

// --- The older weapon shop --------------------------------------------------------------------------------

void showGunShop(ControlShop& shop) {
    constexpr int kStars = 2, kSmg = 4, kPistol = 2;
    SceneObject& screen = shop.object();
    // Parts are looked for among inactive objects too, since a page of the shop may be switched
    // off at this time.
    screen.componentBelow<ControlWeaponStarLevel>(Include::Inactive)->SetWeapon(GUNID::AK47, kStars, 0);
    screen.componentBelow<UnlockItemUIInfo>(Include::Inactive)->SetInfoGun(kSmg);
    for (const auto& place : screen.componentsBelow<ControlItemEquiped>(Include::Inactive)) {
        place->Refresh();
        // Set after Refresh(), which could otherwise replace it. The inner assignment stores the
        // chosen item and passes it on to the picture: the pistol for place 0, the other gun
        // elsewhere.
        place->SetPic(place->curItemID = place->indexEquip == 0 ? kPistol : kSmg);
        place->curIDNeedEquip = GUNID::AK47;
    }
    // Lowered by 7 before use, so the bars get 33, 26, 19 and so on. Five bars stay above zero.
    int value = 40;
    for (const auto& bar : screen.componentsBelow<CtrProgressItemShop>(Include::Inactive))
        bar->SetValue(value -= 7, 6, 20, 2, 5, 10);
    const auto effect = screen.componentBelow<ControlItemShopUpgradeEffect>(Include::Inactive);
    // Started a little later, so that the screen is up before the effect plays.
    callAfter(effect, 0.1f, [effect] { effect->StartEffectUpgradeGun(GUNID::AK47); });
}

// --- Medals -----------------------------------------------------------------------------------------------

void makeFeats() {
    MedalSystemHelper& medals = MedalSystemHelper::Instance();
    for (const Shared<FeatRecord>& feat : Tables().configFeats()->records)
        medals.SetFeatProgress(feat->id, feat->counter * (feat->id % 4) / 4);
    // The loop leaves no feat complete, so the first is completed by hand. This has to follow the
    // loop, which sets it to a quarter.
    medals.SetFeatProgress(1, Tables().configFeats()->GetFeat(1)->counter);
    medals.SetFeatStatus(1, FeatSaveData::Done);
}

void chooseFeat() {
    // Feat 1 is the one opened below, and it is complete by then.
    makeFeats();
    state()->UpdatePopupFeatQuest({}, 1);
}

// --- Techs and modules ------------------------------------------------------------------------------------

void showTechs(TechInventoryView& inventory) {
    // The numbers in the inner lists run from 11 to 19 without a repeat, and the lists hold one to
    // three of them, so rows of different lengths can be seen.
    inventory.ShowTechs({{1, 3, 4, {11, 12}},
                         {2, 2, 2, {13}},
                         {3, 1, 1, {14, 15, 16}},
                         {4, 5, 7, {17}},
                         {2, 4, 3, {18, 19}}});
}

// Makes up a stock between 0 and 59 from the gun's number: gun 9 gives 63 % 60 = 3. The same gun
// gets the same count each time, so the inventory and the convert popup agree.
int modulesOf(int gun) {
    constexpr int kMost = 60;
    return gun * 7 % kMost;
}

void showModules(ModuleInventoryView& inventory) {
    inventory.ShowModules(Tables().configModuleResources()->records, modulesOf);
}

void offerModules(PromoteSystemShopView& shop) {
    shop._moduleShopCtrl->ShowModules(Tables().configModuleResources()->records);
}

void giveModules(PopupConvertModule& popup) {
    // The amount starts at the whole stock. UpdateAmount() comes last because it shows what is set
    // here.
    popup._amount = popup._onwned = modulesOf(GUNID::AK47);
    popup.UpdateAmount();
}

// The three tabs use one prefab; the tab is chosen through the UI state before the push. The
// modules are offered whichever tab is opened.
OlderScreen promoteShop(const std::string& what, PromoteSystemShopData::Tab tab) {
    OlderScreen screen = layered<PromoteSystemShopView>(
        "PromoteShop", ViewLayerType::Main, [tab] { state()->UpdatePromoteSystemShopData(int(tab)); },
        offerModules);
    // Added after layered() has built the path from the plain name. Passed in earlier, it would
    // ask for a prefab called "PromoteShopModules".
    screen.name += what;
    return screen;
}

// --- The legacy collection --------------------------------------------------------------------------------

void showCollection(LegacyCollectionView& collection) {
    const char* const kTabs[][2] = {
        {"medal_rage", "Berserk"}, {"medal_cash", "Scavenger"}, {"medal_fire", "Marksman"}};
    const Handle<SpriteAtlas> atlas = GUIManager::Instance()->AtlasRGBA;
    // The copies must exist before the loop, which goes by the size of the list.
    ShowCopies(collection.tabs, int(std::size(kTabs)));
    for (int i = 0; i < collection.tabs.size(); ++i)
        collection.tabs[i]->Init(i, atlas, kTabs[i][0], kTabs[i][1]);
    collection.tabs.first()->SetActive(true);
    constexpr int kQuests = 4, kSkins = 7;
    // Replaces the user's list, so that quest 1 shows as claimed already.
    User().claimLegacyCollectionQuestRewards = {1};
    ShowCopies(collection.quests, kQuests);
    // The quests get 3, 6, 9 and 12 beside the 7 skins, so two numbers lie below it and two above.
    for (int i = 0; i < kQuests; ++i) collection.quests[i]->SetData(i + 1, 3 * (i + 1), kSkins, 1, 10);
}

}  // namespace

OlderScreenList olderEquipmentScreens() {
    constexpr auto Main = ViewLayerType::Main, Topmost = ViewLayerType::Topmost;
    using Tab = PromoteSystemShopData::Tab;
    // In layered() entries the name is also the last part of the prefab's path, so the two must be
    // renamed together; olderPanel() and itemInfo() are given their path apart from it. An empty
    // {} stands where nothing has to be prepared before the push.
    return {
        olderPanel<ControlItemSkin>("GunSkins", "Equipment/GunSkins", showGunSkins),
        olderPanel<ControlDroneSkin>("DroneSkins", "Equipment/DroneSkins", showDroneSkins),
        itemInfo("Skin", [](PopupItemInfo& info) { info.ShowSkinDetail(GUNID::AK47, 1); }),
        itemInfo("Token", [](PopupItemInfo& info) { info.ShowPopupNewGunToken(GUNID::AK47, 0); }),
        itemInfo("Glove", [](PopupItemInfo& info) { makeGlove(), info.ShowGloveDetail(1); }),
        itemInfo("Box", showBox),
        itemInfo("List", [](PopupItemInfo& info) { info.ShowSkinCollection(1); }),
        olderPanel<GuiHandSkinInfo>("GloveInfo", "Equipment/GloveInfo", showGloveInfo),
        layered<View>("Gloves", Main, makeGlove),
        olderPanel<ControlShop>("GunShop", "Equipment/GunShop", showGunShop),
        layered<View>("Medals", Main, makeFeats),
        layered<View>("FeatQuest", Topmost, chooseFeat),
        layered<TechInventoryView>(
            "TechInventory", Main, [] { state()->UpdateTechInventoryViewData(GUNID::AK47, 8, 1, 0); },
            showTechs),
        layered<View>("TechInfo", Topmost, [] { state()->UpdatePopupTechInfoData(1, 3); }),
        layered<View>("ExchangeTech", Topmost, [] { state()->UpdatePopupExchangeTechData(2, 2, 1); }),
        layered<View>("ExchangeModule", Topmost,
                      [] { state()->UpdatePopupExchangeModuleData(GUNID::AK47, 12); }),
        layered<ModuleInventoryView>("ModuleInventory", Main, {}, showModules),
        layered<PopupConvertModule>(
            "ConvertModule", Topmost, [] { state()->UpdatePopupConvertModuleData(GUNID::AK47); },
            giveModules),
        layered<View>("MissingModules", Topmost,
                      [] { state()->UpdatePopupNotEnoughModuleData(GUNID::AK47, 12); }),
        promoteShop("Modules", Tab::MODULE_SHOP),
        promoteShop("Boxes", Tab::MODULE_BOX),
        promoteShop("Techs", Tab::TECH_SHOP),
        layered<LegacyCollectionView>("LegacyCollection", Main, {}, showCollection),
        layered<View>("LegacyOffer", Topmost,
                      [] {
                          state()->UpdatePopupLegacyCollection("FOUNDERS' ARMOURY", {1, 2, 3});
                      }),
    };
}

}  // namespace QProject
