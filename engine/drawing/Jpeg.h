#pragma once

#include <string_view>

namespace engine {

class Texture;

/// Photos are kept as JPEG on the web; content is always PNG.
bool isJpeg(std::string_view file);
/// Throws FormatError for what can't be read.
void setJpeg(Texture& texture, std::string_view file);

}  // namespace engine
