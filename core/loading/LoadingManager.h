#pragma once

#include <memory>

#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "core/loading/TransitionManager.h"
#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/math/Color.h"

namespace engine {
enum class AmbientMode : std::uint8_t;
}

namespace QProject {

class Loading;
class UILoadingController;

enum class ProgressableStatus : std::int32_t { Pending = 0, Running = 1, Finished = 2 };

/// Work whose progress a bar can show.
class IProgressable {
public:
    virtual ~IProgressable() = default;
    virtual float GetProgress() const = 0;  ///< 0 to 1
    virtual ProgressableStatus GetProgressStatus() const = 0;
};

/// Moves the game from one scene to another behind the loading screen, one numbered step after the other. For
/// battles, and on the way back from them, the last step waits for the player's touch.
class LoadingManager : public Component, public TransitionActionDelegate, public IProgressable {
public:
    static Handle<LoadingManager> instance();

    static Event<>& LoadingSceneStart();
    static Event<>& LoadingSceneEnd();
    static Event<>& OnLoadedBattle();  ///< runs once, when the battle begins
    static bool IsFirstLoading();      ///< the first way to the world map is under way

    void LoadToScene(SceneID scene);
    /// Ends a loading that can't go on, tells the player, and returns to the map.
    void GiveUp(std::string_view reason);

    void Begin() override;
    bool IsFinished() const override;
    void End() override;

    float GetProgress() const override;
    ProgressableStatus GetProgressStatus() const override;

    void OnTouchToPlay();  ///< the player wants to begin
    void IsReadyPlay2();   ///< and the count-down has been prepared
    void ForceIncreaseStep();
    bool IsNeedTouchToPlay() const;
    SceneID GetLoadingScene() const { return loadScene; }
    Loading* CurrentLoading() const { return currentLoading.get(); }

    /// The scene's own light, or darkness while it loads.
    void SetEnvironmentLighting(bool ofScene);

    // --- For the loadings ---------------------------------------------------------------------------------

    int loadingStep = -1;  ///< -1: nothing loads
    Span ts_EndLoading;    ///< how long the last loading took
    Date startTime;

    bool isReady() const { return _isReady; }
    void SetIsReady(bool value);
    bool isReady2() const { return _isReady2; }
    void SetIsReady2(bool value);
    /// Answers whether the sign was there before.
    bool ShowTouchToPlay(float turn = 0);
    Routine LoadYourAsyncScene();

    // Set in the scene.
    Handle<UILoadingController> progressPanel;
    Handle<SceneObject> touchToPlay;
    Handle<SceneObject> Contain;  ///< holds the loading screen
    Handle<Sprite> sprite;        ///< covers the screen on the first way to the map
    Handle<Sprite> bgLoadingBattle;
    List<Handle<SceneObject>> gameplays;  ///< battle controllers of the scenes "Zoo" and "Biolab_V1"

    void frame() override;

private:
    struct Callbacks;
    static Callbacks& Lists();

    void CoverScreen();
    void ChooseLoading();
    void RunStep();
    void KeepLighting();
    void ReportSceneLoad();

    SceneID loadScene = SceneID::Splash;  ///< End when the loading is over
    bool endLoading = false;
    bool hasFailed = false;
    std::unique_ptr<Loading> currentLoading;
    bool _isReady = false;
    bool _isReady2 = false;

    // Light of the last battle scene.
    AmbientMode cacheAmbientMode = {};
    Color cacheambientSkyColor, cacheambientEquatorColor, cacheambientGroundColor;
    std::string cachesceneName;
};

}  // namespace QProject
