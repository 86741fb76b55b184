/*
 * Keeps lists of pictures under names and makes colours. Callers load a list under a name, fetch
 * it later by that name alone, and reach its pictures by name or by position.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/assets/DataAsset.h"
#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "ui/framework/Color.h"
#include "ui/framework/ImageData.h"

namespace Wrenkit::UI {

class ImageList : public engine::DataAsset {
public:
    engine::List<ImageData> Images;

    int GetNumImage() const { return Images.size(); }
    const ImageData* GetImage(std::string_view name) const;  ///< null when there is none
    // The index must lie between 0 and GetNumImage() - 1: it is not checked here, and a reference
    // cannot express a missing picture as the other overload's null does.
    const ImageData& GetImage(int index) const { return Images[index]; }
};

/// Lists of pictures by name, and colours.
class Utilities {
public:
    static Utilities& GetInstance();

    engine::Handle<ImageList> LoadImageList(const std::string& name, std::string_view path);
    engine::Handle<ImageList> GetImageList(const std::string& name) const;
    void UnloadImageList(const std::string& name);  ///< the name stays known

    Color GetColor() const { return {}; }  ///< white
    Color GetColor(float r, float g, float b, float a = 1) const { return {r, g, b, a}; }

private:
    engine::OrderedMap<std::string, engine::Handle<ImageList>> imageList;
};

}  // namespace Wrenkit::UI
