#include "battle/scene/objects/ObstacleBase.h"

#include "core/definitions/QDefine.h"
#include "engine/object/Describe.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void ObstacleBase::AttackByRovivu(double /*damage*/) {
    if (HitCountToDown <= 0) return;
    HitCountToDown -= 1;
    HitCountToDown == 0 ? Down() : GetAttackEffect();
}

void ObstacleBase::Down() {
    const List<Handle<RovivuBase>> heldUp = zombiestucklist;  // who walks on leaves the list
    for (const Handle<RovivuBase>& zombie : heldUp) {
        if (zombie) zombie->ObstacleDown();
    }
    State = ObstacleState::Down;
}

void ObstacleBase::InitLayer() {
    object().setTag(QDefine::FenceTag);
}

DESCRIBE(ObstacleBase, Component) {
    FIELDS(HitCountToDown);
}

}  // namespace QProject
