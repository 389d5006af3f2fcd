/*
 * Keeps the windows' layouts as XML text, reads them into node trees on first use and hands the
 * trees out by name. layout() looks up a single window. links() walks the templates of PubSkin and
 * then these trees, and gathers each picture they name into one sorted list without duplicates.
 * Both go through all(), which holds the trees for the rest of the run, so callers share the same
 * unchanging nodes.
 */
#include "game/widgets/skin/layout/layouts.h"

#include "game/widgets/skin/layout/PubSkin.h"

namespace skin {

namespace {

// The boxes that show while the client waits for the server.
constexpr auto logo = R"(
<Container name="logo" size="256 156">
  <Button name="closeBtn" at="192 15" size="14 14"><Image name="EXPCloseBtn" size="14 14" normal="logo.EXPCloseBtn"/></Button>
  <Label name="txtDescript" at="37 97" size="214 17" color="ffffff" text="人物系统加载中中中中中中中........."/>
  <Image name="EXPLogo" size="256 156" normal="logo.EXPLogo"/>
</Container>)";

// The parts have the same names as in the layout above, "closeBtn", "txtDescript" and "EXPLogo",
// so code that finds them by name can work with either. "blank" covers the whole 248 by 250 and
// comes last, which puts it beneath the others.
constexpr auto logoTovrin = R"(
<Container name="logo" size="248 250">
  <Button name="closeBtn" at="185 74" size="14 14"><Image name="EXPCloseBtn" size="14 14" normal="logo.EXPCloseBtn"/></Button>
  <Label name="txtDescript" at="22 209" size="208 17" align="center" color="ffffff" text="人物系统加载中中中................"/>
  <Image name="EXPLogo" size="245 229" normal="logo.EXPLogo"/>
  <BlankContainer name="blank" size="248 250"/>
</Container>)";

// The timers at the left side: the panel shows "coolDown", and each running timer has an "accBtn".
constexpr auto coolDown = R"(
<Container name="coolDown" size="260 166">
  <Container name="coolDown" size="223 166">
    <Button name="maxBtn" at="10 7" size="30 30">
      <Image name="EXPMaxBtn" size="30 30" normal="coolDown.EXPMaxBtnNormal" over="coolDown.EXPMaxBtnNormal"
             down="coolDown.EXPMaxBtnNormal"/>
    </Button>
    <Container name="main" size="223 166">
      <Button name="minBtn" at="193 7" size="30 30">
        <Image name="EXPMinBtn" size="30 30" normal="coolDown.EXPMinBtnNormal" over="coolDown.EXPMinBtnNormal"
               down="coolDown.EXPMinBtnNormal"/>
      </Button>
      <Image name="EXPCDBar" size="193 46" normal="coolDown.EXPCDBar"/>
      <Image name="EXPMainBg" at="11 34" size="211 132" normal="coolDown.EXPMainBg"/>
    </Container>
  </Container>
  <Container name="others" at="234 0" size="26 22">
    <Button name="accBtn" size="26 22">
      <Image name="myImage" size="26 22" normal="shared.pubBtn108Normal" over="shared.pubBtn108Over"
             down="shared.pubBtn108Down"/>
    </Button>
  </Container>
</Container>)";

