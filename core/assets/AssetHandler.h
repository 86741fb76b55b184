#pragma once

namespace QProject {

/// Loads assets for the screens.
class AssetHandler {};

}  // namespace QProject
