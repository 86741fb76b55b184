#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Sprite;
class SpriteAtlas;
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
/// for Play, and presses it itself for a player who has not won a mission yet.
class TransitionManager : public Component {
public:
    static Handle<TransitionManager> Instance();  ///< the first one made; none without a splash scene

    // Set in the scene.
    float SplashScreenFadingTime = 1.5f;  ///< half of the seconds that a fade takes
    Handle<Button> BtnPlay;
    Handle<Image> fadingTexture;
    Handle<Image> gameLogo;  ///< fades along

    Handle<SpriteAtlas> cdnAtlas;  ///< art of the first loading, once it has been downloaded

    void DoAction(Handle<TransitionActionDelegate> action, bool fadeOutFirst);
    /// What covers the screen: a picture, or plain black.
    void SetupDefaultFadingTexture(Handle<Sprite> sprite, bool showLogo);
    void SetFadingColor(float red, float green, float blue, float alpha);

    void OnBtnPlayClick();
    bool WaitsForPlay() const;

    void created() override;
    void started() override;
    void frame() override;

private:
    void FadeOut(float change);
    void FadeIn(float change);
    void BeginAction();
    Routine ClickButtonPlayFirstSession();

    void AskForConsent();
    void ShowConsentForm();

    Handle<TransitionActionDelegate> actionDelegate;
    bool fadeOutScene = false;
    bool fadeInScene = false;
};

}  // namespace QProject
