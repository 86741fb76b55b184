/*
 * Shows a locked gun with the mission that unlocks it, and offers ways to the next mission or to
 * the sale. Both ways close the popup first, which also takes it off the PopupController, and only
 * then open their goal.
 */
#include "meta/inventory/PopupUnlockGun.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "engine/base/Format.h"
#include "engine/math/Color.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/inventory/FadingPopup.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupUnlockGunData.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void PopupUnlockGun::Render(const Shared<UIState>& state) {
    constexpr int kWorn = -1, kNotForSale = 5;
    constexpr float kStatusScale = 0.5f, kFailureScale = 0.75f;
    const PopupUnlockGunData& data = *state->PopupUnlockGunData;
    _lbTitle->setText(data.title);
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(data.gunid);
    // For an unknown gun only the title has changed, and there is no fade.
    if (!gun) return;
    const std::string picture = GunSkinManager::GetSpriteName(data.gunid, kWorn);
    _gunPic->SetSpriteName(picture);
    // The download is started only when the picture is not at hand; nothing needs to happen on its
    // arrival or failure here.
    if (!_gunPic->sprite())
        GUIManager::LoadOrDownloadSkin(
            _gunPic, picture, true, [] {}, {}, kStatusScale, kFailureScale);
    // With unlockByMission 12 this reads "Play main mission (Unlock at mission 12)".
    _lbMissionDes->setText(format(strUnlockMission, gun->unlockByMission));
    const bool isSecret = gun->priceTypeUnlock == kNotForSale;
    // Black leaves just the outline of the gun. White has to be set as well, or a gun shown after
    // a secret one would stay black.
    _gunPic->color = isSecret ? Color::black() : Color::white();
    _question->setActive(isSecret);
    FadeIn();
}

void PopupUnlockGun::Close() {
    FadingPopup::Close();
    PopupController::Instance()->Pop();
}

void PopupUnlockGun::GoMission() {
    Close();
    ControlMapHelper::QuickPlay();
}

void PopupUnlockGun::GoShop() {
    Close();
    ControlMapHelper::OpenSale();
}

DESCRIBE(PopupUnlockGun, FadingPopup) {
    FIELDS(_lbTitle, _lbMissionDes, _gunPic, _question);
    OPERATIONS(GoMission, GoShop);
}

}  // namespace QProject
