/*
 * Checks the figures that CharacterManager builds: the packages they ask for, how they wait for
 * them, how their parts are stacked, and which frame each part shows. The fake site records
 * requests and hands out packages when a test says so. Two codes make the pictures readable: a
 * frame's number is in the x position of its layer, and a part's number in the blue of its pixels.
 * A test usually sets the player's look, makes a figure, delivers its packages and plays some
 * ticks. The player tells the figure about later changes, so the order of these steps matters.
 */
#include "game/features/mount/RideTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/figure/CarInfo.h"
#include "game/world/figure/CharacterManager.h"
#include "game/world/figure/actionSets.h"
#include "runtime/event/types.h"
#include "support/FramePackages.h"

#include <numeric>

// The sanitizer has an allocator of its own, which must not be replaced.
#ifndef __SANITIZE_ADDRESS__
#include "support/allocations.h"
#endif

using namespace DirectType;
using namespace CharacterType;
using namespace std::string_literals;
using testing::ElementsAre;
namespace Act = SceneCharacterActions;

namespace {

using Ints = std::vector<int>;
using Make = Ref<ICharacter> (CharacterManager::*)(CharacterManager::Info) const;

Ints upTo(int first, int last)
{
    // Both ends are included, hence the + 1: 60 to 63 gives four numbers.
    Ints numbers(last - first + 1);
    std::iota(numbers.begin(), numbers.end(), first);
    return numbers;
}

// A player for whom the picture of an item has the item's id. Item 999 doesn't exist.
struct Player : FigurePlayerInfo {
    const ILayerInfo* getLayerInfoById(int id) const override
    {
        items[id].setPicPath(std::to_string(id));
        return id == 999 ? nullptr : &items[id];
    }
    // Pointers into a std::map stay valid when more items are added, so layers handed out earlier
    // can still be used. It is mutable because the lookup is const and creates items on demand.
    mutable std::map<int, LayerInfo> items;
};

struct Figures : StagedGame {
    Figures()
    {
        player->userId = 5;
        player->updateBaseInfo(true, CareerType::TIANSHI, "");
        // The arguments are cloth, weapon, mount, wing and the fashions that replace cloth and
        // weapon.
        player->updateStyle(10, 11, 0, 13, -1, -1);
    }

    static void addCard(int cardId, int model, int posType = -1, int yGrap = 0, Point manOffset = {})
    {
        auto& card = *RideStyleCardTemplateList::styleList().emplace_back(create<RideStyleCardTemplateInfo>());
        card.cardId = cardId;
        // The model becomes the folder of the mount's package, so 50 leads to
        // character/50/sceneMount.swf.
        card.setPicPath(std::to_string(model));
        card.posType = posType;
        card.yGrap = yGrap;
        card.manOffset = manOffset;
    }

    void make(Make kind, int dir = RIGHT) { make(kind, player, dir); }
    void make(Make kind, CharacterManager::Info info, int dir = RIGHT)
    {
        // A test that needs two figures at once must move the first out of this field, or it is
        // disposed of here. The old figure goes before the requests are cleared, because it
        // follows the player and may have asked for the new look already.
        if (figure) figure->dispose();
        site->requested.clear();
        figure = (*api().characterManager.*kind)(info);
        stage->add(figure);
        figure->show(dir);
    }
    // The blue of a part's picture is the part's number.
    void deliver(const std::optional<FramePackages::Table>& table = usual)
    {
        uint32_t part = 0;
        // The list is taken away first, so requests made during delivery land in a new list and
        // don't disturb the loop. An empty table gives a package without frame lists of its own.
        for (const auto& path : std::exchange(site->requested, {})) {
            // A package that the test delivered itself is left alone but still counted, so the
            // part numbers keep matching the order of the requests.
            if (!site->files[path].data) site->deliver(path, FramePackages::frames(100, table, 0xFF000000 + part));
            ++part;
        }
    }
    // Returns the paths that were asked for without their common folder, each with its class and priority.
    std::string wanted()
    {
        std::string text;
        for (const auto& path : site->requested)
            text += replaceFirst(path, "artResources/model/", "") + " " + site->files[path].className + " "
                    + std::to_string(site->files[path].priority) + ";";
        return text;
    }

