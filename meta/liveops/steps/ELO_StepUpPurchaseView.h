#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace QProject {

class ELO_StepUpPurchaseContent;
class ELO_StepUpPurchaseContentArrow;
struct ConfigEventLiveOpsRecord;

/// A row of steps, to be taken one after the other: each for free, for an ad, for gold or from the store.
class ELO_StepUpPurchaseView : public View {
public:
    static Handle<ELO_StepUpPurchaseView> Instance() { return sessionState<Run>().instance; }
    /// The player is about to see the event for the first time: the row is shown to its end and back.
    static bool& IsFirstTime() { return sessionState<Run>().isFirstTime; }

    // Set in the template. Of cards and arrows it has one; the others are copies.
    Handle<Label> TxtTime, TxtEventName;
    List<Handle<ELO_StepUpPurchaseContent>> ListELO_StepUpPurchaseContent;
    List<Handle<ELO_StepUpPurchaseContentArrow>> Arrows;
    Handle<ScrollView> ScrollRectRef;

    void Refresh();  ///< by the current event; also after each step that is taken
    void OnRuleClick();

    void created() override;
    void PreRender() override;
    void frame() override;

private:
    struct Run {
        Handle<ELO_StepUpPurchaseView> instance;
        bool isFirstTime = false;
    };

    void ShowSteps(int steps, int taken);
    void ShowTime();
    Tween ScrollTo(int card, float seconds);

    Shared<ConfigEventLiveOpsRecord> configEventLiveOpsRecord;
    std::int64_t CacheTimeSec = 0;  ///< of the time shown
    Tween scrolling;
};

}  // namespace QProject
