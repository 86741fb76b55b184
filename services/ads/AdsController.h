#pragma once

namespace QProject {

/// Shows ads and counts them.
class AdsController {
public:
    static void ResetNewDay();
};

}  // namespace QProject
