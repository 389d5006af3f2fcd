// The activity bar with its icons, and the weekly highlights.

#include "atlas.h"
#include "site/signs.h"
#include "site/site.h"

#include "game/core/common/types/EffectType.h"

using namespace paint;
using namespace ActivityIconType;

namespace {

// One entry serves two outputs: writeIcon paints its picture and writeActivitySystems writes its
// row. The id ties the two together.
struct Activity {
    int id;
    int type; // 3 to 5, the rows of the bar
    std::string_view name;
    sign::Sign sign;
    uint32_t color;
};

// The order counts, because an entry's position here, from 1 on, becomes its place in the rows.
// The last three carry REWARD_TYPE instead of a row of the bar.
constexpr Activity activities[]{
    {TOWER, 3, "Torre", sign::tower, blue},
    {SINGLE_JJC, 3, "Arena", sign::shield, violet},
    {DUOREN, 3, "Equipe", sign::friends, jade},
    {THE_EIGHT, 3, "Imortais", sign::star, red},
    {GOD, 3, "Torneio", sign::cup, blue},
    {SINGLE_ADVENTURE, 3, "Aventura", sign::sword, jade},
    {ZHAOCAI, 3, "Fortuna", sign::coin, lightWood},
    {GET_REWARD, 3, "Prêmios", sign::gift, red},
    {FETE_DAY, 4, "Festa", sign::lamp, red},
    {LOGIN_REWARD, 4, "Diário", sign::calendar, jade},
    {WORLDBOSS, 4, "Chefe", sign::horns, violet},
    {MID_AUTUMN, 4, "Outono", sign::moon, blue},
    {YUNBIAO, 4, "Escolta", sign::cart, lightWood},
    {SPA, 4, "Termas", sign::steam, blue},
    {CATCH_FISH, 4, "Pesca", sign::fish, jade},
    {LUCK_CARD, 4, "Cartas", sign::card, red},
    {FUMOZHEN, 5, "Caçada", sign::bolt, red},
    {XUANSHANG, 5, "Mural", sign::page, lightWood},
    {MYSTICAL_SHOP, 5, "Bazar", sign::bag, violet},
    {REWARD_ICON_ARENA, REWARD_TYPE, "Arena", sign::shield, violet},
    {REWARD_ICON_WORLD_BOSS, REWARD_TYPE, "Chefe", sign::horns, red},
    {REWARD_ICON_SINGLE_DUP, REWARD_TYPE, "Caverna", sign::mountain, jade},
};

// Paints from back to front: the disk, the sign, then the name, which overlaps the disk's lower
// edge. The file is named by the id, so two entries with the same id would overwrite each other's
// picture.
void writeIcon(const Folder& site, const Activity& activity)
{
    site.write("artResources/ui/icon/activity/" + std::to_string(activity.id) + ".png",
               picture(54, 50, [&](Container& c) {
                   auto& g = shape(c, {glow(night, 0.8, 4, 4, 2)});
                   g.line(2, gold);
                   fillDown(g, 2, 44, lighter(activity.color), darker(activity.color));
                   // With half of the 2 pixel line outside its radius, the disk reaches from 2 to
                   // 44 in height, which is the range of the colour run above.
                   g.circle(27, 23, 20);
                   g.endFill();
                   sign::draw(c, activity.sign, {27, 21}, 22);
                   text(c, {0, 34, 54, 16}, activity.name, 11, lighter(gold, 0.5));
               }));
}

// The button has three frames: plain, under the pointer, and pressed.
void addFoldButton(PackageWriter& package, const std::string& name, std::string_view sign, uint32_t color)
{
    const uint32_t colors[]{color, lighter(color), darker(color)};
    // Collects the change of picture for frames 2 and 3. Frame 1 needs none, since the clip starts
    // with the picture ".1".
    const auto later = record();
    for (int frame = 1; frame <= 3; ++frame) {
        const std::string face = name + "." + std::to_string(frame);
        package.picture(face, *picture(18, 34, [&](Container& c) {
                            board(shape(c), {0, 0, 18, 34}, colors[frame - 1], 6);
                            text(c, {0, 0, 18, 32}, sign, 16);
                        }));
        if (frame > 1) later->set(std::to_string(frame), record({{"picture", face}}));
    }
    package.clip(name, record({{"frames", 3},
                               {"size", list({18, 34})},
                               {"show", list({record({{"picture", name + ".1"}, {"at", later}})})}}));
}

// Adds one half of the drop-down's border. `box` reaches out of the picture on the side where the other half joins.
void addBorder(PackageWriter& package, const std::string& name, const Rect& box, const Rect& grid)
{
    // The box is 70 wide but the picture only 50, so the corners on the joining side fall outside
    // and are cut off. The height includes the gap above a lower box: 9 + 40 gives 49.
    const Point size{50, box.y + box.height};
    package.picture(name + ".1", *picture(size.x, size.y, [&](Container& c) {
                        board(shape(c), box, darker(wood, 0.3));
                        if (box.y == 0) return;
                        // A box that starts below the top leaves room for a pointer. Its base lies
                        // one pixel inside the board, so no gap shows between the two.
                        auto& g = shape(c);
                        g.fill(gold);
                        polygon(g, {{28, box.y + 1}, {36, 0}, {44, box.y + 1}});
                    }));
    package.clip(name, record({{"size", list({size.x, size.y})},
                               {"grid", list({grid.x, grid.y, grid.width, grid.height})},
                               {"show", list({record({{"picture", name + ".1"}})})}}));
}

Bytes weeklySkin()
{
    PackageWriter package;
    // Puts the shared prefix before each name. A plaque without words stays blank.
    const auto add = [&](std::string_view name, Point size, uint32_t color, std::string_view words = {}) {
        package.picture("asset.funny." + std::string(name), *plaque(size.x, size.y, color, 8, words));
    };
    add("leftBack", {192, 492}, wood);
    add("funnyRightViewBack1", {533, 493}, darker(wood));
    add("funnyRightViewBack2", {531, 53}, wood);
    add("tiroFunnyBotton", {531, 40}, wood);
    add("rewardTitleBack", {255, 37}, darker(red));
    add("leftBtn1", {192, 53}, lightWood);
    add("leftBtn2", {192, 53}, red);
    add("getBack1", {91, 34}, lightWood);
    add("tiroFunnyGetBtn", {91, 34}, jade, "COLETAR");
    add("TiroItemEffect", {48, 48}, darker(gold));
    package.picture("asset.funny.rewardTitle", *letters(121, 17, "METAS E PRÊMIOS", 12));
    return package.take();
}

void writeWeeklyArt(const Folder& site)
{
    const std::string folder = "artResources/ui/ui/weeklyHighlights/";
    site.write(folder + "painel.swf", weeklySkin());
    site.write(folder + "collected.png", picture(84, 26, [](Container& c) {
                   auto& g = shape(c);
                   g.line(2, lighter(jade, 0.5));
                   g.roundRect(1, 1, 82, 24, 12, 12);
                   text(c, {0, 0, 84, 26}, "COLETADO", 12, lighter(jade, 0.5));
               }));
    // The files are numbered from 166 to 202 in steps of 2. The last argument of the sparks runs
    // from 0 to 18/19 and doesn't reach 1; the factor 1.0 keeps the division from being one of
    // integers, which would give 0 for each frame.
    constexpr int frames = 19;
    for (int frame = 0; frame < frames; ++frame)
        site.write(folder + "effects/" + std::to_string(166 + 2 * frame) + ".png",
                   picture(50, 50, [frame](Container& c) {
                       sparks(c, {25, 25}, 22, 1.0 * frame / frames);
                   }));
}

} // namespace