    // The children are the layers from the bottom up, and while a figure loads its placeholder
    // lies on top of them.
    BitmapView& layer(int index) const { return *cast<BitmapView>(figure->child(index)); }
    // Returns the numbers of the parts that show, from the bottom up.
    Ints stack() const
    {
        Ints parts;
        // Layers without a picture are skipped, so the result can be shorter than the number of
        // children.
        for (int i = 0; i < figure->count(); ++i)
            if (layer(i).bitmap()) parts.push_back(static_cast<int>(layer(i).bitmap()->pixel(0, 0) & 0xFF));
        return parts;
    }
    int shown(int index = 0) const
    {
        // Frame n lies at x = 100 + n, or at 500 - (100 + n) when mirrored. A mirrored layer at
        // 398 therefore shows frame 2.
        return static_cast<int>(layer(index).scaleX() < 0 ? 500 - layer(index).x() : layer(index).x()) - 100;
    }
    Ints play(int count)
    {
        Ints frames;
        for (; count > 0; --count) {
            // The tick comes first, so the result starts with the frame after the next tick, not
            // with the one showing now.
            tick();
            frames.push_back(shown());
        }
        return frames;
    }
    void turn(int dir)
    {
        figure->updateDir(dir);
        tick();
    }

    // In each direction the figure has two steps of standing and ten of walking. A hit has four steps.
    static inline const FramePackages::Table usual{
        {STAND_TYPE, upTo(0, 9)}, {WALK_TYPE, upTo(10, 59)}, {HIT_TYPE, upTo(60, 63)}, {HITDOWN_TYPE, {70, 71}}};

    Ref<Player> player = create<Player>();
    Ref<ICharacter> figure;
};

constexpr Make onFoot = &CharacterManager::createSceneCharacter;
constexpr Make riding = &CharacterManager::createMountsChatacter;
constexpr Make inPanel = &CharacterManager::createShowCharacter;
constexpr Make inBattle = &CharacterManager::createBattleSceneCharacter;
constexpr Make car = &CharacterManager::createCarCharacter;

} // namespace

// --- Parts ---

TEST_F(Figures, OfOnePartAskForTheirPackage)
{
    using M = CharacterManager;
    player->updateBaseInfo(false, CareerType::TIANSHI, "");
    // The player wears cloth 10, which gives most kinds their path; spa, swimming, wedding and
    // parade use fixed models. The woman appears as _2 or 02, where men have _1 or 01. The number
    // at the end is the loading priority.
    for (const auto& [kind, expected] : std::vector<std::pair<Make, std::string>>{
             {&M::createSceneMonsterCharacter, "npc/10/scenePlayer.swf MonsterSourceData_10 1;"},
             {&M::createWorldBossCharacter, "npc/10/scenePlayer.swf EffectSourceData_10 0;"},
             {&M::createBattleMonster, "npc/10/battleScenePlayer.swf BattleMonsterSourceData_10 1;"},
             {&M::createPartnerCharacter, "npc/10/scenePlayer.swf MonsterSourceData_10 1;"},
             {&M::createBattlePartner, "npc/10/battleScenePlayer.swf BattleMonsterSourceData_10 1;"},
             {&M::createShowParnterCharacter, "npc/10/showPartner.swf ShowPartnerData_10 0;"},
             {&M::createSceneNpcCharacter, "npc/10/scenePlayer.swf NpcSourceData_10 2;"},
             {&M::createShowMountsCharacter, "character/10/sceneMount.swf MountItemSourceData_10_ 0;"},
             {&M::createCollectCharacter, "object/10.swf CollectSourceData_10 2;"},
             {&M::createBfCarCharacter, "object/10.swf CarSourceData_10 2;"},
             {&M::createSceneEffectCharacter, "object/10.swf sceneEffSourceData_10 2;"},
             {&M::createParadeCarCharacter, "character/10/marryPlayer.swf MarrySourceData_ 3;"},
             {&M::createSpaCharacter, "character/162100/spaPlayer_2.swf SpaSourceData_02 0;"},
             {&M::createSwimCharacter, "img/swim/2.swf SwimSourceData_02 0;"},
             {&M::createMarryCharacter, "character/860001/marryPlayer_2.swf MarrySourceData_02 3;"},
             {&M::createParadeCharacter, "character/860002/marryPlayer_2.swf MarrySourceData_02 3;"}}) {
        make(kind);
        EXPECT_EQ(wanted(), expected);
    }
    // A quality outside the known ones, such as 7 or -1, gives model 0 instead of failing.
    for (const auto& [quality, model] : {std::pair{0, 185100}, {5, 184005}, {6, 186006}, {7, 0}, {-1, 0}})
        EXPECT_EQ(create<CarInfo>(quality)->style(), Ints{model});
}

