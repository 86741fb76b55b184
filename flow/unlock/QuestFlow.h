#pragma once

#include <cstdint>
#include <optional>

#include "data/Stored.h"
#include "engine/ui/Label.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

/// The quests on the world map: shows their point once they are open, introduces them the first time, and
/// counts down to the next day when this one's big reward is taken.
class QuestFlow : public IconFlow {
public:
    static constexpr Stored<bool> FirstShow{"first_time_unlock_quest", true};

    void UpdateActive() override;

    void started() override { UpdateActive(); }
    void frame() override;

private:
    void SetUpLabel();
    void RunTutorial();
    static void FinishOneQuest();
    static Handle<QV2TutorialNode> NodeOfFirstRow();
    static void LeadBack();

    Handle<Label> txtOnMapPoint;
    Handle<SceneObject> goNoServerTime;
    Handle<SceneObject> hint;                ///< makes room for the countdown; may be none
    std::optional<std::int64_t> shownTicks;  ///< of the countdown; -1: no time is known
};

}  // namespace QProject
