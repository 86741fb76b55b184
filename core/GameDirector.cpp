/*
 * Runs the start of the screens and announces each change of the game's state on a bus kept in the
 * session state. Begin finds the click sound, waits a frame, announces the first state and then
 * waits for the GUI.
 */
#include "core/GameDirector.h"

#include "core/assets/AssetHandler.h"
#include "core/assets/AssetManager.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundSource.h"
#include "net/UserManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {
struct ScreenBus {
    EventManager events;
};
}  // namespace

GameDirector::GameDirector() = default;
// Defined here because the unique_ptr members need the complete manager classes to delete them.
GameDirector::~GameDirector() = default;

EventManager& GameDirector::Events() {
    return sessionState<ScreenBus>().events;
}

void GameDirector::SetState(CoreGameState state) {
    GameDirector& director = *Instance();
    // Must come before the new state is stored. Handlers run last, so they already see both fields
    // updated.
    director.PreviousState = director.GameState;
    director.GameState = state;
    Events().HandleEvent(CoreGameStateEvent(state, director.PreviousState));
}

void GameDirector::PlayBtnSound() {
    const Handle<SoundSource> source = Instance()->_audioSource;
    // Silent until Begin has found the source, or when the user has sound effects off.
    if (source && QSystem::instance()->userData.isEnableSoundEffect()) source->playOnce(source->clip());
}

bool GameDirector::IsValid() {
    const Handle<GameDirector> director = world().first<GameDirector>();
    return director && director->_assetManager && director->_guiManager;
}

UserManager& GameDirector::UserManager() {
    // The namespace is needed, as the method of the same name hides the class.
    if (!_userManager) _userManager = std::make_unique<QProject::UserManager>();
    return *_userManager;
}

AssetHandler& GameDirector::AssetHandler() {
    if (!_assetHandler) _assetHandler = std::make_unique<QProject::AssetHandler>();
    return *_assetHandler;
}

void GameDirector::started() {
    start(Begin());
}

Routine GameDirector::Begin() {
    _audioSource = object().component<SoundSource>();
    co_await nextFrame();
    // GameState already starts with this value, so if nothing else was set before, the event
    // carries it as both new and previous state.
    SetState(CoreGameState::Initialzing);
    _userManager = std::make_unique<QProject::UserManager>();
    co_await until([this] { return _guiManager && _guiManager->IsGUIReady(); });
}

DESCRIBE(GameDirector, Component) {
    FIELDS(_assetManager, _guiManager);
}

}  // namespace QProject
