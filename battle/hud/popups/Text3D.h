#pragma once

#include <string>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class AtlasImage;
class Label;
}  // namespace engine

namespace QProject {

class Gift;

/// A word with a picture that rises from a place in the scene and fades, within a second.
class Text3D : public Component {
public:
    Handle<Label> label;      ///< authored
    Handle<AtlasImage> icon;  ///< authored, with the atlas
    List<std::string> icons;  ///< authored: names of its sprites, by kind of gift
    Handle<Gift> gift;        ///< takes it back

    /// `index` chooses the picture: below 0 none, and the first one for a kind that has none of its own.
    void Init(const std::string& text, const Vector3& pos, const Color& color, int index);
    void SetSprite(const std::string& sprite);

    void frame() override;

private:
    Vector3 posWorld;
    Color labelColor;
    float timeUp = 0;  ///< seconds that are left, and its alpha
};

}  // namespace QProject
