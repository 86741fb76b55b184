#pragma once

#include "core/Game.h"
#include "engine/base/Random.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Pool;
}

namespace QProject {

class IShowDmgTarget;
class ShowDamage;
enum class BuffType : std::int32_t;
enum class DamageType : std::int32_t;

/// The numbers that rise from hits. Made with the first one.
class ShowDamageController : public Component {
public:
    Handle<Pool> pool;                            ///< authored
    std::string damage, damageBonus, speedBonus;  ///< templates: of a number, and of the two buffs
    float MAX_DMG_SCALE = 2;                      ///< of a skill's number
    float normalScale = 0.8f, scaleHeadshot = 0.9f, critScale = 1, scaleCritHeadshot = 1.25f;
    float smallScale = 0.7f;  ///< of all that a hit hurts besides its target
    float normalRise = 0.7f, headshotRise = 0.9f, critRise = 1.1f, critHeadshotRise = 1.4f, skillRise = 1.4f;

    static void Preload();
    /// Whether the player wants to see them is asked before; see GuiManager.
    static void ShowDamage(double damage, DamageType type, const Vector3& place, bool toxic, bool recover,
                           const Handle<IShowDmgTarget>& target, bool isMain);
    /// "SPD UP" or "ATK UP" over a zombie.
    static void ShowRovivuBuff(int value, BuffType buff, const Vector3& place,
                               const Handle<IShowDmgTarget>& target);
    static void SetActive(bool active);
    static void Despawn(QProject::ShowDamage& number);
    static void DespawnAll();
    static Random& random();  ///< their own, for the way they drift is no part of the battle

    void created() override;
    void destroyed() override;
    void late() override;

private:
    void OnShowUI(bool isShown);  ///< the pause screen
    static Handle<ShowDamageController> Existing();
    static Handle<ShowDamageController> Instance();
    void Spawn(double amount, const std::string& text, DamageType type, const Vector3& place, bool isMain,
               BuffType buff, const Handle<IShowDmgTarget>& target);
    float GetSkillScale(double amount, bool isMain) const;
};

}  // namespace QProject
