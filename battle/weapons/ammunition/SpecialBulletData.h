#pragma once

#include "battle/weapons/ammunition/SpecialBullet.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
class Sprite;
}  // namespace engine

namespace QProject {

/// How one kind of special ammunition looks.
class SpecialBulletData : public Component {
public:
    List<Handle<SceneObject>> fxList;  ///< the second is its explosion
    Handle<Material> zbSkinMat;        ///< of zombies that it has hit
    Handle<Sprite> background, bullet;
    SpecialBulletType type = SpecialBulletType::None;
    int level = 0;
};

}  // namespace QProject
