#include "battle/weapons/GunAnimEvent.h"

#include "battle/weapons/GunController.h"
#include "battle/weapons/SawBulletAnimation.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(GunAnimEvent, Component) {
    FIELDS(LeftHandPoint);
}

}  // namespace QProject
