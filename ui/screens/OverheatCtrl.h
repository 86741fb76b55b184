#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The panel of a gun that has become too hot. It shows its template: no gun overheats any more, and the
/// repair can't be bought. What is left is the time to wait, in seconds.
class OverheatCtrl : public Component {
public:
    std::int64_t _timeRemainCoolDown = 0;

    void frame() override;

private:
    float _timeRemainCoolDownUpdate = 0;  ///< of the running second
};

}  // namespace QProject
