/*
 * Provides what the popups about boxes and skins show, turning pairs of colour and text id into
 * coloured lines.
 */
#include "meta/boxes/BoxDetailHelper.h"

#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

BoxDetailHelper::Info BoxDetailHelper::GetInfo(int /*boxId*/, bool /*local*/) {
    return {{}, {}, {}, BundleUtil::uiAtlasEventCDN()};
}

std::string BoxDetailHelper::GetSkinDetail(std::string_view detailID) {
    const List<std::string> entries = split(detailID, ';', EmptyPieces::Drop);
    std::string text;
    for (int i = 0; i < entries.size(); ++i) {
        const List<std::string> pair = split(entries[i], ':');
        int textId = 0;
        // A piece such as "FF0000" or "FF0000:x" is skipped, and the pieces after it are still
        // read.
        if (pair.size() != 2 || !tryParse(pair[1], textId)) continue;
        text += format("[{0}]{1}[-]", pair[0], QUtil::GetString(textId));
        if (i + 1 < entries.size()) text += '\n';
    }
    return text;
}

}  // namespace QProject
