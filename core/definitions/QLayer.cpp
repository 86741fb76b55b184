/*
 * Lists the layers by name alone for the engine's description; their numbers, which have gaps,
 * stand in the enum.
 */
#include "core/definitions/QLayer.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(QLayer, Default, Water, UI, StaticObject, DynamicObject, Fence, Rovivu, Bullet, Ground,
              Equipment, Bip, RovivuPart, Consumable, Window, Player, UILoading);

}  // namespace QProject
