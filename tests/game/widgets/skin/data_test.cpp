/*
 * Checks the skin data by itself, without a stage or any components: the templates in PubSkin, the
 * named layouts, the list of picture links and the reader that turns markup into nodes. A layout
 * holds placeholders that name a template, and getSkinBy joins the two into the node that gets
 * built. The walks over all layouts and links catch a wrong name or size here, before a widget
 * trips over it.
 */
#include "game/widgets/skin/layout/PubSkin.h"
#include "game/widgets/skin/layout/layouts.h"
#include "runtime/base/Error.h"

#include <gtest/gtest.h>

using namespace skin;

namespace {

int countOf(std::string_view type)
{
    // Keys read "type:name". The colon keeps a type from also counting longer types that begin
    // with it.
    int count = 0;
    for (const auto& [key, node] : PubSkin::templates()) count += key.starts_with(std::string(type) + ":");
    return count;
}

// Visits a node before its children. The item of a list is kept apart from the children, so it
// needs a step of its own.
void eachNode(const NodeRef& node, const std::function<void(const NodeRef&)>& act)
{
    act(node);
    for (const auto& child : node->children) eachNode(child, act);
    if (node->item) eachNode(node->item, act);
}

} // namespace

TEST(Templates, AreAllThere)
{
    EXPECT_EQ(countOf("$Image"), 43);
    EXPECT_EQ(countOf("$ScaleImage"), 21);
    EXPECT_EQ(countOf("$Button"), 23);
    EXPECT_EQ(countOf("$RadioButton"), 5);
    EXPECT_EQ(countOf("$Movie"), 1);
    EXPECT_FALSE(PubSkin::getSkin("$Image", ""));
    EXPECT_FALSE(PubSkin::getSkin("$Image", "pubImage27"));
    // The type is part of the key: pubTab1 is a radio button and isn't found among the buttons.
    EXPECT_FALSE(PubSkin::getSkin("$Button", "pubTab1"));
}

TEST(Templates, NameTheirPictures)
{
    const auto close = PubSkin::getSkin("$Button", "pubBtn100")->children.back();
    // The links differ in their capitals, "Over" but "down", and have to be kept exactly so.
    EXPECT_EQ(close->state("over")->link, "shared.pubBtn100Over");
    EXPECT_EQ(close->state("down")->link, "shared.pubBtn100down");
    EXPECT_FALSE(close->state("disable"));
    const auto tab = PubSkin::getSkin("$RadioButton", "pubTab4")->children;
    // Each state has its own box, so a tab may grow when it is selected, here from 67 by 24 to 69
    // by 26.
    EXPECT_EQ(tab[1]->state("over")->box, (Rect{0, 0, 67, 24}));
    EXPECT_EQ(tab[1]->state("select")->box, (Rect{0, 0, 69, 26}));
    EXPECT_EQ(tab[0]->state("select")->format.size, 13);
    const auto frame = PubSkin::getSkin("$ScaleImage", "pubScaleImg3");
    EXPECT_EQ(frame->insets, (Insets{130, 50, 50, 50}));
    EXPECT_EQ(frame->state("normal")->link, "shared.pubScaleImg3");
}

TEST(Templates, FillTheirPlaceholders)
{
    const auto placeholder = Node::read(R"(<Image use="pubImage1" name="bar" at="5 7" size="90 17"/>)");
    // The placeholder gives the name, place and size, and the template gives the looks.
    const auto placed = PubSkin::getSkinBy(placeholder);
    EXPECT_EQ(placed->name, "bar");
    EXPECT_EQ(placed->type, "Image");
    EXPECT_EQ(placed->x, 5);
    EXPECT_EQ(placed->state("normal")->box, (Rect{0, 0, 90, 17}));
    // The template must keep its own width of 300, since other placeholders use it too.
    EXPECT_EQ(PubSkin::getSkin("$Image", "pubImage1")->state("normal")->box, (Rect{0, 0, 300, 17}));
    const auto plain = Node::read("<Container/>");
    // A node that names no template comes back as it is.
    EXPECT_EQ(PubSkin::getSkinBy(plain), plain);
}

TEST(Layouts, PlaceOnlyTemplatesThatExist)
{
    for (const auto* name : {"logoSkin", "logoSkin_tovrin", "coolDownSkin", "friendAddSkin", "rewardsPanelSkin",
                             "clubPearEnterPanelSkin"}) {
        ASSERT_TRUE(layout(name)) << name;
        // A type that still begins with "$" belongs to a placeholder that was not filled.
        eachNode(layout(name),
                 [](const NodeRef& node) { EXPECT_NE(PubSkin::getSkinBy(node)->type.front(), '$') << node->type2; });
    }
    // An unknown ending doesn't fall back to the plain logoSkin.
    EXPECT_FALSE(layout("logoSkin_other"));
    EXPECT_EQ(layout("coolDownSkin")->child("others")->child("accBtn")->width, 26);
}

TEST(Layouts, ListTheirPictures)
{
    std::map<std::string, Link> byName;
    for (const auto& link : links()) byName[link.name] = link;
    // A name listed twice would overwrite its first entry and leave the map smaller than the list.
    EXPECT_EQ(byName.size(), links().size());
    EXPECT_EQ(byName["shared.pubImage36"].height, 104);
    EXPECT_EQ(byName["shared.pubScaleImg2"].insets.top, 100);
    EXPECT_EQ(byName["friendAdd.EXPattributeTitle"].width, 80);
    for (const auto& [name, link] : byName) {
        // The insets must leave at least something between them to stretch.
        EXPECT_GT(link.width, link.insets.left + link.insets.right) << name;
        EXPECT_GT(link.height, link.insets.top + link.insets.bottom) << name;
    }
}

TEST(Nodes, ReadLabelStatesFromTheirFirst)
{
    // The over look writes only a colour and an outline. Alignment and text come from the label.
    const auto label = Node::read(R"(<Label at="1 2" size="50 19" color="ff0000" align="center" text="a &lt; b">
                                       <over color="ff00" outline="no"/></Label>)");
    const Look* over = label->state("over");
    EXPECT_EQ(over->format.color, 0xFF00u);
    EXPECT_EQ(over->format.align, Align::centre);
    // Entities stay as they are written; the reader doesn't decode them.
    EXPECT_EQ(over->content, "a &lt; b");
    EXPECT_FALSE(over->outlined);
    EXPECT_TRUE(label->outlined);
}

TEST(Nodes, RefuseWhatTheyDontKnow)
{
    // In turn: an unknown attribute on two types, a place with one number, a size that isn't a
    // number, a look with half a size, an image without a size, and a tag that isn't closed.
    for (const auto* wrong : {R"(<Container colour="ff0000"/>)", R"(<Label colour="ff0000"/>)", R"(<Button at="5"/>)",
                              R"(<Button size="5 x"/>)", R"(<Image size="5 5" normal="a.b 7"/>)",
                              R"(<Image normal="a.b"/>)", "<Container>"})
        EXPECT_THROW(Node::read(wrong), BadData) << wrong;
}
