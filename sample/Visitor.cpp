/*
 * Drives the real program through its stage as a player would. The constructor starts the servers,
 * points the launch parameters at them and puts the starter on the stage. After that time moves
 * only through pass(), which turns the loop and the stage in steps of 40 ms. Each wait is built on
 * it, and the clicking and typing methods first wait for their object, then act on the middle of
 * its bounds. Missing texts and names gather in `lacked_` until checkFaults() reports them.
 */
#include "Visitor.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/RichTextField.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "runtime/host/app.h"
#include "runtime/host/errorCount.h"
#include "runtime/host/loop.h"
#include "runtime/package/lackedNames.h"
#include "runtime/storage/Store.h"
#include "runtime/text/TextField.h"

#include <thread>

namespace {

DisplayObject* findIn(const Container& container, std::string_view what)
{
    // Goes from the last child to the first, because later children lie on top. A hidden container
    // hides its whole contents from the search, and a container that matches wins over what is
    // inside it.
    for (int i = container.count(); i-- > 0;) {
        auto* child = container.child(i);
        if (!child->visible()) continue;
        const auto* text = cast<TextField>(child);
        if (child->name() == what || (text && text->text() == what)) return child;
        if (const auto* link = cast<LinkTextField>(child);
            link && link->deployInfo && link->deployInfo->descript == what)
            return child;
        const auto* inner = cast<Container>(child);
        if (auto* found = inner ? findIn(*inner, what) : nullptr) return found;
    }
    return nullptr;
}

Point middleOf(const DisplayObject& object)
{
    // Measured in the stage's coordinates, which the pointer methods of the test stage take.
    const Rect area = object.bounds(object.stage());
    return {area.x + area.width / 2, area.y + area.height / 2};
}

ISceneObj& player()
{
    if (!game().selfScenePlayer) throw Error("The player is on no map");
    return *game().selfScenePlayer;
}

} // namespace

Visitor::Visitor(const std::filesystem::path& site, TextPairs parameters, int width, int height)
    : servers(site), stage(width, height), stores_(std::filesystem::temp_directory_path() / ("tarne-road-" + secret()))
{
    // The port is known only once the servers run, which is why `servers` is the first member.
    const std::string address = "http://127.0.0.1:" + std::to_string(servers.web.number()) + "/";
    for (const auto* setting : {"GAME_SITE", "DEFAULT_ASSET_PATH"}) parameters.emplace_back(setting, address);
    parameters.emplace_back("GAME_SOCKET_HOST", "127.0.0.1");
    app::setParameters(std::move(parameters));
    std::filesystem::create_directory(stores_);
    Store::setFolder(stores_);
    onLackedName([this](std::string_view name) {
        // Layouts may have pictures without a name, and a package may lack the entry "boundClass_…" with the places of
        // its controls.
        if (!name.empty() && !name.starts_with("boundClass_")) lacked_.emplace(name);
    });
    shell_ = create<launcher::TarneStarter>();
    stage->add(shell_);
}

Visitor::~Visitor()
{
    // The session and the game end while the starter is still there. The listener for lacked names
    // goes after them, since it uses this object and they may still report names.
    shell_->cleanupGameSessionForLogin();
    pergame::end();
    std::exchange(shell_, nullptr)->removeFromParent();
    onLackedName({});
    // Takes the error code because a destructor must not throw.
    std::error_code ignored;
    std::filesystem::remove_all(stores_, ignored);
}

DisplayObject* Visitor::find(std::string_view what) const
{
    return findIn(*stage, what);
}

// Each frame moves the clock on by 40 ms, but waits only 1 ms for sockets and other threads.
void Visitor::pass(int milliseconds)
{
    // Rounds up to whole frames: 100 ms pass as three frames, 120 ms. Zero passes none.
    for (; milliseconds > 0; milliseconds -= 40) {
        loop::turn(1);
        watchTexts();
        stage.pass(40);
        watchTexts();
        if (watcher) watcher();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

// Has to be called repeatedly, because each new game begins without this listener.
void Visitor::watchTexts()
{
    LanguageManager::onMissing([this](std::string_view key, const Texts&) {
        lacked_.emplace(key);
        // An empty text takes the place of the missing one, so play goes on and checkFaults()
        // reports the key later.
        return std::string();
    });
}

void Visitor::wait(const std::string& what, const std::function<bool()>& condition)
{
    constexpr int longest = 60'000;
    // The condition is asked before the limit, so one that already holds costs no frame. The time
    // is that of the stage's clock, not real time.
    for (int passed = 0; !condition(); passed += 40) {
        if (passed > longest) throw Error("The road ends before: " + what);
        pass(40);
    }
}

void Visitor::wait(const std::string& what)
{
    wait(what, [&] { return find(what) != nullptr; });
}

void Visitor::waitGone(const std::string& what)
{
    wait("the end of " + what, [&] { return !find(what); });
}

void Visitor::point(const std::string& what)
{
    wait(what);
    // The wait has just found the object and no frame has passed since, so the result isn't null.
    const Point at = middleOf(*find(what));
    stage.move(at.x, at.y);
}

void Visitor::click(const std::string& what)
{
    wait(what);
    click(*find(what));
}

void Visitor::click(const DisplayObject& object)
{
    const Point at = middleOf(object);
    stage.click(at.x, at.y);
}

void Visitor::clickWhenStill(const std::string& what)
{
    wait(what);
    // The place is looked up again after this second, since the object may have moved meanwhile.
    pass(1000);
    click(what);
}

void Visitor::write(const std::string& field, std::string_view text)
{
    click(field);
    stage.type(text);
}

void Visitor::say(std::string_view text)
{
    write("chat", text);
    stage.key(key::enter);
}

Point Visitor::place()
{
    return player().scenePos();
}

void Visitor::clickMap(Point at)
{
    // The distance from the figure is turned into a stage point through the figure itself, so the
    // scrolling of the map is accounted for.
    const Point onStage = player().toStage(at - place());
    stage.click(onStage.x, onStage.y);
}

void Visitor::checkFaults() const
{
    if (errorsSoFar() > 0) throw Error("An error has been traced");
    // Gathers everything that is lacking into one message, so a single run shows the whole list.
    std::string lacked;
    for (const auto& file : servers.world->lackedFiles) lacked += " " + file;
    for (const auto& name : lacked_) lacked += " " + name;
    if (!lacked.empty()) throw Error("The site lacks these files, texts or pictures:" + lacked);
}
