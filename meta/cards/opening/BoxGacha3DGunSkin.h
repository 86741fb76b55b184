#pragma once

#include "meta/cards/opening/GachaStage.h"

namespace engine {
class Light;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class ELO_Box3D;

/// Stages the opening of a live event's box, which holds a gun, a skin or another item.
class BoxGacha3DGunSkin : public GachaStage {
public:
    enum class BoxState : std::int32_t { None, Reset, Open, End };

    static Handle<BoxGacha3DGunSkin> Instance();  ///< made on first use, for the whole run

    // Set in the template.
    Handle<ELO_Box3D> box3D;  ///< that is staged
    List<Handle<ELO_Box3D>> boxes3D;
    Handle<Light> DirLight;
    Handle<ParticleSystem> hitGroundParticle;

    BoxState boxState = BoxState::None;

    void Play(int boxIndex);
    void OpenBox();

    // Called by the clips.
    void SetBoxState(BoxState state);
    void OnHitGround();

private:
    struct Staged {
        Handle<BoxGacha3DGunSkin> _instance;
    };
};

}  // namespace QProject
