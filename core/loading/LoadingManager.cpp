/*
 * Drives a change of scene from the covered screen to the playable scene. LoadToScene resets the
 * state and hands the manager to the transition; Begin creates the Loading that fits the target;
 * frame then runs its steps and lets it advance; End cleans up and raises the callbacks. The step
 * number is shared by all of them: -1 means idle, 0 to 99 running, 100 the last work. GiveUp ends
 * a loading early and makes End lead back to the map. Battle scenes are loaded by a coroutine,
 * which also keeps the scene's ambient light while the screen is dark.
 */
#include "core/loading/LoadingManager.h"

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/loading/FastLoginLoading.h"
#include "battle/scene/weather/WeatherManager.h"
#include "config/ConfigManager.h"
#include "config/loading/ConfigLoadingTip.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/GameDirector.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/loading/UILoadingController.h"
#include "core/system/CloudSync.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/loading/NewLoading.h"
#include "services/analytics/FirebaseManager.h"
#include "tools/FastLogin.h"
#include "tools/HUDFPS.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kTextNotice = 5178;

/// The last battle took its controller with it. Only two scenes have another one to go on with; the others
/// are loaded anew.
Handle<SceneObject> NewControllerFor(std::string_view scene, const List<Handle<SceneObject>>& controllers) {
    // Zoo takes the first controller and Biolab_V1 the second. Another name gets the list's size
    // as its index, which fails the test below, as a list that is too short does.
    const int index = scene == "Zoo" ? 0 : scene == "Biolab_V1" ? 1 : controllers.size();
    return index < controllers.size() ? controllers[index] : nullptr;
}

/// The first battles are played on the map's own scenes, which stay loaded from one to the next.
bool MayReuseScene(const QSystem& system) {
    const int battle = system.state.curBattleIDSelect;
    const MissionType mode = system.missiontype();
    return battle >= 2 && battle <= 10 &&
           (mode == MissionType::Normal || mode == MissionType::EventShortTime);
}

/// Each start of the game goes on behind the tip of the last one.
void ShowNextTip() {
    // Kept between starts of the game, unlike the list of seen tips, which is filled again from
    // it.
    static constexpr Stored<int> kLastTip{"LastLoadingTip"};
    const Shared<ConfigLoadingTip> tips = ConfigManager::instance().configLoadingTip();
    const Handle<GUIManager> screens = GUIManager::Instance();
    if (!tips || !screens) return;
    // Marks the tips up to the last one as seen before a new one is asked for: after tip 3, the
    // ids 1, 2 and 3 are added. The list holds bytes, so ids have to stay within 255.
    for (int id = 1; id <= kLastTip.Get(); ++id) tips->view.add(std::uint8_t(id));
    const auto tip = tips->GetRecord();
    if (!tip) return;
    kLastTip.Set(tip->ID);
    screens->Dispatch(GUIActionEvent(format("ShowLoadingTip?id={0}&raidBoss=false", int(tip->ID))));
}

// Gives both kinds of battle loading the same signature, so that ChooseLoading can pick one of
// them as a function pointer.
template <class Kind>
std::unique_ptr<Loading> MakeBattle(LoadingManager& manager, const ConfigLoadSceneRecord& scene,
                                    const std::string& name) {
    return std::make_unique<Kind>(manager, scene.SceneName, name, scene.BundleName);
}

}  // namespace

// --- The callbacks of all scene loads ---------------------------------------------------------------------

struct LoadingManager::Callbacks {
    Event<> start, end, battle;
};
LoadingManager::Callbacks& LoadingManager::Lists() {
    return sessionState<Callbacks>();
}
Event<>& LoadingManager::LoadingSceneStart() {
    return Lists().start;
}
Event<>& LoadingManager::LoadingSceneEnd() {
    return Lists().end;
}
Event<>& LoadingManager::OnLoadedBattle() {
    return Lists().battle;
}

