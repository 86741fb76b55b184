#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The mail button's picture: it wiggles and counts while there are new mails.
class MailBoxIconStatus : public Component {
public:
    Handle<SceneObject> newMailCounterLb;

    void SetNewMailCounter(int count);  ///< below 0: as before
    void ForceStopTween();
};

}  // namespace QProject
