/*
 * Runs the supply depot screen around the reels: it plays lights and button tweens on opening,
 * refuses to close by its exit while a reel turns, and passes actions from the bus on to the
 * reels. On each frame the spinning state goes to SetLocked, which acts when it changes. The bus
 * handler is added in started and removed in destroyed, not on hiding, so Dispatch has to check
 * for itself that the screen is active.
 */
#include "meta/older/spins/casino/SupplyDepotView.h"

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/MapCover.h"
#include "meta/older/spins/casino/SupplyDepotEvents.h"
#include "meta/older/spins/casino/TimingGiftReels.h"
#include "services/platform/BackHWUGUI.h"

namespace QProject {

DESCRIBE_ENUM(SupplyDepotUIAction, SetVideoSpin, CheckVideoSpin, HandleVideoAdsOpen);

// ActionType is read from the member QueryStr, because query has been moved from by then. This
// needs QueryStr to be declared before ActionType in the struct.
SupplyDepotUIActionEvent::SupplyDepotUIActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<SupplyDepotUIAction>(QueryStr)) {}

void SupplyDepotView::started() {
    GameDirector::Events().AddEventHandler<&SupplyDepotView::Dispatch>(this);
}

void SupplyDepotView::destroyed() {
    GameDirector::Events().RemoveEventHandler<&SupplyDepotView::Dispatch>(this);
}

// --- Opening and closing ----------------------------------------------------------------------------------

void SupplyDepotView::Show() {
    constexpr float kBlinkSeconds = 0.15f;
    constexpr int kPasses = 4;
    View::Show();
    for (int panel = 0; panel < reels->curPinItem.size(); ++panel) reels->PlayLightEffectIn1(panel);
    tweensOf(centerBg).stop();
    // A blink that was cut short leaves some alpha in between, so each opening starts from opaque
    // white.
    centerBg->color = Color::white();
    tweenAlpha(centerBg, 0, kBlinkSeconds).ease(Easing::Linear).loops(kPasses, Loop::BackAndForth);
    for (const auto& buttons : {reels->btnFreeSpin, reels->btnGoldSpin, reels->btnVideoSpin})
        SetButtonTween(buttons);
}

/// They grow to their size and then fade in, the middle one later than those beside it.
void SupplyDepotView::SetButtonTween(const List<Handle<Button>>& buttons) {
    constexpr float kGrows = 0.3f, kMiddleGrows = 0.05f, kFades = 0.3f, kMiddleFades = 0.6f;
    for (int i = 0; i < buttons.size(); ++i) {
        const Handle<Image> image = buttons[i]->object().component<Image>();
        tweensOf(image->object()).stop();
        // The callback runs after this method has returned, so it holds its own copies of image
        // and i. The middle button is done after about 0.05 + 0.6 seconds, the others after 0.3 +
        // 0.3.
        tweenScale(image->object(), 1, i == 1 ? kMiddleGrows : kGrows).onComplete([image, i] {
            image->color = Color::white().withAlpha(0);
            tweenAlpha(image, 1, i == 1 ? kMiddleFades : kFades).ease(Easing::Linear);
        });
    }
}

void SupplyDepotView::Hide() {
    MapCover(SubMapState::MAP_STATE_TIMINGGIFT).GiveBack();
    View::Hide();
}

void SupplyDepotView::OnExitClick() {
    if (!reels->isSpinning()) Hide();
}

// --- While a reel turns -----------------------------------------------------------------------------------

void SupplyDepotView::frame() {
    SetLocked(reels->isSpinning());
}

void SupplyDepotView::disabled() {
    // Releases a lock that is still held when the component is switched off, or BackHWUGUI would
    // stay disabled and the top bar blocked.
    SetLocked(false);
}

void SupplyDepotView::SetLocked(bool isSpinning) {
    // exchange stores the new state and returns the old one, so in a spin of 200 frames the lines
    // below run once at its start and once at its end.
    if (std::exchange(lastSpiningValue, isSpinning) == isSpinning) return;
    BackHWUGUI::isEnabled() = !isSpinning;
    ControlMapHelper::ToggleTopBarBlocker(isSpinning);
}

// --- Actions ----------------------------------------------------------------------------------------------

void SupplyDepotView::Dispatch(const SupplyDepotUIActionEvent& event) {
    if (!object().isActive()) return;
    if (event.ActionType == SupplyDepotUIAction::HandleVideoAdsOpen)
        reels->OnAdsOpenHandle(Query::GetBool("result", event.QueryStr));
    if (event.ActionType == SupplyDepotUIAction::CheckVideoSpin) reels->CheckVideoSpin();
}

DESCRIBE(SupplyDepotView, View) {
    FIELDS(reels, centerBg);
    OPERATIONS(OnExitClick);
}
DESCRIBE(SupplyDepotController, GuiController) {}

}  // namespace QProject
