// The figure of the role sheet, and its panels.
#include "SheetGame.h"
#include "game/features/player/sheet/CharacterView.h"
#include "game/features/player/sheet/RoleCell.h"
#include "game/features/player/sheet/RoleCharacterPanel.h"
#include "game/features/player/sheet/RolePropertyPanel.h"
#include "game/features/tips/kinds/suitTips.h"
#include "game/features/vip/VipBrennModel.h"
#include "game/widgets/ui/label/BaseNumberPainter.h"
#include "game/world/effect/auras.h"
#include "game/world/figure/CharacterManager.h"
#include "runtime/base/numbers.h"
#include "runtime/package/Domain.h"
#include "runtime/package/Package.h"
#include "runtime/package/PackageWriter.h"

namespace {

// --- The figure ---

struct Figure : Sheet {
    // The two levels pick the aura, while career, sex and fashion decide the look of the figure,
    // so a test can change one side and leave the other alone.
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
    // Names the parts of the view from the bottom up.
    std::string parts() const
    {
        std::string text;
        // Whatever is neither a character nor a StrengthEffect reads as 'G', even a child that
        // nobody expected. "FS" is a figure with the strengthening aura in front of it.
        for (const auto& child : view->children())
            text += cast<ICharacter>(child) ? 'F' : cast<StrengthEffect>(child) ? 'S' : 'G';
        return text;
    }

    Ref<CharacterView> view = shown(create<CharacterView>());
};

// The aura goes by the exact level: 9 has one and 10 has none, so a higher level does not inherit
// from a lower one. God-cast level 2 puts its own aura in that place, and going back to 1 brings
// the other again.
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
    // The pointer taken above is read again after this call, so the effect has to be moved for the
    // new career and sex. A new effect would leave the pointer dangling.
    view->setInfo(player(9, 2, 1, true));
    EXPECT_EQ(std::pair(godcast->sceneX(), godcast->sceneY()), std::pair(-90., -180.));

    view->setInfo(player(9, 1));
    EXPECT_EQ(parts(), "FS");
    view->setInfo(player(10, 1));
    EXPECT_EQ(parts(), "F");
    view->setInfo(player(12, 2));
    view->setInfo(nullptr);
    EXPECT_EQ(parts(), "");
    EXPECT_THAT(held(), IsEmpty());
}

