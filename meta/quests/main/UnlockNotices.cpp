/*
 * Fills the notices of what a rank unlocks, in two kinds: one has its pictures fetched through
 * GUIManager, the other names a sprite of its atlas image. The Show methods pass through the Fill
 * of their class, which turns on one of the two icons, turns off the other and rewrites the
 * labels, so a notice can be used again for something else.
 */
#include "meta/quests/main/UnlockNotices.h"

#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// The slot must be iconGun or iconItem, since it is compared with both.
void QuestUnlockItem::Fill(const Handle<Image>& slot, const std::string& info, const std::string& number) {
    iconGun->object().setActive(slot == iconGun);
    iconItem->object().setActive(slot == iconItem);
    // Undoes the half size that ShowpArmor leaves on iconGun.
    slot->object().setLocalScale(Vector3::one());
    lbInfo->setText(info);
    lbNum->setText(number);
}

void QuestUnlockItem::ShowGun(const std::string& picName) {
    Fill(iconGun, "Unlock gun", "");
    GUIManager::GetCDNImage(iconGun, "AtlasGunShop", picName, false);
}

void QuestUnlockItem::ShowBoost(const std::string& icon, int count, const std::string& text) {
    Fill(iconItem, text, format("x {0}", count));
    GUIManager::GetCDNImage(iconItem, "AtlasBase", icon, false);
}

void QuestUnlockItem::ShowpMoney(const std::string& icon, int amount) {
    // An amount is a bare number, such as "50", where a boost reads "x 3".
    Fill(iconItem, "", toText(amount));
    GUIManager::GetCDNImage(iconItem, "AtlasBase", icon, false);
}

void QuestUnlockItem::ShowpArmor() {
    constexpr float kSize = 0.5f;
    Fill(iconGun, "Unlock armor", "");
    GUIManager::GetCDNImage(iconGun, "AtlasBase", "Armor_1", false);
    // Has to follow Fill, which sets the scale back to one.
    iconGun->object().setLocalScale(Vector3::one() * kSize);
}

void UnlockItemControl::Fill(const Handle<AtlasImage>& slot, const std::string& sprite,
                             const std::string& info, const std::string& number, const std::string& times) {
    iconGun->object().setActive(slot == iconGun);
    iconItem->object().setActive(slot == iconItem);
    slot->spriteName = sprite;
    // Comes after the sprite's name, so that the size is that of the new picture.
    slot->fitToPicture();
    if (slot == iconGun) slot->object().setLocalScale(Vector3::one());
    lbInfo->setText(info);
    lbNum->setText(number);
    lbX->setText(times);
}

void UnlockItemControl::ShowBoost(const std::string& icon, int count, const std::string& text) {
    // The "x" has its own label here: a count of 3 gives "3" and "x" separately.
    Fill(iconItem, icon, text, toText(count), "x");
}

void UnlockItemControl::ShowpMoney(const std::string& icon, int amount) {
    Fill(iconItem, icon, "", toText(amount), "");
}

void UnlockItemControl::ShowpArmor() {
    constexpr float kSide = 200;
    Fill(iconGun, "Armor_1", "Unlock armor", "", "");
    // Set after Fill, because fitToPicture would replace the fixed size.
    iconGun->box().setSize({kSide, kSide});
}

DESCRIBE(QuestUnlockItem, Component) {
    FIELDS(iconGun, iconItem, lbNum, lbInfo);
}

DESCRIBE(UnlockItemControl, Component) {
    FIELDS(iconGun, iconItem, lbNum, lbInfo, lbX);
    OPERATIONS(ShowGun, ShowpArmor);
}

}  // namespace QProject