// Order is depth here: the title picture stands before the strips behind it, and "SImg3", as large
// as the window, comes last as its background. The scroll bar's parts add up to its height: arrow
// 19, track 278, arrow 19, together 316; the thumb precedes the track in order to lie on it. A row
// is filled by "selectBg", 30 high, and the line "img29" at y 30, 2 high, which makes 32. The
// picture "sex" has the states "state0" and "state1" and no "normal", so its user has to choose
// one by name.
constexpr auto friendAdd = R"(
<Container name="friendAdd" size="366 419">
  <Button use="pubBtn100" name="close" at="332 6" size="20 20"/>
  <DragBar name="dragBar" at="6 4" size="321 22"/>
  <Button use="pubBtn4" name="btnAgreeAll" at="82 371" size="94 27"/>
  <Button use="pubBtn4" name="btnNotAgree" at="194 371" size="94 27"/>
  <ScrollBar name="scrollBar1" at="325 43" size="19 316">
    <Button name="arrowUp" size="19 19"><Image name="myImage" size="19 19" normal="shared.pubScrollBarUpArrowBtnNormal"/></Button>
    <Button name="arrowDown" at="0 297" size="19 19"><Image name="myImage" size="19 19" normal="shared.pubScrollBarDownArrowBtnNormal"/></Button>
    <Button name="thumb" at="3 19" size="12 26"><Image name="myImage" size="12 26" normal="shared.pubScrollBarThumbBtnNormal"/></Button>
    <Button name="track" at="6 19" size="6 278">
      <ScaleImage name="track" size="6 278" insets="12 2 12 2" normal="shared.pubScrollBarTraceBtnNormal"/>
    </Button>
  </ScrollBar>
  <List name="list" at="24 47" size="298 32">
    <Item name="myItem" size="298 32">
      <Button use="pubBtn3" name="btnAgree" at="190 4" size="49 24"/>
      <Button use="pubBtn3" name="btnReject" at="243 4" size="49 24"/>
      <Label name="EXPlevel" at="136 7" size="50 19" align="center" color="9bd1e5" text="Lv.100"/>
      <Label name="EXPname" at="26 7" size="108 19" color="fff393" underline="yes" text="六个字的名字"/>
      <Image name="sex" at="8 10" size="12 12" state0="shared.pubImage26" state1="shared.pubImage25"/>
      <Image use="pubImage29" name="img29" at="0 30" size="298 2"/>
      <Image use="pubImage33" name="selectBg" size="298 30"/>
    </Item>
  </List>
  <Image name="EXPattributeTitle" at="143 7" size="80 17" normal="friendAdd.EXPattributeTitle"/>
  <Image use="pubImage30" name="img30" at="34 5" size="130 21"/>
  <Image use="pubImage31" name="img31" at="202 5" size="130 21"/>
  <Image use="pubImage1" name="img1" at="33 7" size="300 17"/>
  <ScaleImage use="pubScaleImg1" name="SImg1" at="19 41" size="327 321"/>
  <ScaleImage use="pubScaleImg3" name="SImg3" size="366 419"/>
</Container>)";

// In a row, "cellRect" starts at 10 and is 46 wide, so it ends at 56, and so does the
// right-aligned number at 30 with width 26: move them together. The cell also has 10 above and
// below it in the height of 66. The buttons start at y 80, under the background's 72, and end at
// 107, the height of "bottom". Backgrounds come after what they carry, in the row, in "bottom" and
// in the window.
constexpr auto rewardsPanel = R"(
<Container name="rewardsPanel" size="433 198">
  <Button use="pubBtn100" name="close" at="401 6" size="20 20"/>
  <DragBar name="dragBar" at="11 3" size="385 22"/>
  <Label name="EXPtitle" at="110 6" size="214 19" align="center" points="14" bold="yes" color="fff393" text="奖励"/>
  <Container name="bottom" at="23 72" size="384 107">
    <Button use="pubBtn4" name="btnGet" at="97 80" size="94 27"/>
    <Button use="pubBtn4" name="btnGetAll" at="197 80" size="94 27"/>
    <List name="list" at="3 3" size="192 66">
      <Item name="myItem" size="192 66">
        <Label name="EXPitemNum" at="30 40" size="26 19" align="right" color="ffffff" text="99"/>
        <Label name="EXPitemName" at="62 24" size="122 19" color="ffffff" text="物品名称"/>
        <ScaleImage use="pubScaleImg6" name="cellRect" at="10 10" size="46 46"/>
        <ScaleImage use="pubScaleImg21" name="itemNameBg" at="58 20" size="130 27"/>
        <ScaleImage use="pubScaleImg7" name="itemBg" size="192 66"/>
      </Item>
    </List>
    <ScaleImage use="pubScaleImg1" name="bg" size="384 72"/>
  </Container>
  <Image use="pubImage30" name="img30" at="40 5" size="145 21"/>
  <Image use="pubImage31" name="img31" at="248 5" size="145 21"/>
  <Image use="pubImage1" name="img1" at="66 7" size="300 17"/>
  <ScaleImage use="pubScaleImg3" name="SImg3" size="433 198"/>