// The first view waits for the art, the second is made when the art is already there. Both must
// end with the same blend mode.
TEST_F(Figure, AnAuraBlendsAsItsTableSaysWheneverItsArtComes)
{
    table("MovieTemplateList.txt", {{51, 0, 0, 51, 1, 0, 600'000, 1, false, 0, false, i8(4), 0}});
    view->setInfo(player(9, 1));
    site->deliver("artResources/fx/other/51.swf", FramePackages::frames(1, FramePackages::Table{{-1, {0}}}));
    const auto second = shown(create<CharacterView>());
    second->setInfo(player(9, 1));
    for (auto* figure : {view.get(), second.get()}) EXPECT_EQ(all<StrengthEffect>(*figure)[0]->blendMode(), "add");
}

TEST_F(Figure, IsKeptOnlyForWhoLooksTheSame)
{
    const std::pair<Ref<FigurePlayerInfo>, bool> cases[]{{player(9, 2), true},
                                                         {player(0, 0, 3), false},
                                                         {player(0, 0, 2, true), false},
                                                         {player(0, 0, 2, false, 7), false}};
    for (const auto& [next, kept] : cases) {
        view->setInfo(player(0, 0));
        // The Ref keeps the old figure alive through the change, so a new one cannot get the same
        // address and pass for it.
        const Ref<DisplayObject> before(view->child(0));
        view->setInfo(next);
        EXPECT_EQ(before == view->child(0), kept);
    }
    // Something must be held here, or the empty list after dispose() would prove nothing.
    EXPECT_FALSE(held().empty());
    view->dispose();
    EXPECT_THAT(held(), IsEmpty());
}

// --- The panels, as a module builds on them ---

std::string node(std::string_view type, std::string_view name, int x, int y, std::string_view inside = {})
{
    // Every node is 40 by 21 whatever its type, and the points at which the tests aim the pointer
    // rely on that.
    const std::string look = type == "Image" ? " normal='none'" : "";
    return '<' + std::string(type) + " name='" + std::string(name) + "' at='" + std::to_string(x) + ' '
           + std::to_string(y) + "' size='40 21'" + look + '>' + std::string(inside) + "</" + std::string(type) + '>';
}

void addDigits()
{
    PackageWriter package;
    const auto white = Bitmap::make(18, 20, {.fill = 0xFFFFFFFF});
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
    // Area n starts at y = 30n and is 21 high. The pointer comes 8 below its top: area 5 spans 150
    // to 171 and is met at 158.
    for (int area = 1; area <= 14; ++area)
        layout += node("Container", "container" + std::to_string(area), 0, 30 * area, node("Label", "text", 0, 0));
    const auto panel = create<Attributes>();
    panel->setSkin(skin::Node::read(node("Container", "attributes", 0, 0, layout)));
    shown(panel, 0, 0);
    EXPECT_TRUE(panel->lifeLabel_);
    EXPECT_EQ(panel->attactDes_->parent()->name(), "container7");

    const std::string key = "qorv.core.view.role.RolePropertyPanel.lan";
    // The number in the text is not that of the area: it is 1 less at areas 1 and 5, and 3 less at
    // 8 and 14, so 14 gives 11. Area 6 has no tip.
    for (const auto& [area, tip] : {std::pair{1, key + '0'}, {5, key + '4'}, {6, ""}, {8, key + '5'}, {14, key + "11"}})
        EXPECT_EQ(tipAt({10, 30. * area + 8}), tip);

    // A negative number must leave the digits as they are. The width below is still that of 12345:
    // four steps of 13 and the full 18 of the last digit, 70 in all.
    panel->setTeamBattlePowerNum(12345);
    panel->setTeamBattlePowerNum(-1);
    const auto& digits = *panel->teamPowerText_;
    EXPECT_EQ(std::tuple(digits.x(), digits.y(), digits.width()), std::tuple(140, 5, 4 * 13 + 18));
    // The pointer still rests on area 14 with its tip up, so dispose() has to take the tip down
    // too.
    panel->dispose();
    EXPECT_FALSE(NewTipsUtil::getInstance().shown().main);
}

struct Panel : Sheet {
    struct Own : RoleCharacterPanel {
        void clickHandler(RoleCell& cell) override { clicked.push_back(cell.place); }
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
    // The order decides where each button stands, 50 apart from x = 0, and the order of
    // captions(). A change here moves the points and texts that the tests expect.
    static constexpr std::array indicators{"streng",         "shine",     "gemSuit",
                                           "TrinketGemSuit", "equipSoul", "equipSoulSuite"};

    Panel()
    {
        const std::string face = node("Label", "EXPlevel", 0, 0) + node("Image", "face", 0, 0);
        std::string layout = node("Label", "EXPplayerName", 0, 0) + node("Image", "EXPfightPowerLabel", 50, 0)
                             + node("Image", "vipIcon", 200, 0) + node("Container", "vipBrenn", 300, 0, face);
        // std::exchange gives the old x and moves on by 50. The names stand in the order of the
        // places, so "ring", the seventh, is cell 6 at x = 300.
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

    // Returns a piece for each level, strengthened, god-cast and with a soul of that level.
    static ItemList worn(const std::vector<int>& levels)
    {
        // The list starts with an empty entry, so pieces count from 1. The size before the push is
        // the new index: the first level goes to template 101, the seventh to 107, a wing.
        ItemList list{nullptr};
        for (const int level : levels) {
            list.push_back(piece(100 + static_cast<int>(list.size()), level, level));
            list.back()->soulLevel = level;
        }
        return list;
    }
    // Returns the captions of the indicators. Those in brackets are grey.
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
    table("EquipSoulAdditionList.txt", {{12, ""}, {9, ""}});
    constexpr int none = SuitLevel::NONE;
    // The first pair is a tier and the number of pieces that reach it. With five at 12 and one at
    // 10, all six reach 9, and the second pair says that five reach 12. Souls leave out the wing,
    // so seven pieces count as six.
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
    // The sum comes first, then the tier reached and the next one, or 0 after the last. Each ore
    // counts 4: two make 8 and reach tier 8, four make 16 and pass 12.
    for (const auto& [gems, sum] : {std::pair{1, GemMixSum{4, 0, 8}}, {2, {8, 8, 12}}, {4, {16, 12, 0}}}) {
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
    panel->checkStrength(worn({12, 12, 12, 12, 12, 1}), nullptr);
    EXPECT_EQ(captions(), "(+9)|( 1)|(Lv.5)|(Lv.6)|(Lv.5)|(+8)|");
    // Grey indicators have their tips too.
    tipAt({10, 160});
    EXPECT_TRUE(cast<EquipStrengthTip>(NewTipsUtil::getInstance().shown().main));
    tipAt({160, 160});
    EXPECT_TRUE(cast<TrinketGemSuitTip>(NewTipsUtil::getInstance().shown().main));
    stage.move(900, 550);

    // The seventh piece is at 0 and does not spoil the +12 of the other six. Two gems in each of
    // two pieces, at 4 apiece, make the +16 of the last caption.
    const auto pieces = worn({12, 12, 12, 12, 12, 12, 0});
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
    // Each aura found goes into the text, so a second one would lengthen it and fail the
    // comparison.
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
    EXPECT_EQ(aura(pieces, nullptr), "52@180,108");
    self.career = 4;
    EXPECT_EQ(aura(pieces, &self), "52@0,0");
    // One piece without god-casting breaks that suit. All six are still strengthened to 9, so aura
    // 51 takes over.
    pieces[1]->godcastLevel = 0;
    EXPECT_EQ(aura(pieces, &self), "51@260,158");
    EXPECT_EQ(aura({}, &self), "");

    aura(pieces, &self);
    panel->roleBagCells_[0]->setItemInfo(piece(weapon, 10));
    panel->dispose();
    panel->dispose();
    EXPECT_THAT(held(), IsEmpty());
}

TEST_F(Panel, CellsReportClicksAndAreMarkedWhileEmpty)
{
    const auto& cells = panel->roleBagCells_;
    ASSERT_EQ(cells.size(), 11U);
    EXPECT_EQ(std::pair(cells[6]->x(), cells[6]->y()), std::pair(302., 52.));
    cells[3]->click();
    cells[10]->doubleClick();
    EXPECT_THAT(panel->clicked, ElementsAre(3, 110));

    const auto marked = [&](const Value& data) {
        DataEvent event("showRolePanelEquipEffect", data);
        panel->showEquipSelectEffect(event);
        const auto effects = all<BaseLoadEffect>(*panel);
        return effects.size() == 1 ? cast<RoleCell>(effects[0]->parent())->place : -1;
    };
    const auto at = [](int place) { return record({{"categoryId", 1}, {"place", place}}); };
    cells[2]->setItemInfo(piece(weapon));
    EXPECT_EQ(marked(at(0)), 0);
    // Each of these must clear the mark: a filled place, one past the last cell, a negative one,
    // and no data. Cell 4 is marked anew every time so that there is something to clear.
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
    panel->resetVipBrennBtn();
    EXPECT_FALSE(panel->vipBrennBtn->filters().empty());
    EXPECT_EQ(tipAt({310, 10}), "tarne.vipBrenn.characterVipNone");

    // Only the first "value" gives way to the level, so the tip still ends in "of value".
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
