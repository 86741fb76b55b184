#include "zombies/bosses/queen/HidingFog.h"

#include "engine/math/Math.h"

namespace QProject {

void HidingFog::CacheFogInfo() {
    const SceneSettings& scene = sceneSettings();
    usingFog = false;
    cacheFogMode = scene.fogMode;
    cacheUseFog = scene.fog;
    fogColor = scene.fogColor;
    cacheFogStart = scene.fogStart;
    cacheFogEnd = scene.fogEnd;
}

Tween HidingFog::FadeTo(const Owner& owner, float start, float end, const Color& color) {
    const SceneSettings& now = sceneSettings();
    const auto step = [=, oldStart = now.fogStart, oldEnd = now.fogEnd,
                       oldColor = now.fogColor](float share) {
        SceneSettings& scene = sceneSettings();
        scene.fogStart = mix(oldStart, start, share);
        scene.fogEnd = mix(oldEnd, end, share);
        scene.fogColor = lerp(oldColor, color, share);
    };
    fade.stop();
    return fade = tweenBetween(owner, 0.0f, 1.0f, fogTweenTime, step).ease(Easing::InOutSine);
}

void HidingFog::FogBegin(const Owner& owner, const Color& color) {
    usingFog = sceneSettings().fog = true;
    sceneSettings().fogMode = FogMode::Linear;
    FadeTo(owner, FOG_START_DISTANCE, FOG_END_DISTANCE, color);
}

void HidingFog::FogEnd(const Owner& owner) {
    usingFog = false;
    FadeTo(owner, cacheFogStart, cacheFogEnd, fogColor).onComplete([wasOn = cacheUseFog] {
        sceneSettings().fog = wasOn;
    });
}

void HidingFog::ForceRemoveFog() {
    if (!usingFog && !fade.isActive()) return;
    usingFog = false;
    fade.stop();
    SceneSettings& scene = sceneSettings();
    scene.fogMode = cacheFogMode;
    scene.fogEnd = cacheFogEnd;
    scene.fogStart = cacheFogStart;
    scene.fog = cacheUseFog;
    scene.fogColor = fogColor;
}

}  // namespace QProject
