// Where the screens get their pictures from.

#include "core/CDebug.h"
#include "core/GameDirector.h"
#include "core/assets/AssetHandler.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/LateAtlases.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/World.h"
#include "engine/ui/AtlasImage.h"
#include "flow/map/HintArrow.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/bundles/AtlasLoader.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/Download.h"
#include "net/bundles/ImageCDNHelper.h"
#include "services/analytics/FirebaseManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

// --- By name -----------------------------------------------------------------------------------------------

namespace {

// Gives the engine's warning the same signature as CDebug::Log, so that Find can take either as
// its report.
void Warn(std::string_view line) {
    log::warning(std::string(line));
}

/// None without a manager or an atlas. A name that the atlas lacks is reported.
Handle<Sprite> Find(Handle<SpriteAtlas> GUIManager::*atlas, std::string_view name, std::string_view complaint,
                    void (*report)(std::string_view line)) {
    const Handle<GUIManager> manager = GUIManager::Instance();
    // A missing atlas is passed over without a report, unlike a missing name. So asking for battle
    // pictures while AtlasIngame is not loaded stays quiet.
    if (!manager || !((*manager).*atlas)) return nullptr;
    const Handle<Sprite> sprite = ((*manager).*atlas)->sprite(name);
    if (!sprite) report(std::string(complaint) + std::string(name));
    return sprite;
}

}  // namespace

Handle<Sprite> GUIManager::GetSpriteBase(std::string_view name) {
    return Find(&GUIManager::AtlasBase, name, "GetSpriteBase NULL ", Warn);
}

Handle<Sprite> GUIManager::GetSpriteRGBA(std::string_view name, bool checkEvent) {
    // A picture that the event lacks falls through to the ordinary atlas. The event's lookup must
    // not come back here with checkEvent on, or it would go round in circles.
    if (checkEvent && EventShortTimeController::IsInSpecialSpace()) {
        if (const Handle<Sprite> sprite = GetSpriteRGBAForceSpecialSpace(name)) return sprite;
    }
    return Find(&GUIManager::AtlasRGBA, name, "GetSpriteAllUIRGBA NULL ", CDebug::Log);
}

Handle<Sprite> GUIManager::GetSpriteRGBAForceSpecialSpace(std::string_view name) {
    const Handle<EventShortTimeController> event = EventShortTimeController::Instance();
    return event ? event->GetSpriteRGBA(name) : nullptr;
}

Handle<Sprite> GUIManager::GetSpriteRGB(std::string_view name) {
    if (EventShortTimeController::IsInSpecialSpace()) {
        // Relies on the controller being there whenever IsInSpecialSpace holds.
        if (const Handle<Sprite> sprite = EventShortTimeController::Instance()->GetSpriteRGB(name))
            return sprite;
    }
    return Find(&GUIManager::AtlasRGB, name, "GetSpriteAllUIRGB NULL ", Warn);
}

Handle<Sprite> GUIManager::GetSpriteLoading(std::string_view name) {
    return Find(&GUIManager::AtlasLoading, name, "GetSpriteLoading NULL ", CDebug::Log);
}

Handle<Sprite> GUIManager::GetSpriteCrunched(std::string_view name) {
    return Find(&GUIManager::AtlasCrunched, name, "GetSpriteAllUICrunched NULL ", Warn);
}

Handle<Sprite> GUIManager::GetSpriteRovivus(std::string_view name) {
    return Find(&GUIManager::AtlasRovivus, name, "GetSpriteRovivus NULL ", CDebug::Log);
}

Handle<Sprite> GUIManager::GetSpriteIngame(std::string_view name) {
    return Find(&GUIManager::AtlasIngame, name, "GetSpriteAllIngame NULL ", Warn);
}

Handle<Sprite> GUIManager::GetSpriteGunShop(std::string_view name) {
    // A miss is no error yet, as the gun's own atlas is tried next, so the report does nothing.
    const Handle<Sprite> sprite = Find(&GUIManager::AtlasGunShop, name, {}, [](std::string_view) {});
    // Cuts at the last underscore: "AK47_2" looks in the skins' atlas "AK47", but asks it for the
    // whole name "AK47_2". A name without an underscore has no such atlas to try. The checks that
    // follow also make sure that AtlasGunShop can be asked for its name, which is part of the
    // path.
    const std::size_t cut = name.rfind('_');
    if (sprite || cut == name.npos || !Instance() || !Instance()->AtlasGunShop) return sprite;
    // Each gun's skins have an atlas of their own, which is drawn only when somebody looks at them.
    const auto skins = load<SpriteAtlas>(
        format("UAtlas/{0}Skins/{1}", Instance()->AtlasGunShop->name(), name.substr(0, cut)));
    return skins ? skins->sprite(name) : nullptr;
}

