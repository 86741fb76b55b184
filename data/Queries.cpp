#include <algorithm>
#include <iterator>

#include "core/system/QSystem.h"

namespace QProject {

bool QSystem::IsBossType(int zb) {
    static constexpr int kBosses[] = {9, 19, 21, 23, 24, 25, 27, 32, 42, 43, 44, 47, 50, 52};
    return std::ranges::find(kBosses, zb) != std::end(kBosses);
}

}  // namespace QProject
