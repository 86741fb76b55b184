#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// Crawls along the ceiling.
class RovivuCrawlCeiling : public RovivuBase {};

}  // namespace QProject
