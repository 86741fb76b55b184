#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/assets/DataAsset.h"
#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "ui/framework/tables/ABTestingInfo.h"
#include "ui/framework/tables/AnyRecord.h"

namespace Wrenkit {

/// "a.b.c" as a × 1000000 + b × 1000 + c. Throws FormatError for any other text; what follows c is ignored.
std::int64_t EncodedVersion(std::string_view version);

/// Where the rows of a child source lie in a table.
struct ChildIndexInfo {
    std::string Name;
    int Index = 0;  ///< of its first row
    int Total = 0;
};

/// Base of the framework's tables, which are assets: made by the authoring tools, loaded as they are.
class BaseConfig : public engine::DataAsset {
public:
    static constexpr const char* BUNDLE_NAME = "configs";  ///< the bundle that carries tables

    std::int64_t ChangeVersion = 1000000;
    std::string DataSource;
    engine::List<std::string> DataSourceChilds;
    engine::List<ChildIndexInfo> DataSourceChildIndex;

    virtual const engine::ClassInfo* DataType() const { return nullptr; }  ///< of the rows
    virtual void SetData(const engine::List<AnyRecord>& /*rows*/) {}
    /// Puts the rows of a child source in the place of those that it had, or behind all others.
    virtual void MergeData(const engine::List<AnyRecord>& /*rows*/, const std::string& /*child*/) {}
    virtual void Singleton() {}  ///< makes this asset the one that the game reads
    virtual void Merge() {}      ///< adds its rows to the one that the game reads
    virtual void Publish() {}    ///< puts it into the user context under the full name of its class

    static std::int64_t CurrentVersion();  ///< of the application, encoded

    /// The data of the running tests: of the bundle, unless it was made for a newer application, or shipped.
    static engine::Handle<ABTestingInfoData> ABTestingInfo();
    static const Wrenkit::ABTestingInfo* GetABTestingInfo(std::string_view table);  ///< the first, or null
    static bool IsABTestingConfig(std::string_view table) { return GetABTestingInfo(table) != nullptr; }
    static engine::List<std::string> GetABTestingVariants(std::string_view table);

    /// Tables that were marked, by their id; all marks are set by NeedToReloadConfig.
    static engine::OrderedMap<engine::ObjectId, bool>& NeedToReload();
    static void NeedToReloadConfig();
};

}  // namespace Wrenkit
