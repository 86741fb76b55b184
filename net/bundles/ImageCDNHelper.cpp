/*
 * Lays a wheel over an image, and for DownloadGunSkin a hidden failure text too, then asks
 * QSystem's skinDownloads for the sprite. RequestSkinPicture narrows the answer to arrived or
 * failed; those callbacks put the sprite in or show the text, and clear up through Dispose. The
 * overlays must be laid before the callbacks are made, since each callback carries a copy of the
 * helper with its handles as they stand at that moment.
 */
#include "net/bundles/ImageCDNHelper.h"

#include "battle/hud/Shown.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "engine/object/World.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Box.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/QLabel.h"
#include "ui/widgets/effects/DOTUltil.h"

namespace QProject {

namespace {

constexpr const char* kWaitingObject = "waitingObjByCDNHelper";
constexpr const char* kFailureObject = "downloadFailedObjByCDNHelper";

/// A child that fills the image. One that names its sprite keeps the child for later wishes.
template <class Widget>
Handle<Widget> LaidOver(const Handle<Image>& image, const char* name, float scale) {
    // On an AtlasImage a second wish finds the first one's child by name and shares it. On a plain
    // image each call creates a child of its own.
    Handle<SceneObject> child =
        image->object().component<AtlasImage>() ? image->object().find(name) : nullptr;
    if (!child) child = create(name, image->object());
    const Handle<Widget> widget = child->getOrAdd<Widget>();
    widget->takesTouches = false;
    widget->box().stretch();
    child->setLocalScale(Vector3::one() * scale);
    return widget;
}

/// A skin that is here already is no failure, though nothing is started for it.
void RequestSkinPicture(const std::string& name, const std::function<void()>& arrived,
                        const std::function<void(int code)>& failed) {
    // Captures copies, since the answer may come after the caller's references are gone.
    const auto onFailure = [=](int code) {
        const bool isHere =
            code == theme::SkinDownloads::kSkinNotStarted && theme::SkinDownloads::GetSpriteFromCDN(name);
        isHere ? arrived() : failed(code);
    };
    QSystem::instance()->skinDownloads.RequestDownloadSkinFromCDN(
        name, [arrived](const std::string&) { arrived(); }, onFailure, false);
}

}  // namespace

void ImageCDNHelper::SetUpWaiting(const Handle<Image>& image, float scale) {
    constexpr float kSecondsForTurn = 2, kSmaller = 10;
    const Handle<Image> wheel = LaidOver<Image>(image, kWaitingObject, scale);
    wheel->keepsAspect = true;
    wheel->setSprite(GUIManager::GetSpriteBase("Waiting"));
    wheel->box().setExtraSize({-kSmaller, -kSmaller});
    _waitingObj = wheel->object();
    _waitingObj->setActive(true);
    DOTUltil::Spin360(_waitingObj, kSecondsForTurn, -1);
    // Switches off the image component, not its object, so that the wheel laid on it can still
    // show. The callbacks decide whether it comes on again.
    image->setEnabled(false);
}

void ImageCDNHelper::SetUpFailure(const Handle<Image>& image, float scale) {
    const Handle<QLabel> label = LaidOver<QLabel>(image, kFailureObject, scale);
    label->setText("Failed to download skin. Please check your network connection.");
    label->color = Color::red();
    label->setFontSize(25);
    label->setOverflow(TextOverflow::Shrink);
    _downloadFailedObj = label->object();
    // This also hides a text that is reused from an earlier failure.
    _downloadFailedObj->setActive(false);
}

// statusScale is for the wheel, failedScale for the text. The image must carry spriteName as its
// own when the answer comes, or isWanted is false and picture and overlays are left alone.
void ImageCDNHelper::DownloadGunSkin(const Handle<AtlasImage>& image, const std::string& spriteName,
                                     const Action& onSuccess, const Action& onFailed, float statusScale,
                                     float failedScale) {
    SetUpWaiting(image, statusScale);
    SetUpFailure(image, failedScale);
    // The cell of a list may have been given another skin meanwhile, whose wish has the wheel now.
    const auto isWanted = [image, spriteName] { return image && image->spriteName == spriteName; };
    const auto arrived = [=, *this] {
        if (isWanted()) {
            image->setSprite(theme::SkinDownloads::GetSpriteFromCDN(spriteName));
            image->setEnabled(true);
        }
        // Called even when the image has moved on to another skin. The action may itself change
        // the image's wish, so isWanted is asked afresh afterwards.
        if (image && onSuccess) onSuccess();
        if (isWanted()) Dispose(true);
    };
    RequestSkinPicture(spriteName, arrived, [=, *this](int code) {
        // For a skin that is on its way the wheel stays and neither action is called.
        if (code == theme::SkinDownloads::kSkinOnItsWay || !image) return;
        if (isWanted()) {
            SetShown(_downloadFailedObj, true);
            // An image that had a sprite before shows it again; one without stays off.
            image->setEnabled(bool(image->sprite()));
        }
        if (onFailed) onFailed();
        if (isWanted()) Dispose(false);
    });
}

void ImageCDNHelper::GetImage(const Handle<Image>& image, const std::string& spriteName,
                              const Action& onSuccess) {
    SetUpWaiting(image, 1);
    const auto arrived = [=, *this] {
        if (!image) return;
        image->setSprite(theme::SkinDownloads::GetSpriteFromCDN(spriteName));
        image->setEnabled(true);
        if (onSuccess) onSuccess();
        Dispose(true);
    };
    RequestSkinPicture(spriteName, arrived, [=, *this](int) {
        // This path lays no text, so Dispose takes off the wheel alone.
        if (image) image->setEnabled(bool(image->sprite()));
        Dispose(false);
    });
}

void ImageCDNHelper::Dispose(bool isSuccessful) const {
    // After a failure the text stays to be read.
    if (isSuccessful && _downloadFailedObj) destroy(_downloadFailedObj);
    if (_waitingObj) destroy(_waitingObj);
}

void ImageCDNHelper::DeleteDownload(const Handle<AtlasImage>& image) {
    for (const char* name : {kWaitingObject, kFailureObject}) {
        if (const Handle<SceneObject> child = image ? image->object().find(name) : nullptr) destroy(child);
    }
}

}  // namespace QProject
