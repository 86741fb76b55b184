#pragma once

#include <memory>
#include <vector>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "ui/widgets/badges/Notifier.h"

namespace engine {
class Image;
}

namespace QProject {

enum class NotificationColor : std::int32_t {
    Red = 0,
    Blue = 1,
    Ads = 2  ///< of what an ad unlocks
};

/// A badge on a button: something waits behind it. It knows no feature; twice a second it asks its notifiers,
/// and shows itself when one of them has news. See Notifiers.h for the kinds.
class NotificationDot : public Component {
public:
    // Set in the layout.
    Handle<SceneObject> Dot;  ///< what is shown and hidden
    Handle<engine::Image> imgBG;
    NotificationColor notificationColor = NotificationColor::Red;

    std::vector<std::unique_ptr<Notifier>> Notifiers;

    /// Makes a notifier of the kind the only one. The answer is for telling it what it watches:
    /// `dot->SetNotiContext<FreeGunNotifier>().Init(gun)`.
    template <class Kind>
    Kind& SetNotiContext() {
        Notifiers.clear();
        return AddNotiContext<Kind>();
    }
    template <class Kind>
    Kind& AddNotiContext() {
        return static_cast<Kind&>(*Notifiers.emplace_back(std::make_unique<Kind>(*this)));
    }

    bool IsShowing() const;
    /// At once, with a shake. The next check hides it again when there is no news.
    void ForceShow();

    void enabled() override;
    void frame() override;

private:
    bool HasNews() const;

    float timeCheckNoti = 0;  ///< game time of the next check
};

}  // namespace QProject
