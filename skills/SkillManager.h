#pragma once

#include <optional>
#include <string>

#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/base/OrderedMap.h"
#include "engine/math/Vector3.h"
#include "engine/object/SceneObject.h"
#include "skills/frame/SkillName.h"

namespace QProject {

class BaseSkill;
class GunController;
class PlayerController;
struct BattleEvent;
struct OnGunInitCompleteEvent;
struct RovivuBehitEvent;

/// Decides, hit by hit, which of the newer skills of one player's gun skin start, and ends them with the
/// battle. The older skills: skills/frame/SkinSkill.h.
class SkillManager {
public:
    SkillManager() = default;
    SkillManager(const SkillManager&) = delete;
    ~SkillManager() { Clear(); }

    void Init(const Handle<PlayerController>& owner);
    void Clear();                     ///< hears of nothing any more
    void InitStat(int gunSkinIndex);  ///< the timers run on through a change of guns
    bool OnPlayerDead();              ///< true when a skill that runs keeps the player alive
    Handle<BaseSkill> Running(DamageType skill) const;

    // --- The skin's numbers; 0 for a skill that it lacks --------------------------------------------------

    int GetLevel(DamageType skill) const { return skillSetLevel.get(skill); }
    float GetRate(DamageType skill) const;  ///< in percent
    double GetDmgRate(DamageType skill) const;
    float GetDelayMin(DamageType skill) const;
    float GetOtherValue(DamageType skill, int element) const;  ///< the first one is element 3

    float PrismXDamageRate = 0, PrismDelayAppear = 0, PrismExistDur = 0;
    int PrismMaxTargetCount = 0;
    float BrutalBeastXDamageRate = 0, BrutalBeastXDamageRate_Second = 0;
    float BrutalBeastStunDuration = 0, BrutalBeastDelayMin = 0;

    // --- Starting -----------------------------------------------------------------------------------------

    bool HasSkill(DamageType skill);  ///< rolls
    void InitSkill(DamageType skill, const RovivuBehitEvent& evt);
    void FailToInitSkill(DamageType skill);  ///< the next hit may roll again
    /// The object "Skills/<name of the damage type>"; none when it isn't there.
    static Handle<BaseSkill> LoadSkillTemplate(DamageType skill);
    std::optional<Vector3> GetPrismPos() const;

    // --- Sets: the more skins with a skill the player owns, the stronger it is -----------------------------

    enum class SkillOrigin : std::int32_t { Glove = 0, Gun = 1, Drone = 2 };
    struct SkillInfo {
        SkillOrigin origin = SkillOrigin::Gun;
        std::string itemName;  ///< the gun's picture name
        int skinId = 0;
        bool hasOwned = false;
    };
    static bool HasSkillSet(DamageType skill);
    // Nothing for a skill without a set.
    static void AddGunIntoSet(DamageType skill, const std::string& gunName, int skinId);
    static void AddGloveIntoSet(DamageType skill, int gloveId);
    // `Normal` when there is none.
    static DamageType GetSkillSetOfGun(const std::string& gunName, int skinId);
    static DamageType GetSkillSetOfGlove(int gloveId);
    static List<SkillInfo> GetItemInSkillSet(DamageType skill);
    static int GetUserSkillLevel(DamageType skill);  ///< how many of those the player owns
    static int GetSkillSet(DamageType skill);        ///< the row of that level: 0, 1 or 2

    struct Sets {
        OrderedMap<std::string, OrderedMap<int, DamageType>> gunSkillSet;
        OrderedMap<int, DamageType> gloveSkillSet;
    };
    static Sets& sets();

private:
    /// One of the skin's skills.
    struct Stat {
        float rate = 0;
        double dmgRate = 0;
        float delayMin = 0;
        List<float> otherValues;
        Handle<BaseSkill> skillTemplate;
    };

    void OnGunInitComplete(const OnGunInitCompleteEvent&);
    void OnZbBehit(const RovivuBehitEvent& evt);
    void OnBattleEvent(const BattleEvent& evt);
    void LoadOtherValue(DamageType skill, Stat& stat) const;
    void CheckAndInitSkills(const RovivuBehitEvent& evt, bool ofAmmoList);
    static void CheckSkillSetDelay(DamageType skill, float& delay);
    bool PrismSkill();
    bool BrutalBeastSkill();
    void InitPrism();
    void InitBrutalBeast();
    void StartOwnSkill(DamageType skill, const Handle<SceneObject>& copy);
    void Keep(const Handle<BaseSkill>& skill);

    Handle<PlayerController> player;
    Handle<GunController> gun;
    const OrderedMap<std::string, DamageType> skillNames = SkillName::All();
    bool isListening = false;
    bool isBattleOver = false;           ///< until the next `InitStat`
    OrderedMap<DamageType, Stat> stats;  ///< in the order of the damage types
    OrderedMap<DamageType, int> skillSetLevel;
    OrderedMap<DamageType, float> skillTimerCounts;  ///< scaled time from which each may roll
    float prismCount = 0, brutalBeastCount = 0;      ///< the same
    List<Handle<BaseSkill>> initSkills;              ///< started in this battle
};

}  // namespace QProject
