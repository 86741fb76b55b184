/*
 * Shows one skin of the challenge list with its pieces, its lock and its picture, which may have
 * to be downloaded. SetData fills the cell; if the picture isn't there, its name joins a queue
 * that the cells share, and frame() starts the download when that name comes first. Success,
 * failure or switching the cell off takes the name out again, which lets the next cell begin.
 * Pressing an unlocked cell hands its place to the challenge screen.
 */
#include "meta/older/events/challenge/GuiChallengeSkinItem.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/SkinDownloads.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/older/events/challenge/GuiChallengeEvent.h"
#include "net/bundles/DownloadManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

bool GuiChallengeSkinItem::SetData(int index, const Shared<WeaponSkinRecord>& skinRecord, int levelunlock,
                                   bool selected, bool unlocked) {
    Index = index;
    // Set before the picture and the texts, because PictureName and ShowTexts read the record
    // without a null check.
    SkinRecord = skinRecord;
    LevelUnlocked = levelunlock;
    ShowMarks(false, false);
    if (!TakePicture()) AskForPicture();
    ShowTexts(selected, unlocked);
    return isdownloaded;
}

void GuiChallengeSkinItem::UpdateInfo(bool selected, bool unlocked) {
    ShowMarks(false, false);
    // Asks for the picture directly, without joining the queue.
    if (!TakePicture()) Download();
    ShowTexts(selected, unlocked);
}

void GuiChallengeSkinItem::ShowTexts(bool selected, bool unlocked) {
    const int pieces = User().GunSkinData().get(SkinRecord->picName).GetPart(SkinRecord->index);
    SkinName->setText(QUtil::GetString(SkinRecord->nameID));
    SkinInfo->setText(std::to_string(pieces) + "/" + std::to_string(SkinRecord->numOfPart));
    SkinMission->setText(QSystem::GetChallengeMissionDes(GetGunID()));
    SkinMission->object().setActive(unlocked);
    Check->setActive(IsOwner());
    SetIndex(selected);
    goLocked->setActive(!unlocked);
    isUnlocked = unlocked;
    // Stopped before the label is cleared, or a running fade would go on changing its alpha.
    lockedInfoTween.stop();
    lbLockedInfo->setAlpha(0);
}

void GuiChallengeSkinItem::SetIndex(bool selected) {
    SelectedBorder->setActive(selected);
}

bool GuiChallengeSkinItem::IsOwner() const {
    return SkinRecord && User().GunSkinData().get(SkinRecord->picName).IsEnable(SkinRecord->index);
}

int GuiChallengeSkinItem::GetGunID() const {
    return SkinRecord ? GuiChallengeEvent::GetGunID(SkinRecord->picName) : -1;
}

// An unlocked cell selects itself through the screen above it. A locked one shows its label at
// full alpha and fades it out over 1.5 seconds; a new press stops the old fade and starts again.
void GuiChallengeSkinItem::OnSkinItemClick() {
    constexpr float kSeconds = 1.5f;
    const auto screen = object().componentUpwards<GuiChallengeEvent>();
    if (isUnlocked && screen) screen->SetIndex(object().siblingIndex());
    if (isUnlocked) return;
    lockedInfoTween.stop();
    lbLockedInfo->setAlpha(1);
    lockedInfoTween = tweenAlpha(Handle<Graphic>(lbLockedInfo), 0, kSeconds).ease(Easing::InQuad);
}

// --- Its picture ------------------------------------------------------------------------------------------

void GuiChallengeSkinItem::ShowMarks(bool isWaiting, bool hasFailed) {
    Waiting->setActive(isWaiting);
    ErrorObj->setActive(hasFailed);
}

// Looks among the gun shop's sprites first and among the downloaded ones after that. The result
// also goes into isdownloaded, which the screen asks for before it lets the player accept the
// skin.
bool GuiChallengeSkinItem::TakePicture() {
    Handle<Sprite> picture = GUIManager::GetSpriteGunShop(PictureName());
    if (!picture) picture = theme::SkinDownloads::GetSpriteFromCDN(PictureName());
    Skin->setSprite(picture);
    return isdownloaded = bool(picture);
}

// Waits only if the picture can come, by network or from a cached bundle. Otherwise the error mark
// appears and no request is made, so frame() has nothing to do.
void GuiChallengeSkinItem::AskForPicture() {
    const bool canCome = QSystem::instance()->isNetworkAvailable() ||
                         DownloadManager::IsBundleCached(QUtil::AntiSpace(PictureName()) + ".qvobj");
    ShowMarks(canCome, !canCome);
    if (canCome) GuiChallengeEvent::listSkinDownloadQueue().add(PictureName());
    requestDownloadSkin = canCome;
    onDownloadingSkin = false;
}

void GuiChallengeSkinItem::frame() {
    // Once its own download has begun, the cell stops looking at the queue, so it doesn't ask
    // again in the next frame.
    if (!requestDownloadSkin || onDownloadingSkin) return;
    const List<std::string>& queue = GuiChallengeEvent::listSkinDownloadQueue();
    if (queue.empty()) {
        requestDownloadSkin = false;
    } else if (queue.first() == PictureName()) {
        onDownloadingSkin = true;
        Download();
    }
}

void GuiChallengeSkinItem::Download() {
    const std::string picture = PictureName();
    // The answer may come after the cell is gone or has been given another skin. The handle and
    // the copied name let both callbacks notice this and leave the cell alone.
    const auto self = Handle<GuiChallengeSkinItem>(this);
    const auto isMine = [self, picture] { return self && self->PictureName() == picture; };
    const auto arrived = [=](const std::string& name) {
        if (!isMine() || name != picture || !self->TakePicture()) return;
        self->ShowMarks(false, false);
        self->LeaveQueue();
    };
    const auto failed = [=](int code) {
        // This code means the picture is still coming, so the waiting mark and the place in the
        // queue stay.
        if (!isMine() || code == theme::SkinDownloads::kSkinOnItsWay) return;
        self->ShowMarks(false, true);
        self->LeaveQueue();
    };
    ShowMarks(true, false);
    QSystem::instance()->skinDownloads.RequestDownloadSkinFromCDN(picture, arrived, failed, false);
}

/// Those behind it have their turn, whatever became of its own picture.
void GuiChallengeSkinItem::LeaveQueue() {
    if (requestDownloadSkin) GuiChallengeEvent::listSkinDownloadQueue().remove(PictureName());
    requestDownloadSkin = onDownloadingSkin = false;
}

// A cell that is switched off must give up its place, since those behind it start only when their
// own name is first.
void GuiChallengeSkinItem::disabled() {
    LeaveQueue();
}

DESCRIBE(GuiChallengeSkinItem, Component) {
    FIELDS(Skin, Waiting, ErrorObj, SkinName, SkinMission, SkinInfo, Check, SelectedBorder, goLocked,
           lbLockedInfo);
    OPERATIONS(OnSkinItemClick);
}

}  // namespace QProject
