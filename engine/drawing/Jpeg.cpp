/*
 * Recognises JPEG data by its first bytes and unpacks it with TurboJPEG into a texture, which
 * stays untouched if decoding fails.
 */
#include "engine/drawing/Jpeg.h"

#include <turbojpeg.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Error.h"
#include "engine/drawing/Texture.h"

namespace engine {

bool isJpeg(std::string_view file) {
    return file.starts_with("\xFF\xD8\xFF");
}

void setJpeg(Texture& texture, std::string_view file) {
    constexpr int kLargestSide = 4096;  // it is unpacked at once
    const std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy);
    const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
    const auto fail = [&] {
        throw FormatError(std::string("no JPEG picture: ") + tjGetErrorStr2(reader.get()));
    };
    int width = 0, height = 0, sampling = 0, colors = 0;
    if (tjDecompressHeader3(reader.get(), bytes, file.size(), &width, &height, &sampling, &colors) != 0)
        fail();
    // Checked from the header, before room for the pixels is taken: 4096 by 4096 already needs 64
    // MiB.
    if (width > kLargestSide || height > kLargestSide)
        throw FormatError("the picture is larger than " + std::to_string(kLargestSide) + " pixels");
    std::vector<Color32> pixels(std::size_t(width) * std::size_t(height));
    // A pitch of 0 means rows without padding, as in `pixels`, and the lowest row comes first.
    // Even a warning from the decoder counts as failure, so damaged pictures are not half shown.
    if (tjDecompress2(reader.get(), bytes, file.size(), reinterpret_cast<unsigned char*>(pixels.data()),
                      width, 0, height, TJPF_RGBA,
                      TJFLAG_BOTTOMUP | TJFLAG_STOPONWARNING | TJFLAG_LIMITSCANS) != 0)
        fail();
    texture.setPixels(width, height, std::move(pixels));
}

}  // namespace engine
