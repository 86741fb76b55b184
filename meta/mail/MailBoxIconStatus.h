#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
}

namespace QProject {

class IconNotificationCtrl;

/// The mail button's picture: it wiggles and counts while there are new mails.
class MailBoxIconStatus : public Component {
public:
    // Set in the template; each may be missing.
    Handle<Label> newMailCounter;
    Handle<IconNotificationCtrl> newMailCounterLb;

    void SetNewMailCounter(int count);  ///< below 0: as before
    void ForceStopTween();
    void UpdateLabel(const std::string& text);

    void started() override;
    void step() override;

private:
    Tween tween;
    bool update_eff = false;    ///< it wiggles and rests in turn
    float next_update_eff = 0;  ///< real time of the next change
};

}  // namespace QProject
