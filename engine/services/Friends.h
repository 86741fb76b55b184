#pragma once

#include <string>

#include "engine/base/Json.h"
#include "engine/base/List.h"
#include "engine/services/Service.h"

namespace engine {

/// The player's social network.
class Friends : public Service {
public:
    struct Reply {
        ServiceOutcome outcome = ServiceOutcome::Failed;
        std::string text;  ///< the network's own JSON
    };
    using Replied = Answer<const Reply&>;

    // --- The game's statistics ----------------------------------------------------------------------------

    virtual void activate() = 0;  ///< the game has started
    virtual void event(const std::string& name, const Json& valueToSum, const Json& parameters) = 0;
    virtual void purchase(float amount, const std::string& currency, const Json& parameters) = 0;

    // --- The player's account -----------------------------------------------------------------------------

    struct Access {
        std::string token;  ///< a secret: never to be logged
        std::string user;
        List<std::string> permissions;  ///< that the player has granted
    };
    virtual void signIn(const List<std::string>& permissions, Handle<Object> owner, Replied answer) = 0;
    virtual void signOut() = 0;
    virtual const Access* access() const = 0;  ///< null while nobody is signed in

    // --- Friends ------------------------------------------------------------------------------------------

    struct Link {
        std::string address, title, description;
    };
    virtual void share(const Link& link, Handle<Object> owner, Replied answer) = 0;

    struct Invitation {
        std::string message, title, data;
        List<std::string> recipients = {};  ///< none: the player picks among those of the filter
        std::string filter = {};
        int mostRecipients = 0;
    };
    virtual void invite(const Invitation& invitation, Handle<Object> owner, Replied answer) = 0;

    /// Of a form that is posted. With a file name the value is that file's bytes.
    struct Field {
        std::string name, value, fileName = {};
    };
    /// Reads at a path of the network's own interface; with fields it posts them there.
    virtual void ask(const std::string& path, const List<Field>& fields, Handle<Object> owner,
                     Replied answer) = 0;
};

}  // namespace engine
