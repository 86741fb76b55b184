/*
 * Reads and writes small text files, scales pictures, and shares a screenshot through a social
 * app. Sharing is a chain: a still is taken, the routine waits for the frame to end, the still is
 * scaled down and written as a PNG, and a link carrying that file's path is opened. If the app is
 * not found, a dialog offering the store takes the link's place. Textures made on the way are
 * registered with the asset store and have to be unloaded explicitly.
 */
#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "core/util/EncodingExtensions.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/web/WebRequest.h"
#include "net/NetworkInfos.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// --- Files ------------------------------------------------------------------------------------------------

void QUtil::SaveLogs(const std::string& filename, const std::string& logs) {
    writeFile(pathInside(device().saveFolder(), filename + ".txt"), logs);
}

static std::string VersionFolder() {
    return contentFolder() + "/Resources/Version";
}

// The extension is appended as it stands, so it must bring its own dot, unlike in SaveLogs, which
// adds ".txt" itself. SaveFile builds its path the same way, so the same pair of arguments finds
// the file again.
std::optional<std::string> QUtil::LoadFile(const std::string& filename, const std::string& extension) {
    return tryReadText(pathInside(VersionFolder(), filename + extension));
}

void QUtil::SaveFile(const std::string& filename, const std::string& content, const std::string& extension) {
    // The folder has to exist before the file can be written into it.
    createFolder(VersionFolder());
    writeFile(pathInside(VersionFolder(), filename + extension), content);
}

std::string QUtil::GetBase64Encode(std::string_view text) {
    return EncodingExtensions::ToBase64(text);
}
std::string QUtil::GetBase64Decode(std::string_view text) {
    return decodeText(EncodingExtensions::FromBase64(text));
}

// --- Pictures of the screen -------------------------------------------------------------------------------

int QUtil::GetScreenHeightWithRatio(int targetWidth) {
    // Keeps the screen's proportions and cuts off the fraction: on a 1920 by 1080 screen, a width
    // of 480 gives 480 * 1080 / 1920 = 270.
    return int(float(targetWidth) * float(device().screenHeight()) / float(device().screenWidth()));
}

/// Between the four pixels around the place, which goes from 0 to 1.
static Color32 ColorAt(const Texture& picture, float x, float y) {
    // Clamping repeats the edge pixels, so neighbours that fall outside the picture can still be
    // asked for.
    const auto pixel = [&](int column, int row) {
        column = std::clamp(column, 0, picture.width() - 1);
        row = std::clamp(row, 0, picture.height() - 1);
        return Color(picture.pixels()[std::size_t(row) * std::size_t(picture.width()) + std::size_t(column)]);
    };
    // Pixel centres lie at half steps, hence the 0.5. With a width of 4, x = 0.5 becomes 1.5:
    // column 1 with right = 0.5, an even mix of columns 1 and 2.
    x = x * float(picture.width()) - 0.5f;
    y = y * float(picture.height()) - 0.5f;
    // A plain cast would round -0.5 up to 0 and make the weight negative. With floor, x = 0 gives
    // column -1 and weight 0.5, and both columns clamp to 0.
    const int column = int(std::floor(x)), row = int(std::floor(y));
    const float right = x - float(column), up = y - float(row);
    return Color32(mix(mix(pixel(column, row), pixel(column + 1, row), right),
                       mix(pixel(column, row + 1), pixel(column + 1, row + 1), right), up));
}

// The height follows the screen's proportions, not the source's, so a source of another shape is
// stretched. It is at least 1. The result is kept under the source's name until the caller unloads
// it; an empty source or a width of 0 or less gives null.
Handle<Texture> QUtil::ScaleTexture(const Handle<Texture>& source, int targetWidth) {
    if (source->width() == 0 || targetWidth <= 0) return nullptr;
    const int height = std::max(GetScreenHeightWithRatio(targetWidth), 1);
    log::info("### Target Height = " + std::to_string(height));
    std::vector<Color32> pixels;
    pixels.reserve(std::size_t(targetWidth) * std::size_t(height));
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < targetWidth; ++x) {
            pixels.push_back(ColorAt(*source, float(x) / float(targetWidth), float(y) / float(height)));
        }
    }
    auto scaled = std::make_unique<Texture>(targetWidth, height, std::move(pixels));
    return static_cast<Texture*>(&assets().keep(std::move(scaled), source->name()));
}

// --- Sharing ----------------------------------------------------------------------------------------------

static constexpr const char* kSocialApp = "com.facebook.katana";
static constexpr const char* kSocialAppInStore = "market://details?id=com.facebook.katana";

/// Where this kind of system keeps applications with such names.
bool QUtil::CheckPackageAppIsPresent(const std::string& package) {
    // A headless session reports every app as absent, without looking at the disk.
    if (Session::current().profile().headless) return false;
    List<std::string> folders = {"/var/lib/flatpak/app"};
    if (const char* home = std::getenv("HOME")) folders.add(std::string(home) + "/.local/share/flatpak/app");
    return std::ranges::any_of(folders, [&](const std::string& folder) {
        // An empty name counts as absent whatever the folders hold.
        return !package.empty() && folderExists(pathInside(folder, package));
    });
}

std::string QUtil::MyEscapeURL(const std::string& url) {
    return escapedForWeb(url);
}

/// The picture's file; empty when nothing was drawn.
static std::string StorePicture(const Handle<Texture>& screen) {
    constexpr int kWidth = 480;
    const Handle<Texture> picture = QUtil::ScaleTexture(screen, kWidth);
    if (!picture) return {};
    const std::string path = device().saveFolder() + "/" + clock().now().write("yyyy-MM-dd-HHmmss") + ".png";
    writeFile(path, packPng(picture->width(), picture->height(), picture->pixels().data()));
    // The scaled copy can go only now, since packPng reads its pixels. The full-size still belongs
    // to the caller.
    assets().unload(picture);
    log::info(path);
    return path;
}

static void OfferSocialApp() {
    const auto openStore = [] {
        device().open(kSocialAppInStore);
        QMessageBox::Hide();
    };
    // Agreeing opens the store and then closes the dialog; the other callback only closes it.
    QMessageBox::Show(QMessageType::Question, "Infos", "You need install facebook app. Go to store?",
                      openStore, QMessageBox::Hide);
}

// The number picks what goes along with the picture: 1 adds the hashtag, 2 adds the hashtag and
// the store page, and any other value sends the picture alone.
Routine QUtil::ShareScreenshotByNativeApp(int number) {
    Asset& asset = assets().keep(std::make_unique<Texture>(), "Screenshot");
    const Handle<Texture> screen = static_cast<Texture*>(&asset);
    drawing().takeStill(screen, device().screenWidth(), device().screenHeight());
    // The still must not be read before the frame has ended, so storing it comes after this wait.
    co_await endOfFrame();
    const std::string path = StorePicture(screen);
    assets().unload(screen);
    // Checked only after the picture is stored, so the file remains even when the app is missing.
    if (!CheckPackageAppIsPresent(kSocialApp)) {
        OfferSocialApp();
        co_return;
    }
    std::string link = "fb://share?picture=" + MyEscapeURL(path);
    // Each value is escaped on its own. A raw "#" would start the link's fragment, and a raw "&"
    // would split the value.
    if (number == 1 || number == 2) link += "&hashtag=" + MyEscapeURL("#QuorvelFPSGame");
    if (number == 2) link += "&href=" + MyEscapeURL(NetworkInfos::Settings().storePage);
    device().open(link);
}

}  // namespace QProject
