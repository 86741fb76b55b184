#pragma once

#include <memory>
#include <vector>

#include "engine/base/Random.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Shader.h"

namespace engine {

class Camera;
class Light;
class Outline;
class ParticleSystem;
class Renderer;
class SceneSettings;
class Texture;
class TrailRenderer;

/// A picture of the whole screen that somebody waits for.
struct Still {
    Handle<Texture> into;
    int width = 0, height = 0;
};

/// The active and enabled components of one kind, in order of creation. They enter and leave by themselves.
template <class Kind>
class Register {
public:
    void add(Kind& thing) {
        auto place = things_.end();
        while (place != things_.begin() && (*(place - 1))->id() > thing.id()) --place;
        things_.insert(place, &thing);
    }
    void remove(Kind& thing) { std::erase(things_, &thing); }

    bool empty() const { return things_.empty(); }
    auto begin() const { return things_.begin(); }
    auto end() const { return things_.end(); }

private:
    std::vector<Kind*> things_;
};

/// Renderers, lights, cameras and particles: what a display reads.
class Drawing {
public:
    Drawing();
    ~Drawing();
    /// After the last callbacks of a frame: trails and particles follow what has moved.
    void advance();

    Register<Renderer>& renderers() { return renderers_; }
    Register<ParticleSystem>& particles() { return particles_; }  ///< renderers too, as trails are
    Register<TrailRenderer>& trails() { return trails_; }
    Register<Light>& lights() { return lights_; }
    Register<Camera>& cameras() { return cameras_; }
    Register<Outline>& outlines() { return outlines_; }
    Register<SceneSettings>& settings() { return settings_; }  ///< see `sceneSettings`
    Shaders& shaders() { return shaders_; }

    /// What lies flat on the screen. The canvases fill it in each frame that is drawn.
    DrawList& overlay() { return overlay_; }

    /// Puts the next frame that is drawn into a texture, in that size. Where nothing is drawn it stays as it
    /// is.
    void takeStill(Handle<Texture> into, int width, int height) { stills_.push_back({into, width, height}); }
    std::vector<Still>& stills() { return stills_; }  ///< for the display, which empties it

    /// Particles are moved only when someone sees them; the display switches this on.
    void setMovesParticles(bool moves) { movesParticles_ = moves; }
    bool movesParticles() const { return movesParticles_; }
    /// Scenes may be drawn with this share of the window's width and height, which costs a weak device less.
    /// What lies flat on the screen always has all pixels.
    void setSceneScale(float share) { sceneScale_ = share; }
    float sceneScale() const { return sceneScale_; }
    /// Scenes are drawn without shadows, lens, highlights and fine patterns, and with few lamps: for devices
    /// whose processor does the drawing.
    void setSimple(bool isSimple) { isSimple_ = isSimple; }
    bool isSimple() const { return isSimple_; }
    /// For looks alone, so that no game rule depends on what is drawn.
    Random& random() { return random_; }

private:
    friend SceneSettings& sceneSettings();

    Register<Renderer> renderers_;
    Register<ParticleSystem> particles_;
    Register<TrailRenderer> trails_;
    Register<Light> lights_;
    Register<Camera> cameras_;
    Register<Outline> outlines_;
    Register<SceneSettings> settings_;
    std::unique_ptr<SceneSettings> usualSettings_;  ///< of scenes that bring none
    Shaders shaders_;
    DrawList overlay_;
    std::vector<Still> stills_;
    Random random_;
    bool movesParticles_ = false;
    bool isSimple_ = false;
    float sceneScale_ = 1;
};

Drawing& drawing();

}  // namespace engine
