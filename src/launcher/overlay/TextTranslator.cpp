/*
 * Walks through the game's display tree on a timer, replaces known texts and turns a menu of test
 * tools into three rows. Each pass has two steps. The walk translates the fields and collects
 * those whose wording names a menu entry; then the collected entries are hidden, or relabelled,
 * aligned and hooked. The second step waits for the end of the walk, because a menu may be
 * recognised only by an entry that comes late in it. Passes meet the same objects again and again,
 * so a change has to be harmless when it is repeated.
 */
#include "launcher/overlay/TextTranslator.h"

#include "game/core/text/RichTextField.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "launcher/TarneStarter.h"
#include "launcher/overlay/GameOverlay.h"
#include "launcher/web.h"
#include "runtime/event/types.h"

#include <algorithm>
#include <limits>
#include <unordered_map>

namespace launcher {

namespace {

// They are applied in this order, each to the result of those before it.
constexpr std::pair<std::string_view, std::string_view> substitutions[] = {
    {"Entrada temporária", "Menu"},
    {"Entrada temporaria", "Menu"},
    {"临时入口", "Menu"},
    {"Ferramenta de contrato", "Recarga"},
    {"Ver atraso da rede", "Ver latência"},
    {"地图介绍", "Info do mapa"},
    {"剧情", "Historia"},
    {"通信协议", "Protocolo"},
    {"发包工具", "Recarga"},
    {"Ferramentas", "Recarga"},
    {"充值", "Recarga"},
    {"临时商城", "Loja temp."},
    {"商城", "Loja"},
    {"设置", "Configuracoes"},
    {"退出", "Sair"},
    {"继续游戏", "Continuar jogo"},
    {"功能", "Funcoes"},
    {"怪物测试入口", "Teste monstro"},
    {"鹊桥", "Ponte"},
    {"开放所有系统", "Abrir sistemas"},
    {"模型测试", "Teste modelo"},
    {"查看网络延时", "Ver ping"},
    {"关闭引导", "Fechar guia"},
    {"临时打开聊天", "Abrir chat"},
    {"四灵幻境", "Quatro espiritos"},
    {"断线", "Desconectar"},
    {"临时面板", "Painel temp."},
};

// What becomes of an entry in the menu of test tools: one of three rows, or hidden. `none` stands for any other text.
enum Row : int { functions, latency, topUp, hidden, none };
// Indexed by Row, so the order must match the first three values of the enum. The values hidden
// and none have no text here and mustn't be used as an index.
constexpr std::string_view rowTexts[] = {"Menu", "Ver latência", "Recarga"};
constexpr double rowHeight = 36;

// Compares the whole label, not a part of it. The map holds translated wordings beside the
// original ones, because later passes read what an earlier pass wrote: "临时入口" is found in the
// first pass and "Menu" in the next, and both must give the same row.
Row rowOf(std::string_view label)
{
    static const std::unordered_map<std::string_view, Row> rows{
        {"Menu", functions},
        {"Entrada temporária", functions},
        {"Entrada temporaria", functions},
        {"临时入口", functions},
        {"Ver latência", latency},
        {"Ver latencia", latency},
        {"Ver atraso da rede", latency},
        {"查看网络延时", latency},
        {"Recarga", topUp},
        {"Ferramenta de contrato", topUp},
        {"发包工具", topUp},
        {"Ferramentas", topUp},
        {"充值", topUp},
        {"Introdução ao mapa", hidden},
        {"Introducao ao mapa", hidden},
        {"Plot", hidden},
        {"Protocolo de comunicação", hidden},
        {"Protocolo de comunicacao", hidden},
        {"Shopping temporário", hidden},
        {"Shopping temporario", hidden},
        {"Entrada de teste de monstros", hidden},
        {"Magpie Bridge", hidden},
        {"Abrir todos os sistemas Sistema", hidden},
        {"Teste de modelo", hidden},
        {"Fechar orientação", hidden},
        {"Fechar orientacao", hidden},
        {"Bate-papo temporariamente aberto", hidden},
        {"Four Spirits Fantasy", hidden},
        {"Painel Pro Time", hidden},
        {"Info do mapa", hidden},
        {"Historia", hidden},
        {"Protocolo", hidden},
        {"Loja temp.", hidden},
        {"Teste monstro", hidden},
        {"Ponte", hidden},
        {"Abrir sistemas", hidden},
        {"Teste modelo", hidden},
        {"Fechar guia", hidden},
        {"Abrir chat", hidden},
        {"Desconectar", hidden},
        {"Pular missao", hidden},
        {"Pular missão", hidden},
        {"PULAR MISSAO", hidden},
        {"地图介绍", hidden},
        {"剧情", hidden},
        {"通信协议", hidden},
        {"临时商城", hidden},
        {"怪物测试入口", hidden},
        {"鹊桥", hidden},
        {"开放所有系统", hidden},
        {"模型测试", hidden},
        {"关闭引导", hidden},
        {"临时打开聊天", hidden},
        {"四灵幻境", hidden},
        {"临时面板", hidden},
        {"断线", hidden},
    };
    const auto found = rows.find(label);
    return found == rows.end() ? none : found->second;
}

// True for names and bubbles over figures, and for the lines of the chat.
bool speaksForPlayers(Container* container)
{
    return cast<ISceneObj>(container) || cast<RichTextField>(container);
}

// The new text looks like the first letter of the old one.
void replaceText(TextField& field, std::string_view text)
{
    // The format has to be read while the old letters are still there.
    const TextFormat format = field.formatAt(0);
    field.setText(text);
    field.applyFormat(format);
}

// Translates a text with markup in its marked-up form, or else its links and colours would be lost.
void translateTextFieldSafely(TextField& field)
{
    // The plain text decides first, so a wording that occurs only inside the markup changes
    // nothing.
    const std::string translated = TextTranslator::translateGameText(field.text());
    if (translated == field.text()) return;
    const std::string html = field.htmlText();
    if (html.empty()) return replaceText(field, translated);
    const std::string translatedHtml = TextTranslator::translateGameText(html);
    // A wording that tags cut into pieces isn't found in the marked-up form, and the field then
    // keeps its text.
    if (translatedHtml != html) field.setHtmlText(translatedHtml);
}

// Tells a row of a menu from a panel by its size alone.
bool fitsAnEntry(const Container& holder)
{
    return holder.width() <= 320 && holder.height() <= 64;
}

// Hides the whole holder if it is 60 to 320 wide and 14 to 64 high, or else only the text. A
// larger holder may contain more than this entry, and mustn't vanish with it.
void hide(TextField& field, Container& holder)
{
    const bool isEntry = fitsAnEntry(holder) && holder.width() >= 60 && holder.height() >= 14;
    DisplayObject& gone = isEntry ? static_cast<DisplayObject&>(holder) : field;
    gone.setVisible(false);
    gone.setTakesPointer(false);
}

} // namespace

TextTranslator::TextTranslator(TarneStarter& shell) : shell_(shell), timer_(create<Timer>(400))
{
    timer_->on(ev::timer, this, &TextTranslator::translateGameTexts);
}

// The first pass runs at once, so the original texts don't stay visible until the timer first
// fires.
void TextTranslator::start()
{
    timer_->start();
    translateGameTexts();
}

std::string TextTranslator::translateGameText(std::string text)
{
    // Longer wordings must stand before those they contain. "临时商城" becomes "Loja temp.", but if
    // "商城" came first, the result would be "临时Loja". No replacement contains a source text, so
    // translating a text twice gives the same result as once; a new pair should keep to that.
    for (const auto& [source, target] : substitutions)
        if (text.find(source) != std::string::npos) text = replaceAll(text, source, target);
    return text;
}

void TextTranslator::translateGameTexts()
{
    if (!shell_.tarne) return;
    // The position is measured anew in each pass, so the rows follow a menu that has moved.
    anchor_.reset();
    translateTextsIn(*shell_.tarne);
    // The exchange empties the list before the entries are handled, so the fields aren't kept
    // alive beyond this pass.
    for (const Entry& entry : std::exchange(entries_, {})) customizeTemporaryMenuText(entry);
}

void TextTranslator::translateTextsIn(Container& container)
{
    for (const auto& child : container.children()) {
        if (auto* inner = cast<Container>(child)) {
            if (!speaksForPlayers(inner)) translateTextsIn(*inner);
            continue;
        }
        auto* field = cast<TextField>(child);
        // Input fields hold what the player types, and are left alone.
        if (!field || field->input()) continue;
        // Must be read before the translation, because a menu is recognised by the original
        // wording.
        const std::string label = trimString(field->text());
        translateTextFieldSafely(*field);
        const Row row = rowOf(label);
        if (row == none) continue;
        entries_.push_back({Ref<TextField>(field), label});
        auto* const menu = container.parent();
        // A field lies in the holder of its entry, and the holder lies in the menu, hence the
        // parent of this container. A label that already reads "Menu" proves nothing, since the
        // translation itself may have written it.
        if (row == functions && label != rowTexts[functions] && menu && !isMenu(menu)) menus_.emplace_back(menu);
    }
}

// The list holds weak references, whose menus may be gone. The test for null keeps a missing
// parent from ever counting as a menu.
bool TextTranslator::isMenu(const Container* menu) const
{
    return std::any_of(menus_.begin(), menus_.end(), [&](const auto& known) { return menu && known == menu; });
}

// Works from the label that the walk noted, as the field itself may have been translated since.
// The field may lie outside a recognised menu, where a common word such as "Historia" mustn't be
// hidden.
void TextTranslator::customizeTemporaryMenuText(const Entry& entry)
{
    TextField& field = *entry.field;
    Container* const holder = field.parent();
    const bool inMenu = holder && isMenu(holder->parent());
    const Row row = rowOf(entry.label);
    if (row == hidden) {
        if (inMenu) hide(field, *holder);
        return;
    }
    // Outside the menu only the game's own entries to top up are changed, so that they open the launcher's offers.
    if (!inMenu && row != topUp) return;
    // The comparison spares the field a new text and format in each pass.
    if (field.text() != rowTexts[row]) replaceText(field, rowTexts[row]);
    // A larger holder is a panel with that title, and keeps its own clicks.
    const bool isEntry = inMenu || (holder && fitsAnEntry(*holder));
    if (isEntry) {
        holder->setTakesPointer(true);
        holder->setChildrenTakePointer(true);
        // Outside the menu the game may hide its entry again.
        if (inMenu || entry.label != rowTexts[row]) holder->setVisible(true);
    }
    if (inMenu) alignTemporaryMenuItem(*holder, row);
    // The latency row keeps what the game does on a click; only its text and place change.
    if (row != latency) hookTemporaryActionMenuItem(field, isEntry, row);
}

// Places a row at its number times 36 below the anchor. The row functions is number 0 and sets the
// anchor to its own place. If another row comes first, the anchor is reckoned back from it:
// latency at y = 136 gives 136 - 36 = 100, and topUp then goes to 100 + 72 = 172. A row in another
// menu starts a new anchor, so two menus don't mix.
void TextTranslator::alignTemporaryMenuItem(Container& holder, int row)
{
    if (row == functions || !anchor_ || anchorMenu_ != holder.parent()) {
        anchorMenu_ = holder.parent();
        anchor_ = {holder.x(), holder.y() - row * rowHeight};
    }
    holder.move(anchor_->x, anchor_->y + row * rowHeight);
}

// Only functions and topUp get here, so whatever isn't functions leads to the offers. Both the
// text and its holder listen, because either may be what the player hits.
void TextTranslator::hookTemporaryActionMenuItem(TextField& field, bool isEntry, int row)
{
    // These listeners run before the game's own and keep the event from them. Adding them again changes nothing.
    constexpr ListenOptions first{.priority = std::numeric_limits<int32_t>::max()};
    auto* const overlay = shell_.overlay.get();
    const auto act = row == functions ? &GameOverlay::openFunctionsFromMenu : &GameOverlay::rechargeFromGame;
    field.setTakesPointer(true);
    field.on(ev::click, overlay, act, first);
    Container* const holder = field.parent();
    if (!holder) return;
    if (!isEntry) {
        // It may have been as small as an entry while it opened.
        holder->off(ev::click, overlay, act);
        holder->off(ev::pointerUp, overlay, &GameOverlay::stopControlMouse);
        return;
    }
    holder->setHandCursor(true);
    holder->on(ev::click, overlay, act, first);
    holder->on(ev::pointerUp, overlay, &GameOverlay::stopControlMouse, first);
    // The functions row acts on the press already. A holder may have been such a row in an earlier
    // pass, so for a top-up that listener is taken off again.
    if (row == functions)
        holder->on(ev::pointerDown, overlay, act, first);
    else
        holder->off(ev::pointerDown, overlay, &GameOverlay::openFunctionsFromMenu);
}

} // namespace launcher
