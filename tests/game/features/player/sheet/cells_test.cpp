// The cells of the role sheet, and dropping items on them.
#include "SheetGame.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/player/sheet/RoleCell.h"
#include "game/features/player/sheet/RoleCellEmpty.h"
#include "game/widgets/cell/DragManager.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "game/world/effect/NavigationEffect.h"

namespace {

// --- Cells ---

struct Cell : Sheet {
    // Points on the stage over the corners of a cell that stands at 100, 100 and is 45 wide: 139.5
    // lies 39.5 inside it. The buttons are found by these places alone.
    static constexpr Point bottomRight{139.5, 138.5};
    static constexpr Point bottomLeft{103.5, 138.5};
    static constexpr Point topRight{139.5, 106};

    std::vector<ui::MBitmapButton*> buttons() const { return all<ui::MBitmapButton>(*cell); }
    // Needs at least one button, as at() throws otherwise.
    bool glows() const { return NavigationEffect::hasEffect(buttons().at(0)); }
    // Clicks the place and returns which module opens, with which work.
    std::string workOpenedAt(Point point)
    {
        // Earlier openings are dropped, so the click has to open exactly one module; none or
        // several give an empty text. Otherwise the result reads like "7/1 5103 301 302x2 303x3":
        // module and panel, the old piece, the reel, then each material with its count.
        modules->opened.clear();
        stage.click(point.x, point.y);
        if (modules->opened.size() != 1) return "";
        const auto& [module, data] = modules->opened[0];
        const Value work = data["data"];
        std::string text = std::to_string(module) + '/' + data["id"].text() + ' ' + work["oldEquipId"].text() + ' '
                           + work["reelTemplateId"].text();
        for (const auto& [id, count] : *work["meterials"].record()) text += ' ' + id + 'x' + count.text();
        return text;
    }

