/*
 * Checks the web client behind web() against two sources of answers: a LocalServer whose handler
 * writes raw HTTP text, and replies listed in the RunProfile. A Session has to exist first, since
 * requests are answered in its frames. fetch() relies on one frame being enough, while played()
 * runs need many frames, which framesUntil() turns. A Gate holds a handler back so that a test can
 * look at a request halfway, drop it or end the run before it. The last tests load pictures
 * through the same path into textures and UI components.
 */
#include "engine/web/Web.h"

#include <gtest/gtest.h>

#include <condition_variable>
#include <mutex>

#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/web/WebPicture.h"
#include "tests/support/LocalServer.h"

namespace engine {
namespace {

/// A headless run whose requests reach real servers: each is done in the next frame.
RunProfile online() {
    RunProfile profile;
    profile.network.isReal = true;
    return profile;
}

/// A run that goes on while requests are on their way.
RunProfile played(const std::string& folder) {
    RunProfile profile;
    profile.headless = false;
    profile.saveFolder = folder;
    return profile;
}

/// Sends, and lets a frame pass.
WebCall fetch(WebRequest request) {
    // Needs a run in which one frame finishes a request, so not a played() one. The call must
    // still be open right after send(), even when the profile already holds the reply.
    const WebCall call = web().send(std::move(request));
    EXPECT_FALSE(call.isDone());
    EXPECT_EQ(call.bytes(), "");
    Session::current().frame();
    EXPECT_TRUE(call.isDone());
    return call;
}

TEST(Web, RepliesHaveStatusHeadersAndBody) {
    Session session(online());
    // The length is given because the text contains a zero byte, where the string would otherwise
    // end.
    const std::string body("a\0b\xFF", 4);
    LocalServer server([&](const std::string& request, const LocalServer::Send& send) {
        // Skips "GET " and takes what comes before the next space: in "GET /bytes HTTP/1.1" that
        // space is at 10, so six characters are taken. /silent matches no branch below and gets no
        // reply.
        const std::string path = request.substr(4, request.find(' ', 4) - 4);
        if (path == "/bytes") send(LocalServer::reply(body, "200 OK", "X-Kind: odd\r\n"));
        if (path == "/empty") send(LocalServer::reply(""));
        if (path == "/lost") send(LocalServer::reply("sorry", "404 Not Found"));
        if (path == "/cut") send(LocalServer::head(100) + "half");
    });
    const struct {
        const char* path;
        WebResult result;
        int status;
        std::string body;
    } cases[] = {
        {"/bytes", WebResult::Success, 200, body},         {"/empty", WebResult::Success, 200, ""},
        {"/lost", WebResult::ProtocolError, 404, "sorry"}, {"/cut", WebResult::ConnectionError, 0, ""},
        {"/silent", WebResult::ConnectionError, 0, ""},
    };
    for (const auto& [path, result, status, body] : cases) {
        const WebCall call = fetch(WebRequest::get(server.address(path)));
        // An error status is still a reply, so 404 keeps its status and body. A reply that breaks
        // off, four bytes of an announced 100, counts as none: status 0 and no bytes.
        EXPECT_EQ(call.result(), result) << path << ": " << call.error();
        EXPECT_EQ(call.status(), status) << path;
        EXPECT_EQ(call.bytes(), body) << path;
        EXPECT_EQ(call.error().empty(), result == WebResult::Success) << path;
    }
    const WebCall call = fetch(WebRequest::get(server.address("/bytes")));
    // The server wrote X-Kind, so the case of a name does not matter. This is an ASSERT because
    // the next line dereferences the result.
    ASSERT_TRUE(call.header("x-kind"));
    EXPECT_EQ(*call.header("x-kind"), "odd");
    EXPECT_FALSE(call.header("x-other"));
    EXPECT_EQ(call.progress(), 1);
}

TEST(Web, RequestsGoOutAsTheyWereMade) {
    Session session(online());
    std::string seen;
    LocalServer server([&](const std::string& request, const LocalServer::Send& send) {
        // Stored before the reply goes out, so once fetch() returns, seen holds the request just
        // made.
        seen = request;
        send(LocalServer::reply(""));
    });
    const auto sent = [&](WebRequest request) {
        fetch(std::move(request));
        return seen;
    };
    const auto types = [](const std::string& request) {
        // Splitting at n occurrences gives n + 1 pieces, so one less is the number of content-type
        // headers.
        return split(toLower(request), "content-type:").size() - 1;
    };

    // The dot segments go out as written. The space and é are escaped, é as its UTF-8 bytes C3 A9,
    // but the existing %20 does not become %2520.
    EXPECT_TRUE(sent(WebRequest::get(server.address("/a/../b c?x=%20&y=é")))
                    .starts_with("GET /a/../b%20c?x=%20&y=%C3%A9 HTTP/1.1\r\n"));
    EXPECT_EQ(types(seen), 0);

    const std::string bytes("\0\xFF", 2);
    WebRequest odd = WebRequest::post(server.address("/event"), bytes);
    // Without the hyphen this is a header of its own, so the default content type is still
    // expected beside it.
    odd.headers.set("ContentType", "application/json");
    odd.headers.set("auth-token", "old");
    // Names are compared without regard to case: the second value replaces the first, but the
    // first spelling goes out.
    odd.headers.set("Auth-Token", "new");
    odd.headers.set("empty", "");
    const std::string text = sent(odd);
    EXPECT_TRUE(text.starts_with("POST /event HTTP/1.1\r\n"));
    EXPECT_TRUE(text.ends_with("\r\n\r\n" + bytes));
    for (const char* line : {"\r\nContentType: application/json\r\n", "\r\nauth-token: new\r\n",
                             "\r\nempty:\r\n", "\r\ncontent-type: application/octet-stream\r\n"}) {
        EXPECT_TRUE(contains(text, line)) << line << text;
    }
    EXPECT_EQ(types(text), 1);
    // An Expect header asks the server for an interim answer before the body is sent. The put
    // below repeats the check with a larger body.
    EXPECT_FALSE(contains(text, "Expect"));
    EXPECT_FALSE(contains(text, "old"));

    // Fields keep the given order, a space becomes %20 and not +, and an empty value keeps its
    // equals sign.
    sent(WebRequest::postForm(server.address(), {{"b", "1 &=ü"}, {"a", ""}}));
    EXPECT_TRUE(seen.ends_with("\r\n\r\nb=1%20%26%3D%C3%BC&a=")) << seen;
    EXPECT_TRUE(contains(seen, "content-type: application/x-www-form-urlencoded\r\n"));
    EXPECT_EQ(types(seen), 1);

    sent(WebRequest::put(server.address(), std::string(5000, 'x'), "application/json"));
    EXPECT_TRUE(seen.starts_with("PUT / HTTP/1.1\r\n"));
    EXPECT_TRUE(contains(seen, "\r\ncontent-type: application/json\r\n"));
    EXPECT_FALSE(contains(seen, "Expect"));

    // A line break in a name or a value would let one header pass for two, so set() refuses both.
    EXPECT_THROW(odd.headers.set("a", "b\r\nc: d"), ArgumentError);
    EXPECT_THROW(odd.headers.set("a: b\r\nc", "d"), ArgumentError);
}

TEST(Web, RedirectsAreFollowedOnlyWithoutSecrets) {
    Session session(online());
    LocalServer server([&](const std::string& request, const LocalServer::Send& send) {
        // atoi() stops at the space after the number, so "GET /5 HTTP/1.1" gives 5. Each redirect
        // points one lower until 0 answers with text; a negative number leads to a file address.
        const int left = std::atoi(request.c_str() + request.find('/') + 1);
        const std::string next = left < 0 ? "file:///etc/hostname" : "/" + std::to_string(left - 1);
        send(left == 0 ? LocalServer::reply("there")
                       : LocalServer::reply("", "302 Found", "Location: " + next + "\r\n"));
    });
    // /5 takes five redirects to reach /0, which is allowed; /6 takes six and ends in an error.
    EXPECT_EQ(fetch(WebRequest::get(server.address("/5"))).bytes(), "there");
    EXPECT_EQ(fetch(WebRequest::get(server.address("/6"))).result(), WebResult::ConnectionError);
    EXPECT_EQ(fetch(WebRequest::get(server.address("/-1"))).result(), WebResult::ConnectionError);
    WebRequest secret = WebRequest::get(server.address("/5"));
    // With a header of its own the request is not sent on, and the 302 itself is the answer. The
    // same goes for the post below.
    secret.headers.set("auth-token", "x");
    EXPECT_EQ(fetch(secret).status(), 302);
    EXPECT_EQ(fetch(WebRequest::post(server.address("/5"), "x")).status(), 302);
}

TEST(Web, EveryRequestEnds) {
    RunProfile profile = online();
    profile.network.silenceLimit = 0.3f;
    Session session(profile);
    LocalServer server([&](const std::string& request, const LocalServer::Send& send) {
        // A byte now and then keeps a request going, but not for ever.
        const bool drips = contains(request, "/drip");
        send(LocalServer::head(8));
        for (int i = 0; i < 8; ++i) {
            // /drip pauses 0.1 s before each byte, below the silence limit of 0.3 s, and takes 0.8
            // s in all. Otherwise the pauses grow by 0.06 s, and the sixth, 0.36 s, is over the
            // limit.
            usleep(drips ? 100'000 : 60'000 * (1 + i));
            send("x");
        }
    });
    EXPECT_EQ(fetch(WebRequest::get(server.address("/slower"))).result(), WebResult::ConnectionError);
    EXPECT_EQ(fetch(WebRequest::get(server.address("/drip"))).bytes(), "xxxxxxxx");
    WebRequest limited = WebRequest::get(server.address("/drip"));
    // This limit covers the whole request, so it ends the 0.8 s drip although no single pause is
    // too long.
    limited.timeLimit = 0.3f;
    EXPECT_EQ(fetch(limited).result(), WebResult::ConnectionError);
    WebRequest small = WebRequest::get(server.address("/drip"));
    small.largestReply = 2;
    EXPECT_EQ(fetch(small).error(), "the reply is too large");
}

TEST(Web, NoServerCanFillTheMemory) {
    Session session(online());
    std::atomic<int> megabytes = 0;
    LocalServer server([&](const std::string& request, const LocalServer::Send& send) {
        // A piece is 1024 lines of 1008 bytes, about a megabyte, so 64 of them stand for a reply
        // without end.
        constexpr int kEndless = 64;
        const std::string line = "name: " + std::string(1000, 'x') + "\r\n";
        std::string piece;
        for (int i = 0; i < 1024; ++i) piece += line;
        // Without the empty line the header section never ends and the pieces count as headers;
        // with it they are body. No length is announced, so the size shows only as bytes arrive.
        send(contains(request, "/headers") ? "HTTP/1.1 200 OK\r\n" : "HTTP/1.1 200 OK\r\n\r\n");
        for (megabytes = 0; megabytes < kEndless; ++megabytes) send(piece);
    });
    for (const char* path : {"/body", "/headers"}) {
        const WebCall call = fetch(WebRequest::get(server.address(path)));
        EXPECT_EQ(call.error(), "the reply is too large") << path;
        EXPECT_TRUE(call.bytes().empty());
    }
}

/// Lets a server's handler wait for the test.
class Gate {
public:
    // The gate stays open: waiting handlers are all woken, and later ones pass straight through.
    void open() {
        const std::lock_guard lock(mutex_);
        isOpen_ = true;
        changed_.notify_all();
    }
    void pass() {
        std::unique_lock lock(mutex_);
        // The condition is checked under the lock, so an earlier open() is not missed and a
        // spurious wake-up lets nobody through.
        changed_.wait(lock, [&] { return isOpen_; });
    }

private:
    std::mutex mutex_;
    std::condition_variable changed_;
    bool isOpen_ = false;
};

class PlayedWeb : public testing::Test {
protected:
    std::string folder_ = createTemporaryFolder();
    Session session_{played(folder_)};
    ~PlayedWeb() override { removePath(folder_); }

