#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class RovivuBase;

/// The cloud around a zombie that a toxic bullet has poisoned.
class ToxicBulletEffect : public Component {
public:
    List<Handle<ParticleSystem>> toxicEfx;

    void SetTarget(const Handle<RovivuBase>& zombie);
    void DeSpawn();  ///< the poison has ended: the cloud fades

    void frame() override;

private:
    Handle<RovivuBase> rovivu;
};

}  // namespace QProject
