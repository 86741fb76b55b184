/*
 * Registers the component under its base class, with nothing bound to a template.
 */
#include "meta/older/offers/TLWPromotionManager.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(TLWPromotionManager, Component) {}

}  // namespace QProject
