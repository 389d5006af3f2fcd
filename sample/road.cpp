// Walks the whole road into the game by itself, without a window: logs in, chooses a server, makes a role, enters,
// says hello and buys a tea.
// Saves what the stage shows at its end, and succeeds only when the game server has let the player in.
//
//     road SITE-FOLDER FILE.png

#include "game/core/common/PerGame.h"
#include "launcher/TarneStarter.h"
#include "runtime/host/TestStage.h"
#include "runtime/host/app.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/storage/Store.h"
#include "runtime/text/TextField.h"
#include "server/Servers.h"
#include "support/TemporaryFolder.h"

#include <thread>

namespace {

class Visitor {
public:
    explicit Visitor(const Servers& servers) : servers_(servers)
    {
        const std::string site = "http://127.0.0.1:" + std::to_string(servers.web.number()) + "/";
        app::setParameters({{"GAME_SITE", site}, {"DEFAULT_ASSET_PATH", site}, {"GAME_SOCKET_HOST", "127.0.0.1"}});
        Store::setFolder(stores_.path);
        shell_ = create<launcher::TarneStarter>();
        stage_->add(shell_);
    }
    ~Visitor()
    {
        shell_->cleanupGameSessionForLogin();
        pergame::end();
    }

    void walk(const std::string& picture)
    {
        click("S1 Vila das Lanternas");
        click("S2 Ponte de Jade");
        write("Digite seu login", "visita");
        write("Digite sua senha", "lanterna");
        click("JOGAR!");
        write("nick", "Luna");
        click("create");
        wait("the game login", [this] { return servers_.world->gameLogins == 1; });
        wait("Luna");
        write("chat", "Olá, vila!");
        stage_.key(key::enter);
        wait("Luna: Olá, vila!");
        click("Loja");
        pass(1000); // the panel takes its place
        click("Comprar");
        wait("Compra feita!");
        pass(4000); // the land arrives
        stage_.save(picture);
    }

private:
    // The top-most visible object that shows this text, or has this name.
    static DisplayObject* find(const Container& container, std::string_view what)
    {
        for (int i = container.count(); i-- > 0;) {
            auto* child = container.child(i);
            if (!child->visible()) continue;
            const auto* text = cast<TextField>(child);
            if (child->name() == what || (text && text->text() == what)) return child;
            const auto* inner = cast<Container>(child);
            if (auto* found = inner ? find(*inner, what) : nullptr) return found;
        }
        return nullptr;
    }

    // The stage's clock goes faster than the servers'.
    void pass(int milliseconds)
    {
        for (; milliseconds > 0; milliseconds -= 40) {
            loop::turn(1);
            stage_.pass(40);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    void wait(const std::string& what, const std::function<bool()>& condition)
    {
        constexpr int longest = 60'000;
        for (int passed = 0; !condition(); passed += 40) {
            if (passed > longest) throw Error("The road ends before: " + what);
            pass(40);
        }
    }
    void wait(const std::string& what)
    {
        wait(what, [&] { return find(*stage_, what) != nullptr; });
    }
    void click(const std::string& what)
    {
        wait(what);
        const Rect place = find(*stage_, what)->bounds(&*stage_);
        stage_.click(place.x + place.width / 2, place.y + place.height / 2);
    }
    void write(const std::string& field, std::string_view text)
    {
        click(field);
        stage_.type(text);
    }

    const Servers& servers_;
    const TemporaryFolder stores_;
    TestStage stage_{1200, 675};
    Ref<launcher::TarneStarter> shell_;
};

} // namespace

int main(int count, char** arguments)
{
    if (count != 3) return 2;
    try {
        const Servers servers(arguments[1]);
        Visitor(servers).walk(arguments[2]);
    } catch (const std::exception& error) {
        trace(error.what());
        return 1;
    }
}
