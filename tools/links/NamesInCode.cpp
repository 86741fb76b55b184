#include "tools/links/NamesInCode.h"

namespace QProject {

namespace {

constexpr NameInCode kNames[] = {
#define NAME(kind, name, place) {Named::kind, name, place},
#include "NamesInCode.inc"
#undef NAME
};

}  // namespace

std::span<const NameInCode> NamesInCode() {
    return kNames;
}

}  // namespace QProject
