#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// Rings that gather on the sound gun after each shot, while its cell begins to glow again.
class EF_GunSoundRing_01 : public Component {
public:
    // Authored.
    Handle<ParticleSystem> MainPar;
    List<Handle<SceneObject>> Poss;  ///< a row of rings runs along z through each of them
    Handle<SceneObject> Enagy;       ///< the cell
    float speed = 0.1f;              ///< seconds between two steps
    int ParCount = 20;               ///< rings in a row
    float ParDistance = 0.01f;
    int delay = 5;  ///< steps before the first ring

    bool testPlay = false;  ///< with the next frame the rings vanish, and gather anew
    bool playing = false;
    int tempCount = 0;  ///< rings so far; below 0 during the delay
    Color TempEnagyColor = Color::black();

    void Play();

    void started() override;
    void frame() override;

private:
    void Step();
    void SetGlow(float brightness);

    float timeDelta = 0;             ///< seconds since the last step
    Color ringColor = {1, 0, 0, 1};  ///< by the skin
};

}  // namespace QProject
