#include "app/older/OlderScreens.h"

namespace QProject {

OlderScreenList olderScreens() {
    OlderScreenList all;
    for (const auto& theme : {olderEquipmentScreens, olderOfferScreens, olderModeScreens, olderShopScreens,
                              olderSpinScreens, olderEventScreens}) {
        for (OlderScreen& screen : theme()) all.push_back(std::move(screen));
    }
    return all;
}

}  // namespace QProject
