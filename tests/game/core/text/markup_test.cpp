/*
 * Checks chat markup from the parser to the screen. Parsing turns tokens in braces into plain
 * text, a list of links and a list of coloured spans, both addressed by position in that text. The
 * view then lays the text out, inserts line breaks, places pictures and hands clicks on links to
 * the handler registered for their type. The Markup fixture supplies tables and a compact notation
 * for parse results, and RichText adds a stage, a view and recording handlers.
 */
#include "game/core/module/openData.h"
#include "game/core/service/FaceManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/RichTextField.h"
#include "game/core/text/markupText.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/view/AssetSource.h"
#include "game/world/effect/BaseEffect.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/numbers.h"
#include "runtime/host/TestStage.h"
#include "runtime/text/TextField.h"
#include "support/LoggedInGame.h"
#include "support/playerRecords.h"

#include <random>

using testing::ElementsAre;

namespace {

struct Markup : LoggedInGame {
    Markup()
    {
        // Only id, name and quality matter to these tests; the other columns just have to be
        // present in the right order.
        const auto item = [](int id, const char* name, int quality) {
            return Fields(id, name, 0, 0, "", 0, 0, quality, 0, 0, 0, 0, 0, 0, 0, 0, i8(0), i8(0), i8(0), i8(0), i8(0),
                          "", "", "", "", 0, "");
        };
        table("ItemTemplateList.txt", {item(100, "Sword", 3), item(101, "青锋剑", 2)});
        // A language text reads as the last part of its key, with its argument: "lan3", "lan0(12)".
        LanguageManager::onMissing([](std::string_view key, const Texts& arguments) {
            return std::string(key.substr(key.rfind('.') + 1)) + (arguments.empty() ? "" : '(' + arguments[0] + ')');
        });
        // The player's own name is treated differently in {N...}: it gives a coloured span and no
        // link.
        selfPlayer().nick = "Lin";
    }

    static RichTextInfo parsed(std::string_view markup, int channel = -1)
    {
        RichTextInfo info;
        info.parse(markup, channel);
        return info;
    }
    // Writes the parsed text, followed by each link with its type, position and parameters, and each span with its
    // position, length and colour.
    static std::string described(std::string_view markup, int channel = -1)
    {
        // The notation is text|type@position parameters =param|index,length#colour. For example,
        // "{b5}" gives "  |128@1 - - 5": the link starts after one blank and its first two
        // parameters are NaN. Dashes at the end are cut off.
        const RichTextInfo info = parsed(markup, channel);
        std::string text = info.message;
        for (const auto& link : info.deployList) {
            text += "|" + std::to_string(link->type) + "@" + numberText(link->param4);
            for (const double value : {link->param1, link->param2, link->param3, link->param5})
                text += std::isnan(value) ? " -" : " " + numberText(value);
            while (text.ends_with(" -")) text.resize(text.size() - 2);
            // Params that are objects are left out of the notation; GivesLinksTheirData looks into
            // those.
            if (link->param.kind() == Value::Kind::text || link->param.isWhole()) text += " =" + link->param.text();
        }
        // Each span must have a colour, as it is dereferenced without a check.
        for (const auto& span : info.formatList)
            text += "|" + std::to_string(span.index) + "," + std::to_string(span.length) + "#"
                    + hexText(*span.textFormat.color);
        return text;
    }
};

// Takes the place of the real action for one link type and keeps the link it was given.
struct Recorder : IDeployHandler {
    Recorder(int type, DeployList& log) : type(type), log(log) {}
    int getType() const override { return type; }
    void handler(DeployItemInfo& info) override { log.emplace_back(&info); }

    int type;
    DeployList& log;
};

struct RichText : Markup {
    RichText()
    {
        // The range covers the link types that these tests expect, the highest being 132.
        for (int type = 0; type < 140; ++type) DeployEventManager::addDeploy(create<Recorder>(type, handled));
        stage->add(view);
        // Counts clicks that get through to the stage, which shows whether a link let its click
        // pass.
        stage->on(ev::click, [this] { ++clicksAround; });
    }

