/*
 * Finds the settings once for each session and holds them: the shipped asset first, else a new one
 * with the starting values.
 */
#include "ui/framework/tables/ConfigGame.h"

#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace Wrenkit {

namespace {
struct Held {
    engine::Handle<ConfigGame> instance;
};
}  // namespace

engine::Handle<ConfigGame> ConfigGame::Instance() {
    constexpr const char* kName = "ConfigGame";
    engine::Handle<ConfigGame>& instance = engine::sessionState<Held>().instance;
    if (!instance) instance = engine::load<ConfigGame>(kName);
    if (!instance) {
        // The new object is handed over to the assets and held in the session, so later calls
        // return it without trying to load again.
        instance = static_cast<ConfigGame*>(&engine::assets().keep(std::make_unique<ConfigGame>(), kName));
    }
    return instance;
}

DESCRIBE(ConfigGame, engine::DataAsset) {
    FIELDS(Url, BundleManifestName, Bundle_Ext, UseBuildUrl, Download_Retry, Number_Download_Jobs,
           LanguageResPath, UsePO);
}

}  // namespace Wrenkit