TEST_F(Figures, OfPlayersAskForWhatTheyWear)
{
    make(onFoot);
    // Cloth, weapon and wing are asked for in this order, which makes them parts 0, 1 and 2 in the
    // tests below.
    EXPECT_EQ(wanted(), "character/10/3/scenePlayer_1.swf SceneItemSourceData_10_01_03 1;"
                        "character/11/3/scenePlayer_1.swf SceneItemSourceData_11_01_03 1;"
                        "character/13/3/scenePlayer_1.swf SceneItemSourceData_13_01_03 1;");

    // Without a cloth the player wears the default one. An unknown weapon isn't shown.
    player->updateStyle(0, 999, 0, -1, -1, -1);
    player->userId = selfId;
    make(&CharacterManager::createSceneSitCharacter);
    EXPECT_EQ(wanted(), "character/400000/3/sceneSit_1.swf SitItemSourceData_400000_01 0;");

    player->updateStyle(10, 11, 0, 13, -1, -1);
    player->updateBaseInfo(false, CareerType::INIT_CAREER, "");
    // Weapon 11 and wing 13 are still worn, but a player of this career only gets the cloth here.
    make(inPanel);
    EXPECT_EQ(wanted(), "character/10/4/showPlayer_2.swf ShowPlayerData_10_02_01 0;");
    make(inBattle);
    EXPECT_EQ(wanted(), "character/10/4/battleScenePlayer_2.swf BattleSceneItemSourceData_10_02_01 1;");

    player->updateBaseInfo(true, CareerType::FEIYU, "");
    player->setTransformId(1);
    player->transformAvatar = 701;
    player->updateStyle(701, 12, 0, 13, -1, -1);
    // A transformed player is a single part, too. The class name has nothing between its two
    // underscores, where the sex would be.
    make(inPanel);
    EXPECT_EQ(wanted(), "character/701/1/showPlayer.swf ShowPlayerData_701__01 0;");
    make(inBattle);
    EXPECT_EQ(wanted(), "character/701/1/battleScenePlayer.swf BattleSceneItemSourceData_701__02 1;");
}

TEST_F(Figures, OfPlayersShowAFashionThatFits)
{
    const auto look = [](int id, int sex, int career) {
        // The model is the id plus 500, so the path tells whether the fashion or the worn item was
        // chosen.
        return Fields(id, id + 500, 0, "", "", 0, i16(0), i16(0), i8(sex), i8(career), "", 0, 0, i16(0), i16(0), "");
    };
    table("FashionTemplateList.txt", {look(20, 1, 3), look(21, 0, 0), look(22, 2, 0), look(23, 0, 1)});
    const auto layer = [](const std::string& model) {
        return "character/" + model + "/3/scenePlayer_1.swf SceneItemSourceData_" + model + "_01_03 1;";
    };
    // Fashion 20 fits this man and career by both columns, and fashion 21 has zeros, which suit
    // everyone. They take the places of cloth 10 and weapon 11.
    player->updateStyle(10, 11, 0, -1, 20, 21);
    make(onFoot);
    EXPECT_EQ(wanted(), layer("520") + layer("521"));
    // One fashion is for women, the other for another career.
    player->updateStyle(10, 11, 0, -1, 22, 23);
    make(onFoot);
    EXPECT_EQ(wanted(), layer("10") + layer("11"));
}

