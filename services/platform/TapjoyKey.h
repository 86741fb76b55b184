#pragma once

#include "config/settings/ConfigParam.h"
#include "engine/session/Session.h"

namespace QProject {

/// The keys of the offer wall, from their table when that is read. The secret ones are never to be logged.
struct TapjoyKey {
    static TapjoyKey& Get() { return sessionState<TapjoyKey>(); }
    static void LoadParam(const ConfigKey& table) {
        if (!Session::exists()) return;
        Get() = {table.GetValue(1), table.GetValue(2), table.GetValue(3), table.GetValue(4)};
    }

    std::string APP_ID_ANDROID, SECRET_ID_ANDROID, APP_ID_IOS, SECRET_ID_IOS;
};

}  // namespace QProject
