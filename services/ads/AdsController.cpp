#include "services/ads/AdsController.h"

#include "engine/base/Log.h"

namespace QProject {

void AdsController::ResetNewDay() {
    UNBUILT("AdsController.ResetNewDay");
}

}  // namespace QProject
