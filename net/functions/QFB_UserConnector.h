#pragma once

#include <functional>
#include <string>

#include "data/Stored.h"

namespace QProject {

/// Makes players known to the service that keeps their mails.
class QFB_UserConnector {
public:
    /// The id that was last registered with success.
    static constexpr Stored<std::string> Registered{"fbcreateuser"};

    static void RegisterNewUser(const std::string& outsideId, const std::string& localUserId,
                                const std::function<void()>& onSuccess = {});
};

}  // namespace QProject
