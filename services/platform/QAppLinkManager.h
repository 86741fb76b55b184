#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// What the shop shall do for a link.
enum class DeepLinkActionType : std::int32_t { NONE = -1, FOCUS_INVENTORY = 0 };

/// Keeps the last link that has led into the game: any address that ends in "?gun" or "?store".
class QAppLinkManager : public Component {
public:
    static Handle<QAppLinkManager> instance();

    bool isStartWaitAllFirstPacksShow = false;  ///< a link was waiting when the world map last asked
    DeepLinkActionType iDeepLinkActionType = DeepLinkActionType::NONE;

    void OnAppLinkActivated(const std::string& url) { _deepLinkUri = url; }
    bool IsDeeplinkWaiting() const { return _deepLinkUri != kNoLink; }
    void UpdateWaitingListen() { isStartWaitAllFirstPacksShow = IsDeeplinkWaiting(); }
    void ResetDeepLinkActionType() { iDeepLinkActionType = DeepLinkActionType::NONE; }
    /// Opens what the link asks for. One of another form goes on waiting.
    void ExecuseDeepLink();

    void created() override;

private:
    static constexpr const char* kNoLink = "na";
    std::string _deepLinkUri = kNoLink;
};

}  // namespace QProject
