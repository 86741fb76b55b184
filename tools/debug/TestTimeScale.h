#pragma once

#include "engine/object/Component.h"

namespace QProject {

/// The keys 1 and 2 slow the game down to a tenth, and back. Templates can ask for it as well.
class TestTimeScale : public engine::Component {
public:
    bool test = false;   ///< takes that scale in the next frame
    bool reset = false;  ///< takes the usual one
    float timeScale = 0.1f;
    bool limitFrame = false;  ///< shows only so many pictures a second, until it is reset:
    int framerate = 30;

    void frame() override;
};

}  // namespace QProject
