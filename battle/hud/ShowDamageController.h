#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The numbers that rise from hits.
class ShowDamageController {
public:
    static void Preload() { UNBUILT("ShowDamageController.Preload"); }
    static void SetActive(bool /*active*/) { UNBUILT("ShowDamageController.SetActive"); }
};

}  // namespace QProject
