#pragma once

#include "engine/object/SceneObject.h"
#include "skills/SkillManager.h"
#include "ui/navigation/View.h"

namespace engine {
class AtlasImage;
class Button;
class Label;
}  // namespace engine

namespace QProject {

struct SkillSetRecord;

/// One skin or glove in the list of a set.
class SkillSetItemUI : public Component {
public:
    void Show(const SkillManager::SkillInfo& member);

    // Set in the template.
    Handle<SceneObject> ownedObj, checkObj;
    Handle<engine::Label> itemNameLb;
    Handle<engine::AtlasImage> itemImg;
};

/// Explains what sets are.
class PopupSkillSetInfo : public View {
public:
    void created() override;

    Handle<engine::Button> closeBtn;
};

/// All members of the set that was examined last, and what the set gives.
class PopupSkillSet : public PopupSkillSetInfo {
public:
    static DamageType& skillType();                                        ///< that set
    static bool CheckSkillSetFor(const std::string& gunName, int skinId);  ///< the skin is of one
    static Shared<SkillSetRecord> RowOf(DamageType skill);                 ///< may be none
    /// A line for each pair of "key;text number;key;text number"; nothing when one is incomplete.
    static std::string DescriptionOf(const std::string& desc);

    void Show() override;
    void Hide() override;

    // Set in the template.
    Handle<engine::Label> titleLb, ownLb, setDetailLb;
    Handle<SceneObject> skillSetItemPrefab;
    List<Handle<SceneObject>> elementAnchors;  ///< for the first half of the list, and the second

private:
    void ClearCells();
};

}  // namespace QProject
