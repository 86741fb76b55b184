/*
 * Gathers handles on the well-known keys of the user context. Each handle looks its property up on
 * first use, so making the struct creates no property yet.
 */
#pragma once

#include "ui/framework/context/ContextProperty.h"

namespace Wrenkit {

/// The standard values of the user context.
struct SystemProperties {
    ContextProperty<std::string> Language{"Language"};
    ContextProperty<std::string> UserID{"UserId"};
    ContextProperty<std::string> GoogleID{"GoogleId"};
    ContextProperty<std::string> GameCenterID{"GameCenterId"};
    ContextProperty<std::string> UserName{"UserName"};
    ContextProperty<int> PayTimes{"PayTimes"};

    static SystemProperties& Get();
};

}  // namespace Wrenkit
