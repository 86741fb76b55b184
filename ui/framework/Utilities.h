#pragma once

#include <string>
#include <string_view>

#include "engine/assets/DataAsset.h"
#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/drawing/Sprite.h"
#include "engine/math/Color.h"

namespace Wrenkit::UI {

/// A named picture of a list.
struct ImageData {
    std::string Name;
    engine::Handle<engine::Sprite> Sprite;

    const std::string& GetName() const { return Name; }
    int GetWidth() const;  ///< in pixels; 0 without a sprite
    int GetHeight() const;
};

class ImageList : public engine::DataAsset {
public:
    engine::List<ImageData> Images;

    int GetNumImage() const { return Images.size(); }
    const ImageData* GetImage(std::string_view name) const;  ///< null when there is none
    const ImageData& GetImage(int index) const { return Images[index]; }
};

/// Lists of pictures by name, and colours.
class Utilities {
public:
    static Utilities& GetInstance();

    engine::Handle<ImageList> LoadImageList(const std::string& name, std::string_view path);
    engine::Handle<ImageList> GetImageList(const std::string& name) const;
    void UnloadImageList(const std::string& name);  ///< the name stays known

    engine::Color GetColor() const { return engine::Color::white(); }
    engine::Color GetColor(float r, float g, float b, float a = 1) const { return {r, g, b, a}; }

private:
    engine::OrderedMap<std::string, engine::Handle<ImageList>> imageList;
};

}  // namespace Wrenkit::UI