Handle<LoadingManager> LoadingManager::instance() {
    // Looked up at each call and none when the world has no manager, so callers have to test it.
    return world().first<LoadingManager>();
}

bool LoadingManager::IsFirstLoading() {
    const Handle<LoadingManager> manager = instance();
    return manager && dynamic_cast<FirstLoading*>(manager->currentLoading.get());
}

// --- Start ------------------------------------------------------------------------------------------------

void LoadingManager::LoadToScene(SceneID scene) {
    loadScene = scene;
    QSystem::instance()->state.curSceneID = scene;
    ReportSceneLoad();
    loadingStep = -1;  // a loading that still runs is cut short
    endLoading = false;
    hasFailed = false;
    if (const Handle<TransitionManager> transition = TransitionManager::Instance()) {
        CoverScreen();
        if (Contain) Contain->setActive(true);
        transition->DoAction(Handle<LoadingManager>(this), true);
    }
    LoadingSceneStart().raise();
}

void LoadingManager::ReportSceneLoad() {
    UserData& user = QSystem::instance()->userData;
    // Gives the gun's picture name and skin number, such as name_2 for skin 2. An empty slot, a
    // missing table or an unknown id gives an empty text, and a gun without skin data counts as
    // skin 0.
    const auto gunIn = [&](int slot) -> std::string {
        const int* id = user.EquipedItems().find(slot);
        const auto guns = ConfigManager::instance().configItem();
        const auto gun = id && guns ? guns->GetConfigByID(*id) : nullptr;
        if (!gun) return "";
        const SkinData* skins = user.GunSkinData().find(gun->picName);
        return format("{0}_{1}", gun->picName, skins ? skins->CurrentIndex : 0);
    };
    Wrenkit::Vendors::FirebaseManager::LogSceneLoaded(loadScene, gunIn(DataPlayerDefault::Default_SlotEqui1),
                                                      gunIn(DataPlayerDefault::Default_SlotEqui2));
}

/// Chooses what is seen while the scenes change.
void LoadingManager::CoverScreen() {
    // Used without a test, so this may be called just when a transition manager exists, as
    // LoadToScene makes sure.
    TransitionManager& transition = *TransitionManager::Instance();
    const Handle<NewLoading> panels = NewLoading::instance();
    // A reference into the shared state: setting it below is what sends later returns to the map
    // into the second branch, so the opening picture and the tip come once.
    bool& wasOnMap = QSystem::instance()->state.afterFirstLoading;
    if (loadScene != SceneID::Map) {
        transition.SetupDefaultFadingTexture(bgLoadingBattle, false);
        if (panels) panels->LoadInBattle();
    } else if (wasOnMap) {
        transition.SetupDefaultFadingTexture(nullptr, false);
        if (panels) panels->LoadOutBattle();
    } else {
        transition.SetupDefaultFadingTexture(sprite, true);
        wasOnMap = true;
        ShowNextTip();
    }
}

void LoadingManager::Begin() {
    log::info(format("Load Scene {0}", loadScene));
    // End stands for no scene to load. Nothing is created then, and just the cutscene flag is
    // reset.
    if (loadScene != SceneID::End) {
        GameDirector::SetState(CoreGameState::Loading);
        if (progressPanel) {
            progressPanel->object().setActive(true);
            progressPanel->SetObject(Handle<LoadingManager>(this));
            if (touchToPlay) touchToPlay->setActive(false);
        }
        // Cleared before the new loading is made, or a touch from the last one would let it pass
        // its last step without waiting.
        SetIsReady(false);
        SetIsReady2(false);
        ChooseLoading();
    }
    QSystem::instance()->state.checkShowCutScene = false;
}

