#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

enum class EffectID : std::int32_t;
enum class Skill_Type : std::int32_t;

/// An effect or a sound that battles keep ready.
struct EffConfig {
    std::uint16_t id = 0;  ///< an EffectID
    std::string type;      ///< eff or sound
    std::string path;
    std::string des;
    std::uint8_t num = 0;  ///< how many are made in advance
};

class ConfigEff : public KeyedTable<EffConfig, std::uint16_t> {
public:
    ConfigEff() : KeyedTable("ConfigEff", "id") {}
    std::string GetPathByName(EffectID id) const;
    const RowList& GetAllConfig() const { return records; }
};

/// A level of one of the player's special abilities, which form a tree.
struct SkillSpAbConfig {
    std::uint8_t skillId = 0;
    std::uint8_t tree = 0, branch = 0, leaf = 0;  ///< the ability
    std::uint8_t level = 0;
    double totalDam = 0;
    float areaOfEffect = 0;
    std::uint8_t numChain = 0;  ///< targets that it jumps to
    std::uint8_t timeAlive = 0;
    std::uint8_t damPerSecond = 0;
    std::uint8_t specialEff = 0;
    std::uint16_t HP = 0;
    int isDefault = 0;  ///< 1: new players have it
    std::string des;

    std::string Key() const;  ///< 1_2_3: its place in the tree
};

class ConfigSkillSpAb : public KeyedTable<SkillSpAbConfig, std::uint8_t> {
public:
    ConfigSkillSpAb() : KeyedTable("ConfigSkillSpAb", "skillId") {}

    Shared<Row> GetFireSpAb(int tree, int branch, int leaf, int level) const;
    Shared<Row> GetFireSpAb(std::string_view key, int level) const;
    RowList GetSpAbDefaultGraph() const { return AllWith(&Row::level, 1); }
    std::string GetSpAbDefaultData() const;  ///< 1_2_3:1;1_4_0:2; what new players have, as it is stored

protected:
    void OnDataLoaded() override;

private:
    OrderedMap<std::string, OrderedMap<int, Shared<Row>>> dicData;  ///< key -> level -> row
};

enum class StepSkill : std::int32_t { None, Step1, Step2, Step3, Step4, Step5, Step6 };

/// The effects of an ability from its launch to its end.
struct SkillSpAbEffConfig {
    std::uint8_t Type = 0;  ///< a Skill_Type
    std::string Folder;     ///< ends with its separator
    std::string Step1, Step2, Step3, Step4, Step5, Step6;
};

class ConfigSkillSpAbEff : public KeyedTable<SkillSpAbEffConfig, std::uint8_t> {
public:
    ConfigSkillSpAbEff() : KeyedTable("ConfigSkillSpAbEff", "Type") {}
    Shared<Row> GetSkillSpAbEff(std::uint8_t type) const { return FindByKey(type); }
    /// The path of a step's effect; empty when it has none.
    std::string GetSkillSpAbEff(Skill_Type skillType, StepSkill step) const;
    const RowList& GetAllConfig() const { return records; }
};

}  // namespace QProject
