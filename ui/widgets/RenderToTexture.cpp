/*
 * Asks the drawing for a still of the screen, waits for the end of the frame and then calls
 * whoever asked. The component is switched on for the time of a picture and off after it. Its
 * texture is made once, is kept by the assets until the component is destroyed, and is used for
 * each picture.
 */
#include "ui/widgets/RenderToTexture.h"

#include <cmath>
#include <memory>
#include <utility>

#include "engine/assets/Assets.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace QProject {

namespace {

struct LatestPictureTaker {
    Handle<RenderToTexture> it;
};

}  // namespace

Handle<RenderToTexture> RenderToTexture::Instance() {
    return sessionState<LatestPictureTaker>().it;
}

void RenderToTexture::created() {
    sessionState<LatestPictureTaker>().it = *this;
    renderTexture = static_cast<Texture*>(&assets().keep(std::make_unique<Texture>(), "Screenshot"));
    renderTexture->hasMipMaps = false;
    renderTexture->repeats = false;
}

void RenderToTexture::destroyed() {
    assets().unload(renderTexture);
}

void RenderToTexture::enabled() {
    if (Run && !takeScreenshot) TakeScreenshot({});
}

void RenderToTexture::TakeScreenshot(std::function<void()> done) {
    action = std::move(done);
    // While a picture is under way only the action is replaced, and no second routine starts. The
    // flag is set before the component is enabled, so that enabled() with Run doesn't ask again.
    if (std::exchange(takeScreenshot, true)) return;
    setEnabled(true);
    start(Deliver());
}

Routine RenderToTexture::Deliver() {
    const Vector2 size = input().screenSize() * ImageScaleRate;
    drawing().takeStill(renderTexture, int(std::floor(size.x)), int(std::floor(size.y)));
    co_await endOfFrame();
    // Without a window, or behind another one, nothing was drawn.
    std::erase_if(drawing().stills(), [this](const Still& still) { return still.into == renderTexture; });
    takeScreenshot = false;
    setEnabled(false);
    // The action is taken out and the flag cleared beforehand, so that it can ask for the next
    // picture itself.
    if (const auto done = std::exchange(action, {})) done();
}

void RenderToTexture::Release() {
    renderTexture->setBlank(0, 0);
}

DESCRIBE(RenderToTexture, Component) {
    FIELDS(ImageScaleRate, Run);
}

}  // namespace QProject
