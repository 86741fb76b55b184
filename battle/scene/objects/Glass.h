#pragma once

#include "core/Game.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// What windows and tubes share: they may drift to and fro, and they break with an effect.
class Glass : public Component {
public:
    // Authored.
    Handle<SceneObject> Obj;         ///< how it looks while it is whole
    Handle<SceneObject> EffectRoot;  ///< its children are the effects, which are used in turn
    Vector3 moveDirection;
    float speed = 0;     ///< 0: the usual one
    float distance = 0;  ///< after which it turns round

    void started() override;
    void frame() override;

protected:
    /// Plays the child of `root` whose turn it is. Without a rotation the effect keeps its own.
    static void PlayNext(const Handle<SceneObject>& root, int& index, const Vector3& position,
                         std::optional<Quaternion> rotation);
    void Shatter();

private:
    float movedistance = 0;
};

}  // namespace QProject
