#pragma once

#include <string>

#include "engine/assets/BundleServer.h"
#include "engine/base/OrderedMap.h"
#include "engine/web/WebRequest.h"

namespace engine {

/// Fetches bundles from a folder on a web server, or from whole addresses.
class WebBundleServer : public BundleServer {
public:
    /// The list names what lies in the folder, without endings.
    WebBundleServer(std::string folder, OrderedMap<std::string, BundleFacts> list);
    ~WebBundleServer() override;
    void setList(OrderedMap<std::string, BundleFacts> list);  ///< what is on its way goes on

    void fetch(const std::string& address, std::function<void(Reply)> done) override;
    void stop(const std::string& address) override;
    float progress(const std::string& address) const override;
    const BundleFacts* facts(std::string_view bundle) const override;

private:
    std::string folder_;
    OrderedMap<std::string, BundleFacts> list_;
    OrderedMap<std::string, WebCall> running_;  ///< by the address as it was asked for
};

}  // namespace engine
