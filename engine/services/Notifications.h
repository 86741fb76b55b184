#pragma once

#include <optional>
#include <string>

#include "engine/base/Date.h"
#include "engine/base/List.h"
#include "engine/services/Service.h"

namespace engine {

/// A reminder that the device shows at a given time, whether the game runs or not.
struct Notification {
    int id = 0;
    std::string title;
    std::string text;
    Date when;         ///< local time
    Span repeat = {};  ///< 0: once
    std::string channel = {};
    std::string icon = {};        ///< small, by its name in the application
    bool showsWholeText = false;  ///< when it is unfolded
    int badge = 0;                ///< number on the application's icon
};

/// A kind of notifications that the player can switch off. Its own are of the usual importance, may show a
/// badge, use neither light nor vibration, respect do-not-disturb, and hide their text on a locked screen.
struct NotificationChannel {
    std::string id, name, description;
};

class Notifications : public Service {
public:
    virtual bool areAllowed() const = 0;
    virtual void askPermission(Handle<Object> owner, Answer<bool> answer) = 0;
    virtual void openSettings() = 0;

    virtual void addChannel(const NotificationChannel& channel) = 0;
    /// Replaces the one of the same id. One for a time in the past is dropped, unless it repeats.
    virtual void plan(Notification notification) = 0;
    virtual void cancel(int id) = 0;  ///< an unknown one is fine
    virtual void cancelAll() = 0;     ///< those that are shown, too
    virtual void removeShown() = 0;
    virtual const List<Notification>& planned() const = 0;

    /// The one whose touch started the game.
    virtual std::optional<int> openedFrom() const = 0;
};

}  // namespace engine
