/*
 * Makes the three maps and the fog pictures. A Land gathers flat ground, standing things sorted by
 * depth, and a walk grid, and its drawing methods mark the grid as they paint, so picture and grid
 * agree. The flat layers cover one another in the order of the calls, while standing things are
 * sorted by their foot. Random places come from the land's one Chance, so a new call in between
 * gives later calls other numbers. At the end, write() cuts the picture into tiles and packs the
 * grid.
 */
#include "atlas.h"
#include "game/world/scene/map/SceneMapInfo.h"
#include "runtime/display/Bitmap.h"
#include "site/site.h"

using namespace paint;

namespace {

constexpr double width = atlas::mapWidth;
constexpr double height = atlas::mapHeight;

// Returns the y of the road's middle at `x`. The same road crosses every map.
double way(double x)
{
    // The result stays between 710 and 850. Roads, rivers, houses, lanterns and the limits for
    // trees all build on it, so a change here moves them together.
    return 780 + 70 * std::sin(x / 300 + 1);
}

// A map's picture and its walk grid, made together.
class Land {
public:
    explicit Land(uint32_t grass)
    {
        auto& g = shape(*ground_);
        g.fill(grass);
        g.rect(0, 0, width, height);
        for (int i = 0; i < 700; ++i) {
            const double size = chance(20, 110);
            // Starting as low as -size lets patches hang over the left and upper edges, so that
            // the grass does not thin out there.
            patch({chance(-size, width), chance(-size, height), size * 2, size},
                  i % 2 == 0 ? lighter(grass, 0.1) : darker(grass, 0.25), 0.5);
        }
        auto& plants = shape(*ground_);
        for (int i = 0; i < 1500; ++i) {
            const Point at{chance(0, width), chance(0, height)};
            plants.line(1.2, lighter(grass, 0.2), 0.7);
            // The middle blade is 8 high and the outer two are 6 high and lean outwards.
            for (const double blade : {-4, 0, 4}) {
                plants.moveTo(at.x + blade / 2, at.y);
                plants.lineTo(at.x + blade, at.y - 8 + std::abs(blade) / 2);
            }
            if (i % 6 != 0) continue;
            plants.line();
            // Only multiples of 6 get here, so the flowers take turns: tuft 0 is pale, 6 pink, 12
            // pale.
            plants.fill(i % 4 == 0 ? paper : 0xE89AA8, 0.85);
            plants.circle(at.x, at.y - 9, 2.2);
            plants.endFill();
        }
    }

    Chance chance;

    // The opacity falls to zero at the rim, so patches blend into the ground.
    void patch(const Rect& area, uint32_t color, double alpha)
    {
        auto& g = shape(*ground_);
        g.fillRadial({color, color, color}, {alpha, alpha * 0.8, 0}, {0, 130, 255}, area);
        g.ellipse(area.x, area.y, area.width, area.height);
    }
    void road(uint32_t color)
    {
        // The darker band is 16 wider than the road, so 8 pixels of it show as a border on both
        // sides.
        band(0, 124, darker(color, 0.35), 0.6);
        band(0, 108, color);
        auto& g = shape(*ground_);
        for (int i = 0; i < 420; ++i) {
            const double x = chance(0, width);
            g.fill(i % 2 == 0 ? lighter(color, 0.25) : darker(color, 0.18), 0.6);
            // The offsets keep each stone on the road: the lowest ends at 38 + 11 = 49, within the
            // road's half width of 54.
            g.ellipse(x, way(x) + chance(-48, 38), chance(12, 26), chance(6, 11));
            g.endFill();
        }
    }
    void river(double belowRoad)
    {
        band(belowRoad, 170, shore);
        band(belowRoad, 150, water);
        band(belowRoad, 90, lighter(water, 0.1), 0.7);
        for (const double line : {-30, 25}) band(belowRoad + line, 2, 0xBFE3D2, 0.3);
        // Steps by one cell, so each strip covers one column and follows the bends. It is 160
        // high, between the water's 150 and the shore's 170.
        for (double x = 0; x < width; x += cell) mark({x, way(x) + belowRoad - 80, cell, 160}, MapDataType::EMPTY);
    }
    void pond(const Rect& area)
    {
        auto& g = shape(*ground_);
        g.line(9, shore);
        g.fillRadial({lighter(water, 0.14), water}, {1, 1}, {0, 255}, area);
        g.ellipse(area.x, area.y, area.width, area.height);
        g.line();
        for (const Point part : {Point{0.2, 0.45}, Point{0.5, 0.7}, Point{0.66, 0.25}}) {
            const Point at{area.x + area.width * part.x, area.y + area.height * part.y};
            g.fill(0x5C9A55);
            g.ellipse(at.x, at.y, 30, 13);
            g.fill(0xF4B8C4);
            g.circle(at.x + 15, at.y + 3, 4.5);
        }
        g.endFill();
        // Blocks the whole rectangle, so the corners outside the drawn ellipse cannot be walked on
        // either.
        mark(area, MapDataType::EMPTY);
    }

