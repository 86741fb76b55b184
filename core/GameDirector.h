#pragma once

#include "core/PersistentSingleton.h"
#include "core/StateEvents.h"

namespace engine {
class SoundSource;
}

namespace QProject {

class AssetHandler;
class AssetManager;
class GUIManager;
class UserManager;

/// The root of the screens: it says what the game is doing, and holds what all screens need.
class GameDirector : public PersistentSingleton<GameDirector> {
public:
    GameDirector();
    ~GameDirector() override;

    /// The bus of the screens and sounds. Game states and battles have the one of QSystem.
    static EventManager& Events();

    /// Always announced, also when nothing changes.
    static void SetState(CoreGameState state);
    static void PlayBtnSound();
    /// It exists and has all that it needs from the scene.
    static bool IsValid();

    // Set in the scene.
    Handle<AssetManager> _assetManager;
    Handle<GUIManager> _guiManager;

    CoreGameState GameState = CoreGameState::Initialzing;
    CoreGameState PreviousState = CoreGameState::Initialzing;

    // Made on first use.
    QProject::UserManager& UserManager();
    QProject::AssetHandler& AssetHandler();

    void started() override;

private:
    Routine Begin();

    Handle<SoundSource> _audioSource;  ///< of the click
    std::unique_ptr<QProject::UserManager> _userManager;
    std::unique_ptr<QProject::AssetHandler> _assetHandler;
};

}  // namespace QProject