    // Made after the base class has set up the layers that shown() needs. Both click handlers are
    // empty, so a click on the cell itself calls neither.
    Ref<RoleCell> cell =
        shown(create<RoleCell>(RoleCell::ClickHandler(), RoleCell::ClickHandler(), Rect{0, 0, 45, 45}));
};

TEST_F(Cell, ShowsLevelsAndTheHighestStrengthening)
{
    // The last column lets a piece that is god-cast once be strengthened 2 times more. The limit
    // of 10 becomes 12, so +10 is highlighted without god-casting, +11 with one isn't, and +12 is.
    table("EquipGodcastList.txt", {{1, reel, ore, 1, wood, 1, 0, 2}});
    // The wing and the ring also show their level 3 from the equipment table, after the
    // strengthening if there is one. Materials, an unknown template and an empty cell show
    // nothing.
    const std::tuple<Ref<ItemInfo>, Texts, size_t> cases[]{{piece(weapon, 10), {"+10"}, 1},
                                                           {piece(weapon, 11, 1), {"+11"}, 0},
                                                           {piece(weapon, 12, 1), {"+12"}, 1},
                                                           {piece(wing), {"3"}, 0},
                                                           {piece(ring, 10), {"+10", "3"}, 1},
                                                           {piece(ore), {}, 0},
                                                           {piece(404), {}, 0},
                                                           {nullptr, {}, 0}};
    for (const auto& [item, labels, highlights] : cases) {
        cell->setItemInfo(item);
        EXPECT_EQ(ShownGame::textsIn(*cell), labels);
        EXPECT_EQ(all<BaseSceneLoadEffect>(*cell).size(), highlights);
        EXPECT_THAT(buttons(), IsEmpty()) << "somebody else's piece";
    }
}

TEST_F(Cell, CombiningNeedsItsSystemAndTheWearersLevel)
{
    // The weapon and the mark both become the better piece, from a reel, 2 ore and 3 wood.
    table("EquipCombineList.txt", {{weapon, better, reel, ore, 2, wood, 3}, {mark, better, reel, ore, 2, wood, 3}});
    // The text of each button's tip starts with "tarn", which tells it from the tip of the cell
    // below it.
    const auto offered = [&](const Ref<ItemInfo>& item) {
        cell->setItemInfo(item);
        return tipAt(bottomRight).starts_with("tarn");
    };
    const auto blade = own(weapon, 61, 2);
    const auto seal = own(mark, 61, 8);
    // The result needs level 60, so the wearer has to be this partner; the player himself has 44.
    showPartner(60);
    EXPECT_FALSE(offered(blade));
    SystemOpenTemplateList::addOpenSystem(172);
    EXPECT_TRUE(offered(blade));
    EXPECT_EQ(tipAt(bottomRight), "tarnn.equip.mixBtnTip");
    EXPECT_EQ(workOpenedAt(bottomRight), "7/1 5103 301 302x2 303x3");

    // The mark has a system of its own, 1037, so opening 172 isn't enough for it.
    EXPECT_FALSE(offered(seal));
    SystemOpenTemplateList::addOpenSystem(1037);
    cell->place = 8;
    EXPECT_TRUE(offered(seal));
    EXPECT_EQ(tipAt(bottomRight), "tarne.equip.honorCombine");

    // With -1 the wearer is the player, whose level 44 is too low; 404 is nobody's id. Both hide
    // the button, although the system is open.
    for (const int64_t tooLowOrUnknown : {-1, 404}) {
        game().ownerId = tooLowOrUnknown;
        EXPECT_FALSE(offered(blade));
    }
}

TEST_F(Cell, AButtonFollowsTheLevelAndGlowsWithTheMaterials)
{
    table("EquipGodcastList.txt", {{1, reel, ore, 2, wood, 3, 0, 0}});
    cell->setItemInfo(own(weapon, 61, 2));
    EXPECT_THAT(buttons(), IsEmpty());
    selfPlayer().setLevel(45);
    // Setting the level doesn't touch the cell by itself; it looks again at its button when this
    // event comes.
    bus::common().emit("upgrade");
    ASSERT_EQ(buttons().size(), 1U);

    own(reel, 1, 0);
    own(ore, 1, 1, 2);
    // The step takes 3 wood, so with 2 the button is there but doesn't glow. The next call raises
    // the count of the same item to 3, and the cell notices without being given its piece again.
    own(wood, 1, 2, 2);
    EXPECT_FALSE(glows());
    own(wood, 1, 2, 3);
    EXPECT_TRUE(glows());

    int clicksOnTheCell = 0;
    cell->on(ev::click, [&] { ++clicksOnTheCell; });
    EXPECT_EQ(workOpenedAt(bottomLeft), "7/2 5103 301 302x2 303x3");
    // The button keeps the click to itself, otherwise it would also count as a click on the cell.
    EXPECT_EQ(clicksOnTheCell, 0);

    // A weak reference, so the test doesn't keep the button alive itself.
    const Weak<ui::MBitmapButton> button(buttons()[0]);
    cell->dispose();
    // A second dispose must do no harm, and the change of the bag after it must not bring the
    // button back.
    cell->dispose();
    own(wood, 1, 2, 4);
    // The pointer still rests on the button from the click. It moves off and a frame passes before
    // the test asks whether something holds the button.
    stage.move(0, 0);
    tick();
    EXPECT_FALSE(button.lock()) << "its glow holds it";
    EXPECT_EQ(cell->count(), 0);
}

TEST_F(Cell, EveryOtherStepHasItsCorner)
{
    // The row is found by the strengthening level of the piece, 4 here, and its last column is the
    // highest soul level, 2.
    table("EquipStrengthenList.txt", {{4, 0, 0, 0, 2}});
    // The mark's two steps take different amounts of ore: the dip uses the 5, as the click below
    // shows.
    table("EquipCuiLianList.txt", {{i8(1), 0, ore, 2, ore, 5, 0, 0, 0, 0}});
    // The weapon has a row here too, but must not get the button of a ring: one button is all that
    // is expected for it.
    table("RingLevelUpList.txt", {{ring, counting(1, 4), i8(0)}, {weapon, counting(1, 4), i8(0)}});
    table("WingLevelUpList.txt", {{wing, counting(1, 3), i8(0), 0, 0}});
    table("TaliLevelUpList.txt", {{ruyi, counting(1, 4), i8(0), 0}});
    struct Case {
        int templateId;
        Point corner;
        std::string tip;
        // True if the button stays in place while hidden and returns as soon as buttons are shown
        // again. The others aren't made for a piece that is set while they are hidden, so they
        // stay away until it is set again.
        bool keptHidden;
        int ItemInfo::*spent; // this step of the piece is complete at 2
    };
    const Case cases[]{{weapon, topRight, "tarne.equip.equipSoul.roleCell.tip", true, &ItemInfo::soulLevel},
                       {mark, bottomLeft, "tarne.equip.honorUp", true, &ItemInfo::starLv},
                       {mark, topRight, "tarne.equip.honorDip", true, &ItemInfo::dipLv},
                       {ring, bottomRight, "tarne.ringUp.up", false, nullptr},
                       {wing, bottomRight, "tarne.up.wingUp", false, nullptr},
                       {ruyi, bottomRight, "tarne.ruyiup.ruyiup", false, nullptr}};
    for (const auto& [templateId, corner, tip, keptHidden, spent] : cases) {
        const auto item = own(templateId, 61, 0);
        // The weapon needs level 4 to match the one row of the strengthening table.
        item->strengthenLevel = templateId == weapon ? 4 : 0;
        cell->setItemInfo(item);
        EXPECT_EQ(tipAt(corner), tip);
        EXPECT_EQ(buttons().size(), templateId == mark ? 2U : 1U) << tip;
        if (tip.ends_with("Dip")) {
            EXPECT_EQ(workOpenedAt(corner), "7/9 5110 0 302x5");
        }

        cell->setFuncBtnsVisible(false);
        EXPECT_NE(tipAt(corner), tip);
        // Setting the piece again while the buttons are hidden must not bring them back.
        cell->setItemInfo(item);
        EXPECT_NE(tipAt(corner), tip);
        cell->setFuncBtnsVisible(true);
        EXPECT_EQ(tipAt(corner) == tip, keptHidden) << tip;

        if (!spent) continue;
        // The step reaches its limit of 2, so its button goes even though the buttons are visible.
        item.get()->*spent = 2;
        cell->setItemInfo(item);
        EXPECT_NE(tipAt(corner), tip);
    }
}

TEST_F(Cell, ASystemOpensWithThePieceChosen)
{
    // Replaces the closed systems with two that name a tab, 4 and 5. The same numbers come back as
    // the index when the mark's buttons are clicked.
    const auto furnaceTab = [](int id, int tab) { return Fields(id, "Tab", 10, 0, tab, 0, i64(99), 0, "", ""); };
    versionedTable("SystemOpenTemplateList.txt", {furnaceTab(1037, 4), furnaceTab(1038, 5)});
    for (const int id : {1037, 1038}) SystemOpenTemplateList::addOpenSystem(id);
    table("EquipCombineList.txt", {{mark, better, reel, ore, 2, wood, 3}});
    // This time the row is for level 0, which is the strengthening the pieces get below.
    table("EquipStrengthenList.txt", {{0, 0, 0, 0, 2}});
    table("RingLevelUpList.txt", {{ring, counting(1, 4), i8(0)}});
    table("WingLevelUpList.txt", {{wing, counting(1, 3), i8(0), 0, 0}});
    table("TaliLevelUpList.txt", {{ruyi, counting(1, 4), i8(0), 0}});
    // The pieces belong to this partner, so his id 1001 goes along with the data.
    showPartner(60);

    // Each case names a piece, the corner that is clicked, the panel of the equipment module that opens, and its data.
    const std::tuple<int, Point, int, std::set<std::string>> cases[]{
        {weapon, topRight, 12, {"itemId=5103"}},
        {mark, bottomRight, 0, {"index=4", "script=1001,8"}},
        {mark, bottomLeft, 0, {"index=5", "script=1001,8"}},
        {ring, bottomRight, 6, {"index=3", "id=1001"}},
        {wing, bottomRight, 4, {"index=0"}},
        {ruyi, bottomRight, 10, {"index=4", "id=1001"}}};
    for (const auto& [templateId, corner, panel, expected] : cases) {
        // The piece lies at place 0, yet the mark's data says 8, the place that the category table
        // gives its kind.
        const auto item = own(templateId, 61, 0);
        item->owner_id = partnerId;
        item->strengthenLevel = 0;
        cell->setItemInfo(item);
        modules->opened.clear();
        stage.click(corner.x, corner.y);
        ASSERT_EQ(modules->opened.size(), 1U) << templateId;
        const auto& [module, given] = modules->opened[0];
        EXPECT_EQ(std::pair(module, given["id"].toInt()), std::pair(7, panel));
        // Kept in a set, so the order of the fields in the data doesn't matter.
        std::set<std::string> fields;
        for (const auto& [key, value] : *given["data"].record()) fields.insert(key + '=' + value.text());
        EXPECT_EQ(fields, expected);
    }
}

TEST_F(Cell, AnEmptyCellTellsHowToFillIt)
{
    const std::string key = "qorv.core.view.role.RoleCell.lan";
    const auto tipOfPlace = [&](int place) {
        cell->place = place;
        return tipAt({120, 120});
    };
    // The tip for place 5 depends on system 103, which starts closed.
    EXPECT_EQ(tipOfPlace(5), "");
    SystemOpenTemplateList::addOpenSystem(103);
    EXPECT_EQ(tipOfPlace(5), key + '0');
    EXPECT_TRUE(cell->handCursor());
    // Places with two hints get both texts joined without a gap.
    EXPECT_EQ(tipOfPlace(6), "qorv.role.ringTip1qorv.role.ringTip2");
    EXPECT_EQ(tipOfPlace(7), key + '1' + key + '2');
    EXPECT_EQ(tipOfPlace(9), key + '3' + key + '4');

    // A locked cell gives no advice, and neither does one on another player's sheet, as it isn't
    // the viewer's to fill.
    cell->setLockCell(true);
    EXPECT_EQ(tipOfPlace(10), "");
    cell->setLockCell(false);
    EXPECT_EQ(tipOfPlace(10), "qorv.role.ruyiTip");
    cell->isOther = true;
    EXPECT_EQ(tipOfPlace(10), "");

    cell->isOther = false;
    // Brings the tip back on purpose, because the next step has to close a tip that is open while
    // the pointer stays where it is.
    EXPECT_NE(tipOfPlace(10), "");
    cell->setItemInfo(piece(ruyi));
    EXPECT_FALSE(NewTipsUtil::getInstance().shown().main) << "the cell is filled";
}

TEST_F(Cell, AnothersPieceIsComparedWithTheOwn)
{
    // Replaces the tip of items with one that just says what the cell hands over: the id of the
    // piece to compare with, 0 if there is none, and the gem refinement.
    NewTipsUtil::getInstance().addKind<ItemInfo>([](ItemInfo&, const TipsExtraData& extra) {
        const auto other = extra.info.as<ItemInfo>();
        return plainTip(std::to_string(other ? other->itemId : 0) + ' ' + std::to_string(extra.gemRefineLv));
    });
    own(weapon, 61, 2);
    cell->setItemInfo(piece(weapon));
    cell->gemRefine = 4;
    EXPECT_EQ(tipAt({120, 120}), "0 4");
    // The same piece on another's sheet brings the player's own weapon, 5103, into the comparison,
    // found by its kind.
    cell->isOther = true;
    EXPECT_EQ(tipAt({120, 120}), "5103 4");
}

// --- Dropping ---

// A cell like those of the bag's module.
struct BagCell : BaseItemInfoCell {
    // The tests change the type to make the same drag seem to start from a bag or from the role
    // sheet.
    int getSourceType() const override { return type; }
    void dragStop(DragData& data) override { answer = data.action; }

