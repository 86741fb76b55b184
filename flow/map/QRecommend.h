#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

struct DailyQuestData;

/// A box on the world map that recommends a quest, and leads to it.
class QRecommend : public Component {
public:
    enum class RecommendTask : std::int32_t { Daily_Quest, Main_Quest, Event_Quest, None };

    static Handle<QRecommend> Instance();  ///< made on first use, hidden

    // Set in the template.
    Handle<SceneObject> group;
    Handle<Label> lbTitle, lbDes;

    RecommendTask currentrecommend = RecommendTask::None;

    // One of them; without any the box stays hidden.
    void ShowDailyRecommend(const List<Shared<DailyQuestData>>& open);
    void ShowMainReCommend(const List<int>& displayed);
    void ShowEventRecommend();
    void HideRecommend();
    void RecomentBoxClick();

    void created() override;
    void destroyed() override;

private:
    void Show(RecommendTask task);
    void RefreshDailyQuest(const DailyQuestData& quest);
    bool RefreshMainQuest(int questId);
};

}  // namespace QProject
