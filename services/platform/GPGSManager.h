#pragma once

#include <functional>

#include "engine/base/Log.h"

namespace QProject {

/// Sign-in to the game service.
class GPGSManager {
public:
    static bool isSignedIn() {
        UNBUILT("GPGSManager.isSignedIn");
        return false;
    }
    static void SignIn(const std::function<void(bool isSignedIn)>& callback = {}) {
        UNBUILT("GPGSManager.SignIn");
        if (callback) callback(false);
    }
};

}  // namespace QProject
