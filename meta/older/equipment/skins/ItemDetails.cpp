/*
 * Fills the panels that describe a skin, a glove or a gun on loan. The skin and glove panels let
 * their base class draw the details and then pass the item to the set button, if the template has
 * one. The small skin panel also follows its picture's loading, switching between waiting, failed
 * and neither.
 */
#include "meta/older/equipment/skins/ItemDetails.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/older/equipment/skins/SkinImage.h"
#include "meta/weapons/collection/SkillSetButton.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void ItemSkinDetail::SetData(const Shared<IItemConfig>& gun, const Shared<ISkinRecord>& skin, bool viewOnly) {
    ItemSkinDetailCtrl::SetData(gun, skin, viewOnly);
    // A gun without a skin is checked as index 0, its own look.
    if (BtnSkillSet) BtnSkillSet->Check(gun->PicName(), skin ? skin->Index() : 0);
}

void ItemGloveDetail::SetData(const HandSkinRecord& glove) {
    ItemGloveDetailCtrl::SetData(glove);
    if (BtnSkillSet) BtnSkillSet->Check(glove.handID);
}

void PopupGunToken::SetData(const Shared<ItemConfig>& gun, const Shared<ISkinRecord>& skin, int status) {
    constexpr int kTextsOfNew = 8246, kTextsOfSkin = 8244;
    // The hints are pairs of neighbouring texts: 8246 and 8247 for a new gun, 8244 and 8245 for a
    // skin. With another status they stay as they were.
    if (status == IsNew || status == HasSkin) {
        const int first = status == IsNew ? kTextsOfNew : kTextsOfSkin;
        Hint1->setText(QUtil::GetString(first));
        Hint2->setText(QUtil::GetString(first + 1));
    }
    const int index = skin ? skin->Index() : 0;
    Title->setText(QUtil::GetString(skin ? skin->NameID() : gun->idName));
    ShowSkinImage(GunPic, PictureOfSkin(gun->picName, index));
    ShowSkinOverlay(*GunPicEffect, gun->picName, index);
}

void SkinDetailMini::SetData(const Shared<ISkinRecord>& skin, bool /*viewOnly*/) {
    // The handles are copied, so the picture's callbacks don't need this panel's pointer when they
    // run.
    const auto show = [waits = waiting, failure = downloadfailded](bool isWaiting, bool hasFailed) {
        waits->setActive(isWaiting);
        failure->setActive(hasFailed);
    };
    show(false, false);
    if (!skin) return;
    Title->setText(QUtil::GetString(skin->NameID()));
    Detail->setText(TextsOfSkin(*skin).detail);
    // Has to come before the request: a picture that is ready at once would otherwise have its
    // waiting sign switched on after it arrived.
    show(true, false);
    ShowSkinImage(
        GunPic, SkinKey(skin->PicName(), skin->Index()), [show] { show(false, false); },
        [show] { show(false, true); });
}

DESCRIBE(ItemSkinDetail, ItemSkinDetailCtrl) {
    FIELDS(BtnSkillSet);
}
DESCRIBE(ItemGloveDetail, ItemGloveDetailCtrl) {
    FIELDS(BtnSkillSet);
}
DESCRIBE(BoxInfoDetail, BoxInfoDetailCtrl) {}
DESCRIBE(PopupGunToken, Component) {
    FIELDS(Title, GunPic, GunPicEffect, Hint1, Hint2);
}
DESCRIBE(SkinDetailMini, Component) {
    FIELDS(Title, Detail, GunPic, waiting, downloadfailded);
}
DESCRIBE(SkinListDetail, Component) {
    FIELDS(lbTitle, Hint, gunGrid);
}

}  // namespace QProject