void LoadingManager::ChooseLoading() {
    OnLoadedBattle().clear();  // of a loading that was cut short
    currentLoading = nullptr;
    // Both map loadings start with currentStep at 0 too, so step 0 has no work of its own and
    // frame goes straight to Advance.
    loadingStep = 0;
    if (loadScene == SceneID::Map) {
        // A start from the splash screen doesn't ask FastLogin at all, as the second test is
        // skipped when the first one holds.
        const bool isFirst = scenes().current().number() == int(SceneID::Splash) || FastLogin::TakeFirstMap();
        if (isFirst) {
            currentLoading = std::make_unique<FirstLoading>(*this);
        } else {
            // On the way back the game is saved before the steps of the loading begin to clear up.
            QSystem::instance()->SaveGame();
            currentLoading = std::make_unique<MapLoading>(*this);
        }
        return;
    }
    const Shared<ConfigLoadScene> table = ConfigManager::instance().ConfigLoadScene();
    const auto row = table ? table->GetConfigBySceneID(int(loadScene)) : nullptr;
    // currentLoading is still empty here, so frame has nothing to run and End finds no battle.
    if (!row || row->SceneName.empty()) return GiveUp("the table of scenes doesn't have it");
    const bool isFast = QSystem::instance()->gameCurState() == GameState::GAME_STATE_FASTLOGIN;
    const auto make = isFast ? MakeBattle<FastLoginLoading> : MakeBattle<BattleLoading>;
    currentLoading = make(*this, *row, toText(loadScene));
}

// --- Step by step -----------------------------------------------------------------------------------------

void LoadingManager::frame() {
    // Idle before Begin, after the end and after GiveUp.
    if (!currentLoading || loadingStep < 0) return;
    // True in the first frame of a step. Later frames of the same step skip the work and just
    // advance, which is how a step can wait.
    if (currentLoading->currentStep < loadingStep) {
        RunStep();
        if (currentLoading->currentStep != loadingStep) return;  // the work itself has moved on, or given up
    }
    // Step 100 still has its work done above, in the same frame, and then the loading is closed.
    // IsFinished is true from here on, and the step is back at -1.
    if (loadingStep < Loading::numberLoadingSteps) {
        currentLoading->Advance();
        if (progressPanel) progressPanel->UpdateProgress();
    } else {
        loadingStep = -1;
        endLoading = true;
        loadScene = SceneID::End;
    }
}

/// One step that fails must not keep the player from the map. A battle, though, can't do without any.
void LoadingManager::RunStep() {
    log::info(format("Loading {0}: step {1}", loadScene, loadingStep));
    try {
        currentLoading->Update(loadingStep);
    } catch (...) {
        log::caught("a loading step");
        // currentLoading is tested again, since the work that failed may have changed it.
        if (currentLoading && currentLoading->NeedsEveryStep()) GiveUp("its set-up has failed");
    }
}

void LoadingManager::GiveUp(std::string_view reason) {
    // Logged first, because loadScene is overwritten below.
    log::error(format("The scene {0} can't be loaded: {1}", loadScene, reason));
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                      "This battle could not be loaded.", QMessageBox::Hide);
    // Without this a battle's handlers would still be there for End to raise, though the battle
    // was not loaded.
    OnLoadedBattle().clear();
    loadingStep = -1;
    endLoading = true;
    // Read by End, which then switches the state towards the map instead of raising the end
    // callbacks.
    hasFailed = true;
    loadScene = SceneID::End;
}

bool LoadingManager::IsFinished() const {
    // After GiveUp both are true. LoadToScene sets a new scene and clears endLoading, so this is
    // false again until the steps have run.
    return loadScene == SceneID::End || endLoading;
}

