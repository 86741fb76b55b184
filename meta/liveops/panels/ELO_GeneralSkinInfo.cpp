/*
 * Explains a gun or a skin from a single name, which PackGun splits into the gun and an optional
 * skin number. Init looks up the rows, hides the panel if one is missing, and otherwise lets
 * ShowGunInfo or ShowSkinInfo fill the name, stat lines and description; icon and owning bonuses
 * are common to both. SkinId is kept for the video button, so Init has to come before a click on
 * it.
 */
#include "meta/liveops/panels/ELO_GeneralSkinInfo.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/PackGun.h"
#include "meta/weapons/skins/OwningBonuses.h"
#include "meta/weapons/skins/SkinPreviewButton.h"
#include "meta/weapons/skins/WeaponSkinStat.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr Color kFaint = {1, 1, 1, 0.25f};

// Takes the id of a string; the title is the same for both questions.
void ExplainEffect(int text) {
    constexpr int kTextNotice = 5178;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(text),
                      QMessageBox::Hide);
}

}  // namespace

void ELO_GeneralSkinInfo::Init(const std::string& gunOrSkin) {
    const PackGun named(gunOrSkin);
    const bool isGun = !named.skin;
    const auto gun = named.GunRow();
    const Shared<WeaponSkinRecord> skin = named.SkinRow();
    // A gun needs its own row, a skin needs both rows. The return below protects the code after
    // it, which uses them without asking again.
    object().setActive(gun && (isGun || skin));
    if (!object().isActiveSelf()) return;
    SkinId = isGun ? gunOrSkin + "_0" : gunOrSkin;
    // The gun is ruled out first, so the skin's row is read only where it was checked above.
    BtnVideo->setActive(!isGun && !skin->videoBundle.empty());
    isGun ? ShowGunInfo(*gun) : ShowSkinInfo(skin);
    GUIManager::LoadSpriteGunOrSkin(Icon, gunOrSkin);
    // A skin with index 0 is passed on as no skin, just like a missing row.
    OwningBonuses::Show(SkinBonusAtt, SkinBonusValue, gun->idItem,
                        skin && skin->index != 0 ? skin : Shared<WeaponSkinRecord>());
}

// A gun is described by its skin 0. The written description is only fetched when that skin has no
// stat lines; otherwise it stays empty and its label is hidden.
void ELO_GeneralSkinInfo::ShowGunInfo(const ItemConfig& gun) {
    const bool hasLines =
        WeaponSkinStat::ShowAll(ListWeaponSkinStat, Tables().configItemSkin()->GetSkinRecord(gun.picName, 0));
    const std::string detail = hasLines ? "" : GunSkinManager::GetSkinDetailUGUI(gun.picName, 0);
    Name->setText(Capitals(gun.idName));
    Des->color = kFaint;
    Des->setText(detail);
    Des->object().setActive(!detail.empty());
}

void ELO_GeneralSkinInfo::ShowSkinInfo(const Shared<WeaponSkinRecord>& skin) {
    WeaponSkinStat::ShowAll(ListWeaponSkinStat, skin);
    const std::string detail = GunSkinManager::GetSkinDetailUGUI(skin->picName, skin->index);
    Name->setText(Capitals(skin->nameID));
    Des->object().moveToBack();
    Des->color = detail.empty() ? kFaint : Color::white();
    Des->setText(detail.empty() ? "<color=#402520>No effect</color>" : detail);
    Des->object().setActive(!detail.empty());
}

void ELO_GeneralSkinInfo::ShowVideo(const std::string& skinId) {
    const PackGun gun(skinId);
    // "AK47_3" plays skin 3 of that gun; a name without a skin number plays nothing.
    if (gun.skin) SkinPreviewButton::Play(gun.picName, *gun.skin);
}

void ELO_GeneralSkinInfo::OnBtnVideoClick() {
    ShowVideo(SkinId);
}
void ELO_GeneralSkinInfo::OnBtnEquipEffectQuestionClick() {
    ExplainEffect(102496);
}
void ELO_GeneralSkinInfo::OnBtnOwnEffectQuestionClick() {
    ExplainEffect(102498);
}

DESCRIBE(ELO_GeneralSkinInfo, Component) {
    FIELDS(Icon, Name, Des, ListWeaponSkinStat, BtnVideo, SkinBonusAtt, SkinBonusValue);
    OPERATIONS(OnBtnVideoClick, OnBtnEquipEffectQuestionClick, OnBtnOwnEffectQuestionClick);
}

}  // namespace QProject