    int type = CellType::BAGCELL;
    // Stays -1 until the drag ends and dragStop notes the action, so a drag without an answer can
    // be told from an answer of 0.
    int answer = -1;
};

struct Drop : Sheet {
    Drop()
    {
        api().dragManager = create<DragManager>();
        // The drag manager gets a container at 0, 0, so that places in it and on the stage are the
        // same.
        api().dragManager->setup(*shown(create<Container>(), 0, 0));
        source->on(ev::pointerDown, source.get(), &BaseCell::dragStart);
    }

    // Drags an item there and returns the answer that the bag's cell gets.
    int drag(int templateId, Point to)
    {
        source->setItemInfo(piece(templateId));
        // The press has to happen on the source cell, which starts at 600, 100. A short move
        // follows before the long one to the target, and the release there brings the answer.
        stage.move(620, 120);
        stage.press();
        stage.move(600, 130);
        stage.move(to.x, to.y);
        stage.release();
        return std::exchange(source->answer, -1);
    }

    Ref<BagCell> source = shown(create<BagCell>(), 600, 100);
};

TEST_F(Drop, OnTheFigureSendsTheRequest)
{
    shown(create<RoleCellEmpty>());
    constexpr Point onFigure{250, 250};
    // An owner of -1 means the player as well, so both send his real id. Answer 3 goes with a
    // request to put piece 9103 into bag type 61, the one for what the player wears.
    for (const int64_t self : {int64_t{-1}, selfId}) {
        game().ownerId = self;
        EXPECT_EQ(drag(weapon, onFigure), 3);
        EXPECT_THAT(sent(), ElementsAre(written(14007, i64(9103), 61, 0, selfId)));
    }
    EXPECT_EQ(drag(weapon, {110, 140}), 1) << "beside it";
    // An unknown template and, below, an unknown owner are both refused with 0; beside the figure
    // nothing takes the drop, which gives 1.
    EXPECT_EQ(drag(404, onFigure), 0);
    game().ownerId = 404;
    EXPECT_EQ(drag(weapon, onFigure), 0);

    showPartner(60);
    // A piece that comes from the role sheet is refused. The same one from the bag is sent, with
    // bag type 62 for the partner, whose level 60 is just enough.
    source->type = CellType::ROLECELL;
    EXPECT_EQ(drag(better, onFigure), 0);
    source->type = CellType::BAGCELL;
    EXPECT_EQ(drag(better, onFigure), 3);
    EXPECT_THAT(sent(), ElementsAre(written(14007, i64(9200), 62, 0, partnerId)));
    EXPECT_THAT(noticed(), IsEmpty());
}

TEST_F(Drop, TheFirstRequirementThatFailsIsReported)
{
    shown(create<RoleCellEmpty>());
    // The player is a man of career 1 and level 44. The first item fails all three requirements
    // and reports the career, the second fits the career and reports the sex, the third lacks one
    // level only. This shows the order of the checks.
    table("ItemTemplateList.txt", itemRows({{.id = 1, .needLevel = 45, .needSex = 2, .needCareer = 23},
                                            {.id = 2, .needLevel = 45, .needSex = 2, .needCareer = 13},
                                            {.id = 3, .needLevel = 45, .needSex = 1}}));
    for (const int id : {1, 2, 3}) EXPECT_EQ(drag(id, {250, 250}), 0);
    EXPECT_THAT(noticed(),
                ElementsAre("qorv.common.careerNotFit", "qorv.common.sexNotFit", "qorv.common.levelNotEnough"));
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Drop, OnACellSendsNoRequest)
{
    const auto cell = shown(create<RoleCell>(RoleCell::ClickHandler(), RoleCell::ClickHandler()));
    // The cell takes equipment from the bag with 4 but leaves the request to others. Materials,
    // pieces from the role sheet and drops while the buttons are hidden are not taken and give 1.
    EXPECT_EQ(drag(weapon, {120, 120}), 4);
    EXPECT_EQ(drag(ore, {120, 120}), 1);
    source->type = CellType::ROLECELL;
    EXPECT_EQ(drag(weapon, {120, 120}), 1);
    source->type = CellType::BAGCELL;
    cell->setFuncBtnsVisible(false);
    EXPECT_EQ(drag(weapon, {120, 120}), 1);
    EXPECT_THAT(sent(), IsEmpty());
}

} // namespace
