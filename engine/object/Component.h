#pragma once

#include <string_view>

#include "engine/object/SceneObject.h"
#include "engine/routine/Routine.h"

namespace engine {

class Collider;
struct Contact;

/// Behaviour of a scene object. A class overrides the callbacks that it needs and calls the base's version
/// only where it wants that to run too.
///
/// Order for one component: constructor, authored fields, `created`, `enabled`, `started`, then the callbacks
/// of every frame; `disabled` on each deactivation and before the end, `destroyed` last.
class Component : public Object {
public:
    /// Once, when the object is first active. All objects of a scene exist; other components may not be
    /// ready.
    virtual void created() {}
    /// On every activation.
    virtual void enabled() {}
    /// Once, before the first frame or step callback, after every `created` of the same load.
    virtual void started() {}
    /// Before each physics step.
    virtual void step() {}
    /// Every frame.
    virtual void frame() {}
    /// Every frame after animation; what it writes to bones wins.
    virtual void late() {}
    /// On every deactivation. Routines have ended by then, so releases must happen at once.
    virtual void disabled() {}
    /// Once, at the end. Other objects may be gone already.
    virtual void destroyed() {}

    /// Two solid colliders touch; told after the physics step's movement, once for each pair of colliders.
    virtual void contactBegan(const Contact&) {}
    virtual void contactStayed(const Contact&) {}
    virtual void contactEnded(const Contact&) {}
    /// A trigger and another collider overlap; `other` is the far side.
    virtual void triggerEntered(Collider& /*other*/) {}
    virtual void triggerStayed(Collider& /*other*/) {}
    virtual void triggerLeft(Collider& /*other*/) {}

    /// The whole application: paused or resumed, focus lost or regained, about to quit.
    virtual void applicationPaused(bool /*paused*/) {}
    virtual void applicationFocused(bool /*focused*/) {}
    virtual void applicationQuits() {}

    SceneObject& object() const { return *object_; }
    const ClassInfo& info() const { return *info_; }

    /// The component's own flag. A disabled one gets no per-frame callbacks; its operations still work.
    bool isEnabled() const { return enabledSelf_; }
    void setEnabled(bool enabled);
    bool isActiveAndEnabled() const { return enabledSelf_ && object_->isActive(); }

    /// Starts a routine that this component owns; it runs at once up to its first wait. It ends for good when
    /// the object is deactivated, returned to a pool or destroyed, or the component removed.
    RoutineHandle start(Routine routine, std::string_view name = {});
    void stopRoutine(std::string_view name);
    void stopRoutines();

    /// Calls a named operation after n scaled seconds, then every `repeat` seconds if that is above 0. Each
    /// request adds a call; all end when the object is deactivated.
    void callLater(std::string_view operation, float seconds, float repeat = 0);
    void cancelCalls(std::string_view operation = {});  ///< no name: all
    bool hasCallsWaiting(std::string_view operation) const;

protected:
    Component() = default;

    /// For the layer's own components: right after the component was put on its object, before any field is
    /// read, in templates too.
    virtual void attached() {}
    /// For the layer's own components: the object, or one above it, hangs under another parent.
    virtual void parentChanged() {}
    /// For the layer's own components: the object was switched off, whatever the component's own flag says.
    virtual void deactivated() {}

private:
    void stopWork();  ///< routines and delayed calls

    friend class World;
    friend class SceneObject;
    friend class Routines;

    SceneObject* object_ = nullptr;
    const ClassInfo* info_ = nullptr;
    bool enabledSelf_ = true;
    bool wasCreated_ = false;  ///< `created` has begun
    bool inCreated_ = false;   ///< and is still running
    bool wasStarted_ = false;
    bool running_ = false;   ///< `enabled` has run and `disabled` has not since
    bool isListed_ = false;  ///< in the lists of per-frame callbacks
    bool ending_ = false;
    bool hasRoutines_ = false;        ///< routines or delayed calls may wait for it
    std::uint32_t runningSince_ = 0;  ///< the world's turn in which it was enabled
};

/// Removes one component: gone for every look-up when the call returns. Harmless when missing.
void destroy(Handle<Component> component);

}  // namespace engine
