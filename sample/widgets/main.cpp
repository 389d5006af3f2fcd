// Shows the game's widgets in their states: a page in a window, or saved as a picture without a window.
//     widgets PAGE [FILE.png]

#include "widgets/pages.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/art/MovieManager.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/panel/MPanel.h"
#include "game/widgets/view/motion/PanelCloseEffect.h"
#include "runtime/host/TestStage.h"
#include "runtime/host/Window.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/package/Domain.h"
#include "runtime/package/Package.h"
#include "runtime/storage/AppFiles.h"

namespace {

// std::map keeps the names sorted, so the usage list comes out in alphabetical order. The keys are
// views of literals, which last for the whole run.
const std::map<std::string_view, Page> pages{
    {"activity", showActivityBar},
    {"activity-escort", showEscort},
    {"activity-rewards", showRewardNotices},
    {"activity-weekly", showWeekly},
    {"cells", showCells},
    {"controls", showControls},
    {"dialogs", showDialogs},
    {"hud", showHud},
    {"hud-forms", showRealNameForms},
    {"hud-windows", showHudWindows},
    {"mall", showMall},
    {"menus", showMenus},
    {"result-queue", showResultQueue},
    {"results", showResults},
    {"sheet", showRoleSheet},
    {"tips", showOtherTips},
    {"tips-items", showItemTips},
    {"tips-suits", showSuitTips},
    {"views", showViews},
};

// arrange also compares with this width to recognise a shade.
constexpr int width = 1200;
constexpr int height = 675;

// Sets up what a game has once its common art is loaded. All other files come from the site's folder.
void startGame(Container& root)
{
    const Registrar& doors = features();
    auto& services = api();
    // Comes before the first read, as the paths given to AppFiles::read below are relative to this
    // folder.
    AppFiles::setFolder(SITE_FOLDER);
    config().setGameSize(width, height);
    services.pathManager = create<PathManager>(Xml::read("<data><config><SITE value='files:/'/></config></data>"));
    services.layerManager = create<LayerManager>(root);
    services.panelCloseEffect = create<PanelCloseEffect>();
    services.movieManagerApi = create<MovieManager>();
    services.loaderAPI = Domain::program()->make<ILoaderApi>("qorv.loader.LoaderManager");
    services.loaderAPI->setup(Domain::program(), nullptr);
    doors.run(Moment::models);
    doors.run(Moment::init);

    for (const auto* package : {"shared.swf", "common.swf"}) loadArt(package);
    LanguageManager::setup(AppFiles::read("client/languageC.txt").view());
    services.setup(root);
    // The tick manager is handed over after services.setup. The commonArt step comes last, once
    // both packages and the texts are loaded.
    services.loaderAPI->setTickManager(services.tickManager.get());
    doors.run(Moment::commonArt);
}

// Starts the game under a fresh root, then runs the page on the module layer and not on the root.
// startGame has to come first, because it creates the layer manager.
void fill(Stage& stage, Page page)
{
    stage.setBackground(0x2B231C);
    const auto root = create<Container>();
    stage.add(root);
    startGame(*root);
    page(api().layerManager->getModuleLayer());
}

} // namespace

// The heading sits 24 pixels above the returned origin, so a section at 24, 44 has its title at
// 22, 20. The reference stays good as long as the page holds the container.
Container& section(Container& page, double x, double y, std::string_view title)
{
    const auto here = place(page, x, y, create<Container>());
    const ui::LabelStyle heading(ui::formatWith(ui::textFormat(14, 0xFFD27F), {.bold = true}));
    place(*here, -2, -24, create<ui::MAssetLabel>(title, heading, TextField::AutoSize::left));
    return *here;
}

// The package joins the program's domain, so call this before creating something that is drawn
// from it.
void loadArt(const std::string& package)
{
    Domain::program()->add(*Package::read(AppFiles::read("artResources/ui/ui/" + package)));
}

void arrange(Container& page, double x, double y, const Ref<Container>& window)
{
    page.add(window);
    // Draws at once, so that the children are ready when the width is tested below.
    if (auto* panel = cast<ui::MPanel>(window)) panel->drawNow();
    window->move(x, y);
    // A lowest child wider than the 1200 pixels of the page is taken for the shade and hidden; one
    // of exactly 1200 stays.
    if (auto* lowest = window->child(0); lowest->width() > width) lowest->setVisible(false);
}

int main(int count, char** arguments)
{
    // A missing name is treated like an unknown one: both list the pages and return 2.
    const auto page = count > 1 ? pages.find(arguments[1]) : pages.end();
    if (page == pages.end()) {
        for (const auto& [name, show] : pages) trace("widgets " + std::string(name) + " [FILE.png]");
        return 2;
    }
    if (count > 2) {
        TestStage stage(width, height);
        fill(*stage, page->second);
        // Delayed steps get 40 rounds to take effect before the picture is saved.
        for (int frame = 0; frame < 40; ++frame) {
            loop::turn(4); // lets pictures arrive
            stage.frame();
        }
        stage.save(arguments[2]);
        // Runs while the stage still exists, as that is destroyed on return.
        pergame::end();
        return 0;
    }
    const Window window("Widgets", width, height);
    fill(window.stage(), page->second);
    loop::run();
    pergame::end();
}
