/*
 * SetWeapon looks up the gun and fills its picture, name and stars. The picture is either there at
 * once or arrives later through a download, and both ways end in FitPicture. The two flags tell
 * the outside how far it has come: done with loading, and ready to be seen.
 */
#include "meta/inventory/GunStarItem.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void GunStarItem::SetWeapon(int gunId, int level, int skinIndex, float failedIconScale) {
    IsIconAvailable = HasDoneDownload = false;
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(gunId);
    if (gun && image) LoadPicture(*gun, skinIndex, failedIconScale);
    if (nameLbl) nameLbl->setText(gun ? QUtil::GetString(gun->idName) : "");
    ShowStars(level);
}

void GunStarItem::LoadPicture(const ItemConfig& gun, int skinIndex, float failedIconScale) {
    // With the picName AK47, index 2 gives AK47_2 if the skin records hold 2; index 0 or an
    // unknown skin gives plain AK47.
    const bool hasSkin =
        skinIndex > 0 && Tables().configItemSkin()->GetSkinRecords(gun.picName).contains(skinIndex);
    const std::string name = hasSkin ? format("{0}_{1}", gun.picName, skinIndex) : gun.picName;
    QSystem::instance()->skinDownloads.CheckDownloadSkillBundle(name);
    image->SetSpriteName(name);
    if (image->sprite()) return FitPicture();  // it ships with the game
    // The callbacks hold a handle instead of this, because the download may end after the item is
    // gone; the handle then tests false and nothing is touched.
    const Handle<GunStarItem> item = this;
    const auto failed = [item] {
        if (item) item->HasDoneDownload = true;
    };
    const auto arrived = [item] {
        if (item) item->FitPicture();
    };
    GUIManager::LoadOrDownloadSkin(image, name, true, arrived, failed, gunscale, failedIconScale);
}

/// Smaller on screens that are narrower than 20:9.
void GunStarItem::FitPicture() {
    constexpr float kWide = 20.0f / 9, kSoftening = 0.8f;
    HasDoneDownload = true;
    // For a disabled image the loading counts as done, but IsIconAvailable stays false.
    if (!image->isEnabled()) return;
    const float aspect = float(device().screenWidth()) / float(device().screenHeight());
    image->fitToPicture();
    // Scales the size that fitToPicture has just set. On a 16:9 screen the aspect is 0.8 of kWide,
    // 0.8 to the power of 0.8 is about 0.84, and with a gunscale of 0.35 the factor becomes about
    // 0.29. Wider screens stop at gunscale.
    image->box().setSize(image->box().size() *
                         (gunscale * std::min(1.0f, std::pow(aspect / kWide, kSoftening))));
    IsIconAvailable = true;
}

/// More than three are one star and a number.
void GunStarItem::ShowStars(int level) {
    const List<Handle<QImage>> stars = {star1Obj, star2Obj, star3Obj};
    // Level 2 lights two of the three stars and dims the third; level 5 leaves the first star with
    // X5 beside it. A negative level is counted too.
    const bool isCounted = level < 0 || level > stars.size();
    for (int i = 0; i < stars.size(); ++i) {
        stars[i]->object().setActive(i == 0 || !isCounted);
        stars[i]->SetSpriteName(isCounted || i < level ? starenable : stardisable);
    }
    numOfStarLbl->object().setActive(isCounted);
    numOfStarLbl->setText(format("X{0}", level));
}

DESCRIBE(GunStarItem, Component) {
    FIELDS(image, star1Obj, star2Obj, star3Obj, nameLbl, numOfStarLbl, gunscale);
}

}  // namespace QProject
