#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/math/Rect.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Pointer.h"

namespace engine {

class DrawList;
class Graphic;
class ParticleSystem;
struct Touch;

/// All canvases: touches in, layout, drawing order.
class Canvases {
public:
    Canvases();
    ~Canvases();

    // --- Layout -------------------------------------------------------------------------------------------

    /// Brings all canvases up to date now: sizes and positions read in the next statement are final. Runs in
    /// each frame before drawing, and costs nothing while nothing has changed. Whoever opens a screen calls
    /// it last.
    void layOut();
    Layout& layout() { return layout_; }

    // --- UI space: origin in the middle of the screen, units of the main canvas ----------------------------

    const CanvasScale& mainScale() const { return mainScale_; }
    void setMainScale(const CanvasScale& scale);
    Vector2 toScreen(Vector2 uiPoint) const;  ///< in pixels from the lower left corner
    Vector2 fromScreen(Vector2 pixels) const;
    /// Where a point of the scene is seen, by the main camera unless another is given; false when it lies
    /// behind it. For markers over scene objects, which follow in `late`.
    bool fromScene(const Vector3& scenePoint, Vector2& uiPoint, Handle<Camera> camera = nullptr) const;

    // --- Touches ------------------------------------------------------------------------------------------

    /// Whether the touch of that finger began on a widget: then the scene below leaves it alone.
    bool isOnUi(int finger) const;
    /// The topmost widget that catches touches there; none where the scene is free.
    Handle<SceneObject> widgetAt(Vector2 pixels);

    /// Catches all new touches for that time, in real seconds; overlapping requests last to the latest end.
    /// Raw input and the back key go on.
    void blockTouches(float seconds);
    bool areTouchesBlocked() const;

    /// Presses and releases a widget in the coming frames, by all rules of a touch. False when it is hidden
    /// or covered now. For tests and bots.
    bool tap(Handle<SceneObject> widget);

    Handle<SceneObject> selected() const { return selected_; }
    void select(Handle<SceneObject> widget);

    /// What older screens read while a message of a touch area runs. Code may set it, send the message
    /// itself, and clear it again.
    Handle<SceneObject> touchedWidget;

    // --- Texts --------------------------------------------------------------------------------------------

    /// Gives the text of a label's key. The game puts its text table here.
    std::function<std::string(const std::string& key)> textOfKey;

    // --- For the session and the display ------------------------------------------------------------------

    void deliverTouches();
    void draw();                ///< fills the display's overlay
    void draw(DrawList& list);  ///< adds everything in drawing order

    void add(Canvas& canvas);
    void remove(Canvas& canvas);

private:
    struct Finger;
    /// A graphic or a particle system, in its place in the drawing order.
    struct Shown {
        Graphic* graphic;
        ParticleSystem* particles;
        const Canvas* canvas;
        int panelDepth;
        int depth;
        int place;  ///< in the tree
        float alpha;
        bool takesTouches;
        bool isClipped;
        Rect clip;  ///< in pixels
    };

    void gather();  ///< fills `shown_`
    void gather(const SceneObject& object, CanvasWalk walk);
    void drawParticles(DrawList& list, const ParticleSystem& system, float alpha);
    Graphic* graphicAt(Vector2 pixels);

    Finger* fingerOf(const Touch& touch);
    bool isLeftOver(const Touch& touch, const Handle<SceneObject>& clicked);
    void press(const Touch& touch);
    void move(const Touch& touch);
    void release(const Touch& touch);
    bool isSwallowed(Finger& finger);

    Layout layout_;
    CanvasScale mainScale_;
    std::vector<Canvas*> canvases_;  ///< active ones, in drawing order once sorted
    std::vector<Shown> shown_;
    std::vector<Finger> fingers_;
    Handle<SceneObject> selected_;
    Handle<SceneObject> lastClicked_;  ///< none when the last touch clicked nothing
    Vector2 lastClickedAt_;
    float blockedUntil_ = 0;
};

Canvases& canvases();

}  // namespace engine
