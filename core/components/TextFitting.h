#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"
#include "engine/routine/Subscription.h"

namespace engine {
class Label;
class SizeFitter;
}  // namespace engine

namespace QProject {

/// Lays a text out at twice its size and shows it smaller, which is sharper.
class ClarifyText : public Component {
public:
    void started() override;
};

/// Lets a widget grow with its text, but only so far.
class ContentSizeFilterLimit : public Component {
public:
    Handle<SizeFitter> sizeFilter;  ///< both are those of its own object unless set
    Handle<Label> txt;
    Vector2 maxSize;

    void enabled() override;
    void disabled() override;

private:
    void Adapt();
    SubscriptionGroup subscriptions;
};

/// Stays right behind the end of a text.
class TextLengthFollower : public Component {
public:
    Handle<Label> text;

    void started() override;
    void frame() override;

private:
    Vector3 newPos;
};

}  // namespace QProject
