/*
 * Carries a screen through showing, hiding and the way back to the map. Visibility and touch go
 * through one CanvasGroup, whose three values are switched together. Show fills the screen before
 * making it visible; Hide blocks it first and then deactivates or destroys its object. On the way
 * back, SetupHide asks for a screenshot, BeginHide puts it on display, HidePanel removes the real
 * panel, and Release gives the picture up.
 */
#include "ui/navigation/View.h"

#include "core/GameDirector.h"
#include "core/util/Extensions.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/RenderToTexture.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

void View::created() {
    HideGroup(*CanvasGroup());
}

Handle<engine::CanvasGroup> View::CanvasGroup() {
    // Found or added at first use, then kept.
    if (!canvasGroup) canvasGroup = object().getOrAdd<engine::CanvasGroup>();
    return canvasGroup;
}

Shared<UIState> View::GetState() const {
    return GUIManager::UIState();
}

void View::Render() {
    Render(GetState());
}

// --- Showing -----------------------------------------------------------------------------------------------

void View::Show() {
    // Undoes HidePanel and BeginHide, in case the screen last closed with a screenshot.
    if (panel) panel->setActive(true);
    if (Screenshot) Screenshot->object().setActive(false);
    if (const auto topBar = TopPersistentHUD::Instance()) {
        topBar->SetTitle(EventShortTimeController::IsInSpecialSpace() ? _localizeTitleIdInEvent
                                                                      : _localizeTitleId);
    }
    object().setActive(true);
    Extensions::SetupCutoffUI(_cutoffGo);
    // PreRender comes first because Render draws what it has copied. The group turns visible only
    // after both, so no outdated content is seen.
    PreRender();
    Render();
    SetActive(true);
    OnShowComplete();
}

void View::OnShowComplete() {
    if (!CanPlayIntroAnim || !PlayIntroAnim) return;
    // Cleared before the call, so that a Show from within the animation does not start it again.
    CanPlayIntroAnim = false;
    PlayIntroAnim();
}

void View::SetActive(bool isActive) {
    engine::CanvasGroup& group = *CanvasGroup();
    group.alpha = isActive ? 1 : 0;
    group.blocksTouches = isActive;
    group.interactable = isActive;
}

bool View::IsActive() {
    return CanvasGroup()->blocksTouches && CanvasGroup()->interactable;
}

Tween View::Anim(float value) {
    return tweenAlpha(CanvasGroup(), value, _uiAnimSpeed);
}

void View::ShowGroup(Handle<engine::CanvasGroup> group, float duration) {
    // Touches are let through only once the fade has ended.
    tweenAlpha(group, 1, duration).onComplete([group] {
        group->blocksTouches = true;
        group->interactable = true;
    });
}

// --- Hiding ------------------------------------------------------------------------------------------------

void View::Hide() {
    HideGroup(*CanvasGroup());
    OnHideComplete();
}

void View::HideGroup(engine::CanvasGroup& group) {
    group.alpha = 0;
    group.blocksTouches = false;
    group.interactable = false;
}

void View::OnHideComplete() {
    // After Hide the group is already blocked, so IsDestroyOnHide decides. Called on a view still
    // active, this only deactivates the object.
    if (!IsActive() && IsDestroyOnHide()) {
        destroy(Handle<SceneObject>(object()));
    } else {
        object().setActive(false);
    }
}

void View::SetupHide() {
    const auto camera = RenderToTexture::Instance();
    if (Screenshot && camera) {
        // The view may be gone by the time the picture is ready, hence a handle that is tested
        // instead of a bare pointer.
        camera->TakeScreenshot([view = Handle<View>(this)] {
            if (view) view->BeginHide();
        });
    }
}

void View::BeginHide() {
    if (!Screenshot) return;
    Screenshot->texture = RenderToTexture::Instance()->renderTexture;
    Screenshot->object().setActive(true);
}

void View::HidePanel() {
    if (panel) panel->setActive(false);
}

void View::Release() {
    if (const auto camera = RenderToTexture::Instance()) camera->Release();
    // Drops the reference, so the image does not go on using a texture that the camera has
    // released.
    if (Screenshot) Screenshot->texture = nullptr;
}

void View::PlayBtnSound() {
    GameDirector::PlayBtnSound();
}

DESCRIBE(View, Component) {
    FIELDS(_localizeTitleId, _localizeTitleIdInEvent, _cutoffGo, panel, Screenshot);
    OPERATIONS(PlayBtnSound);
}

}  // namespace QProject
