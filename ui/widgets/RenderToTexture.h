#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Texture;
}

namespace QProject {

/// Takes pictures of the screen, for screens that shrink when they close. It stands on a camera.
class RenderToTexture : public Component {
public:
    static Handle<RenderToTexture> Instance();  ///< the one made last

    float ImageScaleRate = 0.5f;    ///< size of the picture in shares of the screen's
    bool Run = false;               ///< takes one each time it is enabled
    Handle<Texture> renderTexture;  ///< the last picture

    /// `done` runs once, at the end of the frame that the picture shows. A second request takes the place of
    /// one that still waits. Without a window the picture is empty, and `done` runs all the same.
    void TakeScreenshot(std::function<void()> done);
    void Release();  ///< the picture's memory; the next one makes it anew

    void created() override;
    void enabled() override;
    void disabled() override { takeScreenshot = false; }
    void destroyed() override;

private:
    Routine Deliver();

    std::function<void()> action;
    bool takeScreenshot = false;  ///< one is under way
};

}  // namespace QProject
