#include "engine/animation/StateHandler.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "zombies/bosses/walking/RovivuBossButcher.h"

namespace QProject {

/// A trigger on the butcher that tells him of zombies in his way.
class ButcherColliderTrigger : public Component {
public:
    Handle<RovivuBossButcher> butcher;  ///< authored

    void triggerEntered(Collider& other) override {
        if (butcher && other.object().tag() == "Rovivu")
            butcher->OnEnterRovivu(other.object().component<RovivuBase>());
    }
};
DESCRIBE(ButcherColliderTrigger, Component) {
    FIELDS(butcher);
}

/// Marks the state of the surgeon's attack.
class RovivuBossSurgeonAttack : public StateHandler {};
DESCRIBE(RovivuBossSurgeonAttack, StateHandler) {}

}  // namespace QProject
