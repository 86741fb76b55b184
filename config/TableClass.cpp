/*
 * Maps class names to the functions that make their tables; a class name registered twice keeps
 * its first function.
 */
#include "config/TableClass.h"

#include <string>
#include <unordered_map>

#include "engine/base/Log.h"

namespace QProject {

namespace {

// Made on first use, so that static registrations in other sources find it ready, whatever order
// they run in.
std::unordered_map<std::string_view, TableClass::Make>& Classes() {
    static std::unordered_map<std::string_view, TableClass::Make> classes;
    return classes;
}

}  // namespace

void TableClass::Register(std::string_view className, Make make) {
    Classes().emplace(className, make);
}

HeldTable TableClass::New(std::string_view className) {
    const auto found = Classes().find(className);
    if (found != Classes().end()) return found->second();
    log::error("no table has the class " + std::string(className));
    return {};
}

}  // namespace QProject
