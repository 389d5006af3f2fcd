/*
 * Walks through the launcher's panels at two stage sizes, checking that each can be opened and
 * closed by its buttons. Each run paints its own background picture, starts the shell with it and
 * calls shot() along the way, which draws the stage and can save it as a picture. The steps form
 * one chain: a panel must be closed before the buttons under it are used.
 */
#include "Shell.h"
#include "runtime/display/Bitmap.h"
#include "runtime/package/pictures.h"
#include "support/wait.h"

#include <cstdlib>

namespace launcher {

namespace {

// With the environment variable SHOTS=FOLDER, pictures of the panels are saved there.
struct Panels : Shell, testing::WithParamInterface<std::pair<int, int>> {
    // Paints dusk over a river, with lanterns on the water.
    void paintBackground()
    {
        auto scene = create<Shape>();
        auto& g = scene->graphics();
        g.fillRadial({0xD9793B, 0x6B2E3A, 0x1B1930}, {1, 1, 1}, {0, 110, 255}, {-300, -360, 1800, 1440});
        g.rect(0, 0, 1200, 800);
        // The places look scattered but are the same in each run, so pictures can be compared. For
        // i = 3, x is 60 + 1191 % 1130 = 121 and y is 380 + 633 % 380 = 633.
        for (int i = 0; i < 24; ++i) {
            const double x = 60 + i * 397 % 1130;
            const double y = 380 + i * 211 % 380;
            g.fillRadial({0xFFE9A8, 0xFF9C3F, 0xD9541E}, {1, 0.8, 0}, {0, 90, 255}, {x - 30, y - 30, 60, 60});
            g.circle(x, y, 30);
        }
        g.endFill();
        const auto picture = Bitmap::make(1200, 800);
        picture->draw(*scene);
        const Bytes file = pictures::writePng(*picture->shown());
        // Must be written before start(), which loads it. The temporary stream closes the file at
        // the end of this statement.
        std::ofstream(folder.path / "files/login_bg.png") << file.view();
    }

    void shot(const std::string& name)
    {
        // Draws even when nothing is saved, so each panel's drawing is run in an ordinary test
        // too.
        stage->frame(2);
        if (const char* shots = std::getenv("SHOTS"))
            stage->save(std::string(shots) + "/" + name + "-" + std::to_string(GetParam().first) + ".png");
    }
};

} // namespace

TEST_P(Panels, OpenAndClose)
{
    replies["mobile_servers.php"] = R"([1, {"id": 2, "name": "Vila das Lanternas"}, {"id": 3, "name": "Porto Sereno",
        "protected": true}, 4, 5, 6, 7])";
    paintBackground();
    start(GetParam().first, GetParam().second);
    // The picture is loaded in the background. Opaque black means that nothing has been drawn
    // there yet.
    EXPECT_TRUE(waitFor([&] { return stage->pixel(600, 300) != 0xFF000000; })) << "no background";
    shot("login");

    press("v");
    shot("servers");
    // Seven servers don't fit on one page, and S7 is on the second.
    press("PROXIMO >");
    EXPECT_TRUE(shows("Orvandel - S7"));
    press("< ANTERIOR");
    // Choosing a protected server makes JOGAR! below ask for its password.
    press("Porto Sereno [SENHA]");
    press("PT v");
    shot("languages");
    press("ES - Espanol");
    EXPECT_TRUE(shows("Idioma: ES"));

    press("JOGAR!");
    shot("password");
    press("CANCELAR");
    press("C");
    shot("settings");
    press("FECHAR");
    press("CRIAR CONTA");
    shot("register");
    press("FECHAR");
    press("PULAR MISSAO");
    shot("skip");
    press("NAO");

    shell->overlay->showFunctionsPanel();
    shot("functions");
    press("ABRIR RECARGA");
    shot("recharge");
    press("FECHAR");
    shell->overlay->showGameActionStatus("Abrindo o pagamento seguro no navegador...");
    shot("status");
    // The status is a mere message without a button to close it, and the recharge panel's button
    // must be gone.
    EXPECT_FALSE(shows("FECHAR"));
}

// Both sizes have the same proportions, 16 to 9. Their widths differ, which keeps the saved
// pictures apart.
INSTANTIATE_TEST_SUITE_P(Stages, Panels, testing::Values(std::pair(1200, 675), std::pair(1920, 1080)));

} // namespace launcher
