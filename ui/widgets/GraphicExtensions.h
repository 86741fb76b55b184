#pragma once

#include "core/Game.h"

namespace engine {
class Graphic;
class Image;
class SceneObject;
}  // namespace engine

namespace TLWExtensions {
using namespace engine;

class GraphicExtensions {
public:
    static void SetOpacity(Graphic& graphic, float a);  ///< its colour stays

    // The other side follows, so that the sprite keeps its shape. Without a sprite the image keeps its own.
    static void SetNativeSizeScaleByWidth(Image& img, float width);
    static void SetNativeSizeScaleByHeight(Image& img, float height);
};

/// Each sets one coordinate and keeps the other two.
class TransformExtensions {
public:
    static void SetPositionX(SceneObject& t, float x);
    static void SetPositionY(SceneObject& t, float y);
    static void SetPositionZ(SceneObject& t, float z);
    static void SetLocalPositionX(SceneObject& t, float x);
    static void SetLocalPositionY(SceneObject& t, float y);
    static void SetLocalPositionZ(SceneObject& t, float z);
    static void SetLocalScaleX(SceneObject& t, float x);
    static void SetLocalScaleY(SceneObject& t, float y);
    static void SetLocalScaleZ(SceneObject& t, float z);
};

}  // namespace TLWExtensions

namespace QProject {
using TLWExtensions::GraphicExtensions;
using TLWExtensions::TransformExtensions;
}  // namespace QProject
