#pragma once

#include "engine/math/Rect.h"
#include "engine/object/Component.h"

namespace engine {

class Camera;
class Canvas;

/// Where a canvas is drawn. World canvases come first, overlays are on top of everything.
enum class CanvasMode : std::int32_t { Overlay, Camera, World };

/// How the sides of screen and reference size are weighed against each other.
enum class ScreenMatch : std::int32_t {
    Blend,    ///< between width (0) and height (1)
    Smaller,  ///< the smaller ratio: the whole reference size fits on the screen
    Larger,   ///< the larger ratio: the reference size fills the screen
};

/// How many pixels one canvas unit takes.
struct CanvasScale {
    Vector2 reference = {1920, 1080};  ///< the screen for which the canvas was made
    ScreenMatch match = ScreenMatch::Smaller;
    float blend = 0;        ///< for Blend: 0 width to 1 height
    float fixedFactor = 0;  ///< above 0: this, whatever the screen

    float factorFor(Vector2 screen) const;
    bool operator==(const CanvasScale&) const = default;
};

/// What holds for the widgets below a place in a canvas, while the canvas is walked.
struct CanvasWalk {
    const Canvas* canvas = nullptr;  ///< whose widgets are being gathered
    bool isHidden = false;
    bool isElsewhere = false;  ///< sorts by its own order and is walked by itself
    float alpha = 1;
    bool groupsTakeTouches = true;
    bool canvasTakesTouches = true;
    bool touchAreasOnly = false;
    int panelDepth = 0;
    bool isClipped = false;
    Rect clip;  ///< in pixels

    /// Cuts off what lies outside a rectangle in the object's own space.
    void clipTo(const SceneObject& object, const Rect& rect);
};

/// A component that rules everything below its object.
class CanvasPart {
public:
    virtual void apply(CanvasWalk& walk) const = 0;

protected:
    ~CanvasPart() = default;
};

/// Draws the widgets below its object and lets them be touched.
///
/// All screen canvases share one space, the UI space: its origin is the middle of the screen, x right, y up,
/// and one unit is one unit of the project's main canvas. So world positions of any two widgets can be
/// compared and handed to other screens.
///
/// A canvas below another one is drawn in its place in the tree, unless `overridesOrder` is on.
///
/// The file of a small screen:
///
///     {"Canvas": {"order": 100}, "ShopScreen": {}, "children": [
///         {"name": "Back", "Box": {"anchor": "Stretch"}, "Image": {"shape": "screen"}},
///         {"name": "Buy", "Box": {"anchor": "Bottom", "anchoredPosition": [0, 90], "extraSize": [320, 84]},
///          "Image": {"shape": "mainButton"},
///          "Button": {"clicked": [{"object": "/", "call": "Buy", "argument": 3}]},
///          "children": [{"name": "Text", "Box": {"anchor": "Stretch"}, "Label": {"text": "Buy"}}]}]}
class Canvas : public Component, public CanvasPart {
public:
    CanvasMode mode() const { return mode_; }
    void setMode(CanvasMode mode);

    int drawLayer = 0;  ///< canvases of one mode are drawn by layer, then by order, then by place in the tree
    int order = 0;
    bool overridesOrder = false;  ///< a canvas below another sorts by its own order among all of the mode
    bool takesTouches = true;

    /// Game code draws through it; switched off, it takes the canvas with it. None: always drawn.
    Handle<Camera> camera;

    /// Only touch areas take touches here, as on older screens: pictures and texts let them pass.
    bool touchAreasOnly = false;

    const CanvasScale& scale() const { return scale_; }
    void setScale(const CanvasScale& scale);  ///< lays the canvas out anew at once
    float factor() const;                     ///< pixels for one canvas unit
    Vector2 size() const;  ///< of the whole canvas in canvas units; "screen width" in texts

    bool isNested() const;  ///< below another canvas, whose scale then counts

    /// Puts the box in line with the screen; called when anything about that may have changed.
    void followScreen();

    void apply(CanvasWalk& walk) const override;
    void created() override;
    void enabled() override;
    void disabled() override;

protected:
    void attached() override;
    void parentChanged() override;

private:
    Canvas* outer() const;

    CanvasMode mode_ = CanvasMode::Camera;
    CanvasScale scale_;

    // As last placed, to tell whether anything has changed.
    std::uint32_t placedVersion_ = 0;
    Vector2 placedScreen_;
    CanvasScale placedScale_;
    float placedMainFactor_ = 0;
};

/// One transparency and two switches for everything below its object.
class CanvasGroup : public Component, public CanvasPart {
public:
    float alpha = 1;  ///< groups below each other multiply; never decides about touches
    bool interactable = true;
    bool blocksTouches = true;

    void apply(CanvasWalk& walk) const override;
};

/// Whether an object belongs to a canvas that lies on the screen.
bool isOnScreen(const SceneObject& object);

/// Whether all groups above an object, its own included, let it react.
bool isInteractable(const SceneObject& object);

}  // namespace engine