void LoadingManager::End() {
    if (progressPanel) {
        progressPanel->SetObject(nullptr);
        progressPanel->object().setActive(false);
        if (touchToPlay) touchToPlay->setActive(false);
    }
    SetIsReady(false);
    SetIsReady2(false);
    // A failed loading doesn't tell the listeners that a scene has ended its loading, since none
    // has.
    if (hasFailed) {
        QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_MAP);
    } else {
        LoadingSceneEnd().raise();
    }
    // Has to come before currentLoading is dropped below, as the cast tells whether it was a
    // battle. The list is emptied after the call, so handlers run for one battle and must be added
    // again for the next.
    if (dynamic_cast<BattleLoading*>(currentLoading.get()) && OnLoadedBattle().hasHandlers()) {
        QSystem::Events().HandleEvent(LoadingEvent());
        OnLoadedBattle().raise();
        OnLoadedBattle().clear();
    }
    currentLoading = nullptr;
    // Who goes on without a touch, as the bot does, hasn't closed it.
    if (const Handle<GUIManager> screens = GUIManager::Instance())
        screens->Dispatch(GUIActionEvent("HideLoading?"));
    if (const Handle<NewLoading> panels = NewLoading::instance()) panels->Hide();
    if (Contain) Contain->setActive(false);
    PlayerAutoPlay::CheckNewAction();
    // Undoes the black light that was set while the scene was being prepared. The values are those
    // that KeepLighting stored for the last battle scene.
    SetEnvironmentLighting(true);
    TransitionManager::Instance()->SetupDefaultFadingTexture(nullptr, false);
    HUDFPS::ResetInfo();
}

// --- Progress and touch -----------------------------------------------------------------------------------

float LoadingManager::GetProgress() const {
    // Step 0 gives 0.01, step 49 gives 0.5 and step 99 gives 1. Once the loading is closed the
    // step is -1 and this falls back to 0, so the end has to be read from IsFinished.
    if (loadingStep < 0) return 0;
    return loadingStep < Loading::numberLoadingSteps ? float(loadingStep + 1) / Loading::numberLoadingSteps
                                                     : 1;
}

ProgressableStatus LoadingManager::GetProgressStatus() const {
    if (loadingStep < 0) return ProgressableStatus::Pending;
    // Finished lasts from the moment the step reaches 100 until frame closes the loading; after
    // that the status is Pending again.
    return loadingStep < Loading::numberLoadingSteps ? ProgressableStatus::Running
                                                     : ProgressableStatus::Finished;
}

void LoadingManager::SetIsReady(bool value) {
    _isReady = value;
    log::info(format("isReady:{0}", value));
}
void LoadingManager::SetIsReady2(bool value) {
    _isReady2 = value;
    log::info(format("isReady2:{0}", value));
}

// Returns whether the label was visible before this call. Loading::Advance starts its waiting time
// on false, so a scene without a label, which gives true, has no start time set.
bool LoadingManager::ShowTouchToPlay(float turn) {
    if (!touchToPlay) return true;
    const bool wasShown = touchToPlay->isActiveSelf();
    if (!wasShown) {
        // The text is set once, while the label is still hidden, so the search has to include
        // inactive objects.
        touchToPlay->componentBelow<Label>(Include::Inactive)
            ->setText(loadScene == SceneID::Map ? "TOUCH TO CONTINUE" : "TOUCH TO PLAY");
    }
    touchToPlay->setActive(true);
    touchToPlay->setLocalEulerAngles({0, turn, 0});
    return wasShown;
}

// Called for a touch and also by Loading::Advance when the waiting time is over. It sets the flag
// that lets the last step go on, so the extra work here is done in both cases.
void LoadingManager::OnTouchToPlay() {
    SetIsReady(true);
    QSystem& system = *QSystem::instance();
    if (QTutorialManager::isTutorialPlay() &&
        QTutorialManager::GetTutorialType() == QTutorialManager::TutorialType::FirstGameNew) {
        system.cloud.AskSyncDataAtTutorial();
    }
    if (system.missiontype() == MissionType::FarmMode) FarmModeManager::SetPlayerStarted();
}

void LoadingManager::IsReadyPlay2() {
    SetIsReady2(true);
}

void LoadingManager::ForceIncreaseStep() {
    // Called from within a step's work, this makes the step differ from currentStep, so frame
    // returns before Advance and the count isn't raised twice.
    loadingStep += 1;
}