Handle<Sprite> GUIManager::GetSpriteFromDataAtlas(std::string_view atlasName, std::string_view spriteName) {
    if (atlasName == "EventMystery") return nullptr;  // its pictures are always fetched
    const std::string name(atlasName);
    Handle<SpriteAtlas> atlas =
        name == "EventCDN" ? BundleUtil::uiAtlasEventCDN() : AssetHandler::LoadAtlas(name);
    // The last resort for both ways above: the event's atlas, too, is looked up by name here when
    // its bundle gave none.
    if (!atlas) atlas = lateAtlases().find(name);
    return atlas ? atlas->sprite(spriteName) : nullptr;
}

Handle<Sprite> GUIManager::GetSpriteFromOldNGUIUISPrite(Handle<AtlasImage> oldNGUISprite) {
    if (!oldNGUISprite) return nullptr;
    const Handle<SpriteAtlas> atlas = oldNGUISprite->atlas;
    // The sprite has to be fetched before the widget's object is destroyed, since both the atlas
    // and the name are read from the widget. The object goes even when no sprite was found.
    const Handle<Sprite> sprite = atlas ? atlas->sprite(oldNGUISprite->spriteName) : nullptr;
    destroy(oldNGUISprite->object());
    return sprite;
}

// --- Put on an image ---------------------------------------------------------------------------------------

namespace {

void Show(Image& image, const Handle<Sprite>& sprite) {
    image.setEnabled(true);
    image.setSprite(sprite);
}

/// The download that lies on an image, whether it is shown or not.
Handle<Download> DownloadOn(const Image& image) {
    // Inactive ones count too. Otherwise a download that was switched off would be missed, and
    // PutDownloadOn would lay a second copy over it.
    return image.object().componentBelow<Download>(Include::Inactive);
}

Handle<Download> PutDownloadOn(const Image& image, bool isMirrored) {
    Handle<Download> download = DownloadOn(image);
    if (!download) {
        download = world()
                       .copy(load<SceneObject>("Prefab/UI/Download/Download"), image.object())
                       ->component<Download>();
    }
    // Set on each use and not only on a new copy, because a download used again may still be
    // mirrored from last time. A width of -1 turns it around.
    download->object().setLocalPlace({}, {}, {isMirrored ? -1.0f : 1.0f, 1, 1});
    return download;
}

}  // namespace

void GUIManager::GetImageFromNGUIAtlas(Handle<Image> img, Handle<SpriteAtlas> atlas,
                                       std::string_view spriteName) {
    const Handle<Sprite> sprite = atlas ? atlas->sprite(spriteName) : nullptr;
    // Without a sprite the image keeps its picture and stays switched on or off as it was.
    if (sprite && img) Show(*img, sprite);
}

void GUIManager::GetCDNImage(Handle<Image> img, std::string_view atlasName, const std::string& spriteName,
                             bool clearCurrent, Done onSuccess) {
    img->setEnabled(true);
    // A picture from an atlas is set at once, and onSuccess runs before this call returns. Callers
    // must be ready for that, as well as for an answer that comes later.
    if (const Handle<Sprite> sprite = GetSpriteFromDataAtlas(atlasName, spriteName)) {
        img->setSprite(sprite);
        if (onSuccess) onSuccess();
        return;
    }
    // Only reached when the picture has to be fetched, so clearing cannot make the image flicker
    // when the atlas has it.
    if (clearCurrent) img->setSprite(nullptr);
    ImageCDNHelper().GetImage(img, spriteName, onSuccess);
}

void GUIManager::LoadOrDownloadSkin(Handle<AtlasImage> dimage, const std::string& spriteName,
                                    bool clearCurrent, Done onSuccess, Done onFailed, float statusScale,
                                    float downloadFailedScale) {
    dimage->setEnabled(true);
    // From here on the widget names the wanted skin, though it may still show the old picture
    // until the new one has come.
    dimage->spriteName = spriteName;
    if (clearCurrent) dimage->setSprite(nullptr);
    ImageCDNHelper().DownloadGunSkin(dimage, spriteName, onSuccess, onFailed, statusScale,
                                     downloadFailedScale);
}