TEST_F(Figures, OfRidersTakeTheirPostureFromTheCard)
{
    table("MountTemplateList.txt", {{1, "Horse", 50, 8}});
    addCard(2, 50, 1);
    addCard(3, 50, 2);
    // Mount 1 has no card and takes model 50 from the table above. With a card, posture 1 dresses
    // the rider from the walking package and posture 2 from a riding package of its own. The
    // weapon isn't asked for in any of them.
    for (const auto& [mount, rider] : {std::pair{1, "sceneMount_1.swf MountItemSourceData_10_01"},
                                       {2, "scenePlayer_1.swf SceneItemSourceData_10_01_03"},
                                       {3, "sceneMount_1_2.swf MountItemSourceData_10_01"}}) {
        player->updateStyle(10, 11, mount, 0, -1, -1);
        make(riding);
        EXPECT_EQ(wanted(), "character/10/3/"s + rider + " 1;character/50/sceneMount.swf MountItemSourceData_50_ 1;");
    }
}

TEST_F(Figures, WithoutPartsAreCompleteAtOnceAndShowNothing)
{
    // Without a cloth there is no figure at all, even though weapon 11 is still set. Cloth -1
    // differs from 0, which stands for the default cloth.
    player->updateStyle(-1, 11, 0, 0, -1, -1);
    for (const Held<ICharacterInfo>& info : {Held<ICharacterInfo>(player), Held<ICharacterInfo>(create<CarInfo>())}) {
        make(inBattle, info);
        // Watching starts after the figure was shown, so this also proves that "complete" waits
        // for a tick even when there is nothing to load.
        watch(*figure, {"complete"});
        tick();
        EXPECT_EQ(wanted(), "");
        EXPECT_EQ(stack(), Ints{});
        EXPECT_THAT(announced(), ElementsAre("complete"));
    }
    make(onFoot, nullptr);
    tick();
    EXPECT_EQ(stack(), Ints{});
}

// --- Loading ---

TEST_F(Figures, ShowAPlaceholderUntilAllPartsAreIn)
{
    make(onFoot, LEFT);
    watch(*figure, {"complete", "characaterActionStart"});
    figure->doAction(Act::walk());
    const auto hit = Act::hit();
    // Both actions are asked for before the packages are in; the later one must win.
    figure->doAction(hit);
    figure->resumeAction();
    // Only the weapon arrives, so the figure isn't complete and must go on showing its
    // placeholder.
    site->deliver(site->requested[1], FramePackages::frames(100, usual, 0xFF000001));
    tick();
    // Three parts and the placeholder. The checks below would read a missing child without this
    // stop.
    ASSERT_EQ(figure->count(), 4);
    EXPECT_EQ(layer(3).bounds(figure.get()).x, 204);
    EXPECT_EQ(layer(3).scaleX(), -1);
    stage.move(250, 200);
    EXPECT_FALSE(figure->getIsAlpha(0, 0));

    deliver();
    EXPECT_EQ(figure->count(), 3);
    EXPECT_EQ(figure->currentAction(), hit.get());
    // The frames came from the package when loading ended, replacing those the action was created
    // with.
    EXPECT_EQ(hit->frames, upTo(60, 63));
    // Delivering doesn't announce anything; the events come with the ticks of the next line.
    EXPECT_THAT(announced(), ElementsAre());
    // The hit runs its four steps once, then the figure stands again. Frames 4 and 5 are the third
    // pair of the standing frames, the one for looking sideways.
    EXPECT_EQ(play(6), (Ints{60, 61, 62, 63, 4, 5}));
    EXPECT_THAT(announced(), ElementsAre("complete", "characaterActionStart", "characaterActionStart"));
}

TEST_F(Figures, FollowTheLookAndGiveBackWhatTheyNoLongerWear)
{
    make(onFoot);
    const Texts before = site->requested;
    deliver();
    const auto body = site->files[before[0]].data;
    // On foot a mount isn't shown, so changing it must not load anything.
    player->updateMount(7);
    EXPECT_EQ(wanted(), "");

    // One new part sends the whole figure back to its placeholder. The unchanged cloth must keep
    // its package, while the old weapon's package is given back.
    player->updateStyle(10, 20, 7, 13, -1, -1);
    EXPECT_EQ(figure->count(), 4);
    EXPECT_FALSE(layer(0).bitmap());
    EXPECT_EQ(site->files[before[0]].data, body);
    EXPECT_FALSE(site->files[before[1]].data);

    // The weapon that was replaced before it arrived never shows.
    const std::string overtaken = site->requested[1];
    site->requested.clear();
    player->updateStyle(10, 21, 7, 13, -1, -1);
    // The figure has moved on to weapon 21, so the arrival of weapon 20 must not complete it.
    site->deliver(overtaken, FramePackages::frames(1));
    EXPECT_EQ(figure->count(), 4);
    deliver();
    EXPECT_EQ(stack(), (Ints{0, 1, 2}));
    // One hold for each part: neither the weapon from the start nor the overtaken one may still be
    // held.
    EXPECT_EQ(site->holds(), 3);

    figure->dispose();
    // A second dispose() must not give back the holds twice, and a disposed figure no longer
    // follows the player.
    figure->dispose();
    player->updateStyle(1, 2, 0, 3, -1, -1);
    EXPECT_EQ(site->holds(), 0);
    EXPECT_FALSE(figure->parent());
}

