#pragma once

#include "core/StateMachine.h"
#include "engine/object/Component.h"

namespace engine {
class Renderer;
}

namespace QProject {

class Rope;
class RovivuBase;
struct BulletHitEvent;

/// A place on the way of the older queen.
class RovivuQueenMovePoint : public Component {
public:
    enum class PointType : std::int32_t {
        Appear = 0,
        AppearEnd = 1,
        Move = 2,
        Attack = 3,
        ReplicaAppear = 4
    };

    PointType pointType = PointType::Move;
};

/// Where the older queen starts, with her way through the scene. It can also be tied to a zombie: then it
/// feeds that one's armour, and shots on it hurt the zombie, until a third of its hit points is left.
class QueenRootBase : public Component {
public:
    enum State { STATE_IDLE = 0, STATE_CHARGING = 1, STATE_BROKEN = 2 };

    // Authored.
    List<Handle<RovivuQueenMovePoint>> movePoints;  ///< in the order of travel, round and round
    Handle<Renderer> part;                          ///< what can be seen of it
    Handle<Rope> rope;
    int rootArmorMul = 10;  ///< of the armour, and of shots on it

    Handle<RovivuBase> rovivu;
    Shared<StateMachine> sm;

    /// The one that the battle's record names by its number, else the scene's plain one.
    static Handle<QueenRootBase> OfBattle();

    void AttachRovivu(const Handle<RovivuBase>& zombie);
    void OnBulletHit(const BulletHitEvent& event);

    void created() override;
    void frame() override;

private:
    void Idle(Phase phase);
    void Charging(Phase phase);
    void Broken(Phase phase);
    void Show(bool isShown);
    void Glow(bool isOn);
    void FollowRovivu();
    bool IsArmored() const;

    float dam = 0;  ///< flash of a hit, fading from 1
};

}  // namespace QProject
