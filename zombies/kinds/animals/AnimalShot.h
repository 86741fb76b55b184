#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "zombies/normal/Leap.h"

namespace QProject {

class RovivuBase;

/// What an animal shoots again and again: a hidden part of its template that leaves it, flies straight, stays
/// for a while where it has hit, and comes back. When its owner's life is over it comes back at once, and
/// when that is destroyed it follows.
class AnimalShot : public Component {
public:
    enum class MyState { None, Waiting, Move, Delay };
    MyState myState = MyState::None;

    bool IsPlaying() const { return myState != MyState::None; }
    void Recall();

    void frame() override;

protected:
    Handle<RovivuBase> owner;
    Handle<SceneObject> desTransform;  ///< to which it sticks; none: it stays in the air
    float delay = 0;                   ///< before it flies
    Leap flight;
    float stays = 1;  ///< seconds

    void Leave(RovivuBase& shooter, const Vector3& from);  ///< shows it there
    virtual void Arrive() = 0;

private:
    Handle<SceneObject> cacheParent;
    Vector3 cacheLocalPos, cacheLocalScale;
    int life = 0;  ///< of its owner
    float counter = 0;
};

}  // namespace QProject