    void loadFaces()
    {
        const auto frames = create<PackageData>("faces");
        for (int i = 0; i < 240; ++i)
            frames->datas.push_back(create<PacckageFileData>(Bitmap::make(24, 24, {.fill = 0xFFFFD040}), 0, 0));
        // The setup must come first, because it makes the package request that the next line
        // completes.
        FaceManager::setup();
        loaders->packages.back().done(frames);
    }
    void show(std::string_view markup)
    {
        // Without clearing, links of earlier texts would stay and shift the indexes used by area()
        // and click().
        view->clear();
        view->appendMessage(parsed(markup));
    }
    Rect area(size_t link) const { return view->links().at(link)->bounds(view.get()); }
    void click(size_t link) { stage.click(area(link).x + 3, area(link).y + 3); }
    TextField& field() const { return view->textField(); }

    TestStage stage;
    // Wide characters take 12 pixels and the margin 2 on either side: 10 * 12 + 4 = 124.
    Ref<RichTextField> view = create<RichTextField>(124); // room for ten wide characters
    DeployList handled;
    int clicksAround = 0;
};

} // namespace

// --- The parser ---

TEST_F(Markup, KnowsItsLetters)
{
    // In "{I7-8-100-05-1}" the parameters 7, 8 and 100 come first, 100 selects Sword, "05" is
    // shown as written and 1 becomes param5. Numbers are read leniently, so "65280px" counts as
    // 65280. Names in {N...} may contain hyphens, so "{NAna-Bela-78-40}" is split from its end.
    // Matching the player's own name depends on case: "Lin" gives a span, "lin" a link. A length
    // of -1 reaches to the end of the text.
    const std::pair<const char*, const char*> cases[] = {
        {"{A012-1}", " lan0(012) |113@1 12 1"},
        {"{a0-7404}", " LinkText |129@1 7404"},
        {"{a0-7404-Go}", " Go |129@1 7404"},
        {"{B9007199254740991-8-5}", "  |127@1 9007199254740991 8 5"},
        {"{b5}", "  |128@1 - - 5"},
        {"{C16711680-Warning} now", "Warning now|0,7#ff0000"},
        {"{C0xFF-a-b}", "a|0,1#ff"},
        {"{cBridge-x}", "Bridge |117@0 7416"},
        {"abc{D65280px}", "abc|0,-1#ff00"},
        {"{d}", "lan13 |117@0 1033"},
        {"{e0-Cup}", "Cup |117@0 182"},
        {"{F1}{F1}", "      |100@0 1|100@3 1"},
        {"{G2-Fight}", "Fight |117@0 187 =2"},
        {"{g}", "lan1 |122@0"},
        {"{h825001-3}", "|118@0 825001 3"},
        {"{I7-8-100-05-1}", " lan3Sword +05 |101@1 7 8 100 1"},
        {"{I0-0-100-0}", " Sword |101@1 0 0 100 0"},
        {"{Ix--999-5-1}", "  |101@1 - 0 999 1"},
        {"x{i100}y", "x Sword y|108@2 - - 100"},
        {"{J255-page-Here}", "Here|124@0 255 =page"},
        {"{j}", "lan4|124@0 65024 =charge"},
        {"{K}", "iWannaForge |117@0 1042"},
        {"{k}", "lan11 |117@0 1011"},
        {"{L255-abc}", "<font color='#ff'>abc</font>|0,3#ff"},
        {"{M4-1700-2}", " lan0(4) |112@1 4 1700 2"},
        {"{m}", "lan5 |121@0"},
        {"{NLin-77}", "Lin|0,3#a1fe"},
        {"{NAna-Bela-78-40}", "Ana-Bela|102@0 78 0"},
        {"{N[12]Ana-}", "[12]Ana-|102@0 - 0"},
        {"{Nlin-78}", "lin|102@0 78 0"},
        {"{n}", "lan14 |117@0 188"},
        {"{p3}", "  |132@1 3"},
        {"{RLo-tus-9}", "lan6Lo-tuslan7 |115@0 9"},
        {"{S2-Shop}", "Shop |117@0 91 =2"},
        {"{s}", "lan9 |117@0 103 =0"},
        {"{T2nd}", "zhenShi|0,7#35c3f7"},
        {"{T9}", "|0,0#ffffff"},
        {"{U1}", "u1 |117@0 106 =4"},
        {"{u5-2-3}", "  |130@1 5 2 3"},
        {"{v}", "lan10 |117@0 900 =3"},
        {"{x0-3-1700}", "lan12 |126@0 3 1700"},
        {"{Z}", "lan10 |117@0 92"},
    };
    for (const auto& [markup, result] : cases) EXPECT_EQ(described(markup), result) << markup;
    EXPECT_EQ(parsed("{V2}").message, "白银VIP");
}

