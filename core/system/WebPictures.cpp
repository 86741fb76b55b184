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

void QSystem::LoadImageFromUrlToImage(const std::string& address, const Handle<Image>& image) {
    if (!image) return;
    if (const Handle<Sprite> known = sessionState<WebSprites>()._cachedSprite.get(address))
        return image->setSprite(known);
    if (!toLower(address).starts_with("https://"))
        return log::warning("Failed to load image: its address is not one of HTTPS");
    // A row of a list may show another player by the time that the picture comes.
    const auto place = image->expectSprite();
    web().loadPicture(address, this, [address, place](Handle<Texture> picture) {
        if (!picture)
            return log::warning("Failed to load image: it didn't come, or is no picture, or too large");
        place(sessionState<WebSprites>()._cachedSprite.set(address, ConvertTextureToSprite(picture)));
    });
}

Handle<Sprite> QSystem::ConvertTextureToSprite(const Handle<Texture>& texture) {
    auto sprite = std::make_unique<Sprite>();
    sprite->texture = texture;
    sprite->area = {0, 0, float(texture->width()), float(texture->height())};
    return static_cast<Sprite*>(&assets().keep(std::move(sprite), texture->name()));
}

void QSystem::DownloadResourceForEvent(const std::string& mapIcon, const std::string& /*eventItemIcon*/) {
    web().loadPicture(mapIcon, this, [](Handle<Texture> picture) {
        if (!picture) return;
        const Handle<Sprite> icon = ConvertTextureToSprite(picture);
        icon->pixelsPerUnit = 1;
        ControlMapHelper::SetSpriteIconEvent(icon);
    });
}

void QSystem::DownloadPopup(const std::string& popupImageURL) {
    web().loadPicture(popupImageURL, this, [this](Handle<Texture> picture) {
        if (!picture) return;
        if (popupTex) popupTex->texture = picture;
        constexpr float kSeconds = 0.1f;
        start(DelayShowPopup(kSeconds));
    });
}

Routine QSystem::DelayShowPopup(float delayTime) {
    co_await seconds(delayTime);
    const int lastStep = ConfigManager::instance().configTutorial()->GetEndTuto();
    if (!goPopup || userData.tutorialStep < lastStep) co_return;
    while (gameCurState() == GameState::GAME_STATE_LOADING_MAP) co_await seconds(1);
    if (goPopup && gameCurState() <= GameState::GAME_STATE_MAP) goPopup->setActive(true);
}

}  // namespace QProject
