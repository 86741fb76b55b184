/*
 * Works out which files a mode still has to fetch. A name counts as missing when the server lists
 * it and the device holds no cached copy. The guns in the player's slots run through that test one
 * by one, model and skin apart, and scenes, zombies and guns are joined at the end.
 */
#include "flow/tower/ModeBundles.h"

#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/missions/ConfigPosition.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GUNID.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

bool ModeBundles::IsMissing(const std::string& bundle) {
    return DownloadManager::IsBundleValid(bundle) && !DownloadManager::IsBundleCached(bundle);
}

void ModeBundles::AddIfMissing(Names& list, const std::string& bundle) {
    if (!bundle.empty() && IsMissing(bundle) && !list.contains(bundle)) list.add(bundle);
}

// A position without a record, or a scene without one, gives the empty name, which AddIfMissing
// passes over.
std::string ModeBundles::SceneAt(int idPosition) {
    const auto place = Tables().configPosition()->GetConfigByID(idPosition);
    const auto scene = place ? Tables().ConfigLoadScene()->GetConfigBySceneID(place->idScene) : nullptr;
    return scene ? scene->BundleName : std::string();
}

ModeBundles::Names ModeBundles::OfCards() {
    Names names;
    for (const char* cards : {"CardSystem", "CardAwakenSystem"}) {
        if (DownloadManager::IsBundleValid(cards)) names.add(cards);
    }
    return names;
}

bool ModeBundles::IsBuiltInGun(int gunId) {
    constexpr std::array kBuiltIn = {GUNID::P90, GUNID::XM1014, GUNID::Blaster};
    return std::ranges::find(kBuiltIn, gunId) != kBuiltIn.end();
}

// Model and skin are separate bundles: "AK47" with skin 3 asks for "AK47" and "AK47_3", with skin
// 0 for the first alone. A built-in gun can still lack its skin. The skin is looked up under the
// raw picture name, the bundle under the one AntiSpace returns.
void ModeBundles::AddGun(int gunId) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(gunId);
    if (!gun) return log::error("Null config gun");
    const std::string name = QUtil::AntiSpace(gun->picName);
    const int skin = User().GunSkinData().get(gun->picName).CurrentIndex;
    if (!IsBuiltInGun(gunId)) AddIfMissing(guns, name);
    if (skin != 0) AddIfMissing(guns, format("{0}_{1}", name, skin));
}

void ModeBundles::AddCarriedGuns() {
    for (const int id : User().EquipedItems().values()) {
        if (id != 0) AddGun(id);
    }
}

ModeBundles::Names ModeBundles::All() const {
    Names all = scenes;
    for (const std::string& name : zombies) all.add(name);
    for (const std::string& name : guns) all.add(name);
    return all;
}

}  // namespace QProject
