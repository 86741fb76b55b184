#pragma once

#include <OgreTexture.h>

#include <memory>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace Ogre {
class Camera;
class LogManager;
class RenderTarget;
class RenderWindow;
class Root;
class SceneManager;
class Viewport;
}  // namespace Ogre

namespace display {

class DrawItem;
class ItemList;

/// Starts Ogre on the present OpenGL context and draws lists of items with it.
class Painter {
public:
    Painter(int width, int height);
    ~Painter();

    void resize(int width, int height);

    /// One picture goes from here to `end`.
    void begin();
    /// Draws into a part of the window, shares from the lower left corner. No background: on top of what is
    /// there.
    void paint(const engine::Rect& part, const engine::Color* background, std::vector<DrawItem*>& items);
    /// From here to `endPicture` everything goes into this picture instead of the window.
    void beginPicture(const Ogre::TexturePtr& picture);
    void endPicture();
    /// From here to `endSmaller`, which returns it, everything goes into a picture with this share of the
    /// window's width and height, without steps along the edges if it shall be smooth. A new size makes a new
    /// picture; the old one is the caller's to drop.
    void beginSmaller(float share, bool isSmooth);
    const Ogre::TexturePtr& endSmaller();
    void paintShadows(std::vector<DrawItem*>& items);
    void end();

    static constexpr int kShadowMapSize = 2048;
    const Ogre::TexturePtr& shadowMap() const { return shadowMap_; }

    /// What the window shows, brought to that size; rows from below.
    std::vector<engine::Color32> still(int width, int height);

private:
    class LogLines;
    void openWindow(int width, int height);
    void draw(Ogre::RenderTarget& target, Ogre::Viewport& viewport, std::vector<DrawItem*>& items);

    std::unique_ptr<LogLines> logLines_;
    std::unique_ptr<Ogre::LogManager> log_;
    std::unique_ptr<Ogre::Root> root_;
    Ogre::RenderWindow* window_ = nullptr;
    Ogre::SceneManager* scene_ = nullptr;
    Ogre::Camera* camera_ = nullptr;
    Ogre::Viewport* viewport_ = nullptr;
    Ogre::Viewport* shadowViewport_ = nullptr;
    Ogre::TexturePtr shadowMap_;
    Ogre::TexturePtr smaller_;
    Ogre::Viewport* pictureViewport_ = nullptr;  ///< between `beginPicture` and `endPicture`
    std::unique_ptr<ItemList> list_;
};

}  // namespace display
