/*
 * Shows the pictures of drones and gloves, and fetches those that aren't here yet. The controls
 * get a picture's name from an id and pass it to Load, which tries FindPicture first and otherwise
 * asks for a download. The callbacks end in FindPicture or ShowError. They compare the icon's
 * sprite name to see whether the picture is still wanted, so it must be set before the request.
 */
#include "flow/older/preparation/EquipmentIcons.h"

#include "battle/drones/DroneManager.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/skins/ConfigHandSkin.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "net/bundles/DownloadManager.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void EquipmentIcon::ShowMarks(bool isWaiting, bool hasFailed) {
    waitingObj->setActive(isWaiting);
    errorObj->setActive(hasFailed);
}
void EquipmentIcon::HideError() {
    ShowMarks(false, false);
}
void EquipmentIcon::ShowError() {
    ShowMarks(false, true);
}

void EquipmentIcon::ShowDefault(const std::string& picture) {
    HideError();
    icon->SetSpriteName(picture);
    icon->color = Color::white();
}

/// Among those that ship with the game, then among the fetched ones.
bool EquipmentIcon::FindPicture() {
    if (!icon->sprite()) icon->setSprite(theme::SkinDownloads::GetSpriteFromCDN(icon->spriteName));
    icon->color.a = icon->sprite() ? 1 : 0;
    return bool(icon->sprite());
}

void EquipmentIcon::Load(const std::string& picture, const std::function<void()>& onSuccess) {
    icon->SetSpriteName(picture);
    icon->color = Color::white();
    if (FindPicture()) {
        HideError();
        if (onSuccess) onSuccess();
        return;
    }
    QSystem& system = *QSystem::instance();
    const std::string bundle = QUtil::AntiSpace(picture) + ".qvobj";
    // Offline, only a bundle in the cache can still be loaded; for others the error shows at once
    // and no request is made.
    if (!system.isNetworkAvailable() && !DownloadManager::IsBundleCached(bundle)) return ShowError();
    ShowMarks(true, false);
    const auto arrived = [self = Handle<EquipmentIcon>(this), onSuccess](const std::string& name) {
        // The icon may be gone by now, or may have been given another picture: if A is asked for
        // and then B, A's arrival is dropped here and can't take B's waiting mark away.
        if (!self || name != self->icon->spriteName) return;
        self->FindPicture() ? self->HideError() : self->ShowError();
        if (self->icon->sprite() && onSuccess) onSuccess();
    };
    const auto failed = [self = Handle<EquipmentIcon>(this), picture](int code) {
        // A skin already on its way isn't a failure, so the waiting mark stays.
        if (self && code != theme::SkinDownloads::kSkinOnItsWay && picture == self->icon->spriteName)
            self->ShowError();
    };
    system.skinDownloads.RequestDownloadSkinFromCDN(picture, arrived, failed, false);
}

void DroneInfoCtrl::Show(int droneId, const std::function<void()>& onSuccess) {
    if (droneId < 1) return;
    // This comes before the record is looked up, so the download is asked for even when the table
    // doesn't know the drone.
    if (const Handle<DroneManager> drones = DroneManager::Instance()) drones->DownloadDrone(droneId);
    if (!Tables().configDrone()->GetConfigByID(droneId)) return;
    Load(DroneSkinManager::GetSpriteName(droneId, GunSkinManager::kWorn), onSuccess);
}

void GloveInfoCtrl::Show(int handSkinId) {
    const auto glove = Tables().configHandSkin()->GetIDSkinRecords(handSkinId);
    if (!glove) return;
    QSystem::instance()->skinDownloads.CheckDownloadSkillBundle(glove->picName);
    Load(glove->picName, {});
}

DESCRIBE(EquipmentIcon, Component) {
    FIELDS(icon, waitingObj, errorObj);
}
DESCRIBE(DroneInfoCtrl, EquipmentIcon) {}
DESCRIBE(GloveInfoCtrl, EquipmentIcon) {}

}  // namespace QProject