    // `at` is the foot of a tree, a house or a lantern. A figure behind a tree shows through it.
    void addTree(Point at, double size, uint32_t leaves)
    {
        tree(stand(at), at.x, at.y, size, leaves);
        // Only the cell at the foot is blocked; the crown's cells are marked as see-through. The
        // tree at 700, 1010 blocks column 17 in row 25, whose middle is 700, 1020.
        mark({at.x - size * 0.4, at.y - size, size * 0.8, size}, MapDataType::ALPHA);
        mark({at.x - cell / 2, at.y - cell / 2, cell, cell}, MapDataType::EMPTY);
    }
    void addHouse(Point at, double size)
    {
        house(stand(at), at.x, at.y, size, lightWood);
        mark({at.x - size / 2, at.y - size * 0.9, size, size * 0.9}, MapDataType::EMPTY);
    }
    void addLantern(Point at, uint32_t color)
    {
        // The light goes on the ground, under all standing things. The post leaves the grid as it
        // is, so it blocks nobody.
        patch({at.x - 80, at.y - 30, 160, 70}, 0xFFC765, 0.2);
        auto& post = stand(at);
        auto& g = shape(post);
        g.line(4, wood);
        g.moveTo(at.x, at.y);
        g.lineTo(at.x, at.y - 78);
        g.lineTo(at.x + 16, at.y - 78);
        lantern(post, at.x + 16, at.y - 64, 22, color);
    }
    // Tries that many random places, and plants a tree wherever `fits` allows it.
    void addTrees(int tries, uint32_t leaves, uint32_t rareLeaves, const std::function<bool(Point)>& fits)
    {
        // The foot may lie up to 60 below the map, where only the crown shows. The rare color goes
        // by the number of the try, not of the planted tree.
        for (int i = 0; i < tries; ++i)
            if (const Point at{chance(0, width), chance(60, height + 60)}; fits(at))
                addTree(at, chance(110, 160), i % 4 == 0 ? rareLeaves : leaves);
    }

    void write(const Folder& site, int id) const;

private:
    static constexpr double cell = 40;
    // The 40 here and in `rows` must stay equal to `cell`, or the marks would miss the painted
    // things.
    static constexpr int columns = atlas::mapWidth / 40;
    static constexpr int rows = atlas::mapHeight / 40;
    static constexpr uint32_t shore = 0x7A6740;
    static constexpr uint32_t water = 0x24585E;

    void band(double belowRoad, double size, uint32_t color, double alpha = 1)
    {
        auto& g = shape(*ground_);
        g.line(size, color, alpha);
        // Starts and ends 100 pixels outside the map, so that the ends of even the widest band,
        // 170, stay out of sight.
        g.moveTo(-100, way(-100) + belowRoad);
        for (double x = -80; x < width + 100; x += 20) g.lineTo(x, way(x) + belowRoad);
    }
    // The key is the y of the foot, so what stands lower on the map is drawn later and covers what
    // is behind it. Things with the same y are all kept, in the order they were added.
    Container& stand(Point at) { return *things_.emplace(at.y, create<Container>())->second; }
    // Marks the cells whose middle lies in the area. Blocked cells stay blocked.
    void mark(const Rect& area, char kind)
    {
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column) {
                char& there = grid_[size_t{columns} * row + column];
                if (there != MapDataType::EMPTY && area.contains(Point{column + 0.5, row + 0.5} * cell)) there = kind;
            }
    }

    const Ref<Container> ground_ = create<Container>();
    std::multimap<double, Ref<Container>> things_; // from the back to the front
    // One character for each cell, row after row; write() puts it out as it is.
    std::string grid_ = std::string(size_t{columns} * rows, MapDataType::FULL);
};

void Land::write(const Folder& site, int id) const
{
    constexpr int tile = 512;
    const std::string folder = "artResources/map/" + std::to_string(id) + "/";
    const auto whole = Bitmap::of(picture(width, height, [this](Container& c) {
        c.add(ground_);
        for (const auto& [y, thing] : things_) c.add(thing);
    }));
    // A last row or column that is only partly filled still gets its tiles: a height of 1100 would
    // need rows 0 to 2.
    for (int row = 0; row * tile < height; ++row)
        for (int column = 0; column * tile < width; ++column)
            site.write(folder + std::to_string(row) + "_" + std::to_string(column) + ".jpg",
                       whole->part({1.0 * column * tile, 1.0 * row * tile, tile, tile})->shown());

    // The divisor 8 and the scale 0.125 belong together.
    const auto preview = Bitmap::make(width / 8, height / 8);
    preview->draw(*whole, {.matrix = Matrix::scaling(0.125, 0.125), .smooth = true});
    site.write(folder + "pre.jpg", preview->shown());

    ByteWriter out;
    // The grid follows without a length of its own, so a reader needs the columns and rows given
    // here. The braces make the compiler refuse a count that does not fit 16 bits.
    writeRow(out, 0, std::to_string(id), atlas::mapWidth, atlas::mapHeight, int16_t{columns}, int16_t{rows});
    out.raw(grid_);
    site.write(folder + "client1.txt", deflate(out.view(), Packing::raw));
}