bool LoadingManager::IsNeedTouchToPlay() const {
    // Just battles ask for it here, though the way back to the map waits for a touch as well.
    return !_isReady && dynamic_cast<BattleLoading*>(currentLoading.get());
}

// --- Battle scenes ----------------------------------------------------------------------------------------

Routine LoadingManager::LoadYourAsyncScene() {
    // The pointer is valid up to the first wait. After each wait it has to be checked again,
    // because a new loading may have replaced and destroyed this one.
    auto* battle = dynamic_cast<BattleLoading*>(currentLoading.get());
    if (!battle) co_return;
    // A copy, since the name is needed after the waits, when the loading that holds it may be
    // gone.
    const std::string name = battle->_scenename();
    const Handle<SceneObject> controller = NewControllerFor(name, gameplays);
    // All three are needed to skip the load: a controller to copy, the scene still in memory, and
    // one of the battles 2 to 10 in a mode that allows it.
    if (controller && scenes().find(name) && MayReuseScene(*QSystem::instance())) {
        co_await nextFrame();
        // Searched again, as the scene may have been unloaded during the wait.
        Scene* const loaded = scenes().find(name);
        // The old pointer is compared, not followed, so it does no harm if its loading is gone.
        if (currentLoading.get() != battle || !loaded) co_return;  // another loading has taken over
        scenes().makeCurrent(*loaded);
        world().copy(controller);
        battle->reuseResources = true;
        WeatherManager::SetIsCrtFog(true);
    } else {
        const std::shared_ptr<SceneLoad> load = scenes().load(name);
        // Shared with the loading and used after the wait to recognise it: another battle loading
        // would hold a different load.
        battle->asyncLoad = load;
        // Named, since g++ 12 ends what a function inside of an await holds once too often.
        const std::function<bool()> isLoaded = [load] { return load->isDone(); };
        co_await until(isLoaded);
        // Fetched anew instead of using the pointer from before the wait.
        battle = dynamic_cast<BattleLoading*>(currentLoading.get());
        if (!battle || battle->asyncLoad != load) co_return;  // another loading has taken over
        if (load->hasFailed()) {
            GiveUp("there is no scene \"" + name + "\"");
            co_return;
        }
        WeatherManager::SetIsCrtFog(false);
    }
    // The order matters: the next call overwrites the same settings with black, and stored after
    // it the scene's own light would be lost.
    KeepLighting();
    SetEnvironmentLighting(false);
}

void LoadingManager::KeepLighting() {
    const auto* battle = dynamic_cast<BattleLoading*>(currentLoading.get());
    // A scene that was stored last keeps its first values. When it is used again its settings may
    // no longer be the original ones.
    if (!battle || battle->_scenename() == cachesceneName) return;
    const SceneSettings& light = sceneSettings();
    cacheAmbientMode = light.ambientMode;
    cacheambientSkyColor = light.ambientSky;
    cacheambientEquatorColor = light.ambientEquator;
    cacheambientGroundColor = light.ambientGround;
    cachesceneName = battle->_scenename();
}

void LoadingManager::SetEnvironmentLighting(bool ofScene) {
    // True puts the stored light back, false makes it flat black. Nothing is stored here, so
    // KeepLighting has to run before the first false for a new scene.
    SceneSettings& light = sceneSettings();
    light.ambientMode = ofScene ? cacheAmbientMode : AmbientMode::Flat;
    light.ambientSky = ofScene ? cacheambientSkyColor : Color::black();
    light.ambientEquator = ofScene ? cacheambientEquatorColor : Color::black();
    light.ambientGround = ofScene ? cacheambientGroundColor : Color::black();
}

DESCRIBE(LoadingManager, Component) {
    // The order of gameplays counts: NewControllerFor takes entry 0 for Zoo and entry 1 for
    // Biolab_V1.
    FIELDS(progressPanel, touchToPlay, Contain, sprite, bgLoadingBattle, gameplays);
    OPERATIONS(OnTouchToPlay);
}

}  // namespace QProject
