/*
 * Fills the bubble for one skin of a gun. Both Refresh overloads end in the one that takes a gun
 * id, which looks up gun and skin first and returns before it touches a label when either is
 * missing. It then writes name, picture, bonuses and description in one pass and leaves the stat
 * rows to WeaponSkinStat. The question handlers stand apart from this and put an explaining text
 * into a message box through Explain.
 */
#include "ui/widgets/tooltips/GunSkinToolTip.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/weapons/skins/WeaponSkinStat.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// Numbers of texts.
constexpr int kNoDetail = 5000038;
constexpr int kSkinBonus = 101740;
constexpr int kCashBonus = 102108;
constexpr int kInformation = 5178;
constexpr int kEquipEffect = 102496;
constexpr int kOwnEffect = 102498;

void Explain(int text) {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    QMessageBox::Content content;
    content.type = QMessageType::OKBtnOnly;
    content.title = QUtil::GetString(kInformation);
    content.caption = QUtil::GetString(text);
    content.yes = QMessageBox::Hide;
    content.showCloseBtn = false;
    QMessageBox::Show(std::move(content));
}

}  // namespace

// Turns the picture name into the gun's item id and passes on. An unknown name leaves the bubble
// as it was.
void GunSkinToolTip::Refresh(std::string_view picName, int skinId) {
    const auto gun = ConfigManager::instance().configItem()->GetConfigByName(picName);
    if (gun) Refresh(gun->idItem, skinId);
}

void GunSkinToolTip::Refresh(int gunId, int skinId) {
    const auto gun = ConfigManager::instance().configItem()->GetConfigByID(gunId);
    if (!gun) return;
    const auto skin = ConfigManager::instance().configItemSkin()->GetSkinRecord(gun->picName, skinId);
    if (!skin) return;

    _txtName->setText(toUpper(QUtil::GetString(skin->nameID)));
    // Skin 0 is the gun itself: picture and description come from the gun's record, while name and
    // bonuses still come from the skin record found for 0.
    const bool isPlainGun = skinId == 0;
    if (_imgSkin)
        GUIManager::LoadSpriteGunOrSkin(_imgSkin, isPlainGun ? gun->picName : SkinKey(gun->picName, skinId));
    ShowDamageBonus(gunId, skinId);
    ShowCashBonus(*skin);
    _skinBonusLbl->setText(QUtil::GetString(kSkinBonus));
    const std::string detail =
        isPlainGun ? QUtil::GetString(gun->idDes) : GunSkinManager::GetSkinDetailUGUI(gun->picName, skinId);
    _txtDescription->setText(detail.empty() ? QUtil::GetString(kNoDetail) : detail);
    if (_SkinDesInScroll) start(ScrollToTop());
    WeaponSkinStat::ShowAll(ListWeaponSkinStat, skin);
}

// A flat bonus wins over a share when both are set, since they use the same label. A power of 1500
// reads "+1,500"; without power, a share of 0.05 reads "+5.0%".
void GunSkinToolTip::ShowDamageBonus(int gunId, int skinId) {
    const auto [power, share] = GunSystem::Instance()->GetAllDmgBonus(gunId, skinId);
    // Without a bonus the whole row disappears, so the old text may stay in the label.
    _txtDmgBonus->object().parent()->setActive(power > 0 || share > 0);
    if (power > 0) {
        _txtDmgBonus->setText(format("+{0:#,0}", power));
    } else if (share > 0) {
        _txtDmgBonus->setText(format("+{0:0.0}%", share * 100));
    }
}

// cashBonus is a share, so 0.1 reads "+10.0%". Zero or less hides the row and leaves its labels
// alone.
void GunSkinToolTip::ShowCashBonus(const WeaponSkinRecord& skin) {
    _skinBonusStatLbl->object().parent()->setActive(skin.cashBonus > 0);
    if (skin.cashBonus <= 0) return;
    _skinBonusStatLbl->setText(QUtil::GetString(kCashBonus));
    _skinBonusStatVal->setText(format("+{0:N1}%", skin.cashBonus * 100));
}

/// Once the new text has its size.
Routine GunSkinToolTip::ScrollToTop() {
    co_await nextFrame();
    _txtDescription->box().setAnchoredPosition({});
}

void GunSkinToolTip::OnBtnEquipEffectQuestionClick() {
    Explain(kEquipEffect);
}

void GunSkinToolTip::OnBtnOwnEffectQuestionClick() {
    Explain(kOwnEffect);
}

DESCRIBE(GunSkinToolTip, ToolTipFormat) {
    FIELDS(_txtName, _skinBonusStatLbl, _skinBonusStatVal, _imgSkin, _skinBonusLbl, _txtDmgBonus,
           _txtDescription, _SkinDesInScroll, ListWeaponSkinStat);
    OPERATIONS(OnBtnEquipEffectQuestionClick, OnBtnOwnEffectQuestionClick);
}

}  // namespace QProject
