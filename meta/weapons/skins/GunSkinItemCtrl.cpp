/*
 * Shows one look of a gun in a reusable list cell: its name, picture, ownership marks and
 * notification dots. Both Init() variants end in Fill(), which resets the cell and loads the
 * picture at once if it is at hand; otherwise late() loads it after the cell has stayed on screen
 * for a while, or Refresh() does when the cell is selected. Refresh() also brings marks and dots
 * up to date. A click marks the look as seen, then reports it to the list and to WeaponSkinView.
 */
#include "meta/weapons/skins/GunSkinItemCtrl.h"

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/inventory/UIActionEvents.h"
#include "meta/weapons/SeenGuns.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "net/bundles/DownloadManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

void GunSkinItemCtrl::created() {
    _itemBtn->clicked.add(this, &GunSkinItemCtrl::OnClick);
}

// --- What it shows ----------------------------------------------------------------------------------------

bool GunSkinItemCtrl::Init(const Shared<WeaponSkinRecord>& skin, int index, const Marker& left,
                           const Marker& right) {
    const bool isShown =
        skin && QSystem::instance()->skins.ShowInGunShop(SkinKey(skin->picName, skin->index));
    object().setActive(isShown);
    if (isShown) Fill(skin->picName, skin->index, skin->nameID, index, left, right);
    return isShown;
}

void GunSkinItemCtrl::Init(const Shared<ItemConfig>& gun, int index, const Marker& left,
                           const Marker& right) {
    object().setActive(true);
    Fill(gun->picName, 0, gun->idName, index, left, right);
}

void GunSkinItemCtrl::Fill(const std::string& gun, int skin, int name, int index, const Marker& left,
                           const Marker& right) {
    _index = index, _left = left, _right = right;
    _gunPicName = gun, _skinId = skin, _nameId = name;
    _gunSkinPicName = skin == 0 ? gun : SkinKey(gun, skin);
    object().setName(_gunSkinPicName);
    // Cells are reused, so what the last skin left behind is reset: mark, picture, load flag and
    // time. Otherwise an old picture could stand under a new name.
    SetShown(_selected, false);
    _skinPic->setEnabled(false);
    _isLoadImage = false;
    _timeOnScreen = 0;
    // A picture in memory or in the cache needs no download, so it doesn't have to wait.
    const bool isHere =
        GUIManager::GetSpriteGunShop(_gunSkinPicName) || DownloadManager::IsBundleCached(_gunSkinPicName);
    if (isHere) LoadImg();
    UpdateStatus();
}

void GunSkinItemCtrl::Refresh(int selectedIndex) {
    const bool isSelected = _index == selectedIndex;
    SetShown(_selected, isSelected);
    if (isSelected && !_isLoadImage) LoadImg();
    UpdateStatus();
    UpdateDots();
}

void GunSkinItemCtrl::UpdateStatus() {
    QSystem& system = *QSystem::instance();
    _skinName->setText(QUtil::GetString(_nameId));
    const SkinData* skins = system.userData.GunSkinData().find(_gunPicName);
    const bool isWorn = skins && skins->CurrentIndex == _skinId;
    bool isHeld = system.skins.isOwnedGunSkin(_gunPicName, _skinId);
    // The plain look is held when the gun is. Without a config row for the gun its skin data
    // decides, and without that too it counts as not held.
    if (_skinId == 0) {
        const auto gun = ConfigManager::instance().configItem()->GetConfigByName(_gunPicName);
        isHeld = gun ? system.guns.CheckHaveGun(gun->idItem) : skins && skins->IsEnable(0);
    }
    // Worn and held, the plain gun shows equipped alone, a skin both equipped and owned. Worn but
    // not held, the plain gun shows just the lock, a skin the lock and equipped.
    SetShown(_lock, !isHeld);
    SetShown(_equipped, isWorn && (isHeld || _skinId != 0));
    SetShown(_owned, isHeld && (!isWorn || _skinId != 0));
}

void GunSkinItemCtrl::UpdateDots() {
    const auto gun = ConfigManager::instance().configItem()->GetConfigByName(_gunPicName);
    const auto watchNew = [this](NotificationDot& dot, bool isSecondary) {
        auto& news = dot.AddNotiContext<GunAcquiredVisitNotifier>();
        // The same key under which ShowSkinAsNews() files a new skin; with another one the dot
        // would miss it.
        news.Id = _gunSkinPicName;
        news.Secondary = isSecondary;
    };
    if (notiDot) {
        // Refresh() comes here repeatedly, so the list is emptied first, or the notifiers would
        // pile up.
        notiDot->Notifiers.clear();
        if (gun) notiDot->AddNotiContext<FreeSkinNotifier>().Init(*gun, _skinId);
        watchNew(*notiDot, false);
    }
    if (blueNoti) {
        blueNoti->Notifiers.clear();
        watchNew(*blueNoti, true);
    }
    if (adsNoti && gun) adsNoti->SetNotiContext<FreeSkinNotifier>().Init(*gun, _skinId);
}

bool GunSkinItemCtrl::IsActive() const {
    // Reads the lock as UpdateStatus() last left it, so the answer is as old as the last Init() or
    // Refresh().
    return object().isActiveSelf() && !_lock->isActiveSelf();
}

// --- Its picture ------------------------------------------------------------------------------------------

void GunSkinItemCtrl::LoadImg() {
    // Set when the picture is asked for, not when it arrives, so that Refresh() and late() don't
    // ask twice.
    _isLoadImage = true;
    GUIManager::LoadSpriteGunOrSkin(_skinPic, _gunSkinPicName);
}

bool GunSkinItemCtrl::IsOnScreen() const {
    const float place = object().position().x;
    // Without both markers this is false, and a picture that isn't at hand then waits until the
    // cell is selected.
    return _left && _right && place > _left->position().x && place < _right->position().x;
}

void GunSkinItemCtrl::late() {
    constexpr float kStays = 0.1f;
    if (_isLoadImage) return;
    // The stay has to be unbroken, as leaving the list sets it back to 0. With steps of 0.04 s,
    // two make 0.08 and the third 0.12, which passes 0.1 and starts the load.
    _timeOnScreen = IsOnScreen() ? _timeOnScreen + TimeScaleManager::ScaleDeltaTime() : 0;
    if (_timeOnScreen > kStays) LoadImg();
}

// --- Touches ----------------------------------------------------------------------------------------------

void GunSkinItemCtrl::OnClick() {
    if (QMessageBox::isMessageBoxShowing()) return;
    // Comes before the event, so that a handler that refreshes the cells finds this look already
    // seen.
    MarkGunAsSeen(_gunSkinPicName);
    SoundManager::PlayAudio2D(EffectID::N_Select_Skin);
    GameDirector::Events().HandleEvent(
        GunSkinsUIActionEvent(Query::Create("SkinClick", {format("index={0}", _index)})));
    WeaponSkinView::ClickOnWeaponSkin(_gunPicName, _skinId);
}

DESCRIBE(GunSkinItemCtrl, ObjectToPool) {
    FIELDS(_skinName, _skinPic, _lock, _owned, _equipped, _selected, _itemBtn, notiDot, blueNoti, adsNoti);
}

}  // namespace QProject
