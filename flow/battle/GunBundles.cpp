/*
 * Collects the bundle names of the equipped guns and their chosen skins, then drops those that
 * can't or needn't be downloaded.
 */
#include "flow/battle/GunBundles.h"

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

List<std::string> MissingGunBundles() {
    constexpr std::array kBuiltIn = {4, 7, 25};  // P90, XM1014, Blaster
    UserData& user = QSystem::instance()->userData;
    List<std::string> bundles;
    for (const int id : user.EquipedItems().values()) {
        if (id == 0) continue;
        const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(id);
        if (!gun) {
            log::error("Null config gun");
            continue;
        }
        // Skin data is keyed by the raw picName, bundles by the result of AntiSpace; a gun named
        // Foo with skin 2 asks for Foo and Foo_2.
        const std::string name = QUtil::AntiSpace(gun->picName);
        const int skin = user.GunSkinData().get(gun->picName).CurrentIndex;
        // A built-in gun adds no bundle of its own, but a skin other than 0 still does.
        if (std::ranges::find(kBuiltIn, id) == kBuiltIn.end()) bundles.add(name);
        if (skin != 0) bundles.add(format("{0}_{1}", name, skin));
    }
    bundles.removeWhere([](const std::string& name) {
        return !DownloadManager::IsBundleValid(name) || DownloadManager::IsBundleCachedShort(name);
    });
    return bundles;
}

}  // namespace QProject
