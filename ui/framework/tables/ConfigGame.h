#pragma once

#include <cstdint>
#include <string>

#include "engine/assets/DataAsset.h"
#include "engine/object/Handle.h"

namespace Wrenkit {

/// The framework's settings of the game.
class ConfigGame : public engine::DataAsset {
public:
    std::string Url = "http://localhost:8087/";  ///< of the content server
    std::string BundleManifestName = "Bundles";
    std::string Bundle_Ext = ".qvobj";
    bool UseBuildUrl = true;  ///< ask the content server for its version first
    std::uint32_t Download_Retry = 1;
    std::uint32_t Number_Download_Jobs = 3;
    std::string LanguageResPath = "Languages";  ///< folder of the texts
    bool UsePO = true;  ///< texts lie in one Localization for each language, not all in one text

    static engine::Handle<ConfigGame> Instance();  ///< the shipped one; without it, one with the values above
};

}  // namespace Wrenkit
