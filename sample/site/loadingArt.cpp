// The packages that the launcher shows before the game. docs/art-packages.md describes their contents.

#include "site/site.h"

#include "runtime/package/pictures.h"

using namespace paint;

namespace {

constexpr Point screen{1920, 1080};

// Makes a plain colored rectangle as a record. Callers may set further entries on it, such as
// alpha or scale, before it goes into a clip.
Ref<Record> box(std::string_view color, const Rect& area)
{
    return record({{"box", color}, {"x", area.x}, {"y", area.y}, {"width", area.width}, {"height", area.height}});
}

// The text starts empty; the name is what lets the program find the field and fill it.
Ref<Record> field(std::string_view name, const Rect& area, double size)
{
    return record({{"text", ""},
                   {"name", name},
                   {"x", area.x},
                   {"y", area.y},
                   {"width", area.width},
                   {"height", area.height},
                   {"fontSize", size},
                   {"color", "#F6E7C1"},
                   {"align", "centre"}});
}

// The bar has a hundred frames, one for each percent.
Ref<Record> progressBar(double width, double height)
{
    constexpr int frames = 100;
    const auto growing = record();
    // Frame 1 is left out because the bar's own scale below, 0.01, already covers it. Frame 50
    // sets 0.5, which is 300 pixels of a bar 600 wide.
    for (int i = 2; i <= frames; ++i) growing->set(std::to_string(i), record({{"scale", list({i / 100.0, 1})}}));
    const auto done = box("#E2AE4A", {0, 0, width, height});
    done->set("scale", list({0.01, 1}));
    done->set("at", growing);
    // The dark track comes before the golden bar in the list, so that the bar lies over it.
    return record({{"frames", frames}, {"show", list({box("#3B2416", {0, 0, width, height}), done})}});
}

Bytes loadingView()
{
    constexpr double width = 600;
    // Centres the bar: (1920 - 600) / 2 = 660.
    constexpr double x = (screen.x - width) / 2;
    constexpr double y = 770;
    // The launcher centres this view together with its background. The transparent box gives the view the same size
    // when the background is missing.
    const auto whole = box("#000000", {0, 0, screen.x, screen.y});
    whole->set("alpha", 0);
    // Reaches 30 pixels past the bar on both sides and from y 746 to 856, so it also lies behind
    // both tips, the lower of which ends at 840.
    const auto shade = box("#17100D", {x - 30, y - 24, width + 60, 110});
    shade->set("alpha", 0.75);

    // The view refers to the clip "Bar" by that name, so the two must agree; "progressBar" is the
    // name of its instance within the view.
    PackageWriter package;
    package.clip("Bar", progressBar(width, 14));
    package.clip(
        "qorv.login.LoadingViewAsset",
        record(
            {{"show", list({whole, shade, record({{"clip", "Bar"}, {"name", "progressBar"}, {"x", x}, {"y", y}}),
                            field("tip2", {x, y + 22, width, 24}, 15), field("tip3", {x, y + 48, width, 22}, 13)})}}));
    return package.take();
}

// The picture has the same size as the transparent box in loadingView, so the two views line up
// when they are centred.
Bytes loadingBackground()
{
    PackageWriter package;
    const auto view = picture(screen.x, screen.y, [](Container& c) { festival(c, screen.x, screen.y); });
    // A JPEG is small, and the screen stays black until the picture has loaded.
    package.picture("Festival", pictures::writeJpeg(*view));
    package.clip("qorv.login.LoadingViewBg",
                 record({{"show", list({record({{"picture", "Festival"}, {"name", "festival"}})})}}));
    return package.take();
}

// The board on which a role is made. Its parts have the names that the program looks for.
class RoleCreation {
public:
    // Call it once for each object: it appends to `show_`, so a second call would add the parts
    // again. The board's picture is already in the list, so the parts come after it and lie in
    // front.
    Bytes take()
    {
        package_.picture("Board", *picture(760, 480, drawBoard));
        int career = 1;
        for (const auto* title : {"Guerreiro", "Lanceira", "Mago"}) {
            const auto draw = [&](Container& c) {
                board(shape(c), {0, 0, 170, 170}, lightWood, 14);
                // Career 2 is the only one drawn as a woman, to suit its title.
                portrait(c, {30, 10}, 110, career, career != 2);
                text(c, {0, 130, 170, 34}, title, 18);
            };
            // The cards start at x 95, 295 and 495. With a width of 170 they leave 30 between them
            // and 95 at both edges of the 760 wide board.
            addPart("career" + std::to_string(career), {200.0 * career - 105, 80, 170, 170}, draw);
            ++career;
        }
        addButton("male", "Homem", {230, 270, 140, 40}, lightWood);
        addButton("female", "Mulher", {390, 270, 140, 40}, lightWood);
        addButton("create", "Entrar na festa", {280, 408, 200, 46}, red);
        // Lies inside the dark box that drawBoard paints at 230, 335. The two places are not
        // linked, so move them together.
        show_->items.push_back(field("nick", {240, 342, 280, 28}, 20));
        show_->items.push_back(field("error", {80, 378, 600, 22}, 14));
        package_.clip("RoleCreateView", record({{"show", show_}}));
        return package_.take();
    }

private:
    // Paints what takes no clicks. Its coordinates are those of the whole board, which take() uses
    // to place the parts.
    static void drawBoard(Container& parent)
    {
        board(shape(parent), {0, 0, 760, 480}, wood, 20);
        board(shape(parent), {12, 12, 736, 456}, darker(wood, 0.5), 14);
        text(parent, {0, 24, 760, 40}, "Quem vem à festa?", 28, gold);
        for (const double x : {52.0, 708.0}) lantern(parent, x, 50, 36);
        text(parent, {0, 312, 760, 20}, "Seu nome", 15, gold);
        board(shape(parent), {230, 335, 300, 40}, darker(lightWood));
    }

    // Each part is a clip of its own, since plain pictures take no clicks.
    void addPart(const std::string& name, const Rect& area, const std::function<void(Container&)>& draw)
    {
        // The picture gets a name of its own, because `name` already serves for the clip and for
        // its instance on the board.
        const std::string file = name + "Picture";
        package_.picture(file, *picture(area.width, area.height, draw));
        package_.clip(name, record({{"show", list({record({{"picture", file}})})}}));
        show_->items.push_back(record({{"clip", name}, {"name", name}, {"x", area.x}, {"y", area.y}}));
    }

    void addButton(const std::string& name, std::string_view title, const Rect& area, uint32_t color)
    {
        addPart(name, area, [&](Container& c) {
            // The drawing starts at 0, 0; only addPart uses the area's x and y, to place the
            // finished clip.
            const Rect whole{0, 0, area.width, area.height};
            board(shape(c), whole, color, 10);
            text(c, whole, title, 17);
        });
    }

    PackageWriter package_;
    // The reference is fixed, but the list behind it grows until take() puts it into the view.
    const Ref<List> show_ = list({record({{"picture", "Board"}})});
};

} // namespace

void writeLoadingArt(const Folder& site)
{
    site.write("swf/loading.swf", loadingView());
    site.write("artResources/ui/loading/loadingBg.swf", loadingBackground());
    site.write("swf/tarneRoleCreate.swf", RoleCreation().take());
}
