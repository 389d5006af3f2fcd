/*
 * Shows the form for a new role and sends off what the player enters. init() takes the given art
 * if it is whole and otherwise builds a plain view with the same part names, so the wiring that
 * follows serves both. The choice buttons write to career_ and sex_, create() passes these and the
 * nick to the function given to initFunc(), and answered() reads the reply. initFunc() has to be
 * called before the player can send the form.
 */
#include "launcher/bootstrap/RoleCreateView.h"

#include "launcher/web.h"
#include "runtime/event/types.h"
#include "runtime/input/events.h"

#include <algorithm>

namespace launcher {

namespace {

constexpr std::string_view careerParts[] = {"career1", "career2", "career3"};

// A part that is missing and a part of the wrong type both fail the test. init() relies on this:
// it uses the parts without checking them for null.
bool isWhole(const Container& art)
{
    const auto isButton = [&art](std::string_view part) { return cast<Container>(art.childByName(part)) != nullptr; };
    const auto isText = [&art](std::string_view part) { return cast<TextField>(art.childByName(part)) != nullptr; };
    return std::ranges::all_of(careerParts, isButton) && isButton("male") && isButton("female") && isButton("create")
           && isText("nick") && isText("error");
}

// Makes a view with the same named parts as the art.
Ref<Container> plainView()
{
    constexpr double width = 680;
    constexpr double field = 326;

    auto view = rt::create<Container>();
    drawBox(view->graphics(), {0, 0, width, 470}, look::night, 0.98, 6);
    const auto add = [&view](std::string_view name, const Ref<DisplayObject>& part, double x, double y) {
        part->setName(name);
        part->move(x, y);
        view->add(part);
    };
    const auto text = [&add](std::string_view name, std::string_view caption, double y, const LabelStyle& style) {
        add(name, mobileLabel(caption, {0, 0, width - 80, 36}, style), 40, y);
    };

    text("", "CRIAR PERSONAGEM", 22, {.size = 26, .color = look::gold, .bold = true, .centred = true});
    constexpr std::string_view careers[] = {"GUERREIRO", "ARQUEIRO", "MAGO"};
    // Three buttons of 190 with gaps of 15 fill the 600 between the margins: the last one starts
    // at 40 + 410 = 450 and ends at 640.
    for (int i = 0; i < 3; ++i) add(careerParts[i], createSmallButton(careers[i], 190, 64, 18), 40 + 205.0 * i, 78);
    add("male", createSmallButton("HOMEM", 292.5, 44, 16), 40, 162);
    add("female", createSmallButton("MULHER", 292.5, 44, 16), 347.5, 162);

    text("", "Nome do personagem", 222, {.size = 16, .bold = true, .centred = true});
    drawMobileInputFrame(*view, {(width - field) / 2, 260, field, 48});
    const auto nick = rt::create<TextField>();
    nick->setDefaultFormat({.size = 20, .color = look::white, .align = Align::centre});
    nick->setWidth(field - 24);
    nick->setHeight(32);
    // The text is 24 narrower than its frame and moved in by 12, which leaves the same space on
    // both sides.
    add("nick", nick, (width - field) / 2 + 12, 268);
    text("error", "", 314, {.size = 14, .color = look::gold, .centred = true});
    add("create", createMobilePlayButton("CRIAR"), (width - field) / 2, 364);
    return view;
}

} // namespace

void RoleCreateView::init()
{
    if (!art_ || !isWhole(*art_)) art_ = plainView();
    add(art_);

    // Careers count from 1, so "career1" stands for the value 1, and that value goes to
    // createRole_ unchanged.
    for (int i = 0; i < 3; ++i) addChoice(career_, i + 1, careerParts[i]);
    addChoice(sex_, CareerType::MALE, "male");
    addChoice(sex_, CareerType::FEMALE, "female");
    showChoices();

    error_ = cast<TextField>(art_->childByName("error"));
    nick_ = cast<TextField>(art_->childByName("nick"));
    nick_->setInput(true);
    nick_->setMaxChars(14);
    nick_->on(ev::keyDown, [this](KeyEvent& event) {
        if (event.code == key::enter) create();
    });
    art_->childByName("create")->on(ev::click, this, &RoleCreateView::create);
}

void RoleCreateView::initFunc(CreateRole createRole, Complete complete)
{
    createRole_ = std::move(createRole);
    complete_ = std::move(complete);
}

// The click handler and the entry in choices_ both keep the reference, so `choice` must be a
// member of this view and never a local variable.
void RoleCreateView::addChoice(int& choice, int value, std::string_view part)
{
    const Ref<DisplayObject> button(art_->childByName(part));
    button->on(ev::click, [this, &choice, value] {
        choice = value;
        showChoices();
    });
    choices_.push_back({choice, value, button});
}

void RoleCreateView::showChoices()
{
    // Each button is compared with the variable of its own group. With career_ at 2, "career2" is
    // opaque and the other two careers are faded, whatever sex_ holds.
    for (const auto& [choice, value, part] : choices_) part->setAlpha(choice == value ? 1 : 0.45);
}

void RoleCreateView::create()
{
    // Trimming comes first, so a nick made of spaces counts as empty and nothing is sent.
    const std::string nick = trimString(nick_->text());
    if (nick.empty()) return setErrorText("Digite o nome do personagem.");
    // Removes the reason for an earlier refusal, which would otherwise stay in view while the new
    // request runs.
    setErrorText("");
    // The reply may come after the view has gone, and is then dropped. The callback holds its own
    // copy of the nick, so complete_ gets the name that was sent even if the field has been edited
    // since.
    createRole_(career_, sex_, nick, [self = Weak<RoleCreateView>(this), nick](ByteReader& reply) {
        if (const auto view = self.lock()) view->answered(nick, reply);
    });
}

// The reply holds 0 and the new role's id, or another number and the reason for the refusal.
void RoleCreateView::answered(const std::string& nick, ByteReader& reply)
{
    // The first byte tells what follows, so it has to be read before the text or the id. After a
    // refusal the view stays as it is and the player can try again.
    if (reply.u8() != 0) return setErrorText(reply.text());
    complete_(nick, reply.i64());
}

} // namespace launcher
