#include "core/assets/AssetManager.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(AssetManager, engine::Component) {}

}  // namespace QProject
