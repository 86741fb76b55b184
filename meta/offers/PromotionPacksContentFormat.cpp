/*
 * Describes a component without fields or operations of its own.
 */
#include "meta/offers/PromotionPacksContentFormat.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(PromotionPacksContentFormat, Component) {}

}  // namespace QProject
