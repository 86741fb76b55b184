#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
class ParticleSystem;
class Texture;
}  // namespace engine

namespace QProject {

/// Clouds that drift over a map from left to right, and move against its camera.
class Enviroment_Cloud : public Component {
public:
    static constexpr int MAX_CLOUD = 3;

    // Authored.
    Handle<SceneObject> Top, Bottom, Left, Right;  ///< edges of their sky
    Handle<SceneObject> Container;
    Handle<SceneObject> ViewCamera;

    void GenerateCloud();  ///< those that are missing

    void started() override;
    void frame() override;

private:
    void AddCloud(float delay);

    Handle<SceneObject> CloudTemplate;
    Vector3 CameraPos;  ///< at the start
};

/// Snow that is calm for a while, and then blown aside by a gust.
class Enviroment_Snow : public Component {
public:
    // Authored.
    Handle<ParticleSystem> SnowParticles;
    Vector2 sleepTime = {5, 10};  ///< whole seconds between two gusts; the second never comes up
    Curve CurverParAnim;          ///< strength over the gust
    float Duration = 3;
    float StrengtWind = 5;  ///< divides the strength

    bool StartNow = false;  ///< set for a gust
    bool IsRandom = false;  ///< one blows

    void step() override;

private:
    void BeginGust();
    void Blow(float delta);

    bool TurnFrequence = true;                    ///< it waits
    int durationFrequence = 5;                    ///< for so many seconds
    float timeCount = 0, timeCountFrequence = 0;  ///< seconds of the gust, and of the wait
    int directionPar = 1;
};

/// A picture that a material gets back.
struct reloadTexture {
    Handle<Material> fromMaterial;
    Handle<Texture> texturePath;
};

/// Frees the pictures of a map while the player is elsewhere.
class BoTextureDu : public Component {
public:
    List<Handle<Material>> mapsMaterial;
    List<reloadTexture> mapNeedReload;
    bool enableUnload = true;

    void boTexture1();      ///< frees them in a second, if that is enabled
    void botTextCommand();  ///< at once
    void reloadTextureWhenNeed();

private:
    Routine UnloadSoon();
};

}  // namespace QProject
