/*
 * Keeps pictures as rows from the bottom up and converts them from and to PNG. New content either
 * arrives as finished pixels or as a paint function that runs when pixels() is first called. A PNG
 * takes the second way: its header is read at once for the size, and its colours are decoded
 * later. Each replacement goes through setBlank, which raises the version that displays compare.
 */
#include "engine/drawing/Texture.h"

#include <png.h>

#include <utility>

#include "engine/assets/AssetLoader.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

/// Frees what the library holds, however the reading ends.
struct PngImage {
    png_image image{};
    PngImage() { image.version = PNG_IMAGE_VERSION; }
    ~PngImage() { png_image_free(&image); }
};

/// The library counts rows from the top; a negative stride turns them round.
int rowsFromBelow(int width) {
    // The stride counts bytes: a picture 100 wide gives -400 at four bytes a pixel. The buffer
    // pointer passed along with it still names the start of the memory.
    return -width * int(sizeof(Color32));
}

}  // namespace

Texture::Texture(int width, int height, std::vector<Color32> pixels) {
    setPixels(width, height, std::move(pixels));
}

const std::vector<Color32>& Texture::pixels() const {
    const std::size_t count = std::size_t(width_) * std::size_t(height_);
    // After setBlank or a postponed setPixels the list is empty, so the blank pixels are made
    // here, when somebody needs them.
    if (pixels_.size() != count) pixels_.assign(count, Color32(0, 0, 0, 0));
    // Taken out before it runs, so a paint function that throws is not tried again and one that
    // asks for pixels() itself doesn't start over.
    if (const Paint paint = std::exchange(paint_, nullptr)) {
        guarded("picture " + name(), [&] { paint(pixels_); });
    }
    return pixels_;
}

void Texture::setPixels(int width, int height, std::vector<Color32> pixels) {
    // The sign is tested first, because a negative side would turn into a huge number in the
    // unsigned product.
    if (width < 0 || height < 0 || pixels.size() != std::size_t(width) * std::size_t(height)) {
        throw ArgumentError("a picture of " + std::to_string(width) + " x " + std::to_string(height) +
                            " needs one colour for each pixel");
    }
    // Must come before the pixels are stored, since it empties the list and drops a waiting paint
    // function.
    setBlank(width, height);
    pixels_ = std::move(pixels);
}

void Texture::setPixels(int width, int height, Paint paint) {
    setBlank(width, height);
    paint_ = std::move(paint);
}

void Texture::setBlank(int width, int height) {
    width_ = width;
    height_ = height;
    pixels_ = {};
    paint_ = nullptr;
    ++version_;
}

void Texture::setPng(std::vector<std::uint8_t> file) {
    constexpr unsigned kLargestSide = 8192;  // larger ones would not fit on common graphics cards
    PngImage png;
    if (!png_image_begin_read_from_memory(&png.image, file.data(), file.size())) {
        throw FormatError(std::string("no PNG picture: ") + png.image.message);
    }
    // Checked from the header alone, before memory for the pixels is asked for.
    if (png.image.width > kLargestSide || png.image.height > kLargestSide) {
        throw FormatError("the picture is larger than " + std::to_string(kLargestSide) + " pixels");
    }
    const int width = int(png.image.width);
    // The closure owns the packed bytes until it has run, and opens them afresh because the first
    // reader ends with this call.
    setPixels(width, int(png.image.height), [width, file = std::move(file)](std::vector<Color32>& pixels) {
        PngImage content;
        const bool opened = png_image_begin_read_from_memory(&content.image, file.data(), file.size());
        // Set after opening, which fills in the file's own format; the library then converts to
        // four channels of eight bits, the layout of Color32.
        content.image.format = PNG_FORMAT_RGBA;
        if (!opened ||
            !png_image_finish_read(&content.image, nullptr, pixels.data(), rowsFromBelow(width), nullptr)) {
            throw FormatError(std::string("it is damaged: ") + content.image.message);
        }
    });
}

Color32* Texture::edit() {
    // Goes through pixels() so that postponed painting is done first and can't later cover what
    // the caller draws. Replacing the content makes the pointer invalid.
    return const_cast<Color32*>(pixels().data());
}

std::vector<std::uint8_t> packPng(int width, int height, const Color32* pixels) {
    PngImage png;
    png.image.width = png_uint_32(width);
    png.image.height = png_uint_32(height);
    png.image.format = PNG_FORMAT_RGBA;
    png_alloc_size_t size = 0;
    std::vector<std::uint8_t> file;
    // A trial run that stores nothing and puts the needed number of bytes into size.
    bool done = png_image_write_get_memory_size(png.image, size, 0, pixels, rowsFromBelow(width), nullptr);
    if (done) {
        file.resize(size);
        done = png_image_write_to_memory(&png.image, file.data(), &size, 0, pixels, rowsFromBelow(width),
                                         nullptr);
        // The second run writes back how many bytes it really used.
        file.resize(size);
    }
    if (!done) throw Error(std::string("the picture cannot be packed: ") + png.image.message);
    return file;
}

namespace {

std::unique_ptr<Texture> readPicture(const AssetFile& file) {
    auto texture = std::make_unique<Texture>();
    // Reads no more than the header, so a file with damaged colours still loads and fails when its
    // pixels are asked for.
    texture->setPng(file.bytes());
    return texture;
}
const AssetLoader kPictureFiles({".png"}, readPicture);

}  // namespace

}  // namespace engine
