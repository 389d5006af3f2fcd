/*
 * Fills three pages: the HUD itself, the windows that open over it, and the real-name forms. The
 * HUD goes through shared objects such as SetIconBar, SetBuffIcon and SceneCDGlobal, which are set
 * up and given sample entries. Tables and art are loaded before the parts that use them. Windows
 * that have a show call get it first, and arrange then puts them in their place on the page.
 */
#include "widgets/pages.h"
#include "widgets/rows.h"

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

namespace {

// Makes requests with running ids from 1. The six names repeat when the count is larger: i = 6
// gives id 7, the name Ana again, and 12 + 7 * 6 = 54.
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
    // The divorce and the answer to it share id 5 and the name, but are added as two different
    // icons.
    SetIconBar::addMarryDivorceIcon(create<MarryDivorceData>(5, "Elisa", 2));
    SetIconBar::addMarryDivorceAnswerIcon(create<MarryDivorceAnswerData>(5, "Elisa", true));

    const auto row = create<FriendIconList>();
    game().friendIconList = row;
    for (int i = 1; i <= 3; ++i) row->addItem(create<FlashIcon>(1, FlashIcon::FRIEND, i, "Ana", i, 30, i == 2));
    row->addItem(create<FlashIcon>(1, FlashIcon::CLUB, 0));
    // Looks an icon up by kind and id, so the loop above must have added friend 1 already.
    row->getIcon(FlashIcon::FRIEND, 1)->setIsRead(false);
    row->setIconGray(3, true);
    loadSiteTables({"MovieTemplateList.txt"});
    place(page, 850, 524, create<MailIcon>())->show(3);
}

void showBuffs(Container& page)
{
    std::vector<Row> rows;
    // The buffs below name these ids as their templateId, so the table has to hold a row for each
    // of them.
    for (int id = 1; id <= 6; ++id) rows.push_back({id, 1, "", "", 0, "Bênção", std::to_string(id), "", int8_t{1}});
    loadTable("BuffOutBattleTemplateList.txt", rows);
    section(page, 60, 130, "Buffs, and the guild's talents");
    SetBuffIcon::addClubTalentSkillIcon();
    SetBuffIcon::setup(page);
    for (int id = 1; id <= 6; ++id) {
        const auto buff = create<BuffItemInfo>();
        buff->type = BuffItemInfo::ACTIVE;
        buff->templateId = id;
        buff->lv = 1;
        // Works from left to right as (id % 3) * id: ids 1 to 6 get 1, 4, 0, 4, 10 and 0, which
        // covers no stack, one and several.
        buff->stackNum = id % 3 * id;
        SetBuffIcon::addIcon(buff);
    }
}

void showTimers(Container& page)
{
    loadArt("coolDown.swf");
    SceneCDGlobal::setup();
    // The four entries differ in what they are given: no time, a short time, a long one, and text
    // alone.
    SceneCDGlobal::addCD({.id = SceneCDId::EXERCISE_ROOM, .textArr = {"Casa de treino 0/2"}, .openNum = 0});
    SceneCDGlobal::addCD({.id = SceneCDId::JJC, .textArr = {"Arena 8/10", "Arena 8/10"}, .time = 20});
    SceneCDGlobal::addCD({.id = SceneCDId::XIUWEI, .textArr = {"Cultivo", "Cultivo"}, .time = 7500});
    SceneCDGlobal::addCD({.id = SceneCDId::CLUB_TASK, .textArr = {"Tarefas da guilda 3/5"}});

    auto& here = section(page, 330, 44, "Countdowns: plain, blinking, in days, counting up, big digits");
    // Read as seconds, 3725 is 1:02:05, and the 200'000 further down is 2 days and 7:33:20.
    place(here, 0, 0, create<CountDownView>())->start(3725);
    place(here, 90, 0, create<CountDownView>(true))->start(95);
    place(here, 180, 0, create<CountDownView>(false, false, true))->start(200'000);
    place(here, 270, 0, create<CountUpView>())->start(600);
    // The extra container carries the offset 370, 50, so the view itself can stay at 0, 0.
    place(*place(here, 370, 50, create<Container>()), 0, 0, create<CountDownView>(false, true))->start(8);

    place(section(page, 900, 44, "Time online"), 0, 0, create<CmTimePanel>());
    place(section(page, 330, 230, "The light that brings the timers"), 0, 0, create<SceneCdOpenParticleEffect>())
        ->play({300, 10}, {0, 110}, 2000);
}

void showPrompts()
{
    // The 1001 in this row is the number handed to firstEnterMap; the two have to agree.
    loadTable("BelowtextTemplateList.txt",
              {{1, int{BelowTexttemplateInfo::PLOT_ENTERMAP_TYPE}, 1001, "Vila das|Lanternas", ""}});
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
    // Needs the bar set up and the requests added, since the panel is filled from the records of
    // the friend icon.
    FriendAddPanel::show(SetIconBar::iconBar()->getIcon<FriendIcon>()->records());
    // The panel is not handed back by show, so it is taken as the page's last child. Nothing else
    // may be added to the page in between.
    arrange(page, 820, 10, cast<Container>(page.children().back()));

    loadItemTable({{.id = 1, .name = "Jade da primavera", .icon = 2, .quality = 3, .description = "Fria ao toque."}});
    // Item 1 must be in the table just loaded, because the result is dereferenced.
    GetAndUsePanel::getInstance().show(*ItemTemplateList::getTemplate(1));
    arrange(page, 230, 10, &GetAndUsePanel::getInstance());
    BuyVigourPanel::inst().show(LanguageManager::getWord("tarne.elementInfo.buyStrAlert", 2, 10, 55));
    arrange(page, 520, 10, &BuyVigourPanel::inst());

    loadArt("systemOpen.swf");
    const auto bag = create<SystemOpenTemplate>();
    bag->systemId = ModuleType::BAG;
    bag->systemName = "Bolsa";
    bag->shortCuts = "B";
    arrange(page, 330, 232, create<OpenTipPanel>(*bag, nullptr));
}

void showRealNameForms(Container& page)
{
    EnthralPanel::getInstance().show();
    // Follows show, so that the form ends up on this page at this position.
    arrange(page, 6, 280, &EnthralPanel::getInstance());
    EnthralInPanel::getInstance().show();
    arrange(page, 160, 60, &EnthralInPanel::getInstance());
    arrange(page, 588, 10, create<CmInfoPanel>());
}
