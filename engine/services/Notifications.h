#pragma once

#include <optional>
#include <string>

#include "engine/base/Date.h"
#include "engine/base/List.h"
#include "engine/services/Service.h"

namespace engine {

/// A reminder that the device shows once at a given time, whether the game runs or not.
struct Notification {
    int id = 0;
    std::string title;
    std::string text;
    Date when;  ///< local time
};

class Notifications : public Service {
public:
    virtual bool areAllowed() const = 0;
    virtual void askPermission(Handle<Object> owner, Answer<bool> answer) = 0;
    virtual void openSettings() = 0;

    /// Replaces the one of the same id. A time in the past is dropped.
    virtual void plan(Notification notification) = 0;
    virtual void cancel(int id) = 0;  ///< an unknown one is fine
    virtual void cancelAll() = 0;
    virtual const List<Notification>& planned() const = 0;

    /// The one whose touch started the game.
    virtual std::optional<int> openedFrom() const = 0;
};

}  // namespace engine
