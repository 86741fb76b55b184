#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Picture;
class Sprite;
class SpriteAtlas;
class Texture;
}  // namespace engine

namespace QProject {

/// Work that is done while the screen is covered.
class TransitionActionDelegate {
public:
    virtual ~TransitionActionDelegate() = default;
    virtual void Begin() = 0;
    virtual bool IsFinished() const = 0;
    virtual void End() = 0;
};

/// Covers the whole screen while scenes change: fade-out, work, fade-in. On the splash screen it also waits
/// for Play, and presses it itself for a player who has not won a mission yet. A scene may have it show logos
/// and a story first, or a picture while the game pauses.
class TransitionManager : public Component {
public:
    static Handle<TransitionManager> Instance();  ///< the first one made; none without a splash scene
    static bool IsCovering();                     ///< the screen isn't in full sight yet, or no more

    // Set in the scene.
    float SplashScreenFadingTime = 1.5f;  ///< half of the seconds that a fade takes
    Handle<Button> BtnPlay;
    Handle<Image> fadingTexture;
    Handle<Image> gameLogo;  ///< fades along

    Handle<SpriteAtlas> cdnAtlas;  ///< art of the first loading, once it has been downloaded

    void DoAction(Handle<TransitionActionDelegate> action, bool fadeOutFirst);
    void LoadScene(const std::string& scene, bool fadeOutFirst);  ///< without a name it only fades in
    /// What covers the screen: a picture, or plain black.
    void SetupDefaultFadingTexture(Handle<Sprite> sprite, bool showLogo);
    void SetFadingColor(float red, float green, float blue, float alpha);

    void OnBtnPlayClick();
    bool WaitsForPlay() const;
    static bool IsScreen34();  ///< nearly as high as wide

    // --- Logos and story (SplashScreens.cpp) --------------------------------------------------------------

    // Set in the scene.
    bool SplashScreenOnLoad = true;     ///< begins with the logos
    bool StoryAfterSplash = true;       ///< which the story follows
    bool ClearSlpashOnEnd = true;       ///< the logos are let go
    bool CanSkipSplashWaiting = true;   ///< by a key or a touch
    bool TimedStory = false;            ///< its pages go by themselves, as the logos do
    float SplashScreenWaitingTime = 3;  ///< seconds for which a logo stays
    std::string NextScene;              ///< what follows; empty: this scene goes on
    Color BackgroundColour = Color::black();
    Handle<Texture> WhiteTexture;  ///< tinted with that colour it lies behind the pages
    List<Handle<Texture>> SplashScreenContents, CustomSplashScreenBackgrounds, ClickThroughStory;

    void ShowStory(const std::string& scene);  ///< that scene follows

    // --- Pause --------------------------------------------------------------------------------------------

    bool DetectPauseRequest = false;  ///< keys and the phone's switch to another application ask for it
    Handle<Texture> PauseTexture;     ///< is shown meanwhile
    std::function<void()> PauseMenu;  ///< in place of that picture: called in every frame of the pause
    void SetGamePaused();

    void created() override;
    void started() override;
    void frame() override;
    void applicationPaused(bool paused) override;

private:
    void FadeOut(float change);
    void FadeIn(float change);
    void BeginAction();
    Routine ClickButtonPlayFirstSession();

    bool isPresenting() const { return presentingSS || showingStory; }
    const List<Handle<Texture>>& Pages() const {
        return showingStory ? ClickThroughStory : SplashScreenContents;
    }
    void DoSplashScreens();
    void ShowPage();
    void Present(float change);
    bool HasWaited();
    void EndPresentation();
    Handle<Picture> AddPicture(const char* name, const Handle<Texture>& texture) const;

    void WatchPause();
    void EndPause();

    void AskForConsent();
    void ShowConsentForm();

    Handle<TransitionActionDelegate> actionDelegate;
    bool fadeOutScene = false;
    bool fadeInScene = false;

    bool presentingSS = false, showingStory = false;
    bool fadingIn = false, fadingOut = false, waiting = false;
    int ssIndex = 0;        ///< of the page
    float waitCounter = 0;  ///< seconds for which it has stood
    Handle<Picture> ssBackground, ssLogo;

    bool gamePaused = false;
    Handle<Picture> pausePicture;
};

}  // namespace QProject