</Container>)";

// The window shows "enterPanel"; the rest belongs to the activity's own views.
constexpr auto clubPearEnterPanel = R"(
<Container name="clubPearEnterPanel" size="512 543">
  <Container name="enterPanel" size="512 377">
    <Button use="pubBtn100" name="close" at="480 6" size="20 20"/>
    <DragBar name="dragBar" at="23 3" size="456 22"/>
    <Button use="pubBtn4" name="btn4" at="209 334" size="94 27"/>
    <Label name="EXPopenTime" at="53 90" size="265 34" color="fff393" text="活动时间"/>
    <Label name="EXPbaseDescribe" at="53 143" size="258 72" color="ffffff" text="活动说明"/>
    <Label name="EXPotherDescribe" at="53 242" size="265 54" color="ffffff" text="其它说明"/>
    <Image name="EXPtitle" at="216 7" size="80 17" normal="clubPearEnterPanel.EXPtitle"/>
    <Image name="EXPcontentTitle" at="53 50" size="120 24" normal="clubPearEnterPanel.EXPcontentTitle"/>
    <Image name="EXPpubBorder02" at="40 80" size="290 230" normal="clubPearEnterPanel.EXPpubBorder02"/>
    <Image name="EXPcontentBg" at="26 40" size="460 284" normal="clubPearEnterPanel.EXPcontentBg"/>
    <Image name="EXPpubBorder" at="20 34" size="472 296" normal="clubPearEnterPanel.EXPpubBorder"/>
    <Image use="pubImage30" name="img30" at="80 5" size="145 21"/>
    <Image use="pubImage31" name="img31" at="287 5" size="145 21"/>
    <Image use="pubImage1" name="img1" at="106 7" size="300 17"/>
    <ScaleImage use="pubScaleImg3" name="SImg3" size="512 377"/>
  </Container>
  <Container name="infoPanel" at="0 361" size="231 182">
    <Label name="EXPremainTime" at="96 34" size="125 19" color="ffffff" text="00:00"/>
    <Label name="EXPpearlLevel" at="96 60" size="125 19" color="ffffff" text="1"/>
    <Label name="EXPplayerNum" at="96 86" size="125 19" color="ffffff" text="100"/>
    <Label name="EXPgainExp" at="96 112" size="125 19" color="ffffff" text="10000"/>
    <Label name="EXPgainTraining" at="96 138" size="125 19" color="ffffff" text="10000"/>
    <Label name="EXPremainTimeTxt" at="14 34" size="80 19" color="9bd1e5" text="剩余时间："/>
    <Label name="EXPpearlLevelTxt" at="14 60" size="80 19" color="9bd1e5" text="明珠等级："/>
    <Label name="EXPplayerNumTxt" at="14 86" size="80 19" color="9bd1e5" text="参与人数："/>
    <Label name="EXPgainExpTxt" at="14 112" size="80 19" color="9bd1e5" text="获得经验："/>
    <Label name="EXPgainTrainingTxt" at="14 138" size="80 19" color="9bd1e5" text="获得历练："/>
    <Image name="EXPinfoTitle" at="76 6" size="80 17" normal="clubPearEnterPanel.EXPinfoTitle"/>
    <ScaleImage use="pubScaleImg22" name="SImg22" at="2 4" size="228 20"/>
    <Image name="EXPinfoBg" size="231 182" normal="clubPearEnterPanel.EXPinfoBg"/>
  </Container>
  <Container name="chargePanel" at="240 361" size="226 178">
    <Label name="EXPchargeNum" at="96 150" size="120 19" color="ffffff" text="100"/>
    <ProgressBar name="clubPearCharge" at="0 80" size="226 62">
      <Label name="EXPTxt" at="85 10" size="82 18" align="center" color="ffffff" text="100/100"/>
      <Image name="EXPProgress" at="54 13" size="144 12" normal="clubPearEnterPanel.EXPProgress"/>
      <Image name="EXPbg" size="226 62" normal="clubPearEnterPanel.EXPbg"/>
    </ProgressBar>
    <Image name="EXPpearlIcon" at="80 4" size="66 66" normal="clubPearEnterPanel.EXPpearlIcon"/>
    <Image name="EXPchargeIcon" at="70 148" size="22 22" normal="clubPearEnterPanel.EXPchargeIcon"/>
  </Container>
  <Image name="EXPmouseIcon" at="480 361" size="25 30" normal="clubPearEnterPanel.EXPmouseIcon"/>
