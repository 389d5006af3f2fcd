/*
 * Turns compact tables of sizes, colours and name endings into the node trees that layouts place
 * by key. The first call of templates() walks the tables once: each row becomes either an image
 * node or a button node, which holds a picture and, if the row has text, a caption. The trees are
 * kept under type and key, as in "$Image:pubImage26". getSkin() looks one up, and getSkinBy()
 * builds a new top node from it with the placeholder's name and box. All users share the stored
 * trees, so nothing may alter them afterwards.
 */
#include "game/widgets/skin/layout/PubSkin.h"

#include "runtime/base/text.h"

#include <array>

namespace skin {

namespace {

// The number completes the key: in the table for "pubImage", {26, 12, 12} becomes "pubImage26", 12
// by 12, with the link "shared.pubImage26". Insets that a row leaves out are zero.
struct ImageEntry {
    int number;
    double width;
    double height;
    Insets insets;
    Point place; // counts only for users of the template itself, not for placeholders
};

// pubImage10 to pubImage19 are the digits 0 to 9.
constexpr ImageEntry images[]{
    {1, 300, 17},  {2, 52, 52},   {3, 46, 46},   {4, 46, 46},    {5, 34, 15},   {6, 18, 14},   {7, 24, 15},
    {8, 24, 24},   {9, 24, 24},   {10, 18, 23},  {11, 14, 23},   {12, 18, 23},  {13, 18, 23},  {14, 18, 23},
    {15, 18, 23},  {16, 18, 23},  {17, 18, 23},  {18, 18, 23},   {19, 18, 23},  {20, 24, 23},  {22, 1, 23},
    {24, 16, 16},  {25, 12, 12},  {26, 12, 12},  {29, 365, 2},   {30, 145, 21}, {31, 145, 21}, {32, 180, 23},
    {33, 342, 31}, {34, 120, 20}, {35, 120, 20}, {36, 213, 104}, {37, 46, 20},  {38, 63, 38},  {39, 46, 46},
    {40, 46, 46},  {41, 46, 46},  {42, 24, 15},  {43, 24, 24},   {44, 63, 38},  {45, 80, 16},  {46, 80, 16},
    {47, 83, 16},
};

// For 21 the insets are 5, 65, 5, 65, so of 192 by 27 a middle of 62 by 17 is left to stretch. A
// new row must leave some middle in both directions.
constexpr ImageEntry scaleImages[]{
    {1, 154, 121, {15, 15, 15, 15}},
    {2, 190, 183, {100, 50, 20, 50}},
    {3, 366, 207, {130, 50, 50, 50}},
    {5, 60, 60, {20, 20, 20, 20}},
    {6, 46, 46, {15, 15, 15, 15}},
    {7, 251, 64, {18, 18, 18, 18}},
    {8, 257, 70, {10, 10, 10, 10}},
    {9, 248, 77, {15, 15, 15, 15}, {634, 259}},
    {10, 250, 81, {15, 15, 15, 15}, {246, 0}},
    {12, 276, 24, {8, 12, 8, 12}},
    {15, 55, 18, {5, 8, 5, 8}},
    {16, 208, 80, {10, 10, 10, 10}},
    {17, 55, 18, {5, 8, 5, 8}},
    {19, 33, 18, {5, 5, 5, 5}},
    {21, 192, 27, {5, 65, 5, 65}},
    {22, 228, 20, {5, 70, 5, 70}},
    {26, 134, 329, {20, 20, 20, 20}},
    {27, 154, 52, {8, 8, 8, 8}},
    {28, 102, 23, {8, 8, 8, 8}},
    {29, 156, 23, {8, 8, 8, 8}},
    {30, 132, 109, {15, 30, 15, 30}},
};

// The ends of the pictures' names for normal, over, down and selected; "" where the button makes up the look.
using PictureNames = std::array<std::string_view, 4>;

// The key serves twice, as the template's type2 and as the start of its bitmaps' names. What a row
// leaves out takes the defaults below: {"pubBtn102", 19, 19} gets three pictures of 19 by 19 and
// no caption.
struct ButtonEntry {
    std::string_view key;
    double width;
    double height;
    struct {
        // Used as written, letter case included: pubBtn100 links to "shared.pubBtn100down" for its
        // third state. An ending that isn't given is empty, so pubBtn13 has no look for down.
        PictureNames names{"Normal", "Over", "Down"}; // they follow the key
        Point size{};                                 // of the pictures, where it isn't the button's
        // Counted from normal on. pubTab1 has {67, 24} and 1, so its normal picture is 67 by 24
        // and the other three are 69 by 25.
        size_t sized = 4;                             // how many of the states have that size
    } pictures{};
    struct {
        // Spaces divide it into the words for the states, so a sample meant for all states must
        // not contain one.
        std::string_view text{};          // sample text: one for all states, or one for each
        std::array<uint32_t, 4> colors{}; // of each state; 0 for a state without a look of its own
        double leading = 10;
        Align align = Align::centre;
        double x = 0; // the text's room goes from there to the right edge
    } caption{};
};

constexpr std::string_view blue = "我是蓝色按钮";
constexpr std::string_view green = "我是绿色按钮";
constexpr std::string_view states = "正常状态 鼠标经过 鼠标按下 选择状态";
// The fourth colour is left at 0, so captions in white get no look for selected.
constexpr std::array<uint32_t, 4> white{0xFFFFFF, 0xFFFFFF, 0xFFFFFF};

constexpr ButtonEntry buttons[]{
    {"pubBtn1", 81, 24, {.size = {80, 24}}, {blue, {0xFFF393, 0xFFFFFF, 0x83D5FF}}},
    {"pubBtn2", 81, 24, {.size = {80, 24}}, {blue, white}},
    {"pubBtn3", 49, 24, {}, {"查看", {0xFFF393, 0xFFFFFF, 0x83D5FF}, 36}},
    {"pubBtn4", 94, 27, {}, {green, {0xFFF393, 0xFFFFFF, 0x83D287}}},
    {"pubBtn5", 63, 27, {.size = {61, 27}}, {"购买", {0xFFF393, 0xFFFFFF, 0x83D287}, 36, Align::left, 8}},
    {"pubBtn6", 94, 27, {}, {green, white}},
    {"pubBtn7", 94, 27, {}, {green, white}},
    {"pubBtn8", 59, 26, {}, {"橙色按钮", {0xFFFFFF}}},
    {"pubBtn9", 94, 27, {}, {green, white}},
    {"pubBtn10", 138, 34},
    {"pubBtn11", 94, 27, {}, {green, white}},
    {"pubBtn12", 94, 27, {}, {green, white}},
    {"pubBtn13", 126, 50, {.names = {"Normal", "Over"}, .size = {125, 50}}},
    {"pubBtn20", 25, 24},
    {"pubBtn100", 20, 20, {.names = {"Normal", "Over", "down"}}},
    {"pubBtn101", 25, 25, {.names = {"Normal", "Over", "Over"}}},
    {"pubBtn102", 19, 19},
    {"pubBtn103", 19, 19},
    {"pubBtn104", 65, 43},
    {"pubBtn105", 20, 20},
    {"pubBtn106", 94, 27, {}, {green, white}},
    {"pubBtn107", 39, 27},
    {"pubBtn108", 26, 22},
};

constexpr PictureNames tab{"Normal", "Over", "Down", "Select"};
constexpr PictureNames highTab{"Normal", "Over", "", "Select"};
constexpr PictureNames box{"Normal", "", "", "Select"};

// Tabs and check boxes.
constexpr ButtonEntry radioButtons[]{
    {"pubTab1", 69, 25, {tab, {67, 24}, 1}, {states, {0xFFF393, 0xFFFFFF, 0xBDF7FF, 0xFBFF79}, 2.4}},
    {"pubTab3", 86, 46, {highTab, {83, 45}, 2}, {"这里六个字啊", {0xBDF7FF, 0, 0, 0xFFF393}, 2.4}},
    {"pubTab4", 69, 26, {tab, {67, 24}, 3}, {states, {0xBDF7FF, 0xBDF7FF, 0xBDF7FF, 0xFFE351}, 2.4}},
    {"pubChk1", 224, 21, {box, {19, 20}}, {"多项选择多项选择多项选择多项选择", {0xDDD16F}, 2.4, Align::left, 28}},
    {"pubChk2", 225, 20, {box, {21, 20}}, {"单项选择单项选择单项选择单项选择", {0xDDD16F}, 2.4, Align::left, 29}},
};

constexpr ButtonEntry movies[]{{"pubMovie1", 49, 45, {.names = {"Normal"}}}};

// Index i must mean the same state here, in PictureNames and in the colours of a caption.
constexpr std::array<const char*, 4> stateNames{"normal", "over", "down", "select"};

Ref<Node> node(std::string_view type, std::string_view name, const Rect& box)
{
    auto made = create<Node>();
    made->type = type;
    made->name = name;
    made->x = box.x;
    made->y = box.y;
    made->width = box.width;
    made->height = box.height;
    return made;
}

NodeRef imageNode(std::string_view type, std::string_view name, std::string_view key, const ImageEntry& entry)
{
    auto made = node(type, name, {entry.place.x, entry.place.y, entry.width, entry.height});
    made->type2 = std::string(key) + std::to_string(entry.number);
    made->insets = entry.insets;
    made->states["normal"] = {.box = {0, 0, entry.width, entry.height}, .link = "shared." + made->type2};
    return made;
}

// The node takes the size of the normal picture, even where a later state is larger. A size of
// zero by zero means that none was given, and the pictures then fill the button.
NodeRef pictureNode(const ButtonEntry& entry)
{
    const auto& [names, size, sized] = entry.pictures;
    const Point whole{entry.width, entry.height};
    const Point own = size == Point{} ? whole : size;
    auto made = node("Image", "myImage", {0, 0, own.x, own.y});
    for (size_t i = 0; i < names.size(); ++i) {
        const Point shown = i < sized ? own : whole;
        if (!names[i].empty())
            made->states[stateNames[i]] = {.box = {0, 0, shown.x, shown.y},
                                           .link = "shared." + std::string(entry.key) + std::string(names[i])};
    }
    return made;
}

// Makes the label of a button: one line in the middle of the height.
NodeRef captionNode(const ButtonEntry& entry)
{
    constexpr double height = 19;
    const auto& [text, colors, leading, align, x] = entry.caption;
    const double width = entry.width - x;
    // For pubChk1, x is 28, the width 224 - 28 = 196 and y is floor((21 - 19) / 2) = 1. Rounding
    // down keeps the text on whole pixels: a height of 24 gives 2, not 2.5.
    auto made = node("Label", "EXPLabel", {x, std::floor((entry.height - height) / 2), width, height});
    const Texts texts = split(text, " ");
    for (size_t i = 0; i < colors.size(); ++i) {
        if (colors[i] == 0) continue;
        auto& look = made->states[stateNames[i]];
        look.box = {0, 0, width, height};
        // The index stops at the last word, so a sample of one word serves all states.
        look.content = texts[std::min(i, texts.size() - 1)];
        look.format = {.font = Texts{"SimSun"}, .size = 12, .color = colors[i], .align = align, .leading = leading};
        // pubTab3 has a single word as its sample, so it keeps size 12 and leading 2.4 when
        // selected.
        if (i == 3 && texts.size() > 1) { // the selected tab
            look.format.size = 13;
            look.format.leading = 1.4;
        }
    }
    return made;
}

// The caption goes in before the picture because the first child lies on top; in the other order
// the picture would cover the text.
NodeRef buttonNode(std::string_view type, std::string_view name, const ButtonEntry& entry)
{
    auto made = node(type, name, {0, 0, entry.width, entry.height});
    made->type2 = entry.key;
    if (!entry.caption.text.empty()) made->children.push_back(captionNode(entry));
    made->children.push_back(pictureNode(entry));
    return made;
}

using Templates = std::map<std::string, NodeRef, std::less<>>;

Templates readTemplates()
{
    Templates all;
    // The nodes carry the plain type, "Button", while placeholders ask for "$Button", so the "$"
    // is added just for the key.
    const auto add = [&all](const NodeRef& node) { all["$" + node->type + ":" + node->type2] = node; };
    for (const auto& entry : images) add(imageNode("Image", "", "pubImage", entry));
    for (const auto& entry : scaleImages) add(imageNode("ScaleImage", "myScaleImage", "pubScaleImg", entry));
    for (const auto& entry : buttons) add(buttonNode("Button", "myButton", entry));
    for (const auto& entry : radioButtons) add(buttonNode("RadioButton", "myButton", entry));
    for (const auto& entry : movies) add(buttonNode("Movie", "myMovie", entry));
    return all;
}

} // namespace

const Templates& PubSkin::templates()
{
    // Built at the first call and kept until the program ends. If several threads come at once,
    // C++ lets one build it while the others wait.
    static const Templates all = readTemplates();
    return all;
}

NodeRef PubSkin::getSkin(std::string_view type, std::string_view type2)
{
    const auto it = templates().find(std::string(type) + ":" + std::string(type2));
    return it == templates().end() ? nullptr : it->second;
}

NodeRef PubSkin::getSkinBy(const NodeRef& placeholder)
{
    const NodeRef found = getSkin(placeholder->type, placeholder->type2);
    // Every key begins with "$", so an ordinary node finds nothing and comes back as it is.
    if (!found) return placeholder;
    const auto placed =
        node(found->type, placeholder->name, {placeholder->x, placeholder->y, placeholder->width, placeholder->height});
    placed->type2 = found->type2;
    placed->insets = found->insets;
    // These are the template's own child nodes, not copies, and they keep their sizes:
    // "$Button:pubBtn4" placed at 120 by 30 still holds a picture node of 94 by 27.
    placed->children = found->children;
    // The map is copied, so the boxes can be changed below while the template keeps its own.
    placed->states = found->states;
    // Only pictures have states of their own. They fill the placeholder's size.
    for (auto& [state, look] : placed->states) look.box = {look.box.x, look.box.y, placed->width, placed->height};
    return placed;
}

} // namespace skin
