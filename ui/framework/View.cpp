/*
 * Runs a screen from opening to disposal: it links the views nested inside, looks up in the flow
 * data where each way out leads, and steps the animations. InitRelativeView comes before the rest,
 * since it hands the layer down to nested views. After StartView, repeated UpdateView calls carry
 * the animation state from the way in to idle, and PlayOutAnimation takes it to the way out and
 * its end. Animations that hold the input are listed in one session state shared by all screens,
 * so the end of one does not release what another still holds.
 */
#include "ui/framework/View.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "ui/framework/Button.h"
#include "ui/framework/UISystem.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/animation/AnimationControl.h"
#include "ui/framework/binding/Bindings.h"
#include "ui/framework/script/Action.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::List;
using engine::SceneObject;

namespace {

/// The animations of all screens that hold the input at present.
struct Blocking {
    List<IAnimationControl*> blockAnims;
    List<IAnimationControl*> blockTutorialAnims;
};

ViewManager& Manager() {
    return *ViewManager::GetInstance();
}

/// Walks everything below an object. Each screen on the way rules what lies below it. Texts tell which values
/// they name.
void Link(SceneObject& object, View& owner, void (*join)(View& inner, View& owner)) {
    for (SceneObject* child : object.childPointers()) {
        // The presenter gets the outer owner even when the same child is a view itself, because
        // the change of owner only applies further down.
        if (const auto presenter = child->component<ViewPresenter>()) presenter->parentView = owner;
        if (child->component<engine::Label>()) child->getOrAdd<BindText>();
        const Handle<View> inner = child->component<View>();
        // The join must run before the descent: it empties the inner view's childrens and sets its
        // layerType, then the descent fills the list and passes the layer on. If A holds B and B
        // holds C, A lists only B, and B lists C.
        if (inner) join(*inner, owner);
        Link(*child, inner ? *inner : owner, join);
    }
}

}  // namespace

// --- Ways to other screens ---------------------------------------------------------------------------------

bool View::ChangeTo(std::string_view key) {
    const std::string path = Manager().GetFlowData(ViewName, key);
    // An empty path means that the flow data names no such way. The result is also false when
    // ChangeView gives no screen back.
    return !path.empty() && Manager().ChangeView(path, GetLayerType());
}

bool View::OpenIn(ViewLayerType layer, std::string_view key) {
    ViewManager& manager = Manager();
    const std::string path = manager.GetFlowData(ViewName, key);
    if (path.empty()) return false;
    // A layer without a screen gets a push; otherwise the current screen is replaced, so repeated
    // calls do not pile up screens on that layer.
    return bool(manager.GetCurrentView(layer) ? manager.ChangeView(path, layer)
                                              : manager.PushView(path, layer));
}

bool View::GoBack() {
    if (!Manager().CanBack(ViewName)) return false;
    // A script under "OnBack" takes precedence: the path under "back" is tried only when Action
    // found no lines to run.
    return Action("OnBack") || ChangeTo("back");
}

bool View::GoBackHistory() {
    return Manager().GoBackHistory(GetLayerType());
}

bool View::GoNext() {
    return ChangeTo("next");
}

bool View::GoTop() {
    return OpenIn(ViewLayerType::Top, "top");
}

bool View::GoBackground() {
    return OpenIn(ViewLayerType::Background, "background");
}

bool View::Result(std::string_view name) {
    return ChangeTo(name);
}

// True means that lines were found and handed to RunAction; it says nothing about how the script
// went.
bool View::Action(std::string_view name) {
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    if (!manager) return false;  // the game ends
    const List<std::string> codes = manager->GetAction(ViewName, name);
    if (codes.empty()) return false;
    GetSystem().GetAction().RunAction(name, codes);
    return true;
}

// --- Its life ----------------------------------------------------------------------------------------------

void View::InitRelativeView() {
    childrens.clear();
    parent = nullptr;
    Link(object(), *this, [](View& inner, View& owner) {
        owner.childrens.add(inner);
        inner.parent = owner;
        inner.layerType = owner.layerType;
        inner.childrens.clear();
    });
}

void View::InitUI() {
    Action("OnInit");
}

void View::StartView() {
    if (UI::Controller* controller = GetController()) controller->Start();
    // Set at every start, so that a screen which was kept and is started again plays its way in
    // once more.
    currentAnimationState = EAnimationState::AnimIn;
}

void View::UpdateView() {
    UpdateAnimation();
    if (UI::Controller* controller = GetController()) controller->Update();
}

List<Handle<View>> View::ActiveViewsInside() const {
    List<Handle<View>> views = object().componentsBelow<View>();
    // The screen must drop itself from the result, or OnActive and OnDeactive would call
    // themselves on the same object without end.
    views.removeWhere([this](const Handle<View>& view) { return view.get() == this; });
    return views;
}

void View::DisposeView() {
    for (const Handle<View>& view : ActiveViewsInside()) view->OnDispose();
    OnDispose();
}

void View::OnDispose() {
    Action("OnDispose");
    if (UI::Controller* controller = GetController()) controller->Dispose();
    // Whoever waits for an animation of this screen would wait for ever.
    const List<Handle<AnimationControl>> playing = playingAnimations;
    // The loop needs its own copy of the list: each raise reaches OnAnimationFinish, which takes
    // the animation out of playingAnimations and gives up its hold on the input.
    for (const Handle<AnimationControl>& animation : playing) {
        if (animation && animation->IsPlaying()) animation->OnFinish.raise(*animation);
    }
}

void View::OnActive() {
    if (UI::Controller* controller = GetController()) controller->InvalidateUI();
    for (const Handle<View>& view : ActiveViewsInside()) view->OnActive();
}

void View::OnDeactive() {
    for (const Handle<View>& view : ActiveViewsInside()) view->OnDeactive();
}

