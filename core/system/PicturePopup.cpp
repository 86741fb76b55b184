/*
 * Fetches a picture from the web and shows it in a popup once the player is past the tutorial and
 * no map is loading. DownloadPopup fills the picture in first, then starts DelayShowPopup, which
 * decides whether the popup appears.
 */
#include "config/ConfigManager.h"
#include "config/tutorial/ConfigTutorial.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/web/Web.h"

namespace QProject {

void QSystem::DownloadPopup(const std::string& popupImageURL) {
    web().loadPicture(popupImageURL, this, [this](Handle<Texture> picture) {
        // A failed download ends here, so the popup stays as it was.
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
    // The popup is tested again because the waits above span many frames. The comparison relies on
    // the order of the GameState values.
    if (goPopup && gameCurState() <= GameState::GAME_STATE_MAP) goPopup->setActive(true);
}

}  // namespace QProject
