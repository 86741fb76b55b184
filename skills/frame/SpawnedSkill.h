#pragma once

#include "engine/object/ValueTypes.h"
#include "skills/frame/BaseSkill.h"

namespace QProject {

/// A skill of which one copy lives from its first start to the battle's end. Each further start goes to the
/// same copy, with the row of the skill's level.
class SpawnedSkill : public BaseSkill {
public:
    ShakeCameraData shakeCameraData, shakeCameraDataFinal;  ///< authored: of a hit, and of the last blow

    Handle<BaseSkill> CreateSkill(SkillManager& skillManager, const RovivuBehitEvent& evt) override;

    /// Hits with the hit animation, shows the number, and throws the body of one that it kills.
    virtual void CauseDmg(const Handle<RovivuBase>& zombie, double dmg, bool forceDead = false);
    /// The same with a multiple of the hit that started it, without fractions; not the dead.
    void CauseShare(const Handle<RovivuBase>& zombie, float multiplier);
    void ShakeCamera(const ShakeCameraData& data) const { ShakeCameraOf(player, data); }
    void ShakeCamera() const { ShakeCamera(shakeCameraData); }
    void ShakeCameraFinal() const { ShakeCamera(shakeCameraDataFinal); }

protected:
    /// On the template. Usually not for a drone's hit, nor for one without damage.
    virtual bool CanStart(const RovivuBehitEvent& evt);
    /// On the live copy, which has its player, damage and row by then.
    virtual void ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent& evt, int row) = 0;
    Handle<SpawnedSkill> LiveCopy() const;  ///< on the template; none while there is none

    /// An item from the gun's pool; `Init` it next.
    template <class Item>
    Handle<Item> SpawnItem(const Handle<Item>& base, const Vector3& place) {
        return SpawnItemObject(base->object(), place).template as<Item>();
    }

    virtual int RowCount() = 0;
    virtual void HandRow(SpawnedSkill& copy, int row) = 0;
    std::string RowsText() const;  ///< "Config/SkillSetConfig/<name>"; empty when it is missing
    static std::string Describe(const std::string& text, float skillpercent, const List<double>& values);

private:
    Handle<SkillObject> SpawnItemObject(const Handle<SceneObject>& base, const Vector3& place);

    Handle<SpawnedSkill> _instance;
};

/// The file of a skill's rows: {"items": [...]}.
template <class Row>
List<Row> ReadSkillSets(const std::string& text) {
    List<Row> rows;
    if (!text.empty()) valueTypeOf<List<Row>>().readJson(&rows, Json::parse(text)["items"], nullptr);
    return rows;
}

/// `Row` is a described record. The rows come from the skill's file, unless its template has `_skillSets`.
template <class Row>
class SkillWithRows : public SpawnedSkill {
public:
    List<Row> _skillSets;
    Row currentSkillSet{};

    std::string GetSkillDescription(const std::string& text, float skillpercent) override {
        return RowCount() > 0 ? Describe(text, skillpercent, DescribedValues(_skillSets.first())) : text;
    }

protected:
    virtual List<double> DescribedValues(const Row& /*first*/) const {
        return {};
    }  ///< {1}, {2}, ... of its text

private:
    void LoadSkillSetConfig() {
        if (!std::exchange(isLoadSkillSetConfig, true) && _skillSets.empty())
            _skillSets = ReadSkillSets<Row>(RowsText());
    }
    int RowCount() final { return LoadSkillSetConfig(), _skillSets.size(); }
    void HandRow(SpawnedSkill& copy, int row) final {
        auto& live = static_cast<SkillWithRows&>(copy);
        if (live._skillSets.empty()) live._skillSets = _skillSets;
        live.currentSkillSet = _skillSets[row];
    }

    bool isLoadSkillSetConfig = false;
};

}  // namespace QProject