TEST_F(Figures, ThatFailedToLoadTakeNothingFromOthers)
{
    make(car, create<CarInfo>());
    // Moved out of the field so that the next make() doesn't dispose of it.
    const auto unlucky = std::exchange(figure, nullptr);
    site->fail(site->requested[0]);
    make(car, create<CarInfo>());
    deliver({});
    EXPECT_EQ(unlucky->count(), 2);
    // Both cars use the same file, and this one never got it. Disposing of it must not release the
    // hold of the other car, which still needs its pictures.
    unlucky->dispose();
    EXPECT_EQ(play(1), Ints{20});
    EXPECT_EQ(site->holds(), 1);
}

TEST_F(Figures, AskAgainForAPartThatFailed)
{
    make(onFoot);
    const Texts parts = std::exchange(site->requested, {});
    for (const int part : {0, 1}) site->deliver(parts[part], FramePackages::frames(100, usual));
    site->fail(parts[2]);
    // A failed part is asked for again within this time, and the two that arrived aren't.
    tick(110);
    EXPECT_THAT(site->requested, ElementsAre(parts[2]));
    site->deliver(parts[2], FramePackages::frames(100, usual));
    EXPECT_EQ(stack().size(), 3U);

    player->updateStyle(10, 11, 0, 14, -1, -1);
    const std::string wing = site->requested.back();
    site->fail(wing);
    figure->dispose();
    site->requested.clear();
    // Much longer than the 110 ticks that were enough for a retry above: a disposed figure must
    // not try again.
    tick(300);
    EXPECT_THAT(site->requested, ElementsAre());
    EXPECT_EQ(site->holds(), 0);
}

TEST_F(Figures, GoOnOnceLoadedThoughPausedBefore)
{
    make(onFoot);
    watch(*figure, {"complete"});
    // The first round sets the look the figure already has, so it only completes the first load.
    // The second loads a new cloth into a finished figure.
    for (const int body : {10, 20}) {
        player->updateStyle(body, 11, 0, 13, -1, -1);
        figure->pauseAction();
        deliver();
        // The order is left open, since the step at which standing resumes may differ between the
        // rounds.
        EXPECT_THAT(play(2), testing::UnorderedElementsAre(4, 5));
        EXPECT_THAT(announced(), ElementsAre("complete"));
    }
}

TEST_F(Figures, StayHiddenWhileTheyLoad)
{
    make(onFoot);
    figure->setFigureVisible(false);
    stage.move(250, 200);
    EXPECT_FALSE(layer(3).visible());
    // A hidden figure counts as transparent, so it can't be hit while it loads.
    EXPECT_TRUE(figure->getIsAlpha(0, 0));
    figure->setFigureVisible(true);
    EXPECT_TRUE(layer(3).visible());

    deliver();
    figure->setFigureVisible(false);
    // The new look brings the placeholder back, and it has to take over the hidden state.
    player->updateStyle(20, 11, 0, 13, -1, -1);
    EXPECT_FALSE(layer(3).visible());
}

TEST_F(Figures, EndInsideTheirOwnEventsOrWithTheirLastHolder)
{
    for (const char* event : {"complete", "characaterActionStart", ""}) {
        make(onFoot);
        deliver();
        // Weak doesn't keep the figure alive, so it tells whether anything else still does.
        const Weak<ICharacter> watched = figure;
        // Taking the Ref out of the field makes it a temporary that ends with this statement. The
        // last holder can thus vanish while the figure is still announcing its event.
        figure->on(event, [&] { std::exchange(figure, nullptr)->dispose(); });
        // Here nobody calls dispose(). The figure leaves the stage and its last Ref goes, and that
        // alone must end it and give back its packages.
        if (!*event) std::exchange(figure, nullptr)->removeFromParent();
        tick(2);
        EXPECT_FALSE(watched) << event;
        EXPECT_EQ(site->holds(), 0);
    }
}

