/*
 * Checks what the launcher lays over a running game: its size on the stage, settings, messages,
 * the top-up page, the translator and the ping label. The Game fixture puts an empty container in
 * shell->tarne, and tests hang objects into it as the core would. Translator tests build their
 * entries first, call start() on the translator and let stage time pass before they look at texts,
 * places and visibility. The Ping test needs no shell, only a stage and a fake peer.
 */
#include "Shell.h"
#include "game/core/text/RichTextField.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "launcher/overlay/Ping.h"
#include "launcher/overlay/RechargePanel.h"
#include "runtime/input/events.h"
#include "runtime/net/Socket.h"

namespace launcher {

namespace {

// The launcher with an empty object in place of the game.
struct Game : Shell {
    Game()
    {
        // start() comes first because the lines below use the shell. The login view is taken away
        // so that its texts and buttons don't mix with those under test.
        start();
        shell->mobileLogin->removeFromParent();
        shell->tarne = create<Container>();
        shell->add(shell->tarne);
    }

    // Adds an entry as the game makes them: a text inside a holder.
    Ref<TextField> entry(Container& menu, std::string_view text, double y, double width = 120)
    {
        // The place belongs to the holder, while text and size belong to the field. That is why
        // tests look at parent() for the position of an entry and for whether it is hidden as a
        // whole.
        auto holder = create<Container>();
        holder->setY(y);
        auto field = create<TextField>();
        field->setText(text);
        field->setWidth(width);
        field->setHeight(20);
        holder->add(field);
        menu.add(holder);
        return field;
    }
};

} // namespace

TEST_F(Game, FillsTheStageOrKeepsItsShape)
{
    struct Case {
        int width, height; // the size that the player chose
        int stageWidth, stageHeight;
        double scaleX, scaleY, x, y;
    };
    // Without a chosen size each axis is stretched by itself: 2400 / 1200 = 2 and 1080 / 675 =
    // 1.6. A chosen 1600 × 900 keeps its shape at 1080 / 900 = 1.2, which makes it 1920 wide and
    // leaves (2400 - 1920) / 2 = 240 on the left. In the last case 2400 × 0.8 = 1920 fills the
    // stage exactly.
    const Case cases[] = {
        {0, 0, 2400, 1080, 2, 1.6, 0, 0},
        {1600, 900, 2400, 1080, 1.2, 1.2, 240, 0},
        {3840, 2160, 1920, 1080, 0.8, 0.8, 0, 0}, // here the core's game measures 2400 × 1350
    };
    for (const auto& c : cases) {
        shell->settingsPanel->mobileGameWidth = c.width;
        shell->settingsPanel->mobileGameHeight = c.height;
        (*stage)->setStageSize(c.stageWidth, c.stageHeight);
        shell->layoutGameDisplay();
        EXPECT_DOUBLE_EQ(shell->tarne->scaleX(), c.scaleX);
        EXPECT_DOUBLE_EQ(shell->tarne->scaleY(), c.scaleY);
        EXPECT_EQ(shell->tarne->x(), c.x);
        EXPECT_EQ(shell->tarne->y(), c.y);
    }
}

TEST_F(Game, KeepsSettingsInTheirLimits)
{
    shell->settingsPanel->toggleSettingsPanel();
    // The volume can't rise above 100, so one step down from there gives the 90% expected below.
    press("+ SOM");
    EXPECT_EQ(shell->settingsPanel->mobileSoundValue, 100);
    press("- SOM");
    // However often it is pressed, the sensitivity must read 50% in the end.
    for (int i = 0; i < 6; ++i) press("- TOQUE");
    press("EFEITOS ON/OFF");
    press("HD 1200x675");
    EXPECT_TRUE(shows("Tela: 1200x675\nSom: 90%\nEfeitos: leves\nSensibilidade: 50%\n"
                      "Os links ficam no arquivo de configuracao."));
    EXPECT_EQ((*stage)->quality(), Stage::Quality::low);
}

TEST_F(Game, HearsNothingOfTheLaunchersControls)
{
    int heard = 0;
    // The stage stands for the game here: a press on a launcher control must not reach these
    // listeners, or the game would act on it too.
    for (const EventType type : {ev::pointerDown, ev::pointerUp, ev::click}) (*stage)->on(type, [&] { ++heard; });
    shell->overlay->showGameControls();
    EXPECT_FALSE(shows("C"));                                          // the login view has buttons of its own
    for (auto& button : shell->topButtons) button->removeFromParent(); // a start by parameters has none
    shell->overlay->showGameControls();
    stage->frame();
    press("C");
    EXPECT_TRUE(shell->settingsPanel->parent());
    press("CONFIGURACOES");
    EXPECT_EQ(heard, 0);
}

TEST_F(Game, ShowsEachMessageForItsOwnTime)
{
    shell->overlay->showGameActionStatus("um");
    stage->pass(4000);
    // At 8 seconds "dois" is 4 seconds old, and the time of "um" must not have taken it away. At
    // 10.1 seconds it is 6.1 seconds old and has to be gone.
    shell->overlay->showGameActionStatus("dois");
    stage->pass(4000);
    EXPECT_TRUE(shows("dois"));
    stage->pass(2100);
    EXPECT_FALSE(shows("dois"));
    shell->overlay->showFunctionsPanel();
    shell->overlay->showGameActionStatus("tres");
    shell->overlay->removeFunctionsPanel();
    EXPECT_FALSE(shows("tres")); // the message stood in the panel
}

TEST_F(Game, OpensTheTopUpPageOnce)
{
    shell->overlay->showRechargePanel();
    // No address is known before a login has supplied one, so the press only brings a message.
    press("ABRIR PAGAMENTO SEGURO");
    EXPECT_TRUE(shows("A sessao segura ainda nao esta pronta. Entre novamente no jogo."));

    shell->operatorLogin->currentRechargeUrl = "https://pay.test/buy?u=1";
    press("20.000");
    stage->pass(40);
    shell->overlay->removeFunctionsPanel(); // the order goes on without the panel
    stage->pass(200);
    // Only 240 ms have passed since the press, so this second request is dropped and a single page
    // is opened.
    shell->overlay->rechargePage->openSendDiamondsToGame(); // too soon after the first press
    ASSERT_EQ(page.opened.size(), 1U);
    // The address already has a query, so the parameters are joined with "&". The address without
    // one below gets "?" instead.
    EXPECT_EQ(page.opened[0].first, "https://pay.test/buy?u=1&package_id=diamantes_20000&source=apk&autopay=1");
    stage->pass(1000);
    shell->operatorLogin->currentRechargeUrl = "https://pay.test/buy";
    shell->overlay->rechargePage->openSendDiamondsToGame();
    EXPECT_EQ(page.opened.back().first, "https://pay.test/buy?source=apk&view=send#send-to-game");
}

TEST_F(Game, BuysTheOfferUnderThePointer)
{
    shell->overlay->showRechargePanel();
    // The text lies directly in its card, so its parent is the card. The point is given in the
    // card's own coordinates and converted, which keeps it right wherever the card is placed.
    const auto* card = find(**stage, "R$ 5,00")->parent();
    const Point corner = card->toStage({20, 193}); // just above the next row's badge
    stage->click(corner.x, corner.y);
    EXPECT_EQ(shell->overlay->rechargePage->selectedPackage, "diamantes_150");
}

TEST_F(Game, NeverOpensAnythingButWebPages)
{
    // An address with a scheme other than the web's must open nothing at all.
    shell->operatorLogin->currentRechargeUrl = "file:///etc/passwd";
    shell->overlay->rechargePage->openSecureRechargeCheckout();
    EXPECT_TRUE(page.opened.empty());
}

// --- The translator ---

TEST_F(Game, MakesThreeEntriesOfTheTestMenu)
{
    // Of the five entries three stay and get new labels. They close up at steps of 36 from the
    // first one's place: 30, 66, 102.
    auto menu = create<Container>();
    shell->tarne->add(menu);
    const auto plot = entry(*menu, "剧情", 0);
    const auto functions = entry(*menu, "临时入口", 30);
    // At 400 this entry is far wider than the others. Here only the field is hidden and its holder
    // stays visible, unlike the entry above, whose holder goes.
    const auto wide = entry(*menu, "断线", 60, 400);
    const auto latency = entry(*menu, "查看网络延时", 90);
    latency->applyFormat({.color = 0xFFE3A0});
    const auto tools = entry(*menu, "发包工具", 120);
    shell->translator->start();
    stage->pass(900);

    EXPECT_EQ(functions->text(), "Menu");
    EXPECT_EQ(latency->text(), "Ver latência");
    EXPECT_EQ(latency->formatAt(0).color, 0xFFE3A0U);
    EXPECT_EQ(tools->text(), "Recarga");
    EXPECT_EQ(functions->parent()->y(), 30);
    EXPECT_EQ(latency->parent()->y(), 66);
    EXPECT_EQ(tools->parent()->y(), 102);
    EXPECT_FALSE(plot->parent()->visible());
    EXPECT_TRUE(wide->parent()->visible());
    EXPECT_FALSE(wide->visible());

    int heard = 0;
    // The launcher answers these entries itself, so their clicks must not get through to the menu.
    menu->on(ev::click, [&] { ++heard; });
    press("Menu");
    EXPECT_TRUE(shows("PING DO SERVIDOR"));
    press("FECHAR");
    press("Recarga");
    EXPECT_TRUE(shows("RECARGA SEGURA"));
    EXPECT_EQ(heard, 0);
}

TEST_F(Game, TranslatesTextsButNotPeople)
{
    auto chat = create<Container>();
    shell->tarne->add(chat);
    // Without the entries of the test menu, words such as "Menu" are ordinary text: they stay
    // visible, and a press on them opens nothing.
    const auto name = entry(*chat, "Ponte", 0);
    const auto word = entry(*chat, "Menu", 30);
    // Only the known words inside a sentence are replaced, and the characters around them stay.
    const auto shop = entry(*chat, "去临时商城吧", 60);
    const auto typed = entry(*chat, "设置", 90);
    // An input field holds what the player writes and must not be changed.
    typed->setInput(true);
    const auto link = entry(*chat, "", 120);
    // The text inside the link is translated, but the link's event has to survive in the markup.
    link->setHtmlText("<a href='event:1'>剧情</a>!");
    const auto topUp = entry(*chat, "充值", 150);
    shell->translator->start();
    stage->pass(900);

    EXPECT_TRUE(name->parent()->visible());
    EXPECT_EQ(shop->text(), "去Loja temp.吧");
    EXPECT_EQ(typed->text(), "设置");
    EXPECT_EQ(link->text(), "Historia!");
    EXPECT_NE(link->htmlText().find("event:1"), std::string::npos);
    press("Menu");
    EXPECT_FALSE(shows("PING DO SERVIDOR"));
    press("Recarga");
    EXPECT_TRUE(shows("RECARGA SEGURA"));
    // Outside the test menu an entry to top up works as a button but keeps its place.
    EXPECT_EQ(topUp->parent()->y(), 150);
    EXPECT_TRUE(word->parent()->visible());
}

TEST_F(Game, KeepsTheLooksOfTranslatedTexts)
{
    auto tip = create<Container>();
    shell->tarne->add(tip);
    const auto marked = entry(*tip, "", 0);
    StyleSheet style;
    style.set("p", {.color = 0xFFFFFF});
    marked->setStyleSheet(style);
    // The escaped signs must come back as plain "<9>" and not be taken for a tag when the text is
    // replaced, and each part keeps its own colour.
    marked->setHtmlText("<p>可在商城购买 <font color='#00FF00'>&lt;9&gt;</font></p>");
    const auto plain = entry(*tip, "Ferramentas do ferreiro", 30);
    plain->applyFormat({.size = 14, .color = 0xFFFF00});
    shell->translator->start();
    stage->pass(900);

    EXPECT_EQ(marked->text(), "可在Loja购买 <9>");
    EXPECT_EQ(marked->formatAt(0).color, 0xFFFFFFU);
    EXPECT_EQ(marked->formatAt(marked->length() - 1).color, 0x00FF00U);
    EXPECT_EQ(plain->text(), "Recarga do ferreiro");
    // The new text is shorter than the old one, and the format must still cover all of it.
    EXPECT_EQ(plain->formatAt(0, plain->length()).color, 0xFFFF00U);
    EXPECT_EQ(plain->formatAt(0, plain->length()).size, 14);
}

TEST_F(Game, OpensTheOffersFromItsOwnEntries)
{
    for (const char* text : {"充值", "Recarga", "Ferramentas"}) {
        SCOPED_TRACE(text);
        const auto topUp = entry(*shell->tarne, text, 0);
        shell->translator->start();
        stage->pass(900);
        press("Recarga");
        EXPECT_TRUE(shows("RECARGA SEGURA"));
        press("FECHAR");
        // Removed so that the next round's press finds its own entry and not this one.
        topUp->parent()->removeFromParent();
    }
}

TEST_F(Game, ShowsAHiddenEntryToTopUpOnce)
{
    const auto topUp = entry(*shell->tarne, "充值", 0);
    topUp->parent()->setVisible(false);
    shell->translator->start();
    // Shown by start() itself, before any time has passed. When the game hides the entry
    // afterwards, the translator must respect that.
    EXPECT_TRUE(topUp->parent()->visible());
    topUp->parent()->setVisible(false);
    stage->pass(900);
    EXPECT_FALSE(topUp->parent()->visible());
}

TEST_F(Game, LeavesAPanelToTopUpAlone)
{
    const auto title = entry(*shell->tarne, "充值", 0);
    auto* const panel = title->parent();
    // A drawn background of 320 × 65 sets this holder apart from a bare menu entry. It must stay
    // hidden, and its clicks must reach its own listener.
    panel->graphics().fill(0);
    panel->graphics().rect(0, 0, 320, 65);
    panel->setVisible(false);
    int heard = 0;
    panel->on(ev::click, [&] { ++heard; });
    shell->translator->start();
    stage->pass(900);
    EXPECT_FALSE(panel->visible());

    panel->setVisible(true);
    stage->click(160, 50);
    EXPECT_EQ(heard, 1);

    // At half scale the panel is only 32.5 high, nearer to the 20 of an entry. It must not be
    // taken for a button then, nor afterwards at full size.
    for (const double scale : {0.5, 1.0}) { // as while it opens
        panel->setScaleY(scale);
        stage->pass(500);
    }
    stage->click(160, 50);
    EXPECT_EQ(heard, 2);
    EXPECT_FALSE(shows("RECARGA SEGURA"));
}

TEST_F(Game, MakesNoButtonOfAPlayersWords)
{
    const auto figure = create<BaseSceneObj>(nullptr);
    const auto line = create<RichTextField>();
    // Texts in a scene object or a chat line may be a player's words, so they are neither
    // translated nor hidden nor made into buttons.
    for (const Ref<Container>& place : {Ref<Container>(figure), Ref<Container>(line)}) {
        shell->tarne->add(place);
        const auto topUp = entry(*place, "充值", 0);
        const auto menu = entry(*place, "临时入口", 30);
        const auto hidden = entry(*place, "剧情", 60);
        shell->translator->start();
        stage->pass(900);
        EXPECT_EQ(topUp->text(), "充值");
        EXPECT_EQ(menu->text(), "临时入口");
        EXPECT_TRUE(hidden->parent()->visible());
        press("充值");
        EXPECT_FALSE(shows("RECARGA SEGURA"));
        place->removeFromParent();
    }
}

// --- Ping ---

TEST(Ping, TellsHowFarTheServerIs)
{
    TestStage stage;
    FakePeer peer;
    const auto label = create<TextField>();
    auto ping = create<Ping>(label);
    // An empty host is answered at once, with no attempt to connect.
    ping->measureMobilePing("", 8010);
    EXPECT_EQ(label->text(), "INDISPONIVEL");

    ping->measureMobilePing("game.test", 8010);
    EXPECT_EQ(label->text(), "MEDINDO...");
    stage.pass(40);
    EXPECT_TRUE(label->text().ends_with(" ms")) << label->text();
    EXPECT_EQ(label->textColor(), 0x00FF00U);

    // A refused connection has to end in a message of its own, not in a time or a lasting
    // "MEDINDO...".
    peer.refuses = true;
    ping->measureMobilePing("game.test", 8010);
    stage.pass(40);
    EXPECT_EQ(label->text(), "SEM RESPOSTA");

    ping->measureMobilePing("game.test", 8010);
    // Dropping the last reference in the middle of a measurement must cancel it: after six seconds
    // nothing has written to the label, which still shows the text from the start.
    ping = nullptr;
    stage.pass(6000);
    EXPECT_EQ(label->text(), "MEDINDO...");
}

} // namespace launcher
