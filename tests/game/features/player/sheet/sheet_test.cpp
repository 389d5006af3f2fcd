/*
 * Tests the role sheet from its smallest part up: single cells, pieces dropped on them, the
 * figure, and the panels built from a skin. Sheet sets up the layers, loads small template tables
 * and gives the helpers; the fixtures derived from it add the object under test. A test loads
 * further tables, hands over a piece or a player, moves the pointer on the stage, and reads back
 * texts, tips, opened modules or sent packets. The tables, the player and game().ownerId are
 * shared game state, so they have to be set before the piece whose buttons depend on them.
 */
#include "game/core/art/MovieManager.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/LayerManager.h"
#include "game/features/item/BagInfo.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/player/sheet/CharacterView.h"
#include "game/features/player/sheet/RoleCell.h"
#include "game/features/player/sheet/RoleCellEmpty.h"
#include "game/features/player/sheet/RoleCharacterPanel.h"
#include "game/features/player/sheet/RolePropertyPanel.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/kinds/suitTips.h"
#include "game/features/vip/VipBrennModel.h"
#include "game/widgets/cell/DragManager.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "game/widgets/ui/label/BaseNumberPainter.h"
#include "game/world/effect/NavigationEffect.h"
#include "game/world/effect/auras.h"
#include "game/world/figure/CharacterManager.h"
#include "runtime/base/numbers.h"
#include "runtime/package/Domain.h"
#include "runtime/package/Package.h"
#include "runtime/package/PackageWriter.h"
#include "support/FramePackages.h"
#include "support/ShownGame.h"
#include "support/itemRecords.h"
#include "support/systemRows.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

template <class T> std::vector<T*> all(DisplayObject& top)
{
    return ShownGame::all<T>(top);
}

// Item templates. Those of equipment are 100 and their sub-category.
constexpr int weapon = 103, wing = 107, ring = 108, mark = 110, ruyi = 111;
// A weapon or a mark is combined into better, which needs level 60. That is above the player's 44,
// so the tests bring in a partner of level 60 to get it.
constexpr int better = 200, reel = 301, ore = 302, wood = 303;
constexpr int64_t partnerId = 1001;

