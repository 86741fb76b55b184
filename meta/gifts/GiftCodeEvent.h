#pragma once

#include <cstdint>
#include <string>

#include "core/Game.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "meta/settings/OlderControllers.h"
#include "net/commands/Replies.h"
#include "ui/framework/Parameters.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class TextField;
}  // namespace engine

namespace QProject {

struct GiftRewardData;

/// A reward of a code, as the server names it.
enum class GiftCodeType : std::int32_t {
    NONE = 0,
    PAYMONEY = 1,
    GAMEMONEY = 2,
    SPECIALSPACE_GAMEMONEY = 3,
    GUNSKIN = 4,
    SKU = 5
};

/// The screen where the player types in gift codes. The server is asked once for each; what it grants is kept
/// until the player has closed the list of rewards.
class GiftCodeEvent : public View {
public:
    using Rewards = List<Shared<GiftRewardData>>;
    using Cache = OrderedMap<std::string, Rewards>;

    static Handle<GiftCodeEvent> Instance() { return sessionState<Run>().instance; }
    static Cache CacheGiftCode();  ///< by their codes, as they are stored
    static Shared<GiftRewardData> ConvertToGiftData(GiftCodeType giftType, int amount,
                                                    const std::string& name);

    // Set in the template.
    Handle<TextField> inputField;
    Handle<Button> btnOK;

    void ShowMe();
    void HideMe();
    void BtnCancelClick() { HideMe(); }
    void BtnOKClick();
    void InputTextChange();

    void Show() override;
    void created() override;
    void step() override { InputTextChange(); }

private:
    static constexpr const char* kCacheKey = "cached_giftcode";
    struct Run {
        Handle<GiftCodeEvent> instance;
    };

    static void Keep(const std::string& code, const Rewards& rewards);  ///< none: forgets the code
    static void OnReply(const std::string& code, int result, const ClaimRedeemCodeResponse& reply);
    static void Offer(const std::string& code, const Rewards& rewards, bool isCached);
    static void MarkUsed(const std::string& code);
};

/// The same as an older screen.
class GiftCodeController : public HighScreenController {
public:
    Handle<GiftCodeEvent> giftcodeEvent;

    Handle<SceneObject> Init() override;
    void Show(const Parameters& parameters) override;
};

}  // namespace QProject
