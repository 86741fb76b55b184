/*
 * Shows the event's milestones as a row of lights that come on one after another, beside a count
 * and the boost badges. The panel's Init hands each light its milestone and adds up the answers;
 * each light then counts down in its own frame. Init runs whenever the panel is enabled and can be
 * called again, which replays the lights. The badges are read anew each frame.
 */
#include "meta/shorttime/map/EventShortTimeMilestoneMini.h"

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/definitions/ESTForm.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Canvas.h"
#include "flow/map/ControlMapView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "ui/framework/ViewManager.h"
#include "ui/shells/EventShells.h"
#include "ui/widgets/QLabel.h"

namespace QProject {

// --- One light --------------------------------------------------------------------------------------------

bool EventShortTimeMilestoneRankMini::Init(
    int index, const Shared<QProject::ConfigEventShortTimeMilestoneRecord>& milestone) {
    constexpr float kSecondsApart = 0.1f;
    ConfigEventShortTimeMilestoneRecord = milestone;
    object().setActive(true);
    On->setActive(false);
    Effect->setActive(false);
    const bool isReached =
        EventShortTimeController::Instance()->GetMilestoneCount() >= milestone->MissionFinished;
    // The delay grows with the index: the light at index 3 comes on after 0.3 s, the one at index
    // 0 in its next frame. An unreached milestone gets kNever and stays dark.
    counter = isReached ? float(index) * kSecondsApart : kNever;
    return isReached;
}

void EventShortTimeMilestoneRankMini::frame() {
    // kNever is compared exactly, so it must never be counted down; this return comes before the
    // subtraction for that reason.
    if (counter == kNever) return;
    counter -= clock().deltaTime();
    if (counter > 0) return;
    // Back to kNever, so the light comes on once per Init.
    counter = kNever;
    On->setActive(true);
    Effect->setActive(true);
    // Rewound first, so that a light used before plays from its start again.
    animation->reset();
    animation->playForward();
}

// --- The panel --------------------------------------------------------------------------------------------

void EventShortTimeMilestoneMini::created() {
    sessionState<Run>().instance = this;
}

void EventShortTimeMilestoneMini::Init() {
    auto& lights = ListEventShortTimeMilestoneRankMini;
    // All are hidden first and Init shows those in use, so lights left over from a longer list
    // stay hidden.
    for (const auto& light : lights) light->object().setActive(false);
    const auto milestones = Tables().ConfigEventShortTimeMilestone();
    const int count = milestones ? milestones->count() : 0;
    int reached = 0;
    for (int i = 0; i < count; ++i) {
        // The new light is added at the end, which is index i, so lights[i] below exists. The
        // template must hold at least one light to copy. The copy may carry the first one's lit
        // look, but its own Init resets that.
        if (i == lights.size()) {
            const Handle<SceneObject> first = lights.first()->object();
            lights.add(world().copy(first, first->parent())->component<EventShortTimeMilestoneRankMini>());
        }
        // The answer counts as 0 or 1: three reached out of five give "3 / 5". Without a table the
        // text is "0 / 0".
        reached += lights[i]->Init(i, milestones->records[i]);
    }
    CurRank->setText(format("{0} / {1}", reached, count));
    const bool hasTokens = EventShortTimeController::Instance()->EventForm() == ESTForm::Tokens;
    boostFormat1->setActive(!hasTokens);
    boostFormat2->setActive(hasTokens);
}

void EventShortTimeMilestoneMini::SetAlpha(float val) {
    CanvasGroup->alpha = val;
}
void EventShortTimeMilestoneMini::SetActive(bool val) {
    object().setActive(val);
}

void EventShortTimeMilestoneMini::frame() {
    const auto energy = EventShortTimeEnergyController::Instance();
    // Without energy data the badges are simply off.
    const bool isFaster = energy && energy->EnergyData() && energy->EnergyData()->Boosted;
    for (const Handle<SceneObject>& badge : goEnergyBoosteds) badge->setActive(isFaster);
    for (const Handle<SceneObject>& badge : goTokenBoosteds) badge->setActive(User().EST_activeTokenBoost);
}

void EventShortTimeMilestoneMini::OnPanelClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const auto exit = Wrenkit::UI::ViewManager::GetInstance()->GetView("Popup_EST_ExitView",
                                                                       Wrenkit::UI::ViewLayerType::Topmost);
    // The cast gives null both when no such view is found and when it is of another type. The flag
    // is set only if the popup was there, so a plain touch on the map doesn't bring up the
    // question later.
    if (auto* popup = dynamic_cast<Popup_EST_ExitView*>(exit.get())) {
        popup->Hide();
        NeedBackToExitPopup() = true;
    }
    ControlMapView::instance()->EventRank();
}

DESCRIBE(EventShortTimeMilestoneRankMini, Component) {
    FIELDS(animation, On, Off, Effect);
}
DESCRIBE(EventShortTimeMilestoneMini, Component) {
    FIELDS(goEnergyBoosteds, goTokenBoosteds, CanvasGroup, boostFormat1, boostFormat2,
           ListEventShortTimeMilestoneRankMini, CurRank);
    OPERATIONS(OnPanelClick);
}

}  // namespace QProject
