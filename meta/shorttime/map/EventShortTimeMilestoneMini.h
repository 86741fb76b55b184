#pragma once

#include <limits>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {
class CanvasGroup;
class TweenComponent;
}  // namespace engine

namespace QProject {

class QLabel;
struct ConfigEventShortTimeMilestoneRecord;

/// A light for one milestone.
class EventShortTimeMilestoneRankMini : public Component {
public:
    // Set in the template.
    Handle<TweenComponent> animation;  ///< it lights up
    Handle<SceneObject> On, Off, Effect;

    Shared<QProject::ConfigEventShortTimeMilestoneRecord> ConfigEventShortTimeMilestoneRecord;

    /// Answers whether the milestone is reached. Its light then comes after those before it.
    bool Init(int index, const Shared<QProject::ConfigEventShortTimeMilestoneRecord>& milestone);

    void frame() override;

private:
    static constexpr float kNever = std::numeric_limits<float>::max();
    float counter = kNever;  ///< seconds until it lights up
};

/// The small panel on the event's map that shows how far the player is, and which boosts run. A touch leads
/// to the rewards.
class EventShortTimeMilestoneMini : public Component {
public:
    static Handle<EventShortTimeMilestoneMini> Instance() { return sessionState<Run>().instance; }
    /// It led from the question whether to leave to another screen: coming back asks again.
    static bool& NeedBackToExitPopup() { return sessionState<Run>().needBackToExitPopup; }

    // Set in the template.
    List<Handle<SceneObject>> goEnergyBoosteds, goTokenBoosteds;
    Handle<engine::CanvasGroup> CanvasGroup;
    Handle<SceneObject> boostFormat1, boostFormat2;  ///< the second in an event with tokens
    List<Handle<EventShortTimeMilestoneRankMini>> ListEventShortTimeMilestoneRankMini;  ///< more are made
    Handle<QLabel> CurRank;

    void Init();
    void SetAlpha(float val);
    void SetActive(bool val);
    void OnPanelClick();

    void created() override;
    void enabled() override { Init(); }
    void frame() override;

private:
    struct Run {
        Handle<EventShortTimeMilestoneMini> instance;
        bool needBackToExitPopup = false;
    };
};

}  // namespace QProject
