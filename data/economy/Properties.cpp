#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/web/Web.h"

namespace QProject {

bool QSystem::isNetworkAvailable() const {
    return features.hasNetwork && web().isReachable();
}

void QSystem::SetIsNetworkAvailable(bool value) {
    features.hasNetwork = value;
    features.waitForCheckingInternet = false;
}

}  // namespace QProject
