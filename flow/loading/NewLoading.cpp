#include "flow/loading/NewLoading.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(NewLoading, Component) {}

}  // namespace QProject
