#pragma once

#include <functional>

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "engine/routine/Routine.h"

namespace engine {
class Date;
class SceneObject;
}  // namespace engine

namespace QProject {

struct LoginResponse;

namespace theme {

/// Login to the server, its time, and whether it can be reached.
class ServerLogin : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    void AskServerAtBeginning();  ///< as soon as there is a network
    /// The callback gets the reply; it isn't called when the server doesn't answer.
    void LoginToServer(const std::function<void(const LoginResponse&)>& onNext = {});
    void GetServerTimeOnly(const std::function<void()>& onNext = {});
    /// Daily gifts go by this time from now on. A date that isn't set changes nothing.
    void InitWithServerTime(const Date& time);
    std::int64_t RealServerTimeTicks() const;
    /// Calls back as soon as a server has told the time.
    void WaitServerTime(const std::function<void()>& callback);

    // Both ask whether the game's services are up, and set isNetworkAvailable.
    void CheckInternetConnection();  ///< once at the start; only a clear no counts
    /// The callback is dropped when the owner is gone.
    void QuickCheckNetworkShell(Handle<SceneObject> owner = nullptr,
                                const std::function<void(bool isUp)>& callback = {});

private:
    Routine ShowOfflineNotice();
    Routine LoginWhenOnline();
    void LoginAndSetTime();
    void AskTimeService(bool callInitFirstTimeWhenSuccess);
};

}  // namespace theme
}  // namespace QProject
