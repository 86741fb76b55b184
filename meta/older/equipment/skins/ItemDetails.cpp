#include "meta/older/equipment/skins/ItemDetails.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/texts/Capitals.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/equipment/skins/SkinImage.h"
#include "meta/weapons/collection/SkillSetButton.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/widgets/older/QImage.h"

namespace QProject {

// --- Guns -------------------------------------------------------------------------------------------------

void GunInSkin::ShowGun(const Shared<QProject::ItemConfig>& gun, const Shared<ISkinRecord>& skin) {
    ItemConfig = gun;
    SkinRecord = skin;
    SkinIndex = skin ? skin->Index() : 0;
    Title->setText(QUtil::GetString(skin ? skin->NameID() : gun->idName));
    ShowSkinImage(GunPic, PictureOfSkin(gun->picName, SkinIndex));
    ShowSkinOverlay(*GunPicEffect, gun->picName, SkinIndex);
}

/// Places in the shop of the skins that the challenge gives, and of those in starter packs. No such pack is
/// sold any more, so that only the first are to be had.
static bool IsFromChallenge(const ISkinRecord& skin) {
    return skin.IndexInShop() / 100 == 1;
}
static bool IsFromStarterPack(const ISkinRecord& skin) {
    return skin.IndexInShop() / 100 == 2;
}

void ItemSkinDetail::SetData(const Shared<QProject::ItemConfig>& gun, const Shared<ISkinRecord>& skin,
                             bool viewOnly) {
    ShowGun(gun, skin);
    const SkinTexts texts = skin ? TextsOfSkin(*skin) : SkinTexts();
    Hint->setText(texts.hint);
    Detail->setText(texts.detail);
    const SkinData owned = User().GunSkinData().get(gun->picName, SkinData(gun->idItem));
    const bool isComplete = owned.IsEnable(SkinIndex);
    BtnUse->interactable = owned.CurrentIndex != SkinIndex;
    BtnGo->interactable = skin && IsFromChallenge(*skin);
    BtnUse->object().setActive(isComplete && !viewOnly);
    BtnGo->object().setActive(!isComplete && !viewOnly);
    if (BtnSkillSet) BtnSkillSet->Check(gun->picName, SkinIndex);
}

void ItemSkinDetail::BtnUseClick() {
    if (!ItemConfig) return;
    if (SkinData* owned = User().GunSkinData().find(ItemConfig->picName)) owned->CurrentIndex = SkinIndex;
    BtnUse->interactable = false;
}

void ItemSkinDetail::BtnGoClick() {
    if (!SkinRecord) return;
    if (IsFromChallenge(*SkinRecord)) {
        UNBUILT("GuiChallengeEvent.CurrentIndex: it opens on its first page");
        ControlMapHelper::Tell(ControlMapAction::OpenChallenge);
    }
    if (IsFromStarterPack(*SkinRecord)) ControlMapHelper::OpenSale();
}

void PopupGunToken::SetData(const Shared<QProject::ItemConfig>& gun, const Shared<ISkinRecord>& skin,
                            int status) {
    constexpr int kTextsOfNew = 8246, kTextsOfSkin = 8244;
    if (status == IsNew || status == HasSkin) {
        const int first = status == IsNew ? kTextsOfNew : kTextsOfSkin;
        Hint1->setText(QUtil::GetString(first));
        Hint2->setText(QUtil::GetString(first + 1));
    }
    ShowGun(gun, skin);
}

void SkinDetailMini::SetData(const Shared<ISkinRecord>& skin, bool /*viewOnly*/) {
    const auto show = [waits = waiting, failure = downloadfailded](bool isWaiting, bool hasFailed) {
        waits->setActive(isWaiting);
        failure->setActive(hasFailed);
    };
    show(false, false);
    if (!skin) return;
    Title->setText(QUtil::GetString(skin->NameID()));
    Detail->setText(TextsOfSkin(*skin).detail);
    show(true, false);
    ShowSkinImage(
        GunPic, SkinKey(skin->PicName(), skin->Index()), [show] { show(false, false); },
        [show] { show(false, true); });
}

// --- Gloves and boxes -------------------------------------------------------------------------------------

void ItemGloveDetail::SetData(const HandSkinRecord& glove) {
    const auto show = [waits = goWaiting, warning = lbWarning](bool isWaiting, bool hasFailed) {
        waits->setActive(isWaiting);
        warning->setActive(hasFailed);
    };
    glovename->setText(QUtil::GetString(glove.nameID));
    Hint->setText(QUtil::GetString(glove.hintID));
    Detail->setText(glove.GetDetailString());
    show(true, false);
    ShowSkinImage(
        pic, glove.picName, [show] { show(false, false); }, [show] { show(false, true); });
    if (BtnSkillSet) BtnSkillSet->Check(glove.handID);
}

void BoxInfoDetail::ShowBoxInfo(const std::string& name, const std::string& description,
                                const Handle<SpriteAtlas>& atlas, const std::string& spriteName) {
    object().setActive(true);
    lbname->setText(toUpper(name));
    lbdes->setText(description);
    icon->atlas = atlas;
    icon->spriteName = spriteName;
}

DESCRIBE(GunInSkin, Component) {
    FIELDS(Title, GunPic, GunPicEffect);
}
DESCRIBE(ItemSkinDetail, GunInSkin) {
    FIELDS(Hint, Detail, BtnUse, BtnGo, BtnSkillSet);
    OPERATIONS(BtnCloseClick, BtnUseClick, BtnGoClick);
}
DESCRIBE(PopupGunToken, GunInSkin) {
    FIELDS(Hint1, Hint2);
}
DESCRIBE(SkinDetailMini, Component) {
    FIELDS(Title, Detail, GunPic, waiting, downloadfailded);
}
DESCRIBE(ItemGloveDetail, Component) {
    FIELDS(glovename, Detail, Hint, lbWarning, goWaiting, pic, BtnSkillSet);
    OPERATIONS(Hide);
}
DESCRIBE(BoxInfoDetail, Component) {
    FIELDS(lbname, lbdes, icon);
    OPERATIONS(Hide);
}
DESCRIBE(SkinListDetail, Component) {
    FIELDS(lbTitle, Hint, gunGrid);
}

}  // namespace QProject
