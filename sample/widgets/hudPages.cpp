#include "widgets/pages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/hud/BelowPrompt.h"
#include "game/features/hud/SceneCDGlobal.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/contacts/FriendIconList.h"
#include "game/features/hud/contacts/MailIcon.h"
#include "game/features/hud/notices/FriendAddPanel.h"
#include "game/features/hud/notices/noticeIcons.h"
#include "game/features/hud/offers/BuyVigourPanel.h"
#include "game/features/hud/offers/GetAndUsePanel.h"
#include "game/features/hud/playtime/CmInfoPanel.h"
#include "game/features/hud/playtime/CmTimePanel.h"
#include "game/features/hud/playtime/enthralPanels.h"
#include "game/features/hud/prompts/BelowTexttemplateList.h"
#include "game/features/hud/systemOpen/OpenTipPanel.h"
#include "game/features/hud/timers/CountDownView.h"
#include "game/features/hud/timers/SceneCdOpenParticleEffect.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/skill/buffs.h"
#include "runtime/package/Domain.h"
#include "runtime/package/Package.h"
#include "runtime/storage/AppFiles.h"

namespace {

void loadArt(const std::string& package)
{
    Domain::program()->add(*Package::read(AppFiles::read("artResources/ui/ui/" + package)));
}

// Hands a table of that many rows to its loader.
void loadTable(void (*load)(ByteReader&), int rows, const std::function<void(ByteWriter&, int)>& writeRow)
{
    ByteWriter out;
    out.flag(true);
    out.text("");
    out.i32(rows);
    for (int row = 1; row <= rows; ++row) writeRow(out, row);
    ByteReader in(out.take());
    load(in);
}

// Several share the page, so each loses its place and its shade, which lies lowest.
void arrange(Container& window, double x, double y)
{
    if (auto* panel = cast<ui::MPanel>(&window)) panel->drawNow();
    if (window.child(0)->width() > 2000) window.child(0)->setVisible(false);
    window.move(x, y);
}

void askToBeFriends(int count)
{
    constexpr std::string_view names[]{"Ana", "Bruno", "Célia", "Davi", "Elisa", "Fábio"};
    for (int i = 0; i < count; ++i)
        SetIconBar::addFriendIcon(create<FriendData>(i + 1, std::string(names[i % 6]), i % 2, 12 + 7 * i, i % 3 + 1));
}

void showNotices(Container& page)
{
    section(page, 542, 516, "Contacts, above the notification bar; unread mail");
    section(page, 900, 214, "Recommended friends");
    SetIconBar::setup();
    SetIconBar::showFriendsRecommendIcon(true);
    SetIconBar::addClubIcon(create<ClubData>(1, "Lótus", "Mestre Lin"));
    SetIconBar::addClubIcon(create<ClubData>(2, "Pinheiro", "Dona Mei"));
    askToBeFriends(12);
    SetIconBar::addDoubleSitIcon(create<DoubleSitData>(3, "Célia", ""));
    SetIconBar::addMarryIcon(create<MarryIconData>(4, "Davi", true, 1, 30));
    SetIconBar::addMarryDivorceIcon(create<MarryDivorceData>(5, "Elisa", 2));
    SetIconBar::addMarryDivorceAnswerIcon(create<MarryDivorceAnswerData>(5, "Elisa", true));

    const auto row = create<FriendIconList>();
    game().friendIconList = row;
    for (int i = 1; i <= 3; ++i) row->addItem(create<FlashIcon>(1, FlashIcon::FRIEND, i, "Ana", i, 30, i == 2));
    row->addItem(create<FlashIcon>(1, FlashIcon::CLUB, 0));
    row->getIcon(FlashIcon::FRIEND, 1)->setIsRead(false);
    row->setIconGray(3, true);
    loadEffects();
    place(page, 850, 524, create<MailIcon>())->show(3);
}

void showBuffs(Container& page)
{
    loadTable(BuffTemplateList::setup, 6, [](ByteWriter& out, int id) {
        out.i32(id);
        out.i32(1);
        for (const auto* effect : {"", ""}) out.text(effect);
        out.i32(0);
        for (const std::string& text : {std::string("Bênção"), std::to_string(id), std::string()}) out.text(text);
        out.i8(1);
    });
    section(page, 60, 130, "Buffs, and the guild's talents");
    SetBuffIcon::addClubTalentSkillIcon();
    SetBuffIcon::setup(page);
    for (int id = 1; id <= 6; ++id) {
        const auto buff = create<BuffItemInfo>();
        buff->type = BuffItemInfo::ACTIVE;
        buff->templateId = id;
        buff->lv = 1;
        buff->stackNum = id % 3 * id;
        SetBuffIcon::addIcon(buff);
    }
}

void showTimers(Container& page)
{
    loadArt("coolDown.swf");
    SceneCDGlobal::setup();
    SceneCDGlobal::addCD({.id = SceneCDId::EXERCISE_ROOM, .textArr = {"Casa de treino 0/2"}, .openNum = 0});
    SceneCDGlobal::addCD({.id = SceneCDId::JJC, .textArr = {"Arena 8/10", "Arena 8/10"}, .time = 20});
    SceneCDGlobal::addCD({.id = SceneCDId::XIUWEI, .textArr = {"Cultivo", "Cultivo"}, .time = 7500});
    SceneCDGlobal::addCD({.id = SceneCDId::CLUB_TASK, .textArr = {"Tarefas da guilda 3/5"}});

    auto& here = section(page, 330, 44, "Countdowns: plain, blinking, in days, counting up, big digits");
    place(here, 0, 0, create<CountDownView>())->start(3725);
    place(here, 90, 0, create<CountDownView>(true))->start(95);
    place(here, 180, 0, create<CountDownView>(false, false, true))->start(200'000);
    place(here, 270, 0, create<CountUpView>())->start(600);
    place(*place(here, 370, 50, create<Container>()), 0, 0, create<CountDownView>(false, true))->start(8);

    place(section(page, 900, 44, "Time online"), 0, 0, create<CmTimePanel>());
    place(section(page, 330, 230, "The light that brings the timers"), 0, 0, create<SceneCdOpenParticleEffect>())
        ->play({300, 10}, {0, 110}, 2000);
}

void showPrompts()
{
    loadTable(BelowTexttemplateList::setup, 1, [](ByteWriter& out, int id) {
        for (const int number : {id, int{BelowTexttemplateInfo::PLOT_ENTERMAP_TYPE}, 1001}) out.i32(number);
        out.text("Vila das|Lanternas");
        out.text("");
    });
    BelowPrompt::firstEnterMap(1001);
    BelowPrompt::addMes("A jornada começa");
}

} // namespace

void showHud(Container& page)
{
    showNotices(page);
    showBuffs(page);
    showTimers(page);
}

void showHudWindows(Container& page)
{
    showPrompts();
    loadArt("friendAdd.swf");
    SetIconBar::setup();
    askToBeFriends(12);
    FriendAddPanel::show(SetIconBar::iconBar()->getIcon<FriendIcon>()->records());
    arrange(*cast<Container>(page.children().back()), 820, 10);

    loadTable(ItemTemplateList::setup, 1, [](ByteWriter& out, int id) {
        out.i32(id);
        out.text("Jade da primavera");
        for (const int picture : {2, 2}) out.i32(picture);
        out.text("Fria ao toque.");
        for (const int number : {3, 0, 3, 0, 0, 0, 1, 0, 0, 0, 0}) out.i32(number); // kind, quality, needs, prices
        for (int right = 0; right < 5; ++right) out.i8(1);
        for (int list = 0; list < 4; ++list) out.text("");
        out.i32(1);
        out.text("");
    });
    GetAndUsePanel::getInstance().show(*ItemTemplateList::getTemplate(1));
    arrange(GetAndUsePanel::getInstance(), 230, 10);
    BuyVigourPanel::inst().show(LanguageManager::getWord("tarne.elementInfo.buyStrAlert", 2, 10, 55));
    arrange(BuyVigourPanel::inst(), 520, 10);

    loadArt("systemOpen.swf");
    const auto bag = create<SystemOpenTemplate>();
    bag->systemId = ModuleType::BAG;
    bag->systemName = "Bolsa";
    bag->shortCuts = "B";
    arrange(*place(page, 0, 0, create<OpenTipPanel>(*bag, nullptr)), 330, 232);
}

void showRealNameForms(Container& page)
{
    EnthralPanel::getInstance().show();
    arrange(EnthralPanel::getInstance(), 6, 280);
    EnthralInPanel::getInstance().show();
    arrange(EnthralInPanel::getInstance(), 160, 60);
    arrange(*place(page, 0, 0, create<CmInfoPanel>()), 588, 10);
}