    /// Frames at their usual pace, until the condition holds or it has taken far too long.
    template <class Condition>
    bool framesUntil(Condition holds) {
        // Gives up after 5000 frames with a millisecond's sleep each, so after at least five
        // seconds. holds() is asked once more at the end, so it must not change what it tests.
        for (int i = 0; i < 5000 && !holds(); ++i) {
            session_.frame();
            usleep(1000);
        }
        return holds();
    }
};

TEST_F(PlayedWeb, ProgressShowsWhileTheGameGoesOn) {
    // Declared before the server so that it is destroyed after it, because the handler uses the
    // gate.
    Gate gate;
    LocalServer server([&](const std::string&, const LocalServer::Send& send) {
        send(LocalServer::head(8) + "half");
        gate.pass();
        send("done");
    });
    const WebCall call = web().send(WebRequest::get(server.address()));
    EXPECT_EQ(call.progress(), 0);
    // Four of eight announced bytes give exactly 0.5. An ASSERT here could return before
    // gate.open() and leave the handler waiting.
    EXPECT_TRUE(framesUntil([&] { return call.progress() == 0.5f; }));
    EXPECT_EQ(call.bytesReceived(), 4);
    EXPECT_FALSE(call.isDone());
    // The four bytes are counted but not handed out until the reply is complete.
    EXPECT_EQ(call.bytes(), "");
    gate.open();
    EXPECT_TRUE(framesUntil([&] { return call.isDone(); }));
    EXPECT_EQ(call.text(), "halfdone");
}

TEST_F(PlayedWeb, AnyNumberRunsAtOnce) {
    constexpr int kCount = 60;
    std::atomic<int> arrived = 0;
    Gate all;
    LocalServer server([&](const std::string&, const LocalServer::Send& send) {
        // No handler answers before the sixtieth has arrived. If requests were queued behind a
        // smaller limit, the gate would stay shut and framesUntil() would run out.
        if (++arrived == kCount) all.open();
        all.pass();
        send(LocalServer::reply("x"));
    });
    int answers = 0;
    for (int i = 0; i < kCount; ++i) {
        // The returned WebCall is dropped at once; the request goes on and its callback still
        // comes.
        web().send(WebRequest::get(server.address()), nullptr,
                   [&](const WebCall& call) { answers += call.result() == WebResult::Success; });
    }
    EXPECT_TRUE(framesUntil([&] { return answers == kCount; })) << answers;
}

TEST_F(PlayedWeb, ReleasedAndOrphanedRequestsGiveNoAnswer) {
    Gate gate;
    LocalServer server([&](const std::string&, const LocalServer::Send& send) {
        gate.pass();
        send(LocalServer::reply("x"));
    });
    int answers = 0;
    const auto count = [&](const WebCall&) { ++answers; };
    const Handle<SceneObject> owner = create("owner");
    WebCall released = web().send(WebRequest::get(server.address()), nullptr, count);
    const WebCall orphaned = web().send(WebRequest::get(server.address()), owner, count);
    const WebCall kept = web().send(WebRequest::get(server.address()), nullptr, count);
    session_.frames(3);
    released.release();
    released.release();
    destroy(owner);
    session_.frames(2);
    // The gate is still shut, so these two ended without a reply from the server.
    EXPECT_TRUE(released.isDone() && orphaned.isDone());
    EXPECT_EQ(released.result(), WebResult::ConnectionError);
    gate.open();
    EXPECT_TRUE(framesUntil([&] { return kept.isDone(); }));
    // Extra frames give a late answer for the other two time to show up; the one counted belongs
    // to kept.
    session_.frames(3);
    EXPECT_EQ(answers, 1);
}

TEST(Web, ARunMayEndWithRequestsOnTheirWay) {
    const std::string folder = createTemporaryFolder();
    Gate gate;
    LocalServer server([&](const std::string&, const LocalServer::Send&) { gate.pass(); });
    int answers = 0;
    {
        // The inner block ends the run while the gate still holds the handler. If closing the
        // session waited for the reply, the test would hang.
        Session session(played(folder));
        web().send(WebRequest::get(server.address()), nullptr, [&](const WebCall&) { ++answers; });
        session.frames(3);
    }
    gate.open();
    EXPECT_EQ(answers, 0);
    removePath(folder);
}

class Reader : public Component {
public:
    std::string read;
    // The address is taken by value because a coroutine keeps its parameters in its own frame; a
    // reference to the caller's temporary would dangle once the routine is suspended.
    Routine Read(std::string address) {
        const WebCall call = web().send(WebRequest::get(address));
        co_await call.done();
        read = call.text();
    }
};
DESCRIBE(Reader, Component) {}

TEST(Web, RoutinesWaitForReplies) {
    Session session(online());
    LocalServer server(
        [](const std::string&, const LocalServer::Send& send) { send(LocalServer::reply("x")); });
    const Handle<Reader> reader = create("reader")->add<Reader>();
    reader->start(reader->Read(server.address()));
    // This one frame has to finish the request and also resume the routine that waits for it.
    session.frame();
    EXPECT_EQ(reader->read, "x");
}

TEST(Web, FilesAreReadOnlyWhenAllowed) {
    Session session;
    const std::string folder = createTemporaryFolder();
    // In a web address a # starts the fragment and a space must be escaped; here both stand raw
    // and still have to name the file.
    writeFile(folder + "/a b#.txt", "x");
    WebRequest request = WebRequest::get("file:///" + folder + "/a b#.txt");
    EXPECT_EQ(fetch(request).result(), WebResult::ConnectionError);
    request.mayReadFiles = true;
    EXPECT_EQ(fetch(request).bytes(), "x");
    request.address += "no";
    EXPECT_EQ(fetch(request).result(), WebResult::ConnectionError);
    removePath(folder);
}

TEST(Web, AHeadlessRunIsAnsweredByItsProfile) {
    RunProfile profile;
    // Each entry is the start of an address, a status and a body, and the scheme may be missing on
    // either side. "a.b/longer" fits both entries, and the longer one answers.
    profile.network.replies = {{"a.b/", 200, "short"}, {"http://a.b/long", 500, "long"}};
    Session session(profile);
    EXPECT_FALSE(web().isReachable());
    EXPECT_EQ(fetch(WebRequest::get("http://a.b/x")).text(), "short");
    const WebCall call = fetch(WebRequest::post("a.b/longer", "x"));
    EXPECT_EQ(call.text(), "long");
    EXPECT_EQ(call.result(), WebResult::ProtocolError);
    log::theLog().clear();
    EXPECT_EQ(fetch(WebRequest::get("http://c.d")).error(), "there is no network");
    EXPECT_TRUE(log::theLog().contains("there is no network"));
}

TEST(Web, TheQuickCheckAsksItsAddress) {
    for (const int status : {0, 200, 500}) {
        RunProfile profile;
        profile.network.isReachable = true;
        profile.network.checkAddress = "http://check";
        // Status 0 stands for no entry, so nothing replies. A 500 counts as connected too, since
        // something answered.
        if (status != 0) profile.network.replies = {{"http://check", status, ""}};
        Session session(profile);
        std::optional<bool> answer;
        web().check(nullptr, [&](bool isConnected) { answer = isConnected; });
        // Asks whether there is an answer yet, not what it is. An empty optional equals neither
        // true nor false, so the comparison below also fails if no answer comes.
        EXPECT_FALSE(answer);
        session.frame();
        EXPECT_EQ(answer, status != 0);
    }
}

std::string png(int width, int height) {
    const std::vector<Color32> pixels(std::size_t(width * height), Color32{255, 0, 0, 255});
    const std::vector<std::uint8_t> packed = packPng(width, height, pixels.data());
    return {packed.begin(), packed.end()};
}

TEST(Web, PicturesBecomeTextures) {
    RunProfile profile;
    // "wide" is a real PNG but too large to be accepted, "text" is no picture, and "missing" has
    // no entry.
    profile.network.replies = {{"good", 200, png(2, 3)}, {"wide", 200, png(5000, 1)}, {"text", 200, "x"}};
    Session session(profile);
    const auto load = [&](const char* address) {
        Handle<Texture> loaded;
        int answers = 0;
        web().loadPicture(address, nullptr, [&](Handle<Texture> texture) {
            loaded = texture;
            ++answers;
        });
        session.frame();
        // The callback comes exactly once, on failure too, then with an empty handle.
        EXPECT_EQ(answers, 1);
        return loaded;
    };
    const Handle<Texture> good = load("good");
    ASSERT_TRUE(good);
    EXPECT_EQ(good->height(), 3);
    for (const char* address : {"wide", "text", "missing"}) EXPECT_FALSE(load(address)) << address;
}

TEST(WebPicture, OnlyTheLatestWishIsShown) {
    RunProfile profile;
    profile.network.replies = {{"a", 200, png(1, 1)}, {"b", 200, png(2, 2)}};
    Session session(profile);
    const Handle<SceneObject> object = create("avatar");
    const Handle<Image> image = object->add<Image>();
    const Handle<WebPicture> loader = object->add<WebPicture>();
    std::string answers;
    const auto load = [&](const char* address, bool clearsFirst = false) {
        loader->show(address, clearsFirst, [&answers, address](bool isShown) {
            answers += std::string(address) + (isShown ? "+" : "-");
        });
    };

    load("a");
    load("b");
    session.frame();
    // The wish for b overtook the one for a within the same frame: the 2 by 2 sprite is b's, and
    // a's callback never runs, so answers starts with "b+".
    ASSERT_TRUE(image->sprite());
    EXPECT_EQ(image->sprite()->size(), (Vector2{2, 2}));

    const Handle<Sprite> b = image->sprite();
    load("lost");
    session.frame();
    // A failed load leaves the picture that was there.
    EXPECT_EQ(image->sprite(), b);
    load("a", true);
    EXPECT_FALSE(image->sprite());
    session.frame();
    EXPECT_FALSE(b);  // nothing shows it now
    const Handle<Sprite> a = image->sprite();

    load("b");
    const Handle<Sprite> other = static_cast<Sprite*>(&assets().keep(std::make_unique<Sprite>(), "other"));
    // The sprite is set from elsewhere while b is loading; the late reply must not replace it.
    image->setSprite(other);
    session.frame();
    EXPECT_EQ(image->sprite(), other);
    load("b");
    destroy(object);
    session.frame();
    // Of the last two loads, one overtaken by setSprite() and one whose object was destroyed, just
    // one reports, and it reports failure.
    EXPECT_EQ(answers, "b+lost-a+b-");
    EXPECT_FALSE(a);
}

TEST(WebPicture, TexturesAreShownToo) {
    RunProfile profile;
    profile.network.replies = {{"a", 200, png(1, 1)}};
    Session session(profile);
    const Handle<Picture> picture = create("photo")->add<Picture>();
    picture->object().add<WebPicture>()->show("a");
    session.frame();
    // For a Picture the loader sets the texture field, where an Image gets a sprite.
    ASSERT_TRUE(picture->texture);
    EXPECT_EQ(picture->texture->width(), 1);
}

}  // namespace
}  // namespace engine
