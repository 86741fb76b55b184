#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class BoxCollider;
class ClipPlayer;
}  // namespace engine

namespace QProject {

enum class ObjectAnimType : std::int32_t { None = 0, Hole = 1, Dumpster = 2 };

/// A prop that plays a clip when a zombie bumps into it.
class DynamicObject : public Component {
public:
    Handle<ClipPlayer> AnimationRef;
    float TimeUpdate = 0.1f;  ///< seconds between two looks for zombies
    ObjectAnimType objectAnimType = ObjectAnimType::None;
    int Hp = 1;
    int count = 0;  ///< contacts so far

    void Check();  ///< looks at once
    void SetHP(int hp) { Hp = hp; }
    virtual Vector3 GetLookatPosition(const Vector3& /*from*/) const { return object().position(); }
    virtual void OnCollision(const Handle<Collider>& other, const Vector3& position) = 0;

    void created() override;
    void step() override;

private:
    Handle<BoxCollider> box;
    float timeCheck = 0;
};

/// Plays its clip at the first contact.
class ObjectPlayAnimOnce : public DynamicObject {
public:
    void OnCollision(const Handle<Collider>& other, const Vector3& position) override;
    void OnEnd();  ///< for its clip: from now on zombies walk around it
};

/// Plays its clip "First" at the first contact, and "Loop" at the later ones.
class ObjectPlayAnimMoreThanOnce : public DynamicObject {
public:
    void OnCollision(const Handle<Collider>& other, const Vector3& position) override;
};

/// Falls apart when a zombie or the player bumps into it.
class ObjectPlayPhysicOnce : public Component {
public:
    bool isPlayed = false;
    float RadiusForce = 0;  ///< pieces farther from its middle aren't pushed
    float Force = 0;

    void created() override;
    void step() override;

private:
    void FallApart();

    Handle<BoxCollider> box;
    float timeCheck = 0;
};

}  // namespace QProject
