#include "engine/device/Deliveries.h"

namespace engine {

Deliveries::Deliveries() = default;
Deliveries::~Deliveries() = default;
void Deliveries::deliver() {}

}  // namespace engine