// --- Animations --------------------------------------------------------------------------------------------

void View::UpdateAnimation() {
    if (currentAnimationState == EAnimationState::AnimIn) {
        if (UIAnimationIn) {
            // ViewLayer::PushView already calls this for a new screen, and StartView then sets
            // AnimIn again. A way in that is still running is left alone here instead of being
            // played twice.
            if (currentInOutAnim) return;
            PlayAndBlockEvent(UIAnimationIn);
            if (UIAnimationIn->IsPlaying()) return WaitForAnimation(UIAnimationIn);
        }
        // Reached when there is no way in, or when it was over as soon as it was played. The idle
        // animation then starts at the next call, not in this one.
        currentAnimationState = EAnimationState::AnimIdle;
    } else if (currentAnimationState == EAnimationState::AnimIdle) {
        if (UIAnimationIdle) UIAnimationIdle->Play();
        currentAnimationState = EAnimationState::None;
    }
}

void View::WaitForAnimation(Handle<AnimationControl> animation) {
    animation->OnFinish.add(this, &View::OnInOutFinish);
    currentInOutAnim = animation;
}

void View::OnInOutFinish(IAnimationControl& animation) {
    // PlayOutAnimation may have put the way out in place of an unfinished way in, whose late end
    // must not move the state on.
    if (currentInOutAnim.get() != &animation) return;
    animation.OnFinish.remove(this, &View::OnInOutFinish);
    currentInOutAnim = nullptr;
    if (currentAnimationState == EAnimationState::AnimOut) {
        currentAnimationState = EAnimationState::End;
    } else if (currentAnimationState == EAnimationState::AnimIn) {
        currentAnimationState = EAnimationState::AnimIdle;
    }
}

// Null tells the caller that there is nothing to wait for. That covers both a screen without a way
// out and one whose way out ended at once; only the latter sets End here.
Handle<AnimationControl> View::PlayOutAnimation() {
    if (!UIAnimationOut) return nullptr;
    PlayAndBlockEvent(UIAnimationOut);
    if (!UIAnimationOut->IsPlaying()) {
        currentAnimationState = EAnimationState::End;
        return nullptr;
    }
    WaitForAnimation(UIAnimationOut);
    // OnInOutFinish reads this state to choose End; with AnimIn left in place it would go on to
    // the idle animation instead.
    currentAnimationState = EAnimationState::AnimOut;
    return UIAnimationOut;
}

void View::PlayAndBlockEvent(Handle<AnimationControl> animation) {
    animation->Play();
    // No block is taken for an animation that is already over, since only OnAnimationFinish lifts
    // it again.
    if (!animation->IsPlaying()) return;
    Blocking& blocking = engine::sessionState<Blocking>();
    if (Manager().IsBlockUIOnAnimation()) {
        Manager().BlockEvent(true);
        blocking.blockAnims.add(animation.get());
    }
    if (Manager().IsTutorialRun()) {
        Manager().BlockEventForTutorialAnimation(true);
        blocking.blockTutorialAnims.add(animation.get());
    }
    animation->OnFinish.add(this, &View::OnAnimationFinish);
    playingAnimations.add(animation);
}

void View::OnAnimationFinish(IAnimationControl& animation) {
    Blocking& blocking = engine::sessionState<Blocking>();
    blocking.blockAnims.remove(&animation);
    // Input comes back only with an empty list. With two animations listed, the end of the first
    // leaves one and the block stays; the end of the second lifts it. The tutorial's block follows
    // the same rule with its own list.
    if (blocking.blockAnims.empty()) Manager().BlockEvent(false);
    blocking.blockTutorialAnims.remove(&animation);
    if (blocking.blockTutorialAnims.empty()) Manager().BlockEventForTutorialAnimation(false);
    animation.OnFinish.remove(this, &View::OnAnimationFinish);
    playingAnimations.removeWhere(
        [&](const Handle<AnimationControl>& playing) { return playing.get() == &animation; });
}

const IAnimationWait* View::GetAnimationWait() const {
    return currentInOutAnim.get();
}

// --- Queries -----------------------------------------------------------------------------------------------

List<std::string> View::GetHistory() const {
    return Manager().GetHistory(GetLayerType());
}

bool View::HasOSBackKeyButton() const {
    const List<Handle<Button>> buttons = object().componentsBelow<Button>();
    return std::ranges::any_of(buttons, [](const Handle<Button>& button) { return button->OSBackKey; });
}

Handle<View> View::GetCurrentView(ViewLayerType layer) const {
    return Manager().GetCurrentView(layer);
}

UISystem& View::GetSystem() const {
    return UISystem::Instance();
}

void View::RenderInUICamera(bool inCamera, int camera) {
    const Handle<engine::Canvas> canvas = object().component<engine::Canvas>();
    if (!canvas) return;
    const List<Handle<engine::Camera>>& cameras = Manager().UICamera;
    // An index outside the list falls back to the overlay: with two cameras, 0 and 1 are valid and
    // 2 is not.
    if (inCamera && camera >= 0 && camera < cameras.size()) {
        canvas->setMode(engine::CanvasMode::Camera);
        canvas->camera = cameras[camera];
    } else {
        canvas->setMode(engine::CanvasMode::Overlay);
        // The layer numbers the canvases of its screens again, so this one gets its order among
        // them.
        if (const Handle<ViewLayer> layer = Manager().GetViewLayer(GetLayerType())) layer->UpdateOrderLayer();
    }
}

DESCRIBE(View, engine::Component) {
    FIELDS(ViewName, UIAnimationIn, UIAnimationOut, UIAnimationIdle, CacheTime);
    OPERATIONS(GoBack, GoNext);
}

}  // namespace Wrenkit::UI
