/*
 * Fills the cells that show a reward. Amount cells share one SetItem and vary just in AmountText,
 * while gun and glove cells look up a name and a picture and pass them to ShowSkin. The buff cell
 * works out its level, label and tooltip id in SetItem and keeps them for its getters, so those
 * hold defaults until it has run.
 */
#include "meta/skins/ItemDisplays.h"

#include <algorithm>
#include <string>

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ItemAmountDisplay::SetItem(int itemid, int itemvalue, int amount, const std::string& name,
                                bool bgvisible) {
    ItemDisplayCtrl::SetItem(itemid, itemvalue, amount, name, bgvisible);
    _amount->setText(AmountText(amount));
    if (!name.empty()) _name->setText(name);
}

std::string ItemAmountDisplay::AmountText(int amount) const {
    // An amount of 0 gives "0", without a plus.
    return format(amount > 0 ? "+{0}" : "{0}", QUtil::FormatNumberWithComma(amount));
}
std::string ItemNormalPercentDisplay::AmountText(int amount) const {
    // Here the plus is part of the pattern, unlike in the base: 0 gives "+0%".
    return format("+{0}%", QUtil::FormatNumberWithComma(amount));
}
std::string ItemNormalPerHourDisplay::AmountText(int amount) const {
    return format("+{0}/h", QUtil::FormatNumberWithComma(amount));
}

void ItemNormalDisplay::SetupIcon() {
    ItemDisplayCtrl::SetupIcon();
    _icon->box().setAnchoredPosition({});
}

void ItemNormalDisplay::DisableItemInfo() {
    // SetItem writes these texts but doesn't switch their objects on again, so the cell stays bare
    // until something else does.
    _amount->object().setActive(false);
    _name->object().setActive(false);
}

void ItemFirstLightBuffDisplay::SetItem(int itemid, int itemvalue, int amount, const std::string& name,
                                        bool bgvisible) {
    constexpr int kHighestLevel = 4, kTooltipOfLevel0 = 7;
    ItemDisplayCtrl::SetItem(itemid, itemvalue, amount, name, bgvisible);
    level = amount;
    // Level 3 is written as a number; 4 and above read "MAX".
    label = amount >= kHighestLevel ? format(name_template, "MAX") : format(name_template, amount);
    // Level 0 has tooltip 7 and level 4 has 11. Higher levels also get 11, though the level itself
    // is kept uncapped.
    tooltipId = kTooltipOfLevel0 + std::min(amount, kHighestLevel);
    _name->setText(label);
}

void ItemSkinDisplay::ShowSkin(int nameId, const std::string& picture) {
    constexpr float kStatusScale = 0.2f, kFailureScale = 0.5f;
    _lbName->setText(QUtil::GetString(nameId));
    // Pooled cells are used again, so the atlas of an earlier item is dropped before the new name
    // is set.
    _gunImage->SetAtlas(nullptr);
    _gunImage->SetSpriteName(picture);
    // What ships with the game needs no download.
    if (const Handle<Sprite> shipped = GUIManager::GetSpriteGunShop(picture))
        return _gunImage->setSprite(shipped);
    GUIManager::LoadOrDownloadSkin(
        _gunImage, picture, true, [] {}, {}, kStatusScale, kFailureScale);
}

// The base SetItem isn't called, so bgvisible, the amount and the given name have no effect on
// this cell.
void ItemGunDisplay::SetItem(int itemid, int itemvalue, int, const std::string&, bool) {
    ShowSkin(GunSkinManager::GetNameID(itemid, itemvalue), GunSkinManager::GetSpriteName(itemid, itemvalue));
}

void ItemGloveDisplay::SetItem(int itemid, int, int, const std::string&, bool) {
    // An id without a record leaves the cell's present name and picture.
    if (const auto glove = Tables().configHandSkin()->GetConfigById(itemid))
        ShowSkin(glove->nameID, glove->picName);
}

DESCRIBE(ItemAmountDisplay, ItemDisplayCtrl) {
    FIELDS(_amount, _name);
}
DESCRIBE(ItemNormalDisplay, ItemAmountDisplay) {
    // This id belongs to the cell and not to the item: SetItem doesn't touch it.
    FIELDS(_tooltipId);
}
// The labels are already described by the base.
DESCRIBE(ItemNormalPercentDisplay, ItemAmountDisplay) {}
DESCRIBE(ItemNormalPerHourDisplay, ItemAmountDisplay) {}
DESCRIBE(ItemFirstLightBuffDisplay, ItemDisplayCtrl) {
    FIELDS(_name);
}
DESCRIBE(ItemSkinDisplay, ItemDisplayCtrl) {
    FIELDS(_lbName, _gunImage);
}
DESCRIBE(ItemGunDisplay, ItemSkinDisplay) {}
DESCRIBE(ItemGloveDisplay, ItemSkinDisplay) {}
DESCRIBE(GachaItemDisplay, Component) {}
DESCRIBE(GachaDisplayItemModule, GachaItemDisplay) {}
DESCRIBE(GachaDisplayItemTech, GachaItemDisplay) {}

}  // namespace QProject