TEST_F(Markup, GivesLinksTheirData)
{
    const auto link = [](const char* markup) { return parsed(markup).deployList.at(0); };
    EXPECT_EQ(link("{E07-x}")->param["script"].text(), "7");
    // Without a second part the token gets index 3, and with one it carries a script instead.
    EXPECT_EQ(link("{E7}")->param["index"].toInt(), 3);
    EXPECT_EQ(link("{X2}")->param["index"].toInt(), 2);
    EXPECT_EQ(link("{f5}")->descript, "saintBeast5");
    EXPECT_EQ(link("{f5}")->param["panelId"].toInt(), 5);
    EXPECT_EQ(link("{H}")->param["panelType"].toInt(), 1);

    // The four numbers are taken from the end, which leaves "Mei-Lin" whole.
    const auto player = link("{NMei-Lin-78-42-1-3}");
    EXPECT_EQ(std::tuple(player->descript, player->fromLv, player->fromSex, player->fromCareer),
              std::tuple("Mei-Lin", 42, true, 3));

    // The scene id stays text, while the coordinates become numbers: "120px" is 120 and "0x10" is
    // 16. The stopping distance isn't part of the token.
    const Value walk = link("{t711001-120px-0x10-There}")->param;
    EXPECT_TRUE(walk["sceneId"].same("711001"));
    EXPECT_EQ(walk["target"].point(), (Point{120, 16}));
    EXPECT_EQ(walk["stopAtDistance"].toInt(), 150);
}

TEST_F(Markup, ReadsEachTokenInTheTextThatEarlierTokensHaveChanged)
{
    // Unknown or incomplete tokens stay as they are, and a token ends at the first closing brace,
    // so "{C255-x{y}z}" colours "x{y". Positions count UTF-16 units: in the third row the emoji
    // takes two, which puts the item name at 4 and the last character at 8.
    const std::pair<const char*, const char*> cases[] = {
        {"{Q1}{U2}{lNews$$page}{1}{}{ {F1", "{Q1}{U2}{lNews$$page}{1}{}{ {F1"},
        {"{C255-x{y}z}", "x{yz}|0,3#ff"},
        {"世😀{i101}{C1-界}", "世😀 青锋剑 界|108@4 - - 101|8,1#1"},
        // While the text contains a web address, a token has only three parameters, with another separator. Once the
        // address has been replaced, the usual rules apply.
        {"{C255-a}{J1#@#http://a-b/#@#Go}{C255-a}", "{C255-a}Goa|124@8 1 =http://a-b/|10,1#ff"},
        {"http://{F1}", "http://{F1}"},
        {"{Q{F1}{F1}", "{Q{F1}   |100@6 1"},
    };
    for (const auto& [markup, result] : cases) EXPECT_EQ(described(markup), result) << markup;
    // The same kind of token stayed unread in the first row, where the channel was -1. Its
    // separator is "$$", so the hyphen in "a-b" survives.
    for (const int channel : {10, 12}) EXPECT_EQ(described("{lNews$$a-b}", channel), "News|9@0 =a-b");

    RichTextInfo reused = parsed("{F1}{C1-a}");
    // Parsing must empty both lists first, or positions from the old text would be applied to the
    // new one.
    reused.parse("plain");
    EXPECT_TRUE(reused.deployList.empty() && reused.formatList.empty());
}

