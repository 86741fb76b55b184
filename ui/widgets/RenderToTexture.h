#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"

namespace engine {
class Texture;
}

namespace QProject {

/// Takes pictures of the screen, for screens that shrink when they close. It stands on a camera.
class RenderToTexture : public Component {
public:
    static Handle<RenderToTexture> Instance() { return world().first<RenderToTexture>(); }

    Handle<Texture> renderTexture;  ///< the last picture

    /// `done` runs once when the picture is there.
    void TakeScreenshot(const std::function<void()>& /*done*/) { UNBUILT("RenderToTexture.TakeScreenshot"); }
    void Release() { UNBUILT("RenderToTexture.Release"); }
};

}  // namespace QProject
