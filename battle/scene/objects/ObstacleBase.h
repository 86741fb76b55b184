#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class RovivuBase;

enum class ObstacleState : std::int32_t { Normal = 0, Down = 1 };

/// What zombies have to knock down on their way: a fence, a door.
class ObstacleBase : public Component {
public:
    ObstacleState State = ObstacleState::Normal;
    int HitCountToDown = 1;                    ///< strikes that it still stands
    List<Handle<RovivuBase>> zombiestucklist;  ///< held up by it

    void AddToStuckList(const Handle<RovivuBase>& zombie) { zombiestucklist.add(zombie); }
    void RemoveFromStuckList(const Handle<RovivuBase>& zombie) { zombiestucklist.remove(zombie); }
    void AttackByRovivu(double damage);
    virtual void GetAttackEffect() {}  ///< of a strike that it stands
    virtual void Down();
    void InitLayer();  ///< so that zombies know it
};

}  // namespace QProject