TEST_F(Markup, IsReadInFloatingSystemMessages)
{
    receive(16002, false, i8(3), 0, i8(0), 0, "Won{i100}!");
    EXPECT_THAT(noticed(), ElementsAre("Won Sword !"));
}

// --- The view ---

TEST_F(RichText, ColoursItsLinksAndCoversThem)
{
    show("{D255}中{i101}{NMei}{u1-1}{J16711680-a-Go}");
    // The name starts after the margin, one wide character and a blank: 2 + 12 + 6 = 20. Its three
    // characters are 36 wide.
    EXPECT_EQ(area(0), (Rect{20, 2, 36, 18}));
    EXPECT_EQ(view->links().size(), 3U); // the unknown bead has no text, and so no link
    EXPECT_EQ(field().formatAt(0).color, 0xFFU);
    EXPECT_EQ(field().formatAt(2).color, 0x00E900U);
    EXPECT_EQ(field().formatAt(2).underline, true);
    // Position 5 is the blank after the item name. It keeps the colour of the whole text, since a
    // link colours only its name.
    EXPECT_EQ(field().formatAt(5).color, 0xFFU);
    EXPECT_EQ(field().formatAt(6).color, 0x00A1FEU);
    EXPECT_EQ(field().formatAt(field().length() - 1).color, 0xFF0000U);
    EXPECT_EQ(field().height(), field().textHeight() + 10);

    show("{I1-2-101-0-1}");
    // Through {i101} the same item was 0x00E900, so the item alone doesn't decide the colour.
    EXPECT_EQ(field().formatAt(1).color, 0xFFAE00U);
    EXPECT_EQ(view->count(), 2);
}

TEST_F(RichText, NamesAndColoursWhatTheTablesKnow)
{
    // With no rows for them the beads, partners and weapons of KnowsItsLetters had empty names.
    // These rows give each token a name, and so a link in the view.
    table("SoulTemplateList.txt", {{7, "Tiger", "", 3, 0, "", 2, "", "", "", 0, 0, 0, 0, ""}});
    table("MountBeadTemplateList.txt", {{5, "Pearl", "", ""}});
    table("MountBeadStageTemplateList.txt", {{5, 2, 1, "", 0, 0}, {5, 3, 2, "", 0, 0}});
    table("StweaponTemplateList.txt",
          {{6, "Frost", 0, 0, "", counting(0, 8), i8(0), i8(0), i8(0), i8(0), i8(0), "", "", 0}});
    table("PartnerTemplateList.txt", {{1, "Mei", 3, false, counting(0, 27), "", counting(1, 7)}});
    for (const auto& [markup, description, colour] : {std::tuple{"{h7-3}", "Tiger|118@0 7 3", 0xFFAE00U},
                                                      {"{p1}", " Mei |132@1 1", 0xFFCC00U},
                                                      {"{u5-2-3}", " Pearl |130@1 5 2 3", 0x02A9FFU},
                                                      {"{B9-8-6}", " Frost |127@1 9 8 6", 0x00E900U},
                                                      {"{b6}", " Frost |128@1 - - 6", 0x00E900U}}) {
        EXPECT_EQ(described(markup), description);
        show(markup);
        EXPECT_EQ(view->links().size(), 1U) << markup;
        // Position 2 lies inside the name whether or not a blank precedes it.
        EXPECT_EQ(field().formatAt(2).color, colour) << markup;
    }
}

