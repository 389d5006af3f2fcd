/*
 * Extends the one-field input dialog to a form with two fields and sends both to a script beside
 * the game's page. submit() builds the request, endpoint() its address, and applyReply() turns the
 * answer into a notice and, if it is accepted, into game state, a message to the game server and
 * an event. The request holds only weak references to the form and the game, because the answer
 * may come after either has gone.
 */
#include "game/features/hud/playtime/CmInfoPanel.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/core/common/notice.h"
#include "game/core/net/messages/InfantMessages.h"
#include "game/core/net/whenConnected.h"
#include "game/core/service/Words.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/hud/playtime/enthralPanels.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/host/app.h"
#include "runtime/net/HttpRequest.h"

using namespace ui;
using LanguageManager::getWord;

namespace {

constexpr Words word{"qorv.core.view.enthral.CmInfoPanel."};
constexpr Rect background{10, 10, 585, 380};

// Only `adult` and `minor` count as accepted. Every other result, including the negative ones in
// the table below, leaves the game state and the form as they are.
enum Result : int { failed = 0, adult = 1, minor = 2 };

constexpr ResultText resultTexts[]{
    {adult, "qorv.core.view.enthral.CmInfoPanel.lan5"},  {minor, "qorv.core.view.enthral.CmInfoPanel.lan0"},
    {failed, "qorv.core.view.enthral.CmInfoPanel.lan6"}, {-1, "qorv.core.view.enthral.CmInfoPanel.lan7"},
    {-2, "qorv.core.view.enthral.CmInfoPanel.lan8"},     {-3, "qorv.core.view.enthral.CmInfoPanel.lan9"},
    {-4, "qorv.core.view.enthral.CmInfoPanel.lan10"},    {-5, "qorv.core.view.enthral.CmInfoPanel.lan11"},
    {-6, "qorv.core.view.enthral.CmInfoPanel.lan12"},
};

// Requests outlive their form, but mustn't answer into the next game.
PerGame<Object> thisGame;

// Beside the page around the game, and as secure as that. "" without a page on the web.
std::string endpoint()
{
    // The scheme comes with its colon, which is why only "//" is added below.
    const std::string scheme = JSUtils::getUrlParams("protocol");
    const std::string host = JSUtils::getUrlParams("hostname");
    if (app::address().starts_with("file:///") || host.empty() || (scheme != "http:" && scheme != "https:")) return {};
    const std::string port = JSUtils::getUrlParams("port");
    const std::string path = JSUtils::getUrlParams("PathAndName");
    const size_t folderEnd = path.rfind('/');
    // The page's file name is cut off: "/a/b/index.html" gives "/a/b/gamefcm.php". A path without
    // a slash adds nothing, and the script is then sought at the root.
    return scheme + "//" + host + (port.empty() ? "" : ":" + port)
           + (folderEnd == std::string::npos ? "" : path.substr(0, folderEnd)) + "/gamefcm.php";
}

void applyReply(const TextPairs& reply, const Weak<CmInfoPanel>& form)
{
    // An answer without a "result" is dropped without a notice, and the form stays open.
    const auto found = std::ranges::find(reply, "result", &TextPairs::value_type::first);
    if (found == reply.end()) return;
    const int result = toInt(found->second);
    noticeByResult(result, resultTexts);
    if (result != adult && result != minor) return;
    game().tmpCM = std::to_string(result);
    // The game server uses other codes than the site: a minor is 2 there but "0" here. The lambda
    // holds the result by value, since it may have to wait for the connection and run after the
    // form has closed.
    whenConnected([result] { AccountInfantHandler::send(result == adult ? "1" : "0"); });
    bus::common().emit(CommonModuleEvent::CM_STATE_UPDATE);
    // The other registration form may still hold what was typed there, which is no longer needed.
    EnthralPanel::forgetEntries();
    if (const auto open = form.lock()) open->dispose();
}

} // namespace

// The callbacks ignore the text they are handed, because submit() has to read two fields.
CmInfoPanel::CmInfoPanel()
    : MInputPanel(word("lan0"), word("lan1"), "", "", "", {word("lan2"), word("lan3")},
                  {[this](MInputPanel&, const std::string&) { submit(); },
                   [this](MInputPanel&, const std::string&) { closeClickHandler(); }})
{
}

