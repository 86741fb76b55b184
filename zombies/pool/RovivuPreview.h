#pragma once

#include "core/Game.h"
#include "engine/object/SceneObject.h"

namespace QProject {

class ModelPicture;
struct RovivuRecord;

/// Zombies as they stand in battles, but nobody lives in them.
class RovivuPreview {
public:
    /// A body with what it wears, still inactive. None when its model is missing.
    static Handle<SceneObject> Make(const RovivuRecord& zombie, const Handle<SceneObject>& parent);
    /// In place of what the picture showed.
    static Handle<SceneObject> Show(ModelPicture& picture, const RovivuRecord& zombie);
};

}  // namespace QProject
