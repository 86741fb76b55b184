#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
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
    /// Another size, and so many times as many drops.
    void OverwriteEffect(const Vector3& size, float emission);
    void TriggerCrawlEffect();  ///< the zombie crawls

    void frame() override;

private:
    Handle<RovivuBase> rovivu;
};

}  // namespace QProject
