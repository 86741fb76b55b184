#pragma once

#include <functional>

#include "core/Game.h"

namespace QProject {

/// A handle as the key of a map. It finds its entry even after its object is destroyed.
template <class Kind>
struct HandleKey : Handle<Kind> {
    HandleKey(const Handle<Kind>& handle) : Handle<Kind>(handle) {}
    bool operator==(const HandleKey& other) const { return this->id() == other.id(); }
};

}  // namespace QProject

template <class Kind>
struct std::hash<QProject::HandleKey<Kind>> {
    std::size_t operator()(const QProject::HandleKey<Kind>& key) const { return std::size_t(key.id()); }
};