// --- Stepping ---

TEST_F(Figures, FaceEightWaysWithFiveSets)
{
    make(onFoot);
    player->updateStyle(10, 999, 0, 0, -1, -1);
    // Five frames for five sets, so the frame number names the set. Weapon 999 and wing 0 leave
    // the body as the only part.
    deliver(FramePackages::Table{{STAND_TYPE, upTo(0, 4)}});
    Ints frames;
    Ints scales;
    for (const int dir : DIR_ARR) {
        turn(dir);
        frames.push_back(shown());
        scales.push_back(static_cast<int>(layer(0).scaleX()));
    }
    // Sets 1, 2 and 3 each serve two directions, once as drawn and once mirrored, while 0 and 4
    // serve one: 3 · 2 + 2 = 8.
    EXPECT_EQ(frames, (Ints{2, 1, 0, 1, 2, 3, 4, 3}));
    EXPECT_EQ(scales, (Ints{1, 1, 1, -1, -1, -1, 1, 1}));

    turn(LEFT); // frame 2 ends at 398 and reaches to the left
    EXPECT_FALSE(figure->getIsAlpha(390, 195));
    EXPECT_TRUE(figure->getIsAlpha(402, 195));
    EXPECT_EQ(std::pair(figure->currentX(), figure->currentY()), std::pair(398, 193));
}

TEST_F(Figures, WalkFasterAndCarryTheStepOver)
{
    make(onFoot, TOP);
    deliver();
    figure->doAction(Act::walk());
    EXPECT_EQ(play(4), (Ints{10, 11, 12, 13}));
    figure->doAction(Act::walk());
    // Asking for the same action again doesn't restart it. The frames fit 1.2 steps per tick: the
    // sixth tick of walking is at 5 · 1.2 = 6, so 15 is skipped, and the eleventh at 12, which
    // wraps to step 2 and skips 11.
    EXPECT_EQ(play(7), (Ints{14, 16, 17, 18, 19, 10, 12}));
    // This action runs only once and keeps its last frame.
    figure->doAction(Act::hitDown());
    EXPECT_EQ(play(4), (Ints{70, 71, 71, 71}));
    figure->doAction(Act::stand());
    tick();
    figure->doAction(Act::walk());
    // Walking takes over at the step that standing had reached, not at frame 10.
    EXPECT_EQ(play(1), Ints{11});

    figure->pauseAction();
    EXPECT_EQ(play(2), (Ints{11, 11}));
    figure->resumeAction();
    figure->doAction(Act::victor()); // the package has no frames for it
    // The first frame is shown, not the walking picture that was there before.
    EXPECT_EQ(play(2), (Ints{0, 0}));
}

TEST_F(Figures, PauseOnceAtStopFramesAndLeaveGhosts)
{
    make(inBattle);
    deliver();
    const auto hit = Act::hit();
    hit->addStop(-1, 3);
    hit->addStop(1, 2);
    hit->ghostShadow = CharacterActionInfo::ghostOnLeaving;
    figure->doAction(hit);
    // The stop at step 1 holds the picture before it, so 60 shows for two ticks. -1 counts from
    // the end and means the last step, so 62 shows for three.
    EXPECT_EQ(play(7), (Ints{60, 60, 61, 62, 62, 62, 63}));
    EXPECT_EQ(stage->count(), 1);
    // The action ends with this tick, and only then is the ghost added to the stage beside the
    // figure.
    tick();
    EXPECT_EQ(stage->count(), 2);
    figure->doAction(hit);
    // The stops were used up in the first run, so the same action now plays straight through.
    EXPECT_EQ(play(4), upTo(60, 63));
}

TEST_F(Figures, DrawInTurnOnSlowTicks)
{
    // The two positions differ by one pixel, which puts the figures into different halves.
    for (const double x : {289, 290}) {
        make(inBattle);
        deliver();
        figure->setX(x);
        for (int step = 0; step < 6; ++step) {
            frame(61);
            // After a slow tick only half of the figures draw: at 289 on even ticks, at 290 on odd
            // ones. Steps still go on with every tick, so a figure that has to wait shows the step
            // before, never an older one.
            const bool itsTurn = (ticks->tickTimes() % 2 == 0) == (x == 289);
            EXPECT_EQ(shown(), itsTurn ? step : std::max(step - 1, 0)) << x;
        }
    }
}

