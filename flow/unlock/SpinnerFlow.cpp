#include "flow/unlock/SpinnerFlow.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

bool SpinnerFlow::FreeSpin() const {
    UNBUILT("SpinnerFlow.FreeSpin");
    return false;
}

DESCRIBE(SpinnerFlow, Component) {}

}  // namespace QProject
