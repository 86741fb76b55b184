#pragma once

namespace QProject {

class NotificationDot;

/// Answers one question for a badge: is there news? Belongs to the badge.
class Notifier {
public:
    explicit Notifier(NotificationDot& host) : Host(host) {}
    virtual ~Notifier() = default;
    virtual bool IsHaveNoti() = 0;

    NotificationDot& Host;
};

}  // namespace QProject
