/*
 * Fills the settings from a text asset when they are first asked for, and keeps them in the
 * session's state.
 */
#include "services/ServiceSettings.h"

#include "core/Game.h"
#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace QProject {

DESCRIBE(ServiceSettings) {
    FIELDS(rewardedAdUnit, interstitialAdUnit, nativeAdTestUnit, nativeAdDemoUnit, attributionKey,
           supportMail, socialName, socialAppId, socialPackage, socialAppPageLink, socialWebPageLink,
           idFanpapeFacebook, shareCaption, battlePage, bossPage, pushApiKey, pushSecretKey, pushProjectNo,
           pushUserId);
}

const ServiceSettings& ServiceSettings::Get() {
    struct FromFile {
        FromFile() {
            const Handle<TextAsset> file = load<TextAsset>("services");
            // Without the file the strings stay empty.
            if (!file) return;
            // Text that gives no settings leaves the empty ones in place, since value_or falls
            // back to them.
            guarded("services.json",
                    [&] { settings = fromJsonText<ServiceSettings>(file->text()).value_or(settings); });
        }
        ServiceSettings settings;
    };
    return sessionState<FromFile>().settings;
}

}  // namespace QProject
