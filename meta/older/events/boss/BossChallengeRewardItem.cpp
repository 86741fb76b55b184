/*
 * Puts a gun skin, gun pieces or a glove into one reward of a place. Each update looks up the
 * record by its id, leaves the picture alone if there is none, and otherwise sets the "Icon"
 * child. Gun pictures are left to GUIManager, while a glove's may have to be requested and arrive
 * later through a callback. The waiting sign and the warning belong to the whole item, so its
 * gloves share them.
 */
#include "meta/older/events/boss/BossChallengeRewardItem.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "net/bundles/DownloadManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/QImage.h"

namespace QProject {

namespace {
// Callers use the result at once, so a reward needs an "Icon" child with a QImage.
Handle<QImage> IconOf(const Handle<SceneObject>& reward) {
    return reward->find("Icon")->component<QImage>();
}
}  // namespace

void BossChallengeRewardItem::UpdateRewardSkin(const Handle<SceneObject>& reward, int gunId, int skinId) {
    const auto gun = Tables().configItem()->GetConfigByID(gunId);
    if (!gun) return;
    GUIManager::LoadSpriteGunOrSkin(IconOf(reward), SkinKey(gun->picName, skinId));
    // Notes which skin is on show. This comes after the lookup, so an unknown gun leaves the
    // earlier note in place.
    const auto info = reward->find("SkinInfo")->component<EventSkinInfo>();
    info->GunID = gunId;
    info->SkinIndex = skinId;
}

void BossChallengeRewardItem::UpdateRewardGunPiece(const Handle<SceneObject>& reward, int gunId, int number) {
    const auto gun = Tables().configItem()->GetConfigByID(gunId);
    if (!gun) return;
    GUIManager::LoadSpriteGunOrSkin(IconOf(reward), gun->picName);
    const Handle<SceneObject> count = reward->find("Number");
    count->setActive(true);
    count->component<Label>()->setText(std::to_string(number));
}

void BossChallengeRewardItem::UpdateRewardGlove(const Handle<SceneObject>& reward, int gloveId) {
    // Both signs are cleared before the lookup, so none stays behind from an earlier glove even if
    // this id is unknown.
    ActiveGlovesWaiting(false);
    ActiveGlovesDownloadWarning(false);
    const auto glove = Tables().configHandSkin()->GetIDSkinRecords(gloveId);
    if (!glove) return;
    reward->find("GloveInfo")->component<EventGloveInfo>()->handId = gloveId;
    const Handle<QImage> icon = IconOf(reward);
    // Tries the nearest source first: the sprite by its name, then one that SkinDownloads can hand
    // over at once, and only then a request.
    icon->SetSpriteName(glove->picName);
    if (!icon->sprite()) icon->setSprite(theme::SkinDownloads::GetSpriteFromCDN(glove->picName));
    if (!icon->sprite()) LoadGlove(icon, glove->picName);
}

void BossChallengeRewardItem::LoadGlove(const Handle<QImage>& icon, const std::string& picture) {
    ActiveGlovesWaiting(true);
    // Without a network, only a bundle that is already cached can still bring the picture.
    const bool canCome = QSystem::instance()->isNetworkAvailable() ||
                         DownloadManager::IsBundleCached(QUtil::AntiSpace(picture) + ".qvobj");
    if (!canCome) return;
    // The answer may come after the item or the icon is gone, hence the checks. The name is
    // compared because the icon may show another glove by then: a late picture is dropped, and the
    // waiting sign is left to the newer request.
    const auto arrived = [self = Handle<BossChallengeRewardItem>(this), icon](const std::string& name) {
        if (!self || !icon || name != icon->spriteName) return;
        self->ActiveGlovesWaiting(false);
        icon->setSprite(theme::SkinDownloads::GetSpriteFromCDN(name));
    };
    // Only a missing skin turns the waiting sign into the warning. Other codes change nothing.
    const auto failed = [self = Handle<BossChallengeRewardItem>(this)](int code) {
        if (!self || code != theme::SkinDownloads::kSkinMissing) return;
        self->ActiveGlovesWaiting(false);
        self->ActiveGlovesDownloadWarning(true);
    };
    QSystem::instance()->skinDownloads.RequestDownloadSkinFromCDN(picture, arrived, failed, false);
}

// Hides by a scale of 0 and shows by 1, so the object's active state isn't touched.
void BossChallengeRewardItem::ActiveGlovesWaiting(bool on) {
    goGlovesWaiting->setLocalScale(Vector3::one() * float(on));
}
void BossChallengeRewardItem::ActiveGlovesDownloadWarning(bool on) {
    lbGlovesDownloadWarning->object().setLocalScale(Vector3::one() * float(on));
}

DESCRIBE(EventSkinInfo, Component) {
    FIELDS(GunID, SkinIndex);
}
DESCRIBE(EventGloveInfo, Component) {
    FIELDS(handId);
}
DESCRIBE(BossChallengeRewardItem, Component) {
    FIELDS(lbRankName, lbItemRequired, rewards, claimed, goGlovesWaiting, lbGlovesDownloadWarning);
}

}  // namespace QProject
