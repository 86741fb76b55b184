#pragma once

#include <string_view>
#include <typeinfo>

namespace engine {

/// One more name in a described enumeration, with a number of its own after all others; nothing when it has
/// that name. For lists to which each source file adds its own. The text must last.
class EnumAddition {
public:
    EnumAddition(const std::type_info& type, std::string_view name);
};

}  // namespace engine
