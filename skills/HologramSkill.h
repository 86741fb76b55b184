#pragma once

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/base/OrderedMap.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {
class Renderer;
}

namespace QProject {

class PlayerController;
class SkillButtonUI;

/// At the press of its button a projector flies out, drops to the ground and shows a decoy: a bot with the
/// player's other gun. Killed before its time, the decoy may leave a freezing nova.
class HologramSkill : public Component {
public:
    // Authored.
    Handle<PlayerController> bot;  ///< the decoy
    Handle<SceneObject> device, projectorEffect;
    Vector3 deviceLocalOriginPos;  ///< from the player, where its flight starts
    Handle<Renderer> botRenderer;

    Handle<PlayerController> PlayerOwner;
    bool IsActivated = false;  ///< the decoy is shown

    /// The decoys of all players, shown or not.
    static List<Handle<PlayerController>>& bots() { return sessionState<Decoys>().bots; }
    /// The player that a decoy stands for; none for others.
    static Handle<PlayerController> OwnerOf(const PlayerController& decoy);

    /// Without a button it can be used once.
    void Init(const Handle<PlayerController>& owner, const Handle<SkillButtonUI>& button, float cooldownTime,
              float lifetime, bool cryoNova);
    void Activate();  ///< nothing while it cools down
    void Reset();     ///< the decoy is gone at once
    void Clear();     ///< for good, with its button

    void frame() override;
    void destroyed() override { Unregister(); }

private:
    struct Decoys {
        List<Handle<PlayerController>> bots;
        OrderedMap<HandleKey<PlayerController>, Handle<PlayerController>> ownerMap;
    };
    static constexpr Vector3 kParked = {1000, 1000, 1000};
    static constexpr float kUnseen = -1, kSeen = 2,
                           kShowsUp = 5;  ///< of the decoy's look; the last in a second

    void SetUpDevice();
    void MoveDevice(float deltaTime);
    void UpdateDecoy(float deltaTime);
    void UpdateCooldown(float deltaTime);
    Routine Appear();
    Routine Disappear();
    void ShowUp(float value);
    void TurnOn();
    void TurnOff();
    Routine CryoNova(Vector3 centre);
    double OwnersDps() const;
    void Unregister();

    Handle<SkillButtonUI> skillButton;
    float cooldown = 0, activeTime = 0;                ///< seconds
    float currentCooldown = 0, currentActiveTime = 0;  ///< left of them
    bool hasNova = false;
    Vector3 currentDest, landingDest, moveDir;  ///< of the device
    bool isDeviceMoving = false;
    RoutineHandle fading;
};

}  // namespace QProject
