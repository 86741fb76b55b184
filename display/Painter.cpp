/*
 * Runs Ogre without its own main loop: it draws into the window's existing OpenGL context, and
 * only when told to. A picture goes from `begin` through calls of `paint` to `end`; `beginPicture`
 * or `beginSmaller` sends `paint` to a texture until the matching end call. Painting passes
 * through one list object in the scene, which borrows the caller's items while a viewport is
 * drawn. The shadow map has a viewport of its own, drawn by `paintShadows`.
 */
#include "display/Painter.h"

#include <OgreCamera.h>
#include <OgreHardwarePixelBuffer.h>
#include <OgreImage.h>
#include <OgreLogManager.h>
#include <OgreRenderTexture.h>
#include <OgreRenderWindow.h>
#include <OgreRoot.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreTextureManager.h>
#include <OgreViewport.h>
#include <dlfcn.h>

#include <cmath>

#include "display/DrawItem.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace display {

namespace {

/// Ogre's parts that are loaded at run time lie in a folder beside its library, wherever that is.
std::string pluginPath(const std::string& name) {
    // The address of a function inside Ogre tells which library file holds it:
    // /usr/lib/libOgreMain.so gives /usr/lib/OGRE/ and the name. A file name without a slash works
    // too, as `rfind` then yields npos, and npos + 1 is 0.
    Dl_info library{};
    void* inside = reinterpret_cast<void*>(&Ogre::Root::getSingletonPtr);
    if (!dladdr(inside, &library) || !library.dli_fname) return name;
    const std::string file = library.dli_fname;
    return file.substr(0, file.rfind('/') + 1) + "OGRE/" + name;
}

/// Nothing but our own items, and only when asked.
Ogre::Viewport* prepare(Ogre::Viewport* viewport) {
    viewport->setOverlaysEnabled(false);
    viewport->setSkiesEnabled(false);
    viewport->setShadowsEnabled(false);
    viewport->setAutoUpdated(false);
    return viewport;
}

}  // namespace

/// Takes Ogre's warnings and errors into the game's log.
class Painter::LogLines : public Ogre::LogListener {
public:
    void messageLogged(const Ogre::String& message, Ogre::LogMessageLevel level, bool, const Ogre::String&,
                       bool&) override {
        if (level >= Ogre::LML_CRITICAL) engine::log::warning("graphics: " + message);
    }
};

// The log manager comes before the root, which would otherwise make one of its own. The window
// must be open before the shadow texture is made, since opening it brings the render system that
// textures need.
Painter::Painter(int width, int height) : logLines_(std::make_unique<LogLines>()) {
    log_ = std::make_unique<Ogre::LogManager>();
    log_->createLog("", true, false, true)->addListener(logLines_.get());
    root_ = std::make_unique<Ogre::Root>("", "", "");
    openWindow(width, height);

    scene_ = root_->createSceneManager();
    camera_ = scene_->createCamera("eye");
    scene_->getRootSceneNode()->attachObject(camera_);
    list_ = std::make_unique<ItemList>();
    scene_->getRootSceneNode()->attachObject(list_.get());
    scene_->setFlipCullingOnNegativeScale(true);

    viewport_ = prepare(window_->addViewport(camera_));
    shadowMap_ = Ogre::TextureManager::getSingleton().createManual("shadows", "General", Ogre::TEX_TYPE_2D,
                                                                   kShadowMapSize, kShadowMapSize, 0,
                                                                   Ogre::PF_DEPTH16, Ogre::TU_RENDERTARGET);
    Ogre::RenderTarget* shadows = shadowMap_->getBuffer()->getRenderTarget();
    shadows->setAutoUpdated(false);
    shadowViewport_ = prepare(shadows->addViewport(camera_));
}

void Painter::openWindow(int width, int height) {
    // Ogre takes the context that is current on this thread, so there must be one by now, and it
    // leaves swapping the window's buffers to whoever owns the window.
    const Ogre::NameValuePairList options{{"currentGLContext", "true"}, {"externalGLControl", "true"}};
    try {
        root_->loadPlugin(pluginPath("RenderSystem_GL3Plus"));
        if (root_->getAvailableRenderers().empty())
            throw engine::Error("the graphics library has no OpenGL renderer");
        root_->setRenderSystem(root_->getAvailableRenderers().front());
        root_->initialise(false);
        window_ =
            root_->createRenderWindow("Quorvel", Ogre::uint(width), Ogre::uint(height), false, &options);
    } catch (const Ogre::Exception& error) {
        // It lies in the plugin, which is unloaded while an error travels on.
        throw engine::Error("The graphics library can't draw in this window: " + error.getDescription());
    }
    window_->setAutoUpdated(false);
}

// The list leaves the scene before it is deleted, so that the scene never holds a dead object.
// Textures go before the root, whose managers made them, and the log goes last because the root
// still writes to it while shutting down.
Painter::~Painter() {
    list_->detachFromParent();
    list_.reset();
    shadowMap_.reset();
    smaller_.reset();
    root_.reset();
    log_.reset();
}

/// Ogre's own `resize` would ask the X server to change a window that Ogre doesn't have, which ends the
/// program. All that it needs to know is the size.
void Painter::resize(int width, int height) {
    struct Size : Ogre::RenderTarget {
        // Both sizes are protected in Ogre. A derived type may name them as pointers to members,
        // and these then work on the window although it is no `Size`.
        static void tell(Ogre::RenderTarget& target, int width, int height) {
            target.*& Size::mWidth = Ogre::uint32(width);
            target.*& Size::mHeight = Ogre::uint32(height);
        }
    };
    Size::tell(*window_, width, height);
    viewport_->_updateDimensions();
}

