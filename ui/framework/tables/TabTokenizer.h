#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Wrenkit {

/// Reads a text cell by cell. A tab and a line break both end a cell; one in double quotes may contain them,
/// and quotes that are doubled.
class TabTokenizer {
public:
    explicit TabTokenizer(std::string_view text, std::size_t start = 0) : data(text), offset(start) {}

    std::optional<std::string> Next();  ///< none at the end

private:
    char Read();  ///< without carriage returns; 0 at the end
    std::string RestOfQuoted();

    std::string_view data;
    std::size_t offset;
};

}  // namespace Wrenkit
