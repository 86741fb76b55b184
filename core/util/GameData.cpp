#include "core/QUtil.h"
#include "engine/base/Log.h"

namespace QProject {

std::string QUtil::GetString(int /*idString*/) {
    UNBUILT("QUtil.GetString");
    return {};
}

std::string QUtil::GetString(const std::string& english) {
    UNBUILT("QUtil.GetString of a text");
    return english;
}

}  // namespace QProject