Land village()
{
    Land land(0x3D5A33);
    land.road(0xA98B58);
    land.river(560);
    land.pond(atlas::pond);
    for (double x = 180; x < width; x += 370) land.addHouse({x, way(x) - 105}, land.chance(170, 200));
    // The step of 185 is odd, so x changes between even and odd and the colors take turns: 40 is
    // red, 225 jade. The posts stand 62 above the road's middle, on the edge of its border.
    for (double x = 40; x < width; x += 185) land.addLantern({x, way(x) - 62}, std::fmod(x, 2) < 1 ? red : jade);
    land.addTree({700, 1010}, 150, 0xC8707A);
    land.addTrees(170, 0x3E6B3C, 0xA8552F, [](Point at) {
        // Trees stand behind the houses, in a strip between the road and the river, whose near
        // shore is at 475, or well beyond its far shore at 645.
        const double below = at.y - way(at.x);
        return below < -250 || (below > 380 && below < 460) || below > 770;
    });
    return land;
}

Land woods()
{
    Land land(0x27443C);
    land.road(0x6C6650);
    land.pond({1300, 860, 320, 160});
    for (double x = 420; x < width; x += 460) land.addLantern({x, way(x) - 62}, jade);
    land.addTrees(420, 0x2C6055, 0x5A4E86, [](Point at) {
        // In front of the road the limit rises from 220 to 420 for x between 1200 and 1720, which
        // keeps trees off the pond and 100 pixels to either side.
        const double below = at.y - way(at.x);
        return below < -80 || below > 220 + (at.x > 1200 && at.x < 1720 ? 200 : 0);
    });
    return land;
}

// Draws a clearing in the middle of a wood.
Land battleground()
{
    constexpr Point middle{width / 2, height / 2 + 60};
    Land land(0x3D5A33);
    land.patch({middle.x - 620, middle.y - 250, 1240, 500}, 0xA98B58, 0.95);
    // The five lanterns form an arc: the middle one hangs 200 above the centre, the next two 186,
    // and the outer two, 460 to the side, 144.
    for (int i = -2; i <= 2; ++i)
        land.addLantern(middle + Point{i * 230.0, i * i * 14.0 - 200}, i % 2 == 0 ? red : jade);
    // Trees stay outside an ellipse wider than the bare patch. It is centred 70 lower, as trees in
    // front of the clearing rise towards it.
    land.addTrees(420, 0x3E6B3C, 0xA8552F,
                  [&](Point at) { return std::hypot((at.x - middle.x) / 680, (at.y - middle.y - 70) / 330) > 1; });
    return land;
}

// Makes the sixteen pieces of the fog, column by column. The bits of a piece's number tell which of its corners are
// clear.
PixelsRef fog()
{
    constexpr int side = 128;
    const auto pieces = Bitmap::make(4 * side, 4 * side);
    for (int piece = 0; piece < 16; ++piece) {
        // Bit 2 is the upper left corner, 1 the upper right, 4 the lower right and 8 the lower
        // left. Piece 6 is clear at the upper left and lower right.
        const auto clear = [piece](int corner) { return (piece & corner) != 0 ? 1.0 : 0.0; };
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x) {
                // Dividing by side - 1 makes the last pixel reach exactly 1, so pieces that share
                // two corners also match along that edge.
                const double across = x / (side - 1.0);
                const double light = std::lerp(std::lerp(clear(2), clear(1), across),
                                               std::lerp(clear(8), clear(4), across), y / (side - 1.0));
                // Eases the change at both ends: light 0 gives 225, 0.5 gives 112.5, and 1 gives
                // 0.
                const double alpha = 225 * (1 - light * light * (3 - 2 * light));
                // Piece 6 goes to column 1, row 2, so its first pixel is 128, 256. The alpha fills
                // the top byte above the fog's color.
                pieces->setPixel(piece / 4 * side + x, piece % 4 * side + y,
                                 static_cast<uint32_t>(std::lround(alpha)) << 24 | 0x18202E);
            }
    }
    return pieces->shown();
}

} // namespace

void writeMaps(const Folder& site)
{
    village().write(site, atlas::village);
    woods().write(site, atlas::woods);
    battleground().write(site, atlas::battleground);
    site.write("artResources/map/fog.png", fog());
}