void GUIManager::LoadSpriteGunOrSkin(Handle<Image> image, const std::string& spriteName, Done action,
                                     bool flipImgDownload) {
    // Tries the gun atlases first, then the skins already fetched, and downloads last. Off until
    // one of them delivers, so that the picture of another gun is not seen meanwhile.
    image->setEnabled(false);
    if (const Handle<Sprite> sprite = GetSpriteGunShop(spriteName)) {
        // With an action the sprite is not set here: the image is switched on and the action has
        // to put the picture on it. The branch for fetched skins differs, as it sets the picture
        // itself and calls the action afterwards.
        if (action) {
            image->setEnabled(true);
            action();
        } else {
            Show(*image, sprite);
        }
    } else if (const Handle<Sprite> fetched = BundleUtil::allSkinFromCDN().get(spriteName, {})) {
        Show(*image, fetched);
        if (action) action();
    } else {
        // Returns at once, so that the line at the end does not disable the download just started.
        return PutDownloadOn(*image, flipImgDownload)->DownloadGunSkin(spriteName, image, action);
    }
    // The picture was at hand, but the image may still carry the download of an earlier skin,
    // which would lie on top of it.
    if (const Handle<Download> download = DownloadOn(*image)) download->Disable();
}

// --- Atlases that come and go ------------------------------------------------------------------------------

void GUIManager::LoadIngameAtlas() {
    // Once the atlas is there, further calls do nothing until UnloadBundle has cleared it.
    if (AtlasIngame) return;
    FirebaseManager::CrashlyticsLog("LoadIngameAtlas");
    // A second call may come while the first is still loading. Without the stop, two routines
    // would run and both would open the bundle.
    loadBundleAtlasIngameCoroutine.stop();
    loadBundleAtlasIngameCoroutine = start(LoadBundleAtlasIngame());
}

Routine GUIManager::LoadBundleAtlasIngame() {
    co_await nextFrame();
    // Kept in a member, not in the routine, because UnloadBundle needs it to close the file long
    // after the routine has ended.
    assetBundleAtlasIngame = bundles().openFile(shippedFolder() + "/AllAtlasIngame.qvobj");
    if (!assetBundleAtlasIngame) co_return;  // a battle can be played without
    AtlasIngame = assetBundleAtlasIngame->load<SpriteAtlas>("AtlasIngame");
    AtlasLoader::CacheAtlasCDN(AtlasIngame);
}

void GUIManager::UnloadIngameAtlas() {
    FirebaseManager::CrashlyticsLog("UnloadIngameAtlas");
    loadBundleAtlasIngameCoroutine.stop();  // else it would bring the atlas back
    UnloadBundle();
}

void GUIManager::UnloadBundle() {
    bundles().close(assetBundleAtlasIngame);
    // Both handles are cleared along with the bundle. A leftover AtlasIngame would make
    // LoadIngameAtlas believe that there is nothing to load for the next battle.
    assetBundleAtlasIngame = nullptr;
    AtlasIngame = nullptr;
}

// --- What the screens share --------------------------------------------------------------------------------

Handle<Camera> GUIManager::UICamera() {
    // Can be asked before the first scene, when there is no manager, and then gives none.
    const Handle<GUIManager> manager = Instance();
    return manager ? manager->_uiCamera : nullptr;
}

Handle<SceneObject> GUIManager::CameraCanvas() {
    const Handle<GUIManager> manager = Instance();
    return manager ? manager->_cameraCanvas : nullptr;
}

Handle<HintArrow> GUIManager::hintArrow() {
    // The copy is put under the overlay canvas and kept for later calls. Without a template in the
    // scene the answer is none.
    if (!_hintArrow && _hintArrowObject) {
        _hintArrow = world().copy(_hintArrowObject, _overlayCanvas)->component<HintArrow>();
    }
    return _hintArrow;
}

bool GUIManager::IsIpadScreen() {
    constexpr float kWidest = 1.58f;  ///< width by height; tablets have 1.33, phones 1.78 and more
    // A screen of 2048 by 1536 gives 1.33 and counts, one of 1920 by 1080 gives 1.78 and does not.
    // With whole numbers both would divide to 1, hence the casts. It presumes a screen held
    // sideways: upright, the width is the smaller side and the answer would be yes for phones too.
    return float(device().screenWidth()) / float(device().screenHeight()) < kWidest;
}

}  // namespace QProject
