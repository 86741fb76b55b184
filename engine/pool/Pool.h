#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/object/Component.h"
#include "engine/routine/Subscription.h"

namespace engine {

class Pool;

/// A component that wants to know which pool hands its object out. Told each time, before `enabled`.
class PoolMember {
public:
    virtual void setPool(Handle<Pool> pool) = 0;

protected:
    ~PoolMember() = default;
};

/// Hands out copies of templates and takes them back to be used again: switched off instead of destroyed,
/// under the pool's own object, which must stay active and unscaled.
///
/// A copy that is used again keeps all that its last life has left: fields, components, handlers. Only
/// parent, place and scale are reset, and `enabled` runs anew; `created` and `started` do not.
class Pool : public Component {
public:
    std::string poolName;        ///< for `named`; empty: the object's name
    bool numbersCopies = false;  ///< each copy gets a name of its own, with a number behind "(Clone)"

    /// None when there is no such pool.
    static Handle<Pool> named(std::string_view name);

    // --- Taking -------------------------------------------------------------------------------------------
    // The copy that has been free longest, else a new one. No original, no copy.

    /// At a place in the world.
    Handle<SceneObject> take(Handle<SceneObject> original, const Vector3& position,
                             const Quaternion& rotation = Quaternion::identity(),
                             Handle<SceneObject> parent = nullptr);
    /// With the original's own local placement, under the parent or the pool's object.
    Handle<SceneObject> take(Handle<SceneObject> original, Handle<SceneObject> parent = nullptr);
    /// The same, still switched off.
    Handle<SceneObject> takeInactive(Handle<SceneObject> original, Handle<SceneObject> parent = nullptr);
    /// By the path of the template, with what else the other forms take.
    template <class... Where>
    Handle<SceneObject> take(std::string_view path, const Where&... where) {
        return take(load<SceneObject>(path), where...);
    }
    /// Makes sure that so many copies are free.
    void prepare(Handle<SceneObject> original, int count);

    // --- Giving back --------------------------------------------------------------------------------------

    /// Free at once. Does nothing when it is free already or gone. False for an object that the pool never
    /// made: that is left alone.
    bool giveBack(Handle<SceneObject> copy);
    bool giveBackInPlace(Handle<SceneObject> copy);  ///< stays under its parent, and is lost with that
    /// Unless it comes back earlier, so it never hits the copy's next life.
    Subscription giveBackAfter(Handle<SceneObject> copy, float seconds, bool realTime = false);
    void giveBackAll();
    void destroyCopies();                              ///< free and out
    void destroyCopies(Handle<SceneObject> original);  ///< those of one template

    bool isOut(Handle<SceneObject> copy) const;
    List<Handle<SceneObject>> copiesOut() const;  ///< in the order in which they were taken

    Pool();
    ~Pool() override;
    void created() override;
    void frame() override;

private:
    struct Copy;
    struct Kind;  ///< all copies of one template
    struct Place;

    Handle<SceneObject> take(Handle<SceneObject> original, SceneObject* parent, const Place* place,
                             bool active);
    Kind& kindOf(SceneObject& original);
    Copy* takeFree(Kind& kind);
    Copy& make(Kind& kind);
    Copy* find(Handle<SceneObject> copy) const;
    bool giveBack(Handle<SceneObject> copy, bool inPlace);

    std::vector<std::unique_ptr<Kind>> kinds_;   ///< by the template's identity
    std::vector<std::unique_ptr<Copy>> copies_;  ///< by their own, so in the order of creation
    std::uint64_t lastTaken_ = 0;
    int lastNumber_ = 0;
};

}  // namespace engine