struct Sheet : StagedGame {
    Sheet()
    {
        stage->add(root);
        api().layerManager = create<LayerManager>(*root);
        api().movieManagerApi = create<MovieManager>();
        features().run(Moment::init);

        std::vector<ItemRow> items{
            {.id = better, .category = 1, .needLevel = 60}, {.id = reel}, {.id = ore}, {.id = wood}};
        std::vector<Fields> equipment;
        std::vector<Fields> places;
        int place = 0;
        // The sub-categories are not in the order of their numbers, since the position in this
        // list becomes the place. Ring (8) gets place 6, wing (7) place 7, mark (10) place 8 and
        // ruyi (11) place 10. Tests that name a place rely on this.
        for (const int sub : {1, 2, 3, 4, 5, 6, 8, 7, 10, 9, 11}) {
            items.push_back({.id = 100 + sub, .category = 1, .subCategory = sub, .needLevel = 40});
            // Of level 3; at most strengthened 10 times, god-cast 5 times, and with 2 stars.
            equipment.emplace_back(100 + sub, 3, counting(1, 10), "", 10, 0, 5, 2);
            places.emplace_back(sub, "", place++);
        }
        table("ItemTemplateList.txt", itemRows(items));
        table("ItemEquipList.txt", equipment);
        table("ItemCategoryTemplateList.txt", places);

        const auto movie = [](int id) { return Fields(id, 0, 0, id, 1, 0, 600'000, 0, false, 0, false, i8(4), 0); };
        table("MovieTemplateList.txt", {movie(800001), movie(800042), movie(800046), movie(51), movie(52)});
        // Levels 9 and 12 both lead to effect 51, and god-cast level 2 below leads to 52, so a
        // test can tell by the id which aura it sees. Levels 10 and 11 have no row and so no aura.
        const auto strengthened = [](int level) { return Fields(level, 0, 0, 0, 0, 51, 0, i8(0)); };
        table("StrengthenAdditionTemplateList.txt", {strengthened(9), strengthened(12)});
        table("GodcastAdditionList.txt", {{2, 0, 0, 0, 52, 0, i8(0)}});

        // These systems start closed. A test opens one with addOpenSystem() and can compare the
        // cell before and after.
        versionedTable("SystemOpenTemplateList.txt", closedSystems({103, 172, 1037}));
        // Level 44 is enough for the equipment, which needs 40, but one short of the 45 at which
        // the god-cast button comes.
        selfPlayer().setLevel(44);
        selfPlayer().career = 1;
        selfPlayer().setSex(true);
    }

    // The default position matters: the points at which the tests aim on a cell are worked out
    // from 100, 100. The object is returned so that a fixture can fill its field in the same
    // expression.
    template <class T> Ref<T> shown(Ref<T> object, double x = 100, double y = 100)
    {
        object->move(x, y);
        api().layerManager->getModuleLayer().add(object);
        return object;
    }
    // A piece that is in no bag, so a cell takes it for somebody else's and offers no buttons. Its
    // id is 9000 and the template, 9103 for a weapon, apart from the 5000 that own() adds. The
    // template need not exist: 404 serves as an unknown one.
    static Ref<ItemInfo> piece(int templateId, int strengthened = 0, int godcast = 0)
    {
        auto item = create<ItemInfo>();
        item->templateId = templateId;
        item->itemId = 9000 + templateId;
        item->strengthenLevel = strengthened;
        item->godcastLevel = godcast;
        return item;
    }
    // Into the bag, or onto the player. Its quality is purple.
    Ref<ItemInfo> own(int templateId, int bagType, int place, int count = 1)
    {
        // The piece arrives as a packet, so the bag knows it and can find it by its id, 5103 for a
        // weapon. Calling this again for the same template and place changes the count, as the
        // test of the glow does with the wood.
        receive(14006, placeList({ItemRecord{5000 + templateId, templateId, count}.at(bagType, place)}));
        Ref<ItemInfo> item(game().bagInfo->searchItemByItemId(5000 + templateId));
        item->quality = 4;
        // A template may be used by several cases of one test, so the levels that an earlier case
        // used up start from 0 again.
        item->soulLevel = item->starLv = item->dipLv = 0;
        return item;
    }
    static void showPartner(int level)
    {
        // The partner also becomes the owner of the sheet, so levels and requests are then taken
        // from the partner and not from the player.
        const auto partner = create<PartnerInfo>();
        partner->partnerId = game().ownerId = partnerId;
        partner->level = level;
        game().partnerList->addPartner(partner);
    }
    // The packages of figures and effects that somebody holds.
    Texts held() const
    {
        Texts paths;
        for (const auto& [path, file] : site->files)
            if (file.holds > 0 && !path.starts_with("artResources/ui/")) paths.push_back(path);
        return paths;
    }
    // What the tip reads after the pointer has come there.
    std::string tipAt(Point point)
    {
        // The pointer leaves first, so that coming back to the same point builds the tip anew.
        // Without this a second call could read the tip from before a change.
        stage.move(900, 550);
        stage.move(point.x, point.y);
        tick(5);
        const auto& tip = NewTipsUtil::getInstance().shown().main;
        // No tip and a tip without text both give an empty string. Of a longer tip only the first
        // line is returned.
        const Texts lines = tip ? ShownGame::textsIn(*tip) : Texts{};
        return lines.empty() ? "" : lines.front();
    }

    Ref<Container> root = create<Container>();
};

// As the bag's module has them.
struct BagCell : BaseItemInfoCell {
    int getSourceType() const override { return type; }
    void dragStop(DragData& data) override { answer = data.action; }

    int type = CellType::BAGCELL;
    int answer = -1;
};

// --- Cells ---

struct Cell : Sheet {
    // Points on the stage, for a cell of 45 by 45 that stands at 100, 100. Each lies inside the
    // button of that corner.
    static constexpr Point bottomRight{139.5, 138.5};
    static constexpr Point bottomLeft{103.5, 138.5};
    static constexpr Point topRight{139.5, 106};

    std::vector<ui::MBitmapButton*> buttons() const { return all<ui::MBitmapButton>(*cell); }
    // Looks at the first button only, and at() throws if the cell has none.
    bool glows() const { return NavigationEffect::hasEffect(buttons().at(0)); }
    // The module and the work that a click there opens.
    std::string workOpenedAt(Point point)
    {
        // Modules opened earlier are forgotten first, so the result is that of this click alone.
        // Anything but exactly one opened module gives an empty text. "7/1 5103 301 302x2 303x3"
        // reads as module 7 with id 1, the weapon 5103, the reel 301, two ore and three wood.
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

    Ref<RoleCell> cell =
        shown(create<RoleCell>(RoleCell::ClickHandler(), RoleCell::ClickHandler(), Rect{0, 0, 45, 45}));
};

// One cell goes through all the cases, so each must also remove the labels and the highlight of
// the one before. The last ones, an ore, an unknown template and no piece, must leave it bare.
TEST_F(Cell, ShowsLevelsAndTheHighestStrengthening)
{
    // The highest strengthening is 10 without god-casting. The 2 at the end of this row raises it
    // to 12 at god-cast level 1, so there +11 has no highlight and +12 has one.
    table("EquipGodcastList.txt", {{1, reel, ore, 1, wood, 1, 0, 2}});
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
    table("EquipCombineList.txt", {{weapon, better, reel, ore, 2, wood, 3}, {mark, better, reel, ore, 2, wood, 3}});
    // The tips of the buttons begin with "tarn", those of the cell itself do not. This tells
    // whether a button lies under the pointer, whichever it is.
    const auto offered = [&](const Ref<ItemInfo>& item) {
        cell->setItemInfo(item);
        return tipAt(bottomRight).starts_with("tarn");
    };
    const auto blade = own(weapon, 61, 2);
    const auto seal = own(mark, 61, 8);
    // The partner's 60 just meets what better needs, so only the closed system can hold the button
    // back at first.
    showPartner(60);
    EXPECT_FALSE(offered(blade));
    SystemOpenTemplateList::addOpenSystem(172);
    EXPECT_TRUE(offered(blade));
    EXPECT_EQ(tipAt(bottomRight), "tarnn.equip.mixBtnTip");
    EXPECT_EQ(workOpenedAt(bottomRight), "7/1 5103 301 302x2 303x3");

    EXPECT_FALSE(offered(seal));
    SystemOpenTemplateList::addOpenSystem(1037);
    cell->place = 8;
    EXPECT_TRUE(offered(seal));
    EXPECT_EQ(tipAt(bottomRight), "tarne.equip.honorCombine");

    // The owner -1 stands for the player, whose 44 is too low, and 404 is nobody. Neither may
    // combine, although the system is open by now.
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
    // The piece is not handed over again: the cell has to hear of the new level by itself and put
    // up the button.
    bus::common().emit("upgrade");
    ASSERT_EQ(buttons().size(), 1U);

    // The work takes one reel, two ore and three wood. With two wood one is lacking and the button
    // stays dull; the third makes it glow.
    own(reel, 1, 0);
    own(ore, 1, 1, 2);
    own(wood, 1, 2, 2);
    EXPECT_FALSE(glows());
    own(wood, 1, 2, 3);
    EXPECT_TRUE(glows());

    int clicksOnTheCell = 0;
    // A click on the button must not go on to the cell, or it would also count as a click on the
    // piece.
    cell->on(ev::click, [&] { ++clicksOnTheCell; });
    EXPECT_EQ(workOpenedAt(bottomLeft), "7/2 5103 301 302x2 303x3");
    EXPECT_EQ(clicksOnTheCell, 0);

    // A weak reference does not keep the button alive, so it shows whether anything else still
    // does after dispose(). The bag changes once more in between: a cell that still listened would
    // build its buttons again.
    const Weak<ui::MBitmapButton> button(buttons()[0]);
    cell->dispose();
    cell->dispose();
    own(wood, 1, 2, 4);
    stage.move(0, 0);
    tick();
    EXPECT_FALSE(button.lock()) << "its glow holds it";
    EXPECT_EQ(cell->count(), 0);
}

TEST_F(Cell, EveryOtherStepHasItsCorner)
{
    table("EquipStrengthenList.txt", {{4, 0, 0, 0, 2}});
    table("EquipCuiLianList.txt", {{i8(1), 0, ore, 2, ore, 5, 0, 0, 0, 0}});
    // The weapon has a row here as well, yet it must not get the ring's button: its case expects
    // one button in all, the one for souls.
    table("RingLevelUpList.txt", {{ring, counting(1, 4), i8(0)}, {weapon, counting(1, 4), i8(0)}});
    table("WingLevelUpList.txt", {{wing, counting(1, 3), i8(0), 0, 0}});
    table("TaliLevelUpList.txt", {{ruyi, counting(1, 4), i8(0), 0}});
    struct Case {
        int templateId;
        Point corner;
        std::string tip;
        // Tells whether the button returns when the buttons are shown again without handing over
        // the piece once more. Those for soul, star and dip do; those for ring, wing and ruyi do
        // not.
        bool keptHidden;
        // Points to the level that the step raises, so that one loop can use up each kind. It is
        // null where the case does not try this.
        int ItemInfo::*spent; // at 2 there is no more of the step
    };
    const Case cases[]{{weapon, topRight, "tarne.equip.equipSoul.roleCell.tip", true, &ItemInfo::soulLevel},
                       {mark, bottomLeft, "tarne.equip.honorUp", true, &ItemInfo::starLv},
                       {mark, topRight, "tarne.equip.honorDip", true, &ItemInfo::dipLv},
                       {ring, bottomRight, "tarne.ringUp.up", false, nullptr},
                       {wing, bottomRight, "tarne.up.wingUp", false, nullptr},
                       {ruyi, bottomRight, "tarne.ruyiup.ruyiup", false, nullptr}};
    for (const auto& [templateId, corner, tip, keptHidden, spent] : cases) {
        const auto item = own(templateId, 61, 0);
        // The table of souls has its row at strengthening 4, and that row allows two levels. The
        // weapon must stand at 4 to find it.
        item->strengthenLevel = templateId == weapon ? 4 : 0;
        cell->setItemInfo(item);
        EXPECT_EQ(tipAt(corner), tip);
        EXPECT_EQ(buttons().size(), templateId == mark ? 2U : 1U) << tip;
        if (tip.ends_with("Dip")) {
            EXPECT_EQ(workOpenedAt(corner), "7/9 5110 0 302x5");
        }

        cell->setFuncBtnsVisible(false);
        EXPECT_NE(tipAt(corner), tip);
        // Handing over a piece while the buttons are hidden must not bring them back.
        cell->setItemInfo(item);
        EXPECT_NE(tipAt(corner), tip);
        cell->setFuncBtnsVisible(true);
        EXPECT_EQ(tipAt(corner) == tip, keptHidden) << tip;

        if (!spent) continue;
        item.get()->*spent = 2;
        cell->setItemInfo(item);
        EXPECT_NE(tipAt(corner), tip);
    }
}

TEST_F(Cell, ASystemOpensWithThePieceChosen)
{
    const auto furnaceTab = [](int id, int tab) { return Fields(id, "Tab", 10, 0, tab, 0, i64(99), 0, "", ""); };
    // Each row names a tab of the equipment module, and the two mark cases expect that very number
    // as their index: 4 for combining and 5 for raising.
    versionedTable("SystemOpenTemplateList.txt", {furnaceTab(1037, 4), furnaceTab(1038, 5)});
    for (const int id : {1037, 1038}) SystemOpenTemplateList::addOpenSystem(id);
    table("EquipCombineList.txt", {{mark, better, reel, ore, 2, wood, 3}});
    table("EquipStrengthenList.txt", {{0, 0, 0, 0, 2}});
    table("RingLevelUpList.txt", {{ring, counting(1, 4), i8(0)}});
    table("WingLevelUpList.txt", {{wing, counting(1, 3), i8(0), 0, 0}});
    table("TaliLevelUpList.txt", {{ruyi, counting(1, 4), i8(0), 0}});
    showPartner(60);

    // With the panel of the equipment module, and its data.
    const std::tuple<int, Point, int, std::set<std::string>> cases[]{
        {weapon, topRight, 12, {"itemId=5103"}},
        {mark, bottomRight, 0, {"index=4", "script=1001,8"}},
        {mark, bottomLeft, 0, {"index=5", "script=1001,8"}},
        {ring, bottomRight, 6, {"index=3", "id=1001"}},
        {wing, bottomRight, 4, {"index=0"}},
        {ruyi, bottomRight, 10, {"index=4", "id=1001"}}};
    for (const auto& [templateId, corner, panel, expected] : cases) {
        // The mark is put at place 0, but its script ends in 8: that is the place its sub-category
        // has in the category table.
        const auto item = own(templateId, 61, 0);
        item->owner_id = partnerId;
        item->strengthenLevel = 0;
        cell->setItemInfo(item);
        modules->opened.clear();
        stage.click(corner.x, corner.y);
        ASSERT_EQ(modules->opened.size(), 1U) << templateId;
        const auto& [module, given] = modules->opened[0];
        EXPECT_EQ(std::pair(module, given["id"].toInt()), std::pair(7, panel));
        // A set makes the comparison independent of the order of the fields, and it fails on a
        // field too many as well as on a missing one.
        std::set<std::string> fields;
        for (const auto& [key, value] : *given["data"].record()) fields.insert(key + '=' + value.text());
        EXPECT_EQ(fields, expected);
    }
}

TEST_F(Cell, EmptyItTellsHowToFillIt)
{
    const std::string key = "qorv.core.view.role.RoleCell.lan";
    // No language file is loaded, so a text reads as its own key, and a tip of two texts as two
    // keys in a row.
    const auto tipOfPlace = [&](int place) {
        cell->place = place;
        return tipAt({120, 120});
    };
    EXPECT_EQ(tipOfPlace(5), "");
    SystemOpenTemplateList::addOpenSystem(103);
    EXPECT_EQ(tipOfPlace(5), key + '0');
    EXPECT_TRUE(cell->handCursor());
    EXPECT_EQ(tipOfPlace(6), "qorv.role.ringTip1qorv.role.ringTip2");
    EXPECT_EQ(tipOfPlace(7), key + '1' + key + '2');
    EXPECT_EQ(tipOfPlace(9), key + '3' + key + '4');

    cell->setLockCell(true);
    EXPECT_EQ(tipOfPlace(10), "");
    cell->setLockCell(false);
    EXPECT_EQ(tipOfPlace(10), "qorv.role.ruyiTip");
    cell->isOther = true;
    EXPECT_EQ(tipOfPlace(10), "");
}

TEST_F(Cell, AnothersPieceIsComparedWithTheOwn)
{
    // The real tip is replaced by a plain one that prints the id of the piece compared with, or 0,
    // and the gem refinement passed along.
    NewTipsUtil::getInstance().addKind<ItemInfo>([](ItemInfo&, const TipsExtraData& extra) {
        const auto other = extra.info.as<ItemInfo>();
        return plainTip(std::to_string(other ? other->itemId : 0) + ' ' + std::to_string(extra.gemRefineLv));
    });
    own(weapon, 61, 2);
    cell->setItemInfo(piece(weapon));
    cell->gemRefine = 4;
    EXPECT_EQ(tipAt({120, 120}), "0 4");
    // The other's weapon has id 9103, but the tip must name 5103, the one the player wears. While
    // the sheet was the player's own, nothing was compared.
    cell->isOther = true;
    EXPECT_EQ(tipAt({120, 120}), "5103 4");
}

// --- Dropping ---

struct Drop : Sheet {
    Drop()
    {
        api().dragManager = create<DragManager>();
        api().dragManager->setup(*shown(create<Container>(), 0, 0));
        source->on(ev::pointerDown, source.get(), &BaseCell::dragStart);
    }

    // Gives the answer that the bag's cell gets.
    int drag(int templateId, Point to)
    {
        // The pointer makes one short move on its way, as a real drag would, before it goes to the
        // target. The answer is set back to -1 as it is returned, so a drag that gets none cannot
        // show that of the one before.
        source->setItemInfo(piece(templateId));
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
    // The owner -1 and the player's own id mean the same, and the request must carry the real id
    // in both cases.
    for (const int64_t self : {int64_t{-1}, selfId}) {
        game().ownerId = self;
        EXPECT_EQ(drag(weapon, onFigure), 3);
        EXPECT_THAT(sent(), ElementsAre(written(14007, i64(9103), 61, 0, selfId)));
    }
    EXPECT_EQ(drag(weapon, {110, 140}), 1) << "beside it";
    EXPECT_EQ(drag(404, onFigure), 0);
    game().ownerId = 404;
    EXPECT_EQ(drag(weapon, onFigure), 0);

    showPartner(60);
    // A piece that comes from the sheet itself is refused, though the partner's level would allow
    // it. Taken from the bag, the same piece is sent, with 62 for a partner where the player has
    // 61.
    source->type = CellType::ROLECELL;
    EXPECT_EQ(drag(better, onFigure), 0);
    source->type = CellType::BAGCELL;
    EXPECT_EQ(drag(better, onFigure), 3);
    EXPECT_THAT(sent(), ElementsAre(written(14007, i64(9200), 62, 0, partnerId)));
    EXPECT_THAT(noticed(), IsEmpty());
}

TEST_F(Drop, TheFirstNeedThatFailsIsTold)
{
    shown(create<RoleCellEmpty>());
    // The player has career 1, is male and of level 44. Item 1 fails in all three needs and
    // reports the career; 13 lets career 1 through, so item 2 reports the sex; item 3 fails only
    // in the level. One drop gives one notice.
    table("ItemTemplateList.txt", itemRows({{.id = 1, .needLevel = 45, .needSex = 2, .needCareer = 23},
                                            {.id = 2, .needLevel = 45, .needSex = 2, .needCareer = 13},
                                            {.id = 3, .needLevel = 45, .needSex = 1}}));
    for (const int id : {1, 2, 3}) EXPECT_EQ(drag(id, {250, 250}), 0);
    EXPECT_THAT(noticed(),
                ElementsAre("qorv.common.careerNotFit", "qorv.common.sexNotFit", "qorv.common.levelNotEnough"));
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Drop, ACellOnlyAnswers)
{
    const auto cell = shown(create<RoleCell>(RoleCell::ClickHandler(), RoleCell::ClickHandler()));
    // A cell takes a weapon from the bag with the answer 4. An ore, a piece from the sheet, or any
    // piece while the buttons are hidden gets 1. The request is left to others in every case.
    EXPECT_EQ(drag(weapon, {120, 120}), 4);
    EXPECT_EQ(drag(ore, {120, 120}), 1);
    source->type = CellType::ROLECELL;
    EXPECT_EQ(drag(weapon, {120, 120}), 1);
    source->type = CellType::BAGCELL;
    cell->setFuncBtnsVisible(false);
    EXPECT_EQ(drag(weapon, {120, 120}), 1);
    EXPECT_THAT(sent(), IsEmpty());
}

// --- The figure ---

struct Figure : Sheet {
    static Ref<FigurePlayerInfo> player(int strengthened, int godcast, int career = 2, bool male = false,
                                        int fashion = 0)
    {
        auto info = create<FigurePlayerInfo>();
        info->career = career;
        info->setSex(male);
        info->updateStyle(102, weapon, 0, 0, fashion, 0);
        info->strengthLevel = strengthened;
        info->godcastLevel = godcast;
        return info;
    }
    // From the bottom up.
    std::string parts() const
    {
        std::string text;
        // The order of the children is the order of drawing, so "FG" has the aura in front of the
        // figure.
        for (const auto& child : view->children())
            text += cast<ICharacter>(child) ? 'F' : cast<StrengthEffect>(child) ? 'S' : 'G';
        return text;
    }

    Ref<CharacterView> view = shown(create<CharacterView>());
};

// The fixture has auras at 9 and 12 and from god-cast level 2. Strengthening alone shows its aura,
// both together show only that of the god-casting, and level 10 has no row and shows none.
TEST_F(Figure, TheGodcastAuraTakesThePlaceOfTheOther)
{
    view->setInfo(player(9, 1));
    ASSERT_EQ(parts(), "FS");
    const auto* strength = all<StrengthEffect>(*view)[0];
    EXPECT_EQ(std::tuple(strength->sceneX(), strength->sceneY(), strength->scaleX()), std::tuple(0, -132, 1.3));

    view->setInfo(player(9, 2));
    ASSERT_EQ(parts(), "FG");
    const auto* godcast = all<GodcastEffect>(*view)[0];
    EXPECT_EQ(std::pair(godcast->sceneX(), godcast->sceneY()), std::pair(-73., -173.));
    // The same effect is looked at before and after, so the view must shift it to suit the new
    // career and sex and keep the object.
    view->setInfo(player(9, 2, 1, true));
    EXPECT_EQ(std::pair(godcast->sceneX(), godcast->sceneY()), std::pair(-90., -180.));

    view->setInfo(player(9, 1));
    EXPECT_EQ(parts(), "FS");
    view->setInfo(player(10, 1));
    EXPECT_EQ(parts(), "F");
    // Both levels have an aura here, so the change to nobody has a figure and an effect to
    // release.
    view->setInfo(player(12, 2));
    view->setInfo(nullptr);
    EXPECT_EQ(parts(), "");
    EXPECT_THAT(held(), IsEmpty());
}

TEST_F(Figure, IsKeptOnlyForWhoLooksTheSame)
{
    // The first case differs from the plain player only in the levels. The others change the
    // career, the sex or the fashion, one at a time, and each must give a new figure.
    const std::pair<Ref<FigurePlayerInfo>, bool> cases[]{{player(9, 2), true},
                                                         {player(0, 0, 3), false},
                                                         {player(0, 0, 2, true), false},
                                                         {player(0, 0, 2, false, 7), false}};
    for (const auto& [next, kept] : cases) {
        view->setInfo(player(0, 0));
        // Holding the old figure matters: if it were freed, a new one could land at its address
        // and look like the same.
        const Ref<DisplayObject> before(view->child(0));
        view->setInfo(next);
        EXPECT_EQ(before == view->child(0), kept);
    }
    EXPECT_FALSE(held().empty());
    view->dispose();
    EXPECT_THAT(held(), IsEmpty());
}

// --- The panels, as a module builds on them ---

std::string node(std::string_view type, std::string_view name, int x, int y, std::string_view inside = {})
{
    const std::string look = type == "Image" ? " normal='none'" : "";
    return '<' + std::string(type) + " name='" + std::string(name) + "' at='" + std::to_string(x) + ' '
           + std::to_string(y) + "' size='40 21'" + look + '>' + std::string(inside) + "</" + std::string(type) + '>';
}

void addDigits()
{
    PackageWriter package;
    const auto white = Bitmap::make(18, 20, {.fill = 0xFFFFFFFF});
    // The pictures differ only in name. Their width of 18 is what the test of the number counts
    // with.
    for (int digit = 0; digit < 10; ++digit)
        package.picture("shared.pubImage1" + std::to_string(digit), *white->shown());
    Domain::program()->add(*Package::read(package.take()));
}

struct Attributes : RolePropertyPanel {
    using RolePropertyPanel::attactDes_;
    using RolePropertyPanel::lifeLabel_;
    using RolePropertyPanel::setTeamBattlePowerNum;
    using RolePropertyPanel::teamPowerText_;
};

TEST_F(Sheet, AttributesAreExplainedUnderThePointer)
{
    addDigits();
    std::string layout = node("Image", "EXPteamBattlePower", 100, 0) + node("Label", "EXPlife", 100, 50);
    // The areas are 30 apart and 21 high, so the pointer at 8 below the top meets just one of
    // them.
    for (int area = 1; area <= 14; ++area)
        layout += node("Container", "container" + std::to_string(area), 0, 30 * area, node("Label", "text", 0, 0));
    const auto panel = create<Attributes>();
    panel->setSkin(skin::Node::read(node("Container", "attributes", 0, 0, layout)));
    shown(panel, 0, 0);
    EXPECT_TRUE(panel->lifeLabel_);
    EXPECT_EQ(panel->attactDes_->parent()->name(), "container7");

    const std::string key = "qorv.core.view.role.RolePropertyPanel.lan";
    // Text numbers fall behind the areas: area 5 has text 4, but area 8 has text 5 and area 14
    // text 11. Area 6 stays without a tip.
    for (const auto& [area, tip] : {std::pair{1, key + '0'}, {5, key + '4'}, {6, ""}, {8, key + '5'}, {14, key + "11"}})
        EXPECT_EQ(tipAt({10, 30. * area + 8}), tip);

    // The -1 must not disturb the 12345 already drawn. Its digits overlap, each 13 after the last,
    // which gives 4 * 13 + 18 = 70.
    panel->setTeamBattlePowerNum(12345);
    panel->setTeamBattlePowerNum(-1);
    const auto& digits = *panel->teamPowerText_;
    EXPECT_EQ(std::tuple(digits.x(), digits.y(), digits.width()), std::tuple(140, 5, 4 * 13 + 18));
    panel->dispose();
    EXPECT_FALSE(NewTipsUtil::getInstance().shown().main);
}

struct Panel : Sheet {
    struct Own : RoleCharacterPanel {
        void clickHandler(RoleCell& cell) override { clicked.push_back(cell.place); }
        // Double clicks get 100 added, so one list holds both kinds: place 10 clicked twice is
        // 110.
        void doubleClickHandler(RoleCell& cell) override { clicked.push_back(100 + cell.place); }

        using RoleCharacterPanel::character_;
        using RoleCharacterPanel::checkStrength;
        using RoleCharacterPanel::initialEvents;
        using RoleCharacterPanel::resetVipBrennBtn;
        using RoleCharacterPanel::roleBagCells_;
        using RoleCharacterPanel::showEquipSelectEffect;
        using RoleCharacterPanel::vipBrennBtn;
        using RoleCharacterPanel::vipBrennInfo;
        std::vector<int> clicked;
    };
    static constexpr std::array indicators{"streng",         "shine",     "gemSuit",
                                           "TrinketGemSuit", "equipSoul", "equipSoulSuite"};

    Panel()
    {
        const std::string face = node("Label", "EXPlevel", 0, 0) + node("Image", "face", 0, 0);
        std::string layout = node("Label", "EXPplayerName", 0, 0) + node("Image", "EXPfightPowerLabel", 50, 0)
                             + node("Image", "vipIcon", 200, 0) + node("Container", "vipBrenn", 300, 0, face);
        // The names follow the places 0 to 10, and each image is 50 to the right of the one
        // before. The panel makes its cells from these images, so the order here is that of
        // roleBagCells_.
        int x = 0;
        for (const std::string place :
             {"hat", "cloth", "weapon", "necklace", "cuff", "shose", "ring", "wing", "mark", "command", "ruyi"})
            layout += node("Image", "EXP" + place, std::exchange(x, x + 50), 50);
        x = 0;
        for (const auto* name : indicators) layout += node("Button", name, std::exchange(x, x + 50), 150, face);
        panel->setSkin(skin::Node::read(node("Container", "sheet", 0, 0, layout)));
        panel->initialEvents();
        shown(panel, 0, 0);
    }

    // A piece in each of the first places, that far in all that makes a suit.
    static ItemList worn(const std::vector<int>& levels)
    {
        // Entry 0 stays empty and a piece's index is also its sub-category: the third level makes
        // a weapon, 103, the seventh a wing, 107.
        ItemList list{nullptr};
        for (const int level : levels) {
            list.push_back(piece(100 + static_cast<int>(list.size()), level, level));
            list.back()->soulLevel = level;
        }
        return list;
    }
    // Their captions; in brackets while grey.
    std::string captions() const
    {
        std::string text;
        for (const auto* name : indicators) {
            const auto* button = skin::child<skin::Button>(*panel, name);
            text += button->filters().empty() ? button->label()->text() + '|' : '(' + button->label()->text() + ")|";
        }
        return text;
    }

    Ref<Own> panel = create<Own>();
};

TEST_F(Panel, SuitsAreCountedByTier)
{
    // The rows stand highest first, yet tier 9 has to be counted before 12.
    table("EquipSoulAdditionList.txt", {{12, ""}, {9, ""}});
    constexpr int none = SuitLevel::NONE;
    // Five of the six at 9 or above do not complete the tier, which is why the second row stays at
    // 9 with 5. At 13 strengthening still gives tier 12, while souls give the level 13 itself and
    // no further tier.
    const std::tuple<std::vector<int>, SuitLevel, SuitLevel> cases[]{
        {{}, {9, 0, 9, 0}, {9, 0, 9, 0}},
        {{9, 9, 9, 9, 12, 8}, {9, 5, 9, 5}, {9, 5, 9, 1}},
        {{12, 12, 12, 12, 12, 10}, {9, 6, 12, 5}, {9, 6, 12, 5}},
        {{13, 13, 13, 13, 13, 13, 13}, {12, 7, 9, 7}, {13, 6, none, 0}}}; // the seventh is a wing
    for (const auto& [levels, strengthened, souls] : cases) {
        EXPECT_EQ(strengthenSuit(worn(levels)), strengthened) << levels.size();
        EXPECT_EQ(equipSoulSuit(worn(levels)), souls) << levels.size();
    }

    table("ItemGemList.txt", {gemRow(ore, 1, 4)});
    table("GemMeltAdditionList.txt", {{12, ""}, {8, ""}});
    const auto pieces = worn({0});
    for (const auto& [gems, sum] : {std::pair{1, GemMixSum{4, 0, 8}}, {2, {8, 8, 12}}, {4, {16, 12, 0}}}) {
        // Only the ore entries may count. 404 has no gem row, and 0 and -1 are no items, so one
        // gem still gives 4.
        pieces[1]->enchase = {0, 0, 0, 0, -1, 404, 0};
        std::fill_n(pieces[1]->enchase.begin(), gems, ore);
        EXPECT_EQ(gemMixSuit(pieces), sum);
    }
}

TEST_F(Panel, IndicatorsAreGreyUntilTheirSuitIsReached)
{
    panel->checkStrength({}, nullptr);
    EXPECT_EQ(captions(), "(+9)|( 1)|(Lv.5)|()|(Lv.5)|(+0)|") << "with four tables missing";

    table("ItemGemList.txt", {gemRow(ore, 6, 4)});
    table("GemAdditionList.txt", {{1, 2, 6, ""}, {2, 9, 7, ""}});
    table("SpecGemAdditionList.txt", {{1, 2, 6, ""}});
    table("EquipSoulAdditionList.txt", {{9, ""}});
    table("GemMeltAdditionList.txt", {{8, ""}});
    // The one piece at 1 leaves five where six are needed, so both +9 and the souls stay grey.
    panel->checkStrength(worn({12, 12, 12, 12, 12, 1}), nullptr);
    EXPECT_EQ(captions(), "(+9)|( 1)|(Lv.5)|(Lv.6)|(Lv.5)|(+8)|");
    // Grey, they still have their tips.
    tipAt({10, 160});
    EXPECT_TRUE(cast<EquipStrengthTip>(NewTipsUtil::getInstance().shown().main));
    tipAt({160, 160});
    EXPECT_TRUE(cast<TrinketGemSuitTip>(NewTipsUtil::getInstance().shown().main));
    stage.move(900, 550);

    const auto pieces = worn({12, 12, 12, 12, 12, 12, 0});
    // Four gems at 4 each make the +16, well over the tier 8. The second two sit in the wing,
    // which needs its place set by hand because piece() leaves it alone.
    pieces[1]->enchase = pieces[7]->enchase = {ore, ore};
    pieces[7]->place = 7;
    panel->checkStrength(pieces, nullptr);
    EXPECT_EQ(captions(), "+12| 2|Lv.6|Lv.6|Lv.12|+16|");
    EXPECT_THAT(all<AuraEffect>(*panel), IsEmpty()) << "without a figure";
}

TEST_F(Panel, TheFigureHasOneAuraAtMost)
{
    auto& self = selfPlayer();
    panel->character_ = api().characterManager->createShowCharacter(Ref<SelfPlayerInfo>(&self));
    panel->character_->move(10, 20);
    // The text lists every aura with its effect id and position, so two at once would show as a
    // longer text.
    const auto aura = [&](const ItemList& pieces, const DetailPlayerInfo* info) {
        panel->checkStrength(pieces, info);
        std::string text;
        for (const auto* effect : all<AuraEffect>(*panel))
            text += std::to_string(effect->info()->id) + '@' + numberText(effect->sceneX()) + ','
                    + numberText(effect->sceneY());
        return text;
    };
    const auto pieces = worn({9, 9, 9, 9, 9, 9});
    EXPECT_EQ(aura(pieces, &self), "52@168,108");
    // The position depends on who wears the pieces: the player's own career gives 168, no player
    // at all 180, and career 4 has the offset 0, 0.
    EXPECT_EQ(aura(pieces, nullptr), "52@180,108");
    self.career = 4;
    EXPECT_EQ(aura(pieces, &self), "52@0,0");
    pieces[1]->godcastLevel = 0;
    EXPECT_EQ(aura(pieces, &self), "51@260,158");
    EXPECT_EQ(aura({}, &self), "");

    aura(pieces, &self);
    // At +10 the weapon is at its highest, so its cell holds a highlight too. The panel must
    // release this together with the aura, and a second dispose() must change nothing.
    panel->roleBagCells_[0]->setItemInfo(piece(weapon, 10));
    panel->dispose();
    panel->dispose();
    EXPECT_THAT(held(), IsEmpty());
}

TEST_F(Panel, CellsReportClicksAndAreMarkedWhileEmpty)
{
    const auto& cells = panel->roleBagCells_;
    ASSERT_EQ(cells.size(), 11U);
    // The image of the ring stands at 300, 50; the cell comes 2 to the right and 2 below.
    EXPECT_EQ(std::pair(cells[6]->x(), cells[6]->y()), std::pair(302., 52.));
    cells[3]->click();
    cells[10]->doubleClick();
    EXPECT_THAT(panel->clicked, ElementsAre(3, 110));

    const auto marked = [&](const Value& data) {
        DataEvent event("showRolePanelEquipEffect", data);
        panel->showEquipSelectEffect(event);
        const auto effects = all<BaseLoadEffect>(*panel);
        // Two marks at once also give -1, so a mark left behind on another cell fails the test.
        return effects.size() == 1 ? cast<RoleCell>(effects[0]->parent())->place : -1;
    };
    const auto at = [](int place) { return record({{"categoryId", 1}, {"place", place}}); };
    cells[2]->setItemInfo(piece(weapon));
    EXPECT_EQ(marked(at(0)), 0);
    // Place 2 holds a weapon, 11 lies past the last cell, -1 before the first, and the last value
    // is empty. All must take off the mark that cell 4 gets just before.
    for (const Value& nowhere : {Value(at(2)), Value(at(11)), Value(at(-1)), Value()}) {
        EXPECT_EQ(marked(at(4)), 4);
        EXPECT_EQ(marked(nowhere), -1);
    }
    panel->removeFromParent();
    EXPECT_EQ(marked(at(4)), -1);
}

TEST_F(Panel, TheOperatorsBadgeShowsOnItsPlatformOnly)
{
    const auto vip = panel->vipBrennInfo = create<VipBrennInfo>();
    panel->resetVipBrennBtn();
    EXPECT_FALSE(panel->vipBrennBtn->visible());

    game().platform = "Brenn";
    // The badge changes only when this is called, so each change of the platform or of the info
    // needs another call.
    panel->resetVipBrennBtn();
    EXPECT_FALSE(panel->vipBrennBtn->filters().empty());
    EXPECT_EQ(tipAt({310, 10}), "tarne.vipBrenn.characterVipNone");

    // The text holds "value" twice and only the first is filled in, so 7 appears once in the tip.
    LanguageManager::setup("tarne.vipBrenn.characterVipLv:Level value of value\n");
    vip->viptype = 1;
    vip->vipLevel = 7;
    panel->resetVipBrennBtn();
    EXPECT_TRUE(panel->vipBrennBtn->filters().empty());
    EXPECT_THAT(ShownGame::textsIn(*panel->vipBrennBtn), ElementsAre("7"));
    EXPECT_EQ(tipAt({310, 10}), "Level 7 of value");

    watch(*game().vipBrennModel, {"eventPanelStatusSwitch"});
    stage.click(310, 10);
    EXPECT_EQ(announced().size(), 1U);
}

} // namespace
