#include "flow/map/HintArrow.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

bool HintArrow::ShowHint2(const engine::Box&, float) {
    UNBUILT("HintArrow.ShowHint2");
    return false;
}

DESCRIBE(HintArrow, engine::Component) {}

}  // namespace QProject
