#pragma once

#include "core/Game.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/tween/Tween.h"

namespace QProject {

/// The thick fog in which the queen hides, and the scene's own that it replaces meanwhile.
class HidingFog {
public:
    static constexpr float FOG_START_DISTANCE = -20, FOG_END_DISTANCE = 20;
    static constexpr float fogTweenTime = 4;  ///< seconds

    bool usingFog = false;  ///< until it begins to lift

    void CacheFogInfo();
    void FogBegin(const Owner& owner, const Color& color);
    void FogEnd(const Owner& owner);
    void ForceRemoveFog();  ///< at once, also one that is still lifting

private:
    Tween FadeTo(const Owner& owner, float start, float end, const Color& color);

    FogMode cacheFogMode = FogMode::Linear;
    float cacheFogStart = 0, cacheFogEnd = 0;
    bool cacheUseFog = false;
    Color fogColor;
    Tween fade;
};

}  // namespace QProject
