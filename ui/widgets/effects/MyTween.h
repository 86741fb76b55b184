#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"
#include "engine/ui/Box.h"
#include "engine/ui/Graphic.h"

namespace QProject {

/// Base of the tweens that stand in a template and run by themselves.
class MyTween : public Component {
public:
    enum class PlayType : std::int32_t { Once, Loop, PingPong };

    PlayType playType = PlayType::Once;
    Curve animationCurve = Curve::linear(0, 0, 1, 1);  ///< what lies outside of 0 to 1 is cut off
    float Duration = 1;                                ///< seconds of one pass
    float Delay = 0;                                   ///< before the first one
    bool IgnoreTimeScale = false;

    void ResetToBeginning();  ///< shows the start value, and runs again

    void created() override { Arm(); }
    void frame() override;

protected:
    enum class MyState : std::int32_t { None, Delay, Playing };

    virtual void Apply(float /*weight*/) {}  ///< 0 is `From`, 1 is `To`

    MyState myState = MyState::None;
    float counter = 0;  ///< seconds: what is left of the delay, or gone of the pass

private:
    void Arm();
    void EndPass();

    bool alpha = true;  ///< it runs forwards
};

/// Moves a widget.
class MyTweenAnchoredPosition : public MyTween {
public:
    Handle<Box> Rect;
    Vector2 From, To;

protected:
    void Apply(float weight) override { Rect->setAnchoredPosition(From + (To - From) * weight); }
};

/// Colours a widget.
class MyTweenColor : public MyTween {
public:
    Handle<engine::Graphic> Graphic;
    Color From = Color::white(), To = Color::white();

protected:
    void Apply(float weight) override;
};

/// Scales its own object.
class MyTweenScale : public MyTween {
public:
    Vector3 From, To;

    void SkipDelay();

protected:
    void Apply(float weight) override { object().setLocalScale(From + (To - From) * weight); }
};

}  // namespace QProject
