#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/Game.h"
#include "core/StateEvents.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "ui/shells/Shells.h"

namespace engine {
class Sprite;
}

namespace QProject {

class BaseView;
class UIState;
class View;
enum class MissionType : std::int32_t;
struct GUIActionEvent;
struct OnUserDataChangeEvent;
struct SettingViewActionEvent;

/// Shows and closes the screens, leads back from each to the one before, and keeps what they show. There is
/// one for the whole run, on the director's object.
///
/// Screens are named by their shells: `GUIManager::ShowView("Screen_WeaponShopView")`. Whoever opens one
/// first fills its record in `UIState`.
class GUIManager : public Component {
public:
    // --- What the screens show -----------------------------------------------------------------------------

    static Shared<QProject::UIState> UIState();  ///< none before the game has begun to start
    bool IsGUIReady() const;                     ///< screens can be shown

    /// Carries out an action of the screens, then lets the open ones draw anew.
    void Dispatch(const GUIActionEvent& action);

    /// Takes the buttons of the settings screen, once there is one.
    std::function<void(const SettingViewActionEvent&)> _settingStore;

    // --- Showing -------------------------------------------------------------------------------------------

    static void ShowView(std::string_view screen, Parameters parameters = {});
    static void SetActivePersistent(std::string_view screen, bool isActive);
    static void RefreshView(std::string_view screen);  ///< if it is the one the player looks at
    static void ShowPopupRating();
    static void HidePopupRating();

    // --- Closing -------------------------------------------------------------------------------------------

    /// The player wants to leave the top screen of a layer: `Topmost` from popups, `Main` from full screens.
    /// An empty layer means `Main`. The screen may refuse, or ask first.
    static void BackHandle(ViewLayerType layer);
    static void CloseAllHistory();  ///< back to the bare world map
    static void RemoveHistory(std::string_view screen);
    /// While set, nobody can go back: a screen plays something to its end.
    static bool& BlockBack();

    // --- Queries -------------------------------------------------------------------------------------------

    static Handle<View> GetCurrentView();                ///< the full screen on top
    static bool IsCurrentView(std::string_view screen);  ///< it is on top of its layer, and shown
    static bool IsLastestView(std::string_view screen);  ///< it is on top of its layer
    static bool IsHUBActive();                           ///< the bar along the top is there
    static std::string_view GetViewTypeByMissionMode(MissionType mode);
    static Handle<SceneObject> backUGUI();  ///< the back button of that bar
    static void ActiveUGUIUIAction();       ///< shows it
    static void DeActiveUGUIUIAction(bool forced);

    // --- Pictures, by name ---------------------------------------------------------------------------------

    static Handle<Sprite> GetSpriteBase(std::string_view name);
    static Handle<Sprite> GetSpriteGunShop(std::string_view name);
    /// The pictures of the world map are still on their way.
    static bool IsLoadingLobbyAtlas();

    // --- Opening out of the map, and closing back into it --------------------------------------------------

    /// Where on the world map a screen comes from; none for most.
    static Handle<SceneObject> FindPointInWorldMap(std::string_view screen);
    static Tween DoAnimShow(Handle<SceneObject> panel, const Vector3& from, std::function<void()> done);
    static Tween DoAnimHide(Handle<SceneObject> panel, const Vector3& to, std::function<void()> done);

    // --- Events of GameDirector ----------------------------------------------------------------------------

    void OnGameStateChange(const CoreGameStateEvent& change);
    void OnUserDataChange(const OnUserDataChangeEvent& change);
    void OnSettingChange(const SettingViewActionEvent& action);

    void created() override;
    void destroyed() override;

    Handle<View> _loading;  ///< the loading screen, set in the template; there may be none

private:
    static Handle<GUIManager> Instance();

    void InitData();
    void Render();
    void Reduce(const GUIActionEvent& action);
    void ShowLoading();
    void HideLoading();
    void UpdateLoadingInner();
    void Loading(const std::string& query);
    void ShowLoadingTip(const std::string& query);
    void ChangeEquipment(const std::string& query);

    static void ShowViewInner(std::string_view screen, Parameters parameters);
    static void ShowPopupInner(std::string_view screen, Parameters parameters);
    static void HideClosed(Handle<BaseView> view);
    static std::string_view CloseInner(ViewLayerType layer);
    static void BackInner(ViewLayerType layer);
    static bool ShrinksIntoMap(BaseView& closed, const std::function<void()>& done);
    static Routine Shrink(Handle<BaseView> closed, Vector3 to, std::function<void()> done);

    Shared<QProject::UIState> _uiState;
};

}  // namespace QProject
