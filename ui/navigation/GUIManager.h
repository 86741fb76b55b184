#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/EmptyOperations.h"
#include "core/Game.h"
#include "core/StateEvents.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "ui/shells/Shells.h"

namespace engine {
class AtlasImage;
class Bundle;
class Camera;
class Image;
class Sprite;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

class BaseView;
class HintArrow;
class UIState;
class View;
enum class MissionType : std::int32_t;
struct GUIActionEvent;
struct MessageBoxPopupOpenEvent;
struct OnUserDataChangeEvent;
struct SettingViewActionEvent;

/// Shows and closes the screens, leads back from each to the one before, and keeps what they show. There is
/// one for the whole run, on the director's object.
///
/// Screens are named by their shells: `GUIManager::ShowView("Screen_WeaponShopView")`. Whoever opens one
/// first fills its record in `UIState`.
class GUIManager : public Component, public empty::OfGUIManager {
public:
    static Handle<GUIManager> Instance();  ///< none before the first scene is there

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

    // --- Pictures, by name; see Pictures.cpp
    // ---------------------------------------------------------------- An unknown name gives none. The
    // atlases are set in the scene; the widgets of guns and skins look into theirs themselves.

    Handle<SpriteAtlas> AtlasBase, AtlasRGBA, AtlasRGB, AtlasLoading, AtlasCrunched, AtlasGunShop,
        AtlasRovivus;
    Handle<SpriteAtlas> AtlasIngame;  ///< comes and goes with the battles

    static Handle<Sprite> GetSpriteBase(std::string_view name);
    /// In the short-time event its own picture of that name comes first, unless `checkEvent` is off.
    static Handle<Sprite> GetSpriteRGBA(std::string_view name, bool checkEvent = true);
    static Handle<Sprite> GetSpriteRGBAForceSpecialSpace(std::string_view name);  ///< the event's, or none
    static Handle<Sprite> GetSpriteRGB(std::string_view name);                    ///< the event's first, too
    static Handle<Sprite> GetSpriteLoading(std::string_view name);
    static Handle<Sprite> GetSpriteCrunched(std::string_view name);
    static Handle<Sprite> GetSpriteRovivus(std::string_view name);
    static Handle<Sprite> GetSpriteIngame(std::string_view name);
    static Handle<Sprite> GetSpriteGunShop(std::string_view name);
    /// From any atlas by its name. "EventCDN" is the one that came with the event's bundles.
    static Handle<Sprite> GetSpriteFromDataAtlas(std::string_view atlasName, std::string_view spriteName);
    /// What an older widget names. The widget's object is used up.
    static Handle<Sprite> GetSpriteFromOldNGUIUISPrite(Handle<AtlasImage> oldNGUISprite);

    // --- Pictures, put on an image -------------------------------------------------------------------------

    using Done = std::function<void()>;

    static void GetImageFromNGUIAtlas(Handle<Image> img, Handle<SpriteAtlas> atlas,
                                      std::string_view spriteName);
    /// From the named atlas or, when that has none, from the content server. Until it is there the old
    /// picture stays, unless `clearCurrent` is set.
    static void GetCDNImage(Handle<Image> img, std::string_view atlasName, const std::string& spriteName,
                            bool clearCurrent, Done onSuccess = {});
    /// A gun, "AK47", or a skin, "AK47_2". The image is switched off until its picture is there; a download
    /// is shown on it meanwhile, mirrored if asked for. A picture that needs no download is left to `action`.
    static void LoadSpriteGunOrSkin(Handle<Image> image, const std::string& spriteName, Done action = {},
                                    bool flipImgDownload = false);
    static void LoadOrDownloadSkin(Handle<AtlasImage> dimage, const std::string& spriteName,
                                   bool clearCurrent, Done onSuccess, Done onFailed, float statusScale = 1,
                                   float downloadFailedScale = 1);

    // --- Atlases that come and go --------------------------------------------------------------------------

    void LoadIngameAtlas();  ///< it is there some frames later
    void UnloadIngameAtlas();
    void UnloadBundle();  ///< of the atlases, with all that was loaded from them
    /// The world map's pictures ship with the game and are never on their way.
    static constexpr bool IsLoadingLobbyAtlas() { return false; }

    // --- What the screens share ----------------------------------------------------------------------------

    static Handle<Camera> UICamera();
    static Handle<SceneObject> CameraCanvas();
    Handle<SceneObject> OverlayCanvas() const { return _overlayCanvas; }
    Handle<HintArrow> hintArrow();  ///< made on first use
    static bool IsIpadScreen();     ///< nearly square; some screens then lie closer together

    Handle<Camera> _uiCamera;  ///< set in the scene, as are all of these
    Handle<SceneObject> _cameraCanvas, _overlayCanvas;
    Handle<SceneObject> _hintArrowObject;

    // --- Opening out of the map, and closing back into it --------------------------------------------------

    /// Where on the world map a screen comes from; none for most.
    static Handle<SceneObject> FindPointInWorldMap(std::string_view screen);
    static Tween DoAnimShow(Handle<SceneObject> panel, const Vector3& from, std::function<void()> done);
    static Tween DoAnimHide(Handle<SceneObject> panel, const Vector3& to, std::function<void()> done);

    // --- Events of GameDirector ----------------------------------------------------------------------------

    void OnGameStateChange(const CoreGameStateEvent& change);
    void OnUserDataChange(const OnUserDataChangeEvent& change);
    void OnSettingChange(const SettingViewActionEvent& action);
    void OnMessageBoxOpen(const MessageBoxPopupOpenEvent& event);

    void created() override;
    void destroyed() override;

    Handle<View> _loading;  ///< the loading screen, set in the template; there may be none

private:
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

    Routine LoadBundleAtlasIngame();

    Shared<QProject::UIState> _uiState;
    RoutineHandle loadBundleAtlasIngameCoroutine;
    Handle<Bundle> assetBundleAtlasIngame;
    Handle<HintArrow> _hintArrow;
};

}  // namespace QProject
