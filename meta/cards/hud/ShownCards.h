#pragma once

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"

namespace engine {
class ClipPlayer;
class Graphic;
}  // namespace engine

namespace QProject {

class CardImage;
enum class CardStat : std::int32_t;

/// A card on its way over the battle's screen: first big, then a trail, then small.
class ShownCard : public Component {
public:
    CardStat cardStat{};
    bool isAwaken = false;
    bool isReplace = false;  ///< it stands for both forms of the card
    bool willHide = false;   ///< its effect has ended meanwhile

    virtual bool IsFree() const = 0;
    bool Shows(CardStat stat) const { return !IsFree() && object().isActive() && cardStat == stat; }

protected:
    void Take(CardStat stat, bool awaken, bool replace);

    float counter = 0;  ///< seconds in its state
};

/// A place for a big card.
class CardBigSlotIngame : public Component {
public:
    bool Used = false;
    float timeLive = 0;  ///< seconds since that has changed

    void SetUse(bool isUsed);
    void frame() override;
};

/// Comes up for a moment when a card acts.
class CardBigIngame : public ShownCard {
public:
    enum class MyState { None, Showing, Hiding };

    // Set in the template.
    Handle<ClipPlayer> anim;
    Handle<CardImage> cardImage;
    float timeShow = 1;  ///< seconds

    MyState myState = MyState::None;

    bool IsFree() const override { return myState == MyState::None; }
    void OnShow(const Handle<CardBigSlotIngame>& slot, CardStat stat, bool awaken, bool replace);
    void WillHide(bool immediate);
    void OnHide();  ///< hands it on; it is not free before its small card has left
    void Free() { myState = MyState::None; }
    void frame() override;

private:
    Handle<CardBigSlotIngame> cardBigSlotIngame;
};

/// Stays in the row for as long as the effect lasts.
class CardSmallIngame : public ShownCard {
public:
    enum class MyState { None, Used, Showing, Hiding };

    // Set in the template.
    Handle<ClipPlayer> anim;
    Handle<CardImage> cardImage;

    MyState myState = MyState::None;

    bool IsFree() const override { return myState == MyState::None; }
    void OnUse(const Handle<CardBigIngame>& big);  ///< takes its place, unseen until the trail arrives
    void OnShow();
    void Hide(bool immediate);
    void OnHide();
    void frame() override;

private:
    Handle<CardBigIngame> cardBigIngame;
};

/// A spark that steers from the big card to the small one.
class CardTrailIngame : public ShownCard {
public:
    enum class MyState { None, Waiting, Moving, Hiding };

    // Set in the template.
    Handle<Graphic> trail;
    float Speed = 0, MinSpeed = 0, AlphaSpeed = 0;    ///< units per second, and their growth
    float RotationSpeed = 0, AlphaRotationSpeed = 0;  ///< degrees per second, and their growth
    float Distance = 0;                               ///< at which it has arrived

    MyState myState = MyState::None;

    bool IsFree() const override { return myState == MyState::None; }
    void OnShow(const Handle<CardBigIngame>& big, const Handle<CardSmallIngame>& small);
    void WillHide(bool immediate);
    void frame() override;

private:
    void NewUpdateMove(float seconds);
    void OnHide();

    Handle<CardSmallIngame> cardSmallIngame;
    float deltaSpeed = 0, deltaRotationSpeed = 0;
};

}  // namespace QProject
