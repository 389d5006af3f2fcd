/*
 * Gives launcher tests a fixture that runs the real start-up against a fake page, fake web and
 * temporary folders. The constructor sets up the folders and the settings file, start() builds the
 * stage and waits for the login view, and then press() and shows() work on the visible texts.
 * These two need start() first, because the stage is empty until then. Web requests are noted in
 * order and answered from the test's replies.
 */
#pragma once

#include "game/core/common/PerGame.h"
#include "launcher/SettingsPanel.h"
#include "launcher/TarneStarter.h"
#include "launcher/login/LoginView.h"
#include "launcher/login/OperatorLogin.h"
#include "launcher/login/RegisterPanel.h"
#include "launcher/login/SkipMission.h"
#include "launcher/overlay/GameOverlay.h"
#include "launcher/overlay/TextTranslator.h"
#include "runtime/host/Page.h"
#include "runtime/host/TestStage.h"
#include "runtime/host/app.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/storage/AppFiles.h"
#include "runtime/storage/Store.h"
#include "support/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <fstream>

namespace launcher {

// The launcher on a stage. It has folders of its own and an operator's site whose replies a test sets by path.
struct Shell : testing::Test {
    Shell()
    {
        Store::setFolder(folder.path / "stores");
        std::filesystem::create_directories(folder.path / "files");
        AppFiles::setFolder(folder.path / "files");
        // The folder must exist, since a file stream doesn't create it. The stream is a temporary,
        // so the file is closed and complete after this statement.
        std::ofstream(folder.path / "files/launcher.json")
            << R"({"GAME_SITE": "http://site.test/", "GAME_SOCKET_HOST": "game.test",
                   "MOBILE_APP_KEY": "KVTR-0", "PAYMENT_PROVIDER": "PagFesta"})";
    }
    ~Shell() override
    {
        // Parameters and per-game state outlive the fixture, so they are reset for the next test.
        // The shell and the stage still exist at this point.
        app::setParameters({});
        pergame::end();
    }

    // Starts the launcher, which then shows the login view.
    void start(int width = 1200, int height = 675)
    {
        stage.emplace(width, height);
        shell = create<TarneStarter>();
        (*stage)->add(shell);
        // Waits at most 200 steps of 40 ms, or 8 seconds of stage time. A failed assertion below
        // leaves only this function, and the calling test goes on.
        for (int i = 0; i < 200 && !shell->mobileLogin; ++i) stage->pass(40);
        ASSERT_TRUE(shell->mobileLogin);
        stage->frame(2);
    }

    // Clicks the middle of the text with that caption.
    void press(std::string_view caption)
    {
        const auto field = find(**stage, caption);
        ASSERT_TRUE(field) << caption;
        const Rect place = field->bounds(&**stage);
        stage->click(place.x + place.width / 2, place.y + place.height / 2);
    }
    // Returns the top-most visible field with that text, or nullptr.
    static Ref<TextField> find(const Container& container, std::string_view text)
    {
        // Later children are drawn over earlier ones, so the search runs backwards. A hidden
        // container rules out all that is in it.
        for (int i = container.count(); i-- > 0;) {
            auto* child = container.child(i);
            if (!child->visible()) continue;
            if (auto* field = cast<TextField>(child); field && field->text() == text) return Ref<TextField>(field);
            if (const auto* inner = cast<Container>(child))
                if (auto found = find(*inner, text)) return found;
        }
        return nullptr;
    }
    bool shows(std::string_view text) { return find(**stage, text) != nullptr; }

    TemporaryFolder folder;
    FakePage page;
    std::map<std::string, std::string, std::less<>> replies; // by the last part of the path
    int status = 200;
    std::vector<std::pair<std::string, TextPairs>> asked;
    FakeWeb web{[this](const HttpRequest& request, const std::string& address) -> FakeWeb::Reply {
        const std::string path = address.substr(0, address.find('?'));
        const std::string name = path.substr(path.rfind('/') + 1);
        asked.emplace_back(name, request.fields);
        const auto reply = replies.find(name);
        if (reply == replies.end()) return {0, {}};
        return {status, reply->second};
    }};
    std::optional<TestStage> stage;
    Ref<TarneStarter> shell;
};

} // namespace launcher
