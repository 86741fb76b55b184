#include "engine/assets/Assets.h"

namespace engine {

Assets::Assets() = default;
Assets::~Assets() = default;

Object* Assets::load(const std::type_info&, std::string_view) { return nullptr; }

}  // namespace engine
