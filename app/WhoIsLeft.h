#pragma once

#include <string>

/// The zombies that hold up a battle which never ends, and where: a line for each.
std::string whoIsLeft();