void Painter::begin() {
    window_->_beginUpdate();
}

void Painter::draw(Ogre::RenderTarget& target, Ogre::Viewport& viewport, std::vector<DrawItem*>& items) {
    // Swapping lends the items without copying them; the second swap gives the caller's vector
    // back.
    list_->items.swap(items);
    target._updateViewport(&viewport, false);
    list_->items.swap(items);
}

void Painter::paint(const engine::Rect& part, const engine::Color* background,
                    std::vector<DrawItem*>& items) {
    Ogre::Viewport& viewport = pictureViewport_ ? *pictureViewport_ : *viewport_;
    Ogre::RenderTarget& target = *viewport.getTarget();
    // Ogre takes pictures that are drawn into textures for upside down.
    const bool isTurned = target.requiresTextureFlipping();
    if (isTurned) {
        for (DrawItem* item : items) item->isMirrored = !item->isMirrored;
    }
    // Our shares count from the bottom, Ogre's from the top: a strip with y 0 and height 0.25
    // starts at 0.75. In a turned target the two agree, so y stays as it is.
    viewport.setDimensions(part.x, isTurned ? part.y : 1 - part.y - part.height, part.width, part.height);
    viewport.setClearEveryFrame(background != nullptr);
    if (background)
        viewport.setBackgroundColour(
            Ogre::ColourValue(background->r, background->g, background->b, background->a));
    draw(target, viewport, items);
}

void Painter::beginPicture(const Ogre::TexturePtr& picture) {
    Ogre::RenderTarget* target = picture->getBuffer()->getRenderTarget();
    if (target->getNumViewports() == 0) {
        target->setAutoUpdated(false);
        prepare(target->addViewport(camera_));
    }
    pictureViewport_ = target->getViewport(0);
    target->_beginUpdate();
}

void Painter::endPicture() {
    pictureViewport_->getTarget()->_endUpdate();
    pictureViewport_ = nullptr;
}

void Painter::beginSmaller(float share, bool isSmooth) {
    constexpr Ogre::uint kSamples = 4;  // of each pixel, so that no edge has steps
    const Ogre::uint samples = isSmooth ? kSamples : 0;
    // Rounds to whole pixels and keeps at least one, as a texture can't be empty: a share of 0.5
    // makes 960 of 1920.
    const auto pixels = [share](Ogre::uint32 all) {
        return std::max(Ogre::uint32(std::lround(float(all) * share)), 1u);
    };
    const Ogre::uint32 width = pixels(window_->getWidth()), height = pixels(window_->getHeight());
    if (!smaller_ || smaller_->getWidth() != width || smaller_->getHeight() != height ||
        smaller_->getFSAA() != samples) {
        // The name holds size and samples because Ogre refuses two textures of one name. Its
        // manager keeps the old picture too, so a size may come back only after its former picture
        // was dropped.
        smaller_ = Ogre::TextureManager::getSingleton().createManual(
            engine::format("smaller{0}x{1}/{2}", width, height, samples), "General", Ogre::TEX_TYPE_2D, width,
            height, 0, Ogre::PF_BYTE_RGBA, Ogre::TU_RENDERTARGET, nullptr, false, samples);
    }
    beginPicture(smaller_);
}

const Ogre::TexturePtr& Painter::endSmaller() {
    endPicture();
    smaller_->getBuffer()->getRenderTarget()->swapBuffers();  // mixes the samples
    return smaller_;
}

void Painter::paintShadows(std::vector<DrawItem*>& items) {
    Ogre::RenderTarget& target = *shadowViewport_->getTarget();
    target._beginUpdate();
    draw(target, *shadowViewport_, items);
    target._endUpdate();
}

void Painter::end() {
    window_->_endUpdate();
}

// Reads the back buffer, so it must be called before the window's buffers are swapped.
std::vector<engine::Color32> Painter::still(int width, int height) {
    const Ogre::uint32 fullWidth = window_->getWidth(), fullHeight = window_->getHeight();
    std::vector<engine::Color32> pixels(std::size_t(fullWidth) * fullHeight);
    const Ogre::PixelBox full(fullWidth, fullHeight, 1, Ogre::PF_BYTE_RGBA, pixels.data());
    window_->copyContentsToMemory(Ogre::Box(0, 0, fullWidth, fullHeight), full, Ogre::RenderTarget::FB_BACK);
    if (Ogre::uint32(width) != fullWidth || Ogre::uint32(height) != fullHeight) {
        std::vector<engine::Color32> scaled(std::size_t(width) * std::size_t(height));
        Ogre::Image::scale(full, Ogre::PixelBox(Ogre::uint32(width), Ogre::uint32(height), 1,
                                                Ogre::PF_BYTE_RGBA, scaled.data()));
        pixels.swap(scaled);
    }
    // Ogre counts rows from the top.
    for (int row = 0; row < height / 2; ++row) {
        // The first row changes places with the last, the second with the last but one; of three
        // rows the middle one stays.
        std::swap_ranges(pixels.begin() + row * width, pixels.begin() + (row + 1) * width,
                         pixels.end() - (row + 1) * width);
    }
    // Blending leaves its own alpha in the window, but the still is to be opaque.
    for (engine::Color32& pixel : pixels) pixel.a = 255;
    return pixels;
}

}  // namespace display