// Writes each activity's row in three parts and returns the number of rows. The three branches
// must write the same number and types of values, with the 64-bit one in the middle, or the rows
// would differ in layout.
int writeActivitySystems(ByteWriter& rows)
{
    int count = 0;
    for (const auto& activity : activities) {
        // The first activity gets place 1. The id stands here twice, the second time for the icon,
        // whose file writeIcon names by it.
        writeRow(rows, activity.id, activity.name, activity.type, activity.id, ++count); // … its icon, its place
        // Comes before the test of the type, so the quest decides even for an activity of type 5.
        if (activity.id == atlas::openedByHunt)
            writeRow(rows, 2, int64_t{atlas::hunt}, 1); // opened by the end of that quest, with a pop-up
        else if (activity.type == 5)
            writeRow(rows, 0, int64_t{20}, 0); // opened at that level
        else
            writeRow(rows, -1, int64_t{0}, 0); // open from the start
        writeRow(rows, "", "");                // no shortcut, no actions
    }
    return count;
}

void writeActivityArt(const Folder& site)
{
    for (const auto& activity : activities) writeIcon(site, activity);
    // This icon isn't in the table, so writeActivitySystems writes no row for it.
    writeIcon(site, {99001, 4, "Semana", sign::crown, red});
    writeSparks(site, EffectType::ACTIVITY_ICON_EFFECT, 74, 25);
    writeWeeklyArt(site);
    // This package is empty, because the shared skin has all pictures of the panel.
    site.write("artResources/ui/ui/rewardsPanel.swf", PackageWriter().take());
}

void addActivityArt(PackageWriter& package)
{
    addFoldButton(package, "activity.foldBtn", "«", wood);
    addFoldButton(package, "activity.unFoldBtn", "»", wood);
    addFoldButton(package, "activity.flashFoldBtn", "«", red);
    // The grid marks the part that stretches. Here it spans 10 to 26 across and so ends before the
    // pointer, which begins at 28 and keeps its shape. In both halves it starts 11 below the top
    // of the box: at 20 here, at 11 in the other.
    addBorder(package, "RewardLeftBorder", {0, 9, 70, 40}, {10, 20, 16, 18});
    addBorder(package, "RewardRightBorder", {-20, 0, 70, 40}, {10, 11, 28, 18});
    package.picture("SmallNumBgIcon", *plaque(18, 18, red, 18));
}
