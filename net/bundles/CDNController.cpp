/*
 * Fetches packs of pictures into the save folder and swaps them into the textures in use.
 * downloadPack starts one routine for a pack, which loads the server's version list if it is not
 * there yet and then goes through the pack's pictures one after another. updateTextures is the
 * other half: it walks the textures of all renderers and reloads the marked ones from the saved
 * files. The halves meet only in those files, so a finished download changes nothing on screen
 * until updateTextures is called.
 */
#include "net/bundles/CDNController.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/FileTimes.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/web/Web.h"
#include "net/NetworkInfos.h"

namespace QProject {

namespace {

/// The table has a header, comments, and lines of a picture's name and its pack.
List<std::string> PicturesOfPack(const std::string& pack) {
    // Without the table the text is empty, no line is read and the pack has no pictures.
    const Handle<TextAsset> table = load<TextAsset>("Config/CDN");
    const List<std::string> lines = splitLines(table ? table->text() : "");
    List<std::string> names;
    for (int i = 1; i < lines.size(); ++i) {
        const List<std::string> fields = split(lines[i], '\t');
        if (lines[i].starts_with("//") || fields.size() < 2 || fields[1] != pack) continue;
        // Names are kept once each, because CDNDownloadPack divides by their number to get the
        // progress.
        if (!names.contains(fields[0])) names.add(fields[0]);
    }
    return names;
}

std::string CachedPicture(const std::string& name) {
    // Downloading and refreshing both take the path from here; a changed ending would leave the
    // files already saved unfound.
    return pathInside(device().saveFolder(), name + "@qv1.png");
}

/// A silent or endless server must not hold a pack for ever.
WebCall AskPictureServer(const std::string& address, Handle<Object> owner) {
    WebRequest request = WebRequest::get(address);
    request.timeLimit = 60;
    request.largestReply = 32 * 1024 * 1024;
    // The callback is empty because callers wait on the call's done() instead.
    return web().send(std::move(request), owner, [](const WebCall&) {});
}

List<Handle<Texture>> TexturesOfAllRenderers() {
    List<Handle<Texture>> textures;
    // Inactive renderers count too, so that hidden objects have the new picture when they appear.
    for (const Handle<Renderer>& renderer : world().all<Renderer>(Include::Inactive)) {
        for (const Handle<Material>& material : renderer->sharedMaterials()) {
            for (const char* slot : {"_MainTex", "_BumpMap"}) {
                const Handle<Texture> texture = material ? material->texture(slot) : nullptr;
                if (texture && !textures.contains(texture)) textures.add(texture);
            }
        }
    }
    return textures;
}

void RefreshFromCache(Texture& texture) {
    try {
        const auto file = tryReadBytes(CachedPicture(texture.name()));
        // Without a saved file the texture keeps the picture it has.
        if (!file) return log::info("file doens't cached =>" + texture.name());
        texture.setPng(*file);
    } catch (const Error& error) {
        log::warning(std::string("cached error :") + error.what());
    }
}

}  // namespace

void CDNController::started() {
    const std::string& server = NetworkInfos::Settings().contentServer;
    serverUrl = server.empty() ? "http://127.0.0.1:8080/QV1/" : server + "/";
}

void CDNController::LoadInfos() {
    if (buildInfo) jsonInfo = Json::tryParse(buildInfo->text());
}

std::string CDNController::GetResourceName(std::string_view path, std::string_view root) {
    // Cuts by the length of root without comparing the text. The minimum matters because removing
    // more than the view holds is undefined.
    path.remove_prefix(std::min(root.size(), path.size()));
    // Without a dot, rfind gives npos, which is above 0, and substr then keeps the whole path. A
    // dot in first place is kept as well.
    if (const std::size_t dot = path.rfind('.'); dot > 0) path = path.substr(0, dot);
    return replaceAll(replaceAll(path, "/", "_"), " ", "_");
}

// --- Packs ------------------------------------------------------------------------------------------------

void CDNController::downloadPack(const std::string& pack) {
    if (packDownloading.contains(pack)) return;
    if (serverUrl.empty()) started();  // made by this very call
    // Entered before the routine starts, because the routine ends by removing the entry. While it
    // is there, a second call for the pack returns early.
    packDownloading.add(pack, 0);
    start(CDNDownloadPack(pack));
}

Routine CDNController::CDNDownloadPack(std::string pack) {
    // After a failed load the list is still unset, so the next pack asks for it again.
    if (!data) co_await LoadVersions();
    const List<std::string> names = PicturesOfPack(pack);
    // A copy, since another pack's routine may replace the list while this one waits for a file.
    const List<CDNData> versions = data.value_or(List<CDNData>());
    int handled = 0;
    for (const CDNData& file : versions) {
        if (!names.contains(file.name)) continue;
        co_await DownloadFile(file);
        // Failed and unchanged files count as handled too. With 4 names the third file gives 0.75;
        // the minimum holds the value at 1 if the server lists a name twice.
        packDownloading.set(pack, std::min(float(++handled) / float(names.size()), 1.0f));
    }
    // An absent pack reads as progress 1, and it may now be asked for again.
    packDownloading.remove(pack);
}

Routine CDNController::LoadVersions() {
    const WebCall call = AskPictureServer(serverUrl + "data.txt", this);
    co_await call.done();
    if (call.result() == WebResult::Success) {
        data = CDNData::ReadList(call.text());
    } else {
        log::warning("version file error :" + call.error());
    }
}

/// The file carries its version as the time at which it was written.
Routine CDNController::DownloadFile(CDNData file) {
    const std::string path = CachedPicture(file.name);
    log::info("We will cached file " + path);
    // Any difference in time, older or newer, fetches the file again.
    if (writeTimeOf(path) == file.time) co_return;
    const WebCall call = AskPictureServer(serverUrl + file.name + ".png", this);
    co_await call.done();
    if (call.result() != WebResult::Success) {
        log::warning("Download error :" + call.error());
    } else {
        log::info("Downloaded new file " + file.name);
        guarded("a downloaded picture", [&] {
            writeFile(path, call.bytes());
            // Must follow the write, which itself stamps the file with the present time. If it
            // fails, the times differ and the next run fetches the picture again.
            setWriteTime(path, file.time);
        });
    }
    co_await nextFrame();
}

// --- Pictures in use --------------------------------------------------------------------------------------

void CDNController::updateTextures() {
    // A call during a running refresh is dropped, so pictures saved behind its walk wait for a
    // later call.
    if (!isUpdating()) refresh = start(CDNUpdateTextures());
}

Routine CDNController::CDNUpdateTextures() {
    const List<Handle<Texture>> textures = TexturesOfAllRenderers();
    for (const Handle<Texture>& texture : textures) {
        // The handle is tested again because frames pass during the walk and the texture may be
        // gone. The whole name, prefix included, leads to the saved file.
        if (texture && texture->name().starts_with("CDN@")) RefreshFromCache(*texture);
        co_await nextFrame();
    }
}

DESCRIBE(CDNController, Component) {
    FIELDS(buildInfo);
}

}  // namespace QProject
