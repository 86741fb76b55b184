#pragma once

#include "engine/object/SceneObject.h"

namespace Wrenkit::UI {

/// A scene object as scripts and bound lists know it.
class ViewObject {
public:
    explicit ViewObject(engine::Handle<engine::SceneObject> object) : Object(object) {}
    engine::Handle<engine::SceneObject> GetObject() const { return Object; }
    bool CompareViewObject(const ViewObject& other) const { return Object && Object == other.Object; }

private:
    engine::Handle<engine::SceneObject> Object;
};

}  // namespace Wrenkit::UI
