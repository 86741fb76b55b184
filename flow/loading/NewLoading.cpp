/*
 * Switches between the two panels of the loading screen, so that showing one hides the other, and
 * supplies their pictures from an atlas. On creation it also starts a routine that waits for the
 * player's progress and the download settings, fetches the bundle and swaps in its atlas.
 */
#include "flow/loading/NewLoading.h"

#include "config/ConfigManager.h"
#include "config/bundles/ConfigDownload.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Bundle.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "flow/loading/LoadInBattle.h"
#include "flow/loading/LoadOutBattle.h"
#include "net/bundles/AtlasLoader.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

Handle<NewLoading> NewLoading::instance() {
    // Inactive ones count as well, so the screen is found while it is hidden.
    const auto all = world().all<NewLoading>(Include::Inactive);
    return all.empty() ? nullptr : all.first();
}

void NewLoading::created() {
    const auto downloads = Tables().configDownload();
    if (downloads && !downloads->records.empty())
        missionStartDownload = downloads->records.first()->BattleIDStart;
    // The routine is started on QSystem and not on this screen, so it holds a handle and has to
    // check whether the screen still exists.
    if (const Handle<QSystem> system = QSystem::instance()) system->start(SetBundleLoading(this));
}

Routine NewLoading::SetBundleLoading(Handle<NewLoading> screen) {
    const std::function<bool()> isTime = [screen] {
        // A vanished screen also ends the wait; otherwise the routine would go on polling for
        // nothing.
        return !screen || (User().battleCompleted.Max() >= screen->missionStartDownload &&
                           DownloadManager::ConfigLoaded());
    };
    co_await until(isTime);
    if (!screen || !DownloadManager::IsBundleValid(LOADING_BUNDLE)) co_return;
    co_await DownloadManager::WaitDownload(LOADING_BUNDLE);
    const Handle<Bundle> loadingAssetBundle = DownloadManager::GetWWW(LOADING_BUNDLE);
    const auto atlas = loadingAssetBundle ? loadingAssetBundle->load<SpriteAtlas>("AtlasLoading") : nullptr;
    // Checked again because the screen may have gone during the download. On failure the atlas
    // from the template stays in use.
    if (!atlas || !screen) co_return;
    screen->Atlas = atlas;
    AtlasLoader::CacheAtlasCDN(atlas);
}

void NewLoading::LoadInBattle() {
    loadOutBattle->Hide();
    if (const int instead = loadInBattle->Show()) ForcedLoadOutBattle(instead);
}

void NewLoading::ForcedLoadOutBattle(int forcedConfigAfterLoading) {
    loadInBattle->Hide();
    loadOutBattle->Show(forcedConfigAfterLoading);
}

void NewLoading::Hide() {
    loadInBattle->Hide();
    loadOutBattle->Hide();
}

Handle<Sprite> NewLoading::GetSprite(std::string_view name) const {
    return Atlas ? Atlas->sprite(name) : nullptr;
}

DESCRIBE(NewLoading, Component) {
    FIELDS(loadInBattle, loadOutBattle, Atlas);
}

}  // namespace QProject
