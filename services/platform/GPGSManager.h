#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Sign-in to the game service.
class GPGSManager {
public:
    static bool isSignedIn() {
        UNBUILT("GPGSManager.isSignedIn");
        return false;
    }
    static void SignIn() { UNBUILT("GPGSManager.SignIn"); }
};

}  // namespace QProject
