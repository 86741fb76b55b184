#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/SceneObject.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace QProject {

/// "AK47" for skin 0, else "AK47_2".
std::string PictureOfSkin(const std::string& gun, int skin);
/// Of the gun itself for skin 0.
std::string NameOfSkin(const std::string& gun, int skin);
/// That picture from the shop's atlas or among the downloaded ones; none when it isn't there.
Handle<engine::Sprite> LoadedSkinPicture(const std::string& picture);
/// The effect that a skin's bundle brings, put on its picture; none when it has none.
Handle<SceneObject> PutSkinEffectOn(engine::Image& picture, const std::string& gun, int skin, int order);

}  // namespace QProject