</Container>)";

using Layouts = std::map<std::string_view, NodeRef>;

// The map lives inside the function so that it is built when first asked for, whatever the order
// in which the program's other static objects start. Its keys are views of string literals, which
// last as long as the program; a key made from a temporary string would dangle.
const Layouts& all()
{
    // All layouts are read together, so a fault in one makes Node::read() throw BadData for
    // whichever name was asked. The map then counts as not built, and the next call reads
    // everything again.
    static const Layouts layouts{{"logoSkin", Node::read(logo)},
                                 {"logoSkin_tovrin", Node::read(logoTovrin)},
                                 {"coolDownSkin", Node::read(coolDown)},
                                 {"friendAddSkin", Node::read(friendAdd)},
                                 {"rewardsPanelSkin", Node::read(rewardsPanel)},
                                 {"clubPearEnterPanelSkin", Node::read(clubPearEnterPanel)}};
    return layouts;
}

// Goes down the whole tree, depth first, and adds the pictures it meets to `links`. An entry that
// is already there stays as it is, so where a picture occurs in several sizes the first one met
// decides, and the order of the calls matters.
void addLinks(const Node& node, std::map<std::string, Link>& links)
{
    // Looks of labels have text but no link and are passed over. The insets belong to the node, so
    // all states of a nine-slice image get the same ones.
    for (const auto& [state, look] : node.states)
        if (!look.link.empty())
            links.try_emplace(look.link, Link{look.link, look.box.width, look.box.height, node.insets});
    for (const auto& child : node.children) addLinks(*child, links);
    // The node for rows isn't among the children. Without this step, pictures that occur just in
    // the rows of a list would be missing.
    if (node.item) addLinks(*node.item, links);
}

} // namespace

// The name must match a key exactly. The key is not the name of the outer container: "logoSkin"
// finds a layout whose container is called "logo", while "logo" itself gives nullptr. Passing the
// result through needed() turns that nullptr into an Error.
NodeRef layout(std::string_view name)
{
    const auto it = all().find(name);
    return it == all().end() ? nullptr : it->second;
}

// The list is in the order of the names, as the map sorts them. A name begins with its art
// package, so the pictures of one package stand next to each other: those of "coolDown" come
// before those of "friendAdd", and "shared" comes after both.
std::vector<Link> links()
{
    std::map<std::string, Link> found;
    // Templates go first, so that a shared picture is listed with the size and insets from its
    // template, whatever size a layout gives it.
    for (const auto& [key, node] : PubSkin::templates()) addLinks(*node, found);
    // Adds the windows' own pictures and those shared ones that have no template, such as
    // "shared.pubScrollBarThumbBtnNormal". For "logo.EXPLogo", logoSkin sorts before
    // logoSkin_tovrin, so 256 by 156 is kept and not 245 by 229.
    for (const auto& [name, node] : all()) addLinks(*node, found);
    std::vector<Link> list;
    list.reserve(found.size());
    // Moves the links out, which is fine as the map is dropped right after. Its keys are separate
    // strings and stay whole, so the order isn't disturbed during the loop.
    for (auto& [name, link] : found) list.push_back(std::move(link));
    return list;
}

} // namespace skin
