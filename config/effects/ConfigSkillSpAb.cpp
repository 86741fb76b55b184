/*
 * Binds three config tables to their columns and answers lookups in them: effect paths by id,
 * ability levels by place in the tree, and the effect of one step of an ability. Ability rows get
 * a second index on load, from place to level to row, and both GetFireSpAb overloads read only
 * that index. They therefore find nothing until OnDataLoaded has run.
 */
#include "config/effects/ConfigSkillSpAb.h"

#include "config/TableClass.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(EffConfig) {
    FIELDS(id, type, path, des, num);
}
DESCRIBE(SkillSpAbConfig) {
    FIELDS(skillId, tree, branch, leaf, level, totalDam, areaOfEffect, numChain, timeAlive, damPerSecond,
           specialEff, HP, isDefault, des);
    // An empty isDefault cell counts as 0, so the row stays out of GetSpAbDefaultData.
    whenEmpty("0", {"isDefault"});
}
DESCRIBE(SkillSpAbEffConfig) {
    FIELDS(Type, Folder, Step1, Step2, Step3, Step4, Step5, Step6);
    headerLines(2);
}
static const RegisterTable<ConfigEff> kConfigEff("ConfigEff");
static const RegisterTable<ConfigSkillSpAb> kConfigSkillSpAb("ConfigSkillSpAb");
static const RegisterTable<ConfigSkillSpAbEff> kConfigSkillSpAbEff("ConfigSkillSpAbEff");

std::string ConfigEff::GetPathByName(EffectID id) const {
    const Shared<EffConfig> row = FindByKey(static_cast<std::uint16_t>(id));
    return row ? row->path : std::string();
}

// --- The tree of abilities --------------------------------------------------------------------------------

namespace {

// The index and the lookups both build their keys here, so they must keep one format. The
// separators keep places apart: 1, 23, 4 gives 1_23_4 and 12, 3, 4 gives 12_3_4.
std::string NodeKey(int tree, int branch, int leaf) {
    return format("{0}_{1}_{2}", tree, branch, leaf);
}

}  // namespace

std::string SkillSpAbConfig::Key() const {
    return NodeKey(tree, branch, leaf);
}

void ConfigSkillSpAb::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    // Dropped first, so that a repeated load keeps no rows of the former one.
    dicData.clear();
    for (const Shared<Row>& row : records) {
        const std::string key = row->Key();
        // The first row of a place adds an empty level map; later rows of that place fill the same
        // one.
        auto* levels = dicData.find(key);
        (levels ? *levels : dicData.add(key, {})).set(row->level, row);
    }
}

Shared<SkillSpAbConfig> ConfigSkillSpAb::GetFireSpAb(int tree, int branch, int leaf, int level) const {
    return GetFireSpAb(NodeKey(tree, branch, leaf), level);
}

Shared<SkillSpAbConfig> ConfigSkillSpAb::GetFireSpAb(std::string_view key, int level) const {
    const auto* levels = dicData.find(key);
    return levels ? levels->get(level) : nullptr;
}

// Every entry ends with a semicolon, the last one too. Without default rows the text is empty.
std::string ConfigSkillSpAb::GetSpAbDefaultData() const {
    std::string data;
    for (const Shared<Row>& row : AllWith(&Row::isDefault, 1)) {
        data += row->Key() + ":" + std::to_string(row->level) + ";";
    }
    return data;
}

// --- Effects ----------------------------------------------------------------------------------------------

std::string ConfigSkillSpAbEff::GetSkillSpAbEff(Skill_Type skillType, StepSkill step) const {
    static constexpr std::string Row::*kSteps[] = {&Row::Step1, &Row::Step2, &Row::Step3,
                                                   &Row::Step4, &Row::Step5, &Row::Step6};
    const Shared<Row> row = FindByKey(static_cast<std::uint8_t>(skillType));
    // None and numbers outside the six steps are turned away before they can index kSteps.
    if (!row || step < StepSkill::Step1 || step > StepSkill::Step6) return "";
    // Step1 has the value 1 but sits at index 0, so Step3 reads kSteps[2].
    const std::string& effect = (*row).*kSteps[int(step) - 1];
    // A step without an effect gives an empty text, not the bare folder, so callers can test for
    // it.
    return effect.empty() ? "" : row->Folder + effect;
}

}  // namespace QProject
