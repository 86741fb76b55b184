#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Log.h"

namespace QProject {

std::string QSystem::GetAdvertisingId() {
    UNBUILT("QSystem.GetAdvertisingId");
    return {};
}

bool QSystem::isPaidUser() const {
    return userData.purchasedCount >= 1 || userData.purchasedmoney > 0;
}

}  // namespace QProject