TEST_F(Figures, NeverChangeActionsThatOtherFiguresShare)
{
    make(car, create<CarInfo>(1));
    deliver();
    const auto other = std::exchange(figure, nullptr);
    make(car, create<CarInfo>(2));
    deliver({});
    // Both figures are given the same shared action. The first fills in the 50 walking frames of
    // its package and must do so in a copy, or the second, whose package has no table, wouldn't
    // find the original 80.
    other->doAction(SceneCarActionInfo::WALK);
    EXPECT_EQ(other->currentAction()->frames.size(), 50U);
    EXPECT_EQ(play(1), Ints{20});
    figure->doAction(SceneCarActionInfo::WALK);
    EXPECT_EQ(figure->currentAction()->frames.size(), 80U);
}

#ifndef __SANITIZE_ADDRESS__
TEST_F(Figures, AllocateNothingWhileTheyOnlyMove)
{
    addCard(32, 641141);
    player->updateMount(32);
    make(riding, TOP);
    deliver();
    figure->doAction(Act::walk());
    // The first ticks may still fill lists and caches, so counting starts after them.
    tick(60);
    const auto before = allocations;
    // Even one string or list built for each frame would show up here.
    for (int i = 0; i < 60; ++i) frame();
    EXPECT_EQ(allocations, before);
}
#endif

// --- Kinds ---

TEST_F(Figures, StackTheirPartsByWhereTheyFace)
{
    addCard(1, 50);
    addCard(2, 641141);
    struct Case {
        Make kind;
        int career;
        bool male;
        int mount, wing, dir;
        Ints parts;
    };
    // The last column lists the parts from the bottom up. Seen from the side the cloth lies
    // lowest, from the front it is on top of weapon and wing. The third career carries its weapon
    // in front of the cloth instead. In the last row, without a wing, the mount lies below its
    // rider.
    for (const auto& [kind, career, male, mount, wing, dir, parts] :
         std::vector<Case>{{onFoot, 1, true, 0, 13, LEFT, {0, 1, 2}},
                           {onFoot, 1, true, 0, 13, BOTTOM, {2, 1, 0}},
                           {onFoot, 1, true, 0, 0, BOTTOM, {1, 0}},
                           {onFoot, 3, true, 0, 13, LEFT_BOTTOM, {2, 0, 1}},
                           {inPanel, 1, true, 0, 13, BOTTOM, {2, 0, 1}},
                           {inPanel, 1, false, 0, 13, BOTTOM, {2, 1, 0}},
                           {riding, 1, true, 1, 13, TOP, {1, 0, 2}},
                           {riding, 1, true, 2, 13, TOP, {0, 1, 2}},
                           {riding, 1, true, 2, 13, LEFT_TOP, {1, 0, 2}},
                           {riding, 1, true, 1, 13, RIGHT, {1, 2, 0}},
                           {riding, 1, true, 1, 0, RIGHT, {1, 0}}}) {
        player->updateBaseInfo(male, career, "");
        player->updateStyle(10, 11, mount, wing, -1, -1);
        make(kind, dir);
        deliver();
        tick();
        ASSERT_EQ(stack(), parts) << "career " << career << ", direction " << dir;
        // currentY() has to follow the cloth, part 0, whichever layer it is in. The index in the
        // list is also the child's index, because every layer shows a picture.
        layer(static_cast<int>(std::ranges::find(parts, 0) - parts.begin())).setY(33);
        EXPECT_EQ(figure->currentY(), 33);
    }
}

