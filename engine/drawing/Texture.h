#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/math/Color.h"

namespace engine {

/// A picture. Its rows run from the bottom up, as all coordinates in textures and on the screen do.
class Texture : public Asset {
public:
    Texture() = default;
    Texture(int width, int height, std::vector<Color32> pixels);

    int width() const { return width_; }
    int height() const { return height_; }

    /// Row by row from the lower left corner.
    const std::vector<Color32>& pixels() const;

    /// Puts other content in place; everything that shows the texture shows the new picture.
    void setPixels(int width, int height, std::vector<Color32> pixels);
    /// The same, painted when they are first asked for, so runs without a window never pay for it. `paint`
    /// finds them blank, and what it throws is logged.
    using Paint = std::function<void(std::vector<Color32>& pixels)>;
    void setPixels(int width, int height, Paint paint);
    /// The same from a packed PNG file; throws FormatError when it is none.
    void setPng(std::vector<std::uint8_t> file);
    /// For a camera to draw into: what it draws lies on the graphics card alone, and the pixels here are
    /// blank.
    void setBlank(int width, int height);

    /// For code that draws into the picture: it must tell when it is done.
    Color32* edit();
    void edited() { ++version_; }

    /// Changes with the content, for displays that keep a copy.
    std::uint32_t version() const { return version_; }

    bool repeats = true;     ///< beyond its edges it goes on from the other side; else the edge is drawn out
    bool hasMipMaps = true;  ///< smaller copies are kept, for surfaces seen from afar

private:
    int width_ = 0;
    int height_ = 0;
    mutable std::vector<Color32> pixels_;
    mutable Paint paint_;  ///< until they are first asked for
    std::uint32_t version_ = 1;
};

/// A picture packed as a PNG file; rows from the bottom up.
std::vector<std::uint8_t> packPng(int width, int height, const Color32* pixels);

}  // namespace engine
