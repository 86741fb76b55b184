#pragma once

#include <string_view>

#include "core/Game.h"
#include "data/quests/QuestRecords.h"
#include "engine/object/Component.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

/// A row of a list of daily quests: what both kinds of row show of a daily quest, or of one of the pass.
class TaskCell : public Component {
public:
    static constexpr float kHeight = 117;  ///< from one row to the next

    // Set in the template.
    Handle<SceneObject> groupReward;
    Handle<Image> reward01Icon, reward02Icon;
    Handle<Button> btnClaim, btnGo;

    // At most one of these.
    Shared<DailyQuestData> data;
    Shared<NewQuestData> data_battlepass;

    static Vector3 PlaceOfRow(int index) { return {0, -kHeight * float(index), -50}; }
    /// Hidden copies below each other, named "DailyTask1" and so on.
    template <class Cell>
    static List<Handle<Cell>> MakeRows(const Handle<SceneObject>& pattern, const Handle<SceneObject>& list,
                                       std::string_view name, int count) {
        List<Handle<Cell>> cells;
        for (int i = 0; i < count; ++i)
            cells.add(MakeRow(pattern, list, name, i)->template component<Cell>());
        return cells;
    }

protected:
    /// Gold comes first, and cash takes its place when there is none.
    void ShowRewards(Label& first, Label& second, const Handle<Sprite>& gold, const Handle<Sprite>& cash);
    void ShowPassReward(Label& first, Label& second);
    /// The claim button at the objective, before it the shortcut. Answers how far the quest is, 0 to 1.
    float ShowButtons();
    DailyQuestType Kind() const { return data ? data->questType : data_battlepass->questType; }
    DailyQuestStatus Status() const { return data ? data->status : data_battlepass->status; }
    void ClaimShown();

private:
    static Handle<SceneObject> MakeRow(const Handle<SceneObject>& pattern, const Handle<SceneObject>& list,
                                       std::string_view name, int index);
};

}  // namespace QProject
