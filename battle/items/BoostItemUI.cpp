#include "battle/items/BoostItemUI.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void BoostItemUI::Refresh() {
    UNBUILT("BoostItemUI.Refresh");
}
void BoostItemUI::OnClick_UseBoost() {
    UNBUILT("BoostItemUI.OnClick_UseBoost");
}

DESCRIBE(BoostItemUI, Component) {}

}  // namespace QProject