TEST_F(RichText, KeepsALinkOnOneLineWhereItCan)
{
    // Eight wide characters and a blank take 102 of the 120 pixels, so a name of 36 doesn't fit
    // and a line break goes in before it. The span after it must move along by one.
    show("一二三四五六七八{i101}{C255-尾}");
    EXPECT_EQ(view->text(), "一二三四五六七八 \n青锋剑 尾");
    EXPECT_EQ(area(0), (Rect{2, 23, 36, 18}));
    EXPECT_EQ(view->links()[0]->line, 1);
    EXPECT_EQ(field().formatAt(field().length() - 1).color, 0xFFU);

    RichTextInfo twice = parsed("一二三四五六七八{i101}一二三四{i101}尾巴");
    // The span covers positions 0 to 22 of the parsed text. Two line breaks are inserted before
    // its end, so the last bold character is at 24 and the one after it, at 25, stays plain.
    twice.formatList.push_back({0, 23, {.bold = true}});
    view->clear();
    view->appendMessage(twice);
    EXPECT_EQ(view->text(), "一二三四五六七八 \n青锋剑 一二三四 \n青锋剑 尾巴");
    EXPECT_EQ(field().formatAt(24).bold, true);
    EXPECT_EQ(field().formatAt(25).bold, false);

    // This link takes more than two lines. The line in the middle isn't covered, so it takes no clicks.
    show("一{N一二三四五六七八九十一二三四五六七八九十一二}");
    // The link has 22 wide characters and begins on the second line, leaving the first to the
    // single character before it. It fills lines of ten, ten and two, and lines are 21 pixels
    // apart. So y = 50 is its uncovered middle line, and on the last line x = 40 lies beyond its
    // two characters.
    const std::pair<Point, bool> places[] = {
        {{5, 8}, false}, {{100, 30}, true}, {{5, 50}, false}, {{20, 70}, true}, {{40, 70}, false}};
    for (const auto& [place, covered] : places) EXPECT_EQ(view->links()[0]->ownAreaHolds(place), covered) << place.y;
}

TEST_F(RichText, MakesRoomForFaces)
{
    show("{F1}");
    EXPECT_EQ(view->count(), 1); // the art of the faces hasn't loaded yet

    loadFaces();
    // A face takes three blanks, 18 pixels. After nine wide characters only 12 remain, so the face
    // moves to the next line.
    show("一二三四五六七八九{F1}{F37}{NMei}");
    EXPECT_EQ(view->text(), "一二三四五六七八九\n      Mei");
    const Ref<BaseEffect> face(cast<BaseEffect>(view->child(1)));
    ASSERT_TRUE(face);
    EXPECT_EQ((Point{face->sceneX(), face->sceneY()}), (Point{0, 20}));
    // The children are the text field, one face and the link, so {F37} gets its blanks but no
    // picture.
    EXPECT_EQ(view->count(), 3);
    EXPECT_EQ(area(0).y, field().charBox(16).y + 10);

    // The link and the face are held here so that they can be examined after the view has let go
    // of them.
    const auto link = view->links()[0];
    view->dispose();
    EXPECT_FALSE(ticks->inTick(face.get()) || link->deployInfo || view->parent());
}

TEST_F(RichText, ShowsTheTransferIcon)
{
    loaders->art["qorv.common.TaskTransferAsset"] = Bitmap::make(16, 14);
    AssetSource::setup();
    RichTextInfo info = parsed("中{F1}");
    // The face token serves only to provide a link with blanks for a picture. The icon then stands
    // at 2 + 12 = 14, after the margin and one wide character.
    info.deployList[0]->type = DeployEventType::TASK_TRANSFER;
    view->appendMessage(info);
    EXPECT_EQ(view->child(1)->position(), (Point{14, 2}));
    EXPECT_EQ(area(0), (Rect{14, 12, 16, 18}));
    click(0);
    EXPECT_EQ(handled, info.deployList);
}

TEST_F(RichText, HandsClicksOn)
{
    view->move(110, 50);
    show("{i100}");
    stage.click(123.4, 56.6);
    ASSERT_EQ(handled.size(), 1U);
    // The click replaces the link's text position with its place on the stage, rounded and packed
    // as x * 100000 + y: 123 and 57 give 12300057. The view was moved so that stage and view
    // coordinates differ.
    EXPECT_EQ(handled[0]->param4, 12300057);
    EXPECT_EQ(ClickPoint::decode(12300057), (Point{123, 57}));
    EXPECT_EQ(clicksAround, 0);

    view->move(0, 0);
    show("{S1-Shop}{n}");
    MapTemplateList::list().add(5, {.type = MapTemplateInfo::MAP_WORLD_BOSS_TYPE});
    game().setCurrentMapId(5);
    click(0);
    click(1);
    // The total includes the item link from above. So on the world boss map one of these two
    // clicks was handed on, and the other only produced the notice.
    EXPECT_EQ(handled.size(), 2U);
    EXPECT_THAT(noticed(), ElementsAre("lan0"));
    game().setCurrentMapId(6);
    click(1);
    EXPECT_EQ(handled.back()->param1, 188);
    // Clicks on these links do get through to the stage, all three of them, unlike the click on
    // the item.
    EXPECT_EQ(clicksAround, 3);
}

