#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "ui/framework/Parameters.h"

namespace engine {
class CanvasGroup;
class Picture;
}  // namespace engine

namespace QProject {

class UIState;

/// What a screen shows and does. It lies inside of its shell, which opens and closes it; see BaseView.
///
/// A screen derives from it, copies in `PreRender` what it needs, and draws in `Render`. Both run whenever it
/// is shown; `Render` again after every action of the screens.
class View : public Component {
public:
    /// Answer of `GetBackWarning` with which going back is refused.
    static constexpr std::string_view CAN_NOT_BACK = "can_not_back";

    // Set in the template.
    int _localizeTitleId = 0;             ///< text of the title in the top bar; 0: none, -2: as it was
    int _localizeTitleIdInEvent = 0;      ///< the same on the short-time event's own map
    List<Handle<SceneObject>> _cutoffGo;  ///< belong to features that are no longer there
    Handle<SceneObject> panel;            ///< moves when the screen opens out of the map
    Handle<Picture> Screenshot;           ///< takes the panel's place on the way back

    bool IsShowAnimPlaying = false;  ///< it opens out of the map
    bool CanPlayIntroAnim = true;    ///< with the next show; not again before it was closed
    std::function<void()> PlayIntroAnim;
    std::optional<Vector3> FromIcon;

    virtual void PreRender() {}
    virtual void Render();
    virtual void Render(const Shared<UIState>& /*state*/) {}
    virtual void Show();
    virtual void Hide();

    // On the way back to the map: a picture of the screen is taken, then it shrinks instead of the screen.
    virtual void SetupHide();
    virtual void BeginHide();
    virtual void HidePanel();
    void Release();

    /// A question for the player before the screen closes; empty when it may simply close.
    virtual std::string GetBackWarning() const { return {}; }

    Handle<engine::CanvasGroup> CanvasGroup();
    void SetActive(bool isActive);
    bool IsActive();  ///< it is shown and takes touches
    void PlayBtnSound();

    void SetData(Wrenkit::UI::Parameters data) { viewData = std::move(data); }
    const Wrenkit::UI::Parameters& GetData() const { return viewData; }  ///< what it was opened with

    /// Invisible, and nothing on it can be touched, until it is shown.
    void created() override;

protected:
    virtual bool IsDestroyOnHide() const { return false; }
    virtual Shared<UIState> GetState() const;
    virtual Tween Anim(float value);  ///< fades to that
    virtual void OnHideComplete();
    virtual void OnShowComplete();
    static void HideGroup(engine::CanvasGroup& group);
    static void ShowGroup(Handle<engine::CanvasGroup> group, float duration);

    static constexpr float _uiAnimSpeed = 0.25f;  ///< seconds

private:
    Wrenkit::UI::Parameters viewData;
    Handle<engine::CanvasGroup> canvasGroup;
};

}  // namespace QProject