TEST_F(Figures, StepEachPartByItsOwnTable)
{
    player->updateBaseInfo(true, CareerType::FEIYU, "");
    make(onFoot);
    // The weapon has ten walking frames, so two steps in each of five sets. Facing right is the
    // third set, 84 and 85, while the body starts at 10 + 2 · 10 = 30.
    const auto weapon = FramePackages::frames(100, FramePackages::Table{{WALK_TYPE, upTo(80, 89)}});
    weapon->datas[85] = nullptr;
    site->deliver(site->requested[1], weapon);
    deliver();
    figure->doAction(Act::walk());
    tick();
    EXPECT_EQ((Ints{shown(0), shown(1), shown(2)}), (Ints{30, 84, 30 + 4})); // this career has its wing further right
    tick();
    // Picture 85 was taken out above. The weapon's layer goes empty for this step, and the other
    // parts are still drawn.
    EXPECT_FALSE(layer(1).bitmap());
    EXPECT_TRUE(layer(2).bitmap());
    tick(); // beyond the last step of the weapon's table
    EXPECT_EQ(shown(1), 84);

    figure->setFigureVisible(false);
    tick();
    EXPECT_EQ(stack(), Ints{});
    figure->setFigureVisible(true);
    // The parts are back without another tick.
    EXPECT_EQ(stack().size(), 3U);
    // A frame beyond the package leaves the layers empty and doesn't fail.
    figure->setFrame(100000);
    EXPECT_EQ(stack(), Ints{});
}

TEST_F(Figures, OnMountsAreShiftedByTheirCard)
{
    addCard(32, 50, -1, 5, {3, -30});
    addCard(7, 50, 1);
    player->updateStyle(10, 11, 32, 0, -1, -1);
    make(riding, BOTTOM);
    // The parentheses matter: five entries with the value 0, one for each set. All directions use
    // the same frame, so the places below change only by direction and card.
    deliver(FramePackages::Table{{STAND_TYPE, Ints(5, 0)}, {WALK_TYPE, Ints(5, 1)}});
    EXPECT_EQ(figure->dir(), RIGHT_BOTTOM);
    const auto places = [&] { return std::pair(layer(0).position(), layer(1).position()); };
    // Layer 0 is the mount and layer 1 its rider, moved by the card's (3, -30). Facing left the x
    // part is mirrored, 720 - 3 = 717, and the y part stays.
    EXPECT_EQ(places(), std::pair(Point{90, 198}, Point{93, 168}));
    turn(LEFT);
    EXPECT_EQ(places(), std::pair(Point{720, 198}, Point{717, 168}));

    // While it flies, a bird is drawn further ahead, and it can face straight down.
    figure->doAction(Act::walk());
    turn(BOTTOM);
    EXPECT_EQ(places(), std::pair(Point{91, 218}, Point{94, 168}));
    figure->doAction(Act::stand());
    // Standing can't show this mount from straight ahead, so the figure turns aside again, just as
    // when it was made.
    EXPECT_EQ(figure->dir(), RIGHT_BOTTOM);

    player->updateMount(7);
    deliver();
    figure->doAction(Act::walk());
    // On a mount with posture 1 the rider keeps still while moving: a walk of another type, using
    // the standing frames.
    EXPECT_EQ(figure->currentAction()->actionType, WALK_STAND);
    EXPECT_EQ(figure->currentAction()->frames, upTo(0, 9));
}

TEST_F(Figures, OfSomeKindsHaveRulesOfTheirOwn)
{
    make(inPanel, BOTTOM);
    deliver();
    figure->doAction(Act::walk());
    EXPECT_EQ(figure->currentAction()->actionType, STAND_TYPE);
    EXPECT_EQ(figure->currentY(), 145);

    make(&CharacterManager::createSceneNpcCharacter, BOTTOM);
    deliver();
    figure->doAction(SceneNpcCharacterActions::COMMON);
    // This action has two sets of six frames, each frame lasting three ticks. Facing down uses the
    // second set, which starts at 6.
    EXPECT_EQ(play(4), (Ints{6, 6, 6, 7}));
    turn(LEFT_BOTTOM);
    // The step is kept over the turn: the fifth tick is in the second frame of the first set.
    EXPECT_EQ(shown(), 1);

    make(&CharacterManager::createShowParnterCharacter, create<CarInfo>());
    deliver();
    EXPECT_EQ(play(3), upTo(0, 2));
    EXPECT_EQ(figure->currentY(), 145);

    make(&CharacterManager::createShowMountsCharacter);
    EXPECT_FALSE(figure->takesPointer());
    // Nothing was delivered, so layer 1 is the placeholder above the only part.
    EXPECT_EQ(layer(1).position(), (Point{354, 258}));
}
