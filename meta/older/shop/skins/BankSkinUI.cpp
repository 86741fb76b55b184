/*
 * Builds the skin shop from a strip of guns and, for the chosen one, a group of skin cards. Init
 * fills the strip once and chooses its first gun; later calls only refresh. ChangeGunSelect moves
 * the mark and swaps the groups, which ShowCards makes at the first visit and keeps in
 * groupskinbygun by the gun's name.
 */
#include "meta/older/shop/skins/BankSkinUI.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "meta/older/shop/skins/BankSkinItem.h"
#include "meta/older/shop/skins/BankSkinSellPack.h"

namespace QProject {

void BankSkinUI::Init() {
    constexpr int kFirstLevel = 1, kLastLevel = 30;
    if (isinit) return Refresh();
    isinit = true;
    for (const Shared<ItemConfig>& gun : Tables().configItem()->GetAllConfig()) {
        // Levels 1 and 30 are both still in.
        if (gun->levelUnlock < kFirstLevel || gun->levelUnlock > kLastLevel) continue;
        if (SoldSkins(gun->picName).empty()) continue;
        world().copy(guntemplate->object(), listgun)->component<BankSkinItem>()->Init(gun->picName, this);
    }
    if (listgun->childCount() > 0) ChangeGunSelect(listgun->child(0)->component<BankSkinItem>());
}

/// What is to be had now, but not for gold, isn't sold here.
List<Shared<SkinForSaleRecord>> BankSkinUI::SoldSkins(const std::string& gun) {
    List<Shared<SkinForSaleRecord>> skins = Tables().configSkinForSale()->GetRecordsByPicName(gun);
    // Only skins that are Available can drop out: one with a price of 0 goes, but one already
    // owned stays whatever its price.
    skins.removeWhere([](const Shared<SkinForSaleRecord>& skin) {
        const bool isForGold = skin->pricetype == int(PriceType::PriceTypePay) && skin->SaleOffPrice() > 0;
        return skin->SellStatus() == GunSkinSaleStatus::Available && !isForGold;
    });
    return skins;
}

void BankSkinUI::Refresh() {
    RefreshListGun();
    // The groups of the other guns are hidden, not destroyed, and are shown again without a
    // rebuild, so their cards must be refreshed too.
    for (const auto& card : container->componentsBelow<BankSkinSellPack>(Include::Inactive)) card->Refresh();
    FocusCurGunSelect();
}

void BankSkinUI::RefreshListGun() {
    for (const auto& gun : listgun->componentsBelow<BankSkinItem>()) gun->Refresh();
}

void BankSkinUI::FocusCurGunSelect() {
    if (!curgunselect) return;
    // Counts from 1: of 10 guns the first scrolls to 0.1 and the last to 1.
    const float place = float(curgunselect->object().siblingIndex() + 1);
    scrolllistgun->setHorizontalPosition(place / float(listgun->childCount()));
}

void BankSkinUI::ChangeGunSelect(const Handle<BankSkinItem>& item) {
    if (curgunselect) {
        // Has to come before curgunselect changes, as the old gun's name finds the group to hide.
        // ShowCards made that group when the gun was chosen.
        curgunselect->SetSeclect(false);
        groupskinbygun.get(curgunselect->PicName())->setActive(false);
    }
    curgunselect = item;
    item->SetSeclect(true);
    ShowCards();
    scrollviewlistskin->setHorizontalPosition(0);
}

void BankSkinUI::ShowCards() {
    const std::string& gun = curgunselect->PicName();
    if (const Handle<SceneObject> group = groupskinbygun.get(gun)) return group->setActive(true);
    const Handle<SceneObject> group = world().copy(grouptemplate, container);
    group->setName(gun);
    groupskinbygun.set(gun, group);
    for (const Shared<SkinForSaleRecord>& skin : SoldSkins(gun)) {
        if (skin->SellStatus() == GunSkinSaleStatus::None) continue;
        world().copy(gunskinselltemplate->object(), group)->component<BankSkinSellPack>()->Init(skin);
    }
}

void BankSkinUI::Scroll(float step) {
    constexpr float kWay = 150, kSeconds = 0.1f;
    const Handle<Box> strip = listgun->box();
    // A step starts from where the last one was to end. Otherwise a quick second click would start
    // midway, and two clicks would move the strip by less than 300.
    tweensOf(strip).finish();
    tweenAnchored(strip, {strip->anchoredPosition().x - step * kWay, kSame}, kSeconds);
}

DESCRIBE(BankSkinUI, Component) {
    FIELDS(listgun, scrolllistgun, guntemplate, grouptemplate, gunskinselltemplate, container,
           scrollviewlistskin);
    OPERATIONS(OnLeftClick, OnRightClick);
}

}  // namespace QProject
