/*
 * Describes the component that holds the looks of special ammunition, naming its six fields.
 */
#include "battle/weapons/ammunition/SpecialBulletData.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(SpecialBulletData, Component) {
    FIELDS(fxList, zbSkinMat, background, bullet, type, level);
}

}  // namespace QProject
