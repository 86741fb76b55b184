#pragma once

#include <string>

namespace QProject {

/// The page with the privacy policy in a language, which is a number of Language; empty when none is set up.
std::string PolicyAddress(int language);

}  // namespace QProject
