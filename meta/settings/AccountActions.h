#pragma once

#include <functional>
#include <string>

#include "core/Game.h"

namespace QProject {

/// What both settings screens do with the player's account: signing in and out, and deleting it.
class AccountActions {
public:
    using Action = std::function<void()>;

    /// Who hears of a sign-in. Each may be absent.
    struct SignInCallbacks {
        Action syncDataSuccess = {}, syncDataFail = {};  ///< the answer to the question about syncing
        Action success = {};
        Action afterSignIn = {};  ///< when that question isn't asked
    };

    static void SignIn(bool mayAskToSync, bool tellsFailure, const SignInCallbacks& callbacks);
    static void ShowDialogAskSyncData(const Action& successCallback, const Action& failCallback);
    static void AskToSignOut(bool showCloseBtn, const Action& signedOut);
    static bool IsSynced();
    static std::string GameServiceText(bool isSignedIn);  ///< on the button that signs in or out

    static void AskToDeleteAccount();
    /// Forgets the player on this device, and ends the game once the player has read that.
    static void DeleteAccountLocal(bool isDeleteCloudSuccess);
    /// Everything but what tells which content has been downloaded.
    static void ProcessToDeletePlayerPrefs();

    /// A notice with one button, which closes it and then calls `ok`.
    static void Tell(const std::string& caption, const Action& ok = {});
};

}  // namespace QProject
