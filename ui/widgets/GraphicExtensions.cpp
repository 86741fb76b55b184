/*
 * Small helpers that change one side of an image's size or one coordinate of a scene object and
 * put the result back through the object's setters. The size helpers first fit the image to its
 * picture, so that the ratio is taken from the picture and not from an earlier size. The
 * coordinate helpers read the whole vector, replace one part in a copy and set it again.
 */
#include "ui/widgets/GraphicExtensions.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"

namespace TLWExtensions {

void GraphicExtensions::SetOpacity(Graphic& graphic, float a) {
    graphic.setAlpha(a);
}

void GraphicExtensions::SetNativeSizeScaleByWidth(Image& img, float width) {
    img.fitToPicture();
    const Vector2 native = img.box().size();
    // A picture of 200 by 100 with a width of 50 becomes 50 by 25. A native width of zero would
    // divide by zero, so the size is then left as fitted.
    if (native.x > 0) img.box().setSize({width, width / native.x * native.y});
}

void GraphicExtensions::SetNativeSizeScaleByHeight(Image& img, float height) {
    img.fitToPicture();
    const Vector2 native = img.box().size();
    if (native.y > 0) img.box().setSize({native.x * (height / native.y), height});
}

namespace {

// The vector comes by value, so the change stays in the copy until a setter takes it.
Vector3 With(Vector3 vector, float Vector3::*coordinate, float value) {
    vector.*coordinate = value;
    return vector;
}

}  // namespace

void TransformExtensions::SetPositionX(SceneObject& t, float x) {
    t.setPosition(With(t.position(), &Vector3::x, x));
}
void TransformExtensions::SetPositionY(SceneObject& t, float y) {
    t.setPosition(With(t.position(), &Vector3::y, y));
}
void TransformExtensions::SetPositionZ(SceneObject& t, float z) {
    t.setPosition(With(t.position(), &Vector3::z, z));
}

void TransformExtensions::SetLocalPositionX(SceneObject& t, float x) {
    t.setLocalPosition(With(t.localPosition(), &Vector3::x, x));
}
void TransformExtensions::SetLocalPositionY(SceneObject& t, float y) {
    t.setLocalPosition(With(t.localPosition(), &Vector3::y, y));
}
void TransformExtensions::SetLocalPositionZ(SceneObject& t, float z) {
    t.setLocalPosition(With(t.localPosition(), &Vector3::z, z));
}

void TransformExtensions::SetLocalScaleX(SceneObject& t, float x) {
    t.setLocalScale(With(t.localScale(), &Vector3::x, x));
}
void TransformExtensions::SetLocalScaleY(SceneObject& t, float y) {
    t.setLocalScale(With(t.localScale(), &Vector3::y, y));
}
void TransformExtensions::SetLocalScaleZ(SceneObject& t, float z) {
    t.setLocalScale(With(t.localScale(), &Vector3::z, z));
}

}  // namespace TLWExtensions
