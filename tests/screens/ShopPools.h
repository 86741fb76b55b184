#pragma once

#include "core/GameDirector.h"
#include "core/assets/AssetManager.h"
#include "engine/assets/Assets.h"

namespace QProject {

/// Gives the director the pools from which the weapon shop takes its cards.
inline void AddShopPools(GameDirector& director) {
    const Handle<AssetManager> pools = director.object().add<AssetManager>();
    pools->_poolPrefs.add(load<SceneObject>("UI/Screen_WeaponShop/WeaponShopItem"));
    pools->_poolPrefs.add(load<SceneObject>("UI/Screen_WeaponShop/GunSkinItem"));
    pools->PreloadPoolObjs();
    director._assetManager = pools;
}

}  // namespace QProject
