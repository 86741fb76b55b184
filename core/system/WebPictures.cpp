/*
 * Loads pictures from web addresses and passes them on to an image of the interface, to the event
 * icon of the world map or to a popup. Each download ends in a callback, which gets an empty
 * handle when no picture came and then changes nothing on screen. Sprites for images are kept by
 * address for the session, so a later request is served without a download. The popup opens in a
 * routine of its own, once the tutorial and the loading of the map allow it.
 */
#include "core/system/WebPictures.h"

#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/web/Web.h"
#include "flow/map/ControlMapHelper.h"

namespace QProject {

namespace {

struct WebSprites {
    OrderedMap<std::string, Handle<Sprite>> _cachedSprite;  ///< by address
};

}  // namespace

void theme::WebPictures::LoadImageFromUrlToImage(const std::string& address, const Handle<Image>& image) {
    if (!image) return;
    // A hit skips the HTTPS check as well, which is fine because an address is stored only after
    // it has passed that check.
    if (const Handle<Sprite> known = sessionState<WebSprites>()._cachedSprite.get(address))
        return image->setSprite(known);
    if (!toLower(address).starts_with("https://"))
        return log::warning("Failed to load image: its address is not one of HTTPS");
    // A row of a list may show another player by the time that the picture comes.
    const auto place = image->expectSprite();
    web().loadPicture(address, &system, [address, place](Handle<Texture> picture) {
        if (!picture)
            return log::warning("Failed to load image: it didn't come, or is no picture, or too large");
        place(sessionState<WebSprites>()._cachedSprite.set(address, ConvertTextureToSprite(picture)));
    });
}

Handle<Sprite> theme::WebPictures::ConvertTextureToSprite(const Handle<Texture>& texture) {
    auto sprite = std::make_unique<Sprite>();
    sprite->texture = texture;
    sprite->area = {0, 0, float(texture->width()), float(texture->height())};
    // The asset store takes ownership and the caller gets only a handle, so the sprite outlives
    // this function.
    return static_cast<Sprite*>(&assets().keep(std::move(sprite), texture->name()));
}

void theme::WebPictures::DownloadResourceForEvent(const std::string& mapIcon,
                                                  const std::string& /*eventItemIcon*/) {
    web().loadPicture(mapIcon, &system, [](Handle<Texture> picture) {
        if (!picture) return;
        const Handle<Sprite> icon = ConvertTextureToSprite(picture);
        icon->pixelsPerUnit = 1;
        ControlMapHelper::SetSpriteIconEvent(icon);
    });
}

void theme::WebPictures::DownloadPopup(const std::string& popupImageURL) {
    web().loadPicture(popupImageURL, &system, [this](Handle<Texture> picture) {
        if (!picture) return;
        // The texture is replaced before the popup is scheduled, so the popup doesn't open with
        // its former picture. Without a texture target the popup is still scheduled.
        if (system.popupTex) system.popupTex->texture = picture;
        constexpr float kSeconds = 0.1f;
        system.start(DelayShowPopup(kSeconds));
    });
}

Routine theme::WebPictures::DelayShowPopup(float delayTime) {
    co_await seconds(delayTime);
    const int lastStep = ConfigManager::instance().configTutorial()->GetEndTuto();
    // Players who are still in the tutorial don't get the popup at all; it isn't put off until
    // they finish.
    if (!system.goPopup || userData.tutorialStep < lastStep) co_return;
    while (system.gameCurState() == GameState::GAME_STATE_LOADING_MAP) co_await seconds(1);
    // The popup is tested again because it may have gone during the waits. The states are compared
    // by their order: one beyond the map, reached in the meantime, drops the popup.
    if (system.goPopup && system.gameCurState() <= GameState::GAME_STATE_MAP) system.goPopup->setActive(true);
}

}  // namespace QProject
