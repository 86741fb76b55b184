// What the game may show before its first scene: logos that come and go, then the pages of a story.

#include <algorithm>
#include <utility>

#include "core/TimeScaleManager.h"
#include "core/loading/TransitionManager.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"

namespace QProject {

namespace {
constexpr float kHidden = 0.5f;  // alpha of the cover while a page gives way to the next
}

void TransitionManager::DoSplashScreens() {
    if (SplashScreenContents.empty()) return;
    presentingSS = fadingIn = true;
    ssIndex = 0;
    ShowPage();
}

void TransitionManager::ShowStory(const std::string& scene) {
    if (ClickThroughStory.empty()) return;
    NextScene = scene;
    showingStory = fadingIn = true;
    ssIndex = 0;
    ShowPage();
}

/// Pictures lie behind the cover, in their own size unless they fill the screen.
Handle<Picture> TransitionManager::AddPicture(const char* name, const Handle<Texture>& texture) const {
    const Handle<SceneObject> object = create(name, fadingTexture->object().parent());
    object->moveToFront();  // of the list: drawn first
    const Handle<Picture> picture = object->add<Picture>();
    picture->texture = texture;
    if (texture) picture->fitToPicture();
    return picture;
}

void TransitionManager::ShowPage() {
    if (!ssLogo) ssLogo = AddPicture("Logo texture", nullptr);
    if (!ssBackground) {
        ssBackground = AddPicture("Background texture", nullptr);
        ssBackground->box().stretch();
    }
    const bool isOwn = !showingStory && ssIndex < CustomSplashScreenBackgrounds.size();
    ssBackground->texture = isOwn ? CustomSplashScreenBackgrounds[ssIndex] : WhiteTexture;
    ssBackground->color = isOwn ? Color::white() : BackgroundColour;
    ssLogo->texture = Pages()[ssIndex];
    ssLogo->fitToPicture();
}

/// One page after the other: the cover opens, waits and closes.
void TransitionManager::Present(float change) {
    const float alpha = fadingTexture->alpha();
    if (fadingIn) {
        fadingTexture->setAlpha(std::max(alpha - change, 0.0f));
        if (alpha > change) return;
        fadingIn = false;
        waiting = true;
        waitCounter = 0;
    } else if (fadingOut) {
        fadingTexture->setAlpha(std::min(alpha + change, kHidden));
        if (alpha + change < kHidden) return;
        fadingOut = false;
        if (++ssIndex >= Pages().size()) return;
        ShowPage();
        fadingIn = true;
    } else if (!waiting) {
        EndPresentation();
    } else if (HasWaited()) {
        waiting = false;
        fadingOut = true;
    }
}

bool TransitionManager::HasWaited() {
    const bool isTimed = presentingSS || TimedStory;
    waitCounter += TimeScaleManager::UnScaleDeltaTime();
    const bool isSkipped = input().anythingWentDown();
    if (!isTimed) return isSkipped;
    return (isSkipped && CanSkipSplashWaiting) || waitCounter >= SplashScreenWaitingTime;
}

void TransitionManager::EndPresentation() {
    const bool wereLogos = std::exchange(presentingSS, false);
    if (wereLogos && StoryAfterSplash && !ClickThroughStory.empty()) return ShowStory(NextScene);
    showingStory = false;
    if (ClearSlpashOnEnd) {
        SplashScreenContents.clear();
        CustomSplashScreenBackgrounds.clear();
    }
    for (const Handle<Picture>& picture : {ssBackground, ssLogo}) {
        if (picture) destroy(Handle<SceneObject>(picture->object()));
    }
    LoadScene(NextScene, false);
}

}  // namespace QProject