void CmInfoPanel::configUI()
{
    MInputPanel::configUI();
    // The base class has just built its own background, `label_`, `inputBg_` and `input_`. They
    // are reused here, so this must come after its configUI().
    bg_->setSize(background.width, background.height);
    addExplanation();

    label2_ = create<MAssetLabel>(word("lan4"), MAssetLabel::LABELTYPE_003);
    addContent(label2_);
    inputBg2_ = BackgroundUtils::setBackground({{BackgroundType::NEW_INPUT_TXT_BG, {0, 0, 165, 23}}});
    addContent(inputBg2_);
    input2_ = create<MAssetLabel>("", MAssetLabel::LABELTYPE_11, TextField::AutoSize::none);
    input2_->setInput(true);
    input2_->setTakesPointer(true);
    input2_->setWidth(input_->width());
    input2_->setHeight(input_->height());
    addContent(input2_);
}

void CmInfoPanel::addExplanation()
{
    constexpr Rect bar{background.x, background.y + 10, background.width, 25};
    addContent(BackgroundType::createScaleImage("pubScaleImg12", bar));
    const auto heading = create<MAssetLabel>(getWord("tarne.login.fcmTitle"), MAssetLabel::LABELTYPE_11);
    centreIn(*heading, bar);
    addContent(heading);

    const auto text = wrappedText(formatWith(textFormat(12, 0xFFFFFF), {.leading = 8}));
    setBox(*text, {background.x + 5, bar.bottom() + 10, background.width - 10, 300});
    const std::string name = game().GAME_NAME();
    text->setHtmlText(getWord("tarne.login.fcmContent", name, name, name));
    addContent(text);
}

void CmInfoPanel::drawLayout()
{
    MPanel::drawLayout(); // NOLINT(bugprone-parent-virtual-call): nothing lies where the small dialog has it
    double x = background.x + 40;
    // Places the caption, box and field of one entry, each centred on the height of the box, and
    // moves `x` on to the next entry. The row begins at y 300, so a caption 17 high beside a box
    // 23 high stands at 303. A first caption 40 wide, from x 50, puts its box at 95.
    const auto placeField = [&x](DisplayObject& caption, DisplayObject& box, DisplayObject& field) {
        const auto inRow = [&](const DisplayObject& part) {
            return background.y + 290 + halfDown(box.height() - part.height());
        };
        caption.move(x, inRow(caption));
        box.move(x + caption.width() + 5, inRow(box));
        field.move(box.x() + halfDown(box.width() - field.width()), inRow(field));
        x = box.x() + box.width() + 30;
    };
    placeField(*label_, *inputBg_, *input_);
    placeField(*label2_, *inputBg2_, *input2_);

    // Puts the gap between the two buttons in the middle of the panel, even if their widths
    // differ. The first button ends half a gap left of the middle, and the lower edges of both lie
    // at y 380.
    x = halfDown(PANEL_WIDTH - BTN_SPACE) - btns_.front()->width();
    for (const auto& button : btns_) {
        button->move(x, background.bottom() - 10 - button->height());
        x += button->width() + BTN_SPACE;
    }
}

void CmInfoPanel::configInput(int maxChars, bool isPsd, std::string_view restrict)
{
    input2_->setMaxChars(maxChars);
    input2_->setPassword(isPsd);
    // An empty `restrict` keeps the restriction the field already has; it doesn't lift it.
    if (!restrict.empty()) input2_->setRestrict(std::string(restrict));
}

void CmInfoPanel::submit()
{
    // With either field empty the click does nothing. The form of the entries isn't checked here;
    // that is left to the site.
    if (input_->text().empty() || input2_->text().empty()) return;
    const auto request = create<HttpRequest>();
    request->fields = {
        {"action", "fcm"}, {"account", game().tmpUserName}, {"truename", input_->text()}, {"card", input2_->text()}};
    // `reply` is a plain pointer because a counted one, kept in the request's own handler, would
    // make the request hold itself. `playing` expires with the game, and an answer that comes
    // later is ignored.
    request->on(ev::complete, [reply = request.get(), form = Weak(this), playing = Weak(&thisGame())] {
        if (playing) applyReply(reply->variables(), form);
    });
    // The form stays, and can be sent again.
    for (const EventType error : {ev::ioError, ev::securityError}) request->on(error, [] {});
    try {
        request->load(endpoint());
    } catch (const Error&) {
        noticeByResult(failed, resultTexts); // there is nowhere to send it
    }
}

void CmInfoPanel::dispose()
{
    // The fields are emptied before the base class takes the panel apart.
    input_->setText("");
    input2_->setText("");
    MInputPanel::dispose();
}