TEST_F(RichText, SkipsWhatLiesOutsideItsText)
{
    RichTextInfo info = parsed("{i100}{i100}{i100}{C255-a}");
    // This position is far too large for an integer, and the name of the second link runs past the
    // end of the text. Both links must be dropped, which leaves the third.
    info.deployList[0]->param4 = 1e300;
    info.deployList[1]->descript.resize(500, 'x');
    // One span starts before the text, and for the other 1 + INT_MAX would overflow an int. They
    // stand first so that the test also shows that the valid span after them is still applied.
    info.formatList.insert(info.formatList.begin(), {{-5, 2, {.size = 40}}, {1, INT_MAX, {.size = 40}}});
    view->appendMessage(info);
    EXPECT_EQ(view->links().size(), 1U);
    EXPECT_EQ(field().formatAt(1).size, 12);
    EXPECT_EQ(field().formatAt(field().length() - 1).color, 0xFFU);
}

// Other players write these texts.
TEST_F(RichText, TakesAnyText)
{
    // The hyphen is listed three times to be drawn more often, as it separates parameters. Some
    // pieces are broken UTF-8 or control characters, and the last needs its explicit length
    // because a C string would end at the zero.
    constexpr std::string_view pieces[] = {"-",
                                           "-",
                                           "-",
                                           "#@#",
                                           "$$",
                                           "100",
                                           "101",
                                           "1",
                                           "0x",
                                           "1e999",
                                           "99999999999999999999",
                                           "{",
                                           "}",
                                           " ",
                                           "世界",
                                           "😀",
                                           "e\u0301",
                                           "http://",
                                           "\n",
                                           "\r\n",
                                           "\xFF",
                                           "\xF0\x9F",
                                           "Lin",
                                           "<b>",
                                           "\t",
                                           "\u202E",
                                           "{F1}",
                                           "{i101}",
                                           "\xEF\xBB\xBF",
                                           "{1}",
                                           "一二三四五六七",
                                           {"\0", 1}};
    std::mt19937 chance(5); // NOLINT: gives the same texts in each run
    const auto some = [&](size_t most) {
        std::string text;
        // Gives up to most - 1 pieces, possibly none.
        for (size_t count = chance() % most; count > 0; --count) text += pieces[chance() % std::size(pieces)];
        return text;
    };
    loadFaces();
    size_t links = 0;
    for (int run = 0; run < 3000; ++run) {
        std::string markup;
        // Builds up to six tokens. The 58 codes from 'A' to 'z' include the six signs between the
        // upper and lower case letters, so some tokens start with no letter at all.
        for (size_t count = chance() % 7; count > 0; --count)
            markup += some(3) + '{' + static_cast<char>('A' + chance() % 58) + some(7) + '}';

        // Channels 0 to 12 are used in turn, including 10 and 12, where {l...} is read.
        const RichTextInfo info = parsed(markup, run % 13);
        const auto length = static_cast<double>(utf16Length(info.message));
        view->clear();
        view->appendMessage(info);
        // Line breaks are left out of the comparison because the view adds its own, and broken
        // UTF-8 is replaced before the text is shown.
        ASSERT_EQ(replaceAll(view->text(), "\n", ""), replaceAll(cleanUtf8(info.message), "\n", "")) << markup;
        ASSERT_GE(field().length() + 1, length) << markup;
        // A link must never refer to a line that the laid out text doesn't have.
        for (const auto& link : view->links()) ASSERT_LT(link->line, field().lineCount()) << markup;
        links += view->links().size();
        if (!view->links().empty()) click(0);
        if (run % 20 == 0) stage.frame();
    }
    // Guards against random texts that hardly ever form a link, which would let the loop pass
    // without testing much.
    EXPECT_GT(links, 2000U);
}
