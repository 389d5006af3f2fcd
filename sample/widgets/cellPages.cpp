/*
 * Shows cells, bubbles, numbers and tips on one page, and a few separate views on another.
 * showCells runs one helper per section; the item helper, which comes first, loads the movie
 * table. The item, skill and weapon rows are made up in memory by rowWithIcon, so their own tables
 * are not loaded. The loading panel, the notices and the connection views go through shared
 * services or singletons instead of being placed in a section.
 */
#include "widgets/pages.h"
#include "widgets/rows.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/timers.h"
#include "game/core/common/notice.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/skill/SkillTemplateList.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/kinds/simpleTips.h"
#include "game/features/weapon/StweaponTables.h"
#include "game/widgets/cell/ImmortalsCell.h"
#include "game/widgets/cell/TimerEffect.h"
#include "game/widgets/cell/itemCells.h"
#include "game/widgets/cell/skillCells.h"
#include "game/widgets/view/InputView.h"
#include "game/widgets/view/LocalStorePanel.h"
#include "game/widgets/view/NumberText.h"
#include "game/widgets/view/Paopao.h"
#include "game/widgets/view/TweenRollNumeric.h"
#include "game/widgets/view/WaitingLoadingPanel.h"
#include "game/widgets/view/connectionViews.h"

namespace {

// `icon` is a number from 1 to 6: the site has no others.
template <class Row> Ref<Row> rowWithIcon(int icon)
{
    auto row = create<Row>();
    row->setIconPath(std::to_string(icon));
    return row;
}

void showItemCells(Container& page)
{
    loadSiteTables({"MovieTemplateList.txt"});
    auto& here = section(page, 24, 44, "Items: qualities, counts, levels, locked, loading");
    constexpr int counts[]{1, 2, 99, 123456, 1, 1, 5, 5, 1};
    for (int i = 0; i < 9; ++i) {
        // Icons run from 1 to 6, then 1 and 2 again for i = 6 and 7. The last cell asks for 404,
        // which the site lacks, and so shows the loading state.
        const auto item = rowWithIcon<ItemTemplateInfo>(i < 8 ? i % 6 + 1 : 404);
        item->setTemplateId(100 + i);
        item->quality = i % 6 + 1;
        // Cell 4 is a gem, cell 7 belongs to the other things, and the rest are equipment. The two
        // levels below are the same for the whole row.
        item->categoryId = i == 4   ? CategoryType::GEM_TYPE
                           : i == 7 ? CategoryType::OTHERS_TYPE
                                    : CategoryType::EQUIP_TYPE;
        item->mixLevel = 3;
        item->item_leve = 45;
        const auto cell = place(here, i * 50, 0, create<ItemBgCell>(i, counts[i], true, 46, 46));
        cell->setInfo(item.get());
        cell->setJinJie(i == 5);
        cell->setLocked(i == 6 || i == 7);
        cell->on(ev::pointerDown, cell.get(), &BaseCell::dragStart);
    }
}

void showSkillCells(Container& page)
{
    auto& here = section(page, 24, 134, "Skills: ready, selected, not learned, cooling down; weapons");
    for (int i = 0; i < 5; ++i) {
        const auto cell =
            place(here, i * 60, 0, create<BaseSkillItemCell>(rowWithIcon<SkillTemplateInfo>(i + 1).get()));
        // Cell 0 stays plain, 1 is selected and 2 is locked; 3 and 4 go on to get a timer.
        cell->setLocked(i == 2);
        cell->setSelected(i == 1);
        if (i < 3) continue;
        const auto sector = create<TimerEffect>(i == 3 ? 6000 : 1500, Rect{2, 2, 51, 50});
        cell->add(sector);
        // Begins again on completion, so the cooldown keeps running on the page. The bare pointer
        // avoids an effect that holds a Ref to itself through its own listener.
        sector->on(ev::complete, [running = sector.get()] { running->begin(); });
        sector->begin();
    }
    for (int i = 0; i < 3; ++i) {
        // Gives icons 4 to 6 and qualities 3 to 5; a fourth weapon would run past the last icon.
        const auto weapon = rowWithIcon<StweaponTemplateInfo>(i + 4);
        weapon->quality = i + 3;
        place(here, 310 + i * 48, 4, create<ImmortalsCell>())->setInfo(weapon.get());
    }
}

void showBubbles(Container& page)
{
    game().paopaoSource = create<PaopaoSoure>();
    auto& here = section(page, 24, 240, "Speech bubbles");
    create<PaopaoPanel>()->show("Boa noite!", &here, {80, 250});
    create<PaopaoPanel>()->show("A festa das lanternas começa às oito, na praça ao lado do rio. Quem vem comigo?",
                                &here, {280, 250});
}

void showNumbers(Container& page)
{
    auto& here = section(page, 24, 380, "Rolling and painted numbers");
    // The left roller stays at its start number; the right one rolls from 1987 to 372, from four
    // digits to three.
    for (const bool rolls : {false, true}) {
        const auto roller =
            place(here, rolls ? 110 : 0, 0, create<TweenRollNumeric>(2, 4, 3, OneTweenRollNum::DOWN, 22, 26));
        roller->setStartNum(1987);
        roller->setStopNum(372);
        if (rolls) roller->play();
    }
    place(here, 230, 10, create<NumberText>())->setValue(1250);
    place(here, 230, 40, create<NumberText>())->setValue(-38);
    place(here, 350, 0, create<RollNumData>())->setData(true, 9, 1);
    place(here, 380, 60, create<RollNumData>())->setData(false, 1, 9);
}

void showTips(Container& page)
{
    auto& here = section(page, 860, 260, "Tips");
    const auto tip = create<NewBaseDynamicTips>(200);
    tip->addCommonTitle("Jade da lua cheia", CategoryType::getQualityColor(4));
    tip->addCommonDescription("Ataque: ", "120", " +15");
    tip->addLine();
    tip->addCommonContent("Brilha na noite da festa, e mostra o caminho a quem se perdeu.");
    tip->addBlankLine();
    tip->addCommonSell(350);
    tip->addCommonSendToChat();
    tip->addLoadingImgToField("files:/artResources/ui/icon/item/5.png", {176, 10, 32, 32});
    tip->show(220);
    place(here, 0, 0, tip);

    // This tip is given no parent, so its place is worked out in stage coordinates: the section at
    // 860, 260 turns -5, 210 into 855, 470 on the page.
    const Point below = here.toStage({-5, 210});
    NewTipsUtil::getInstance().show(create<CommonTipContent>("Vigor", Texts{"Cada masmorra custa 20.", "Volta às 3h."}),
                                    nullptr, {below.x, below.y});
}

} // namespace

void showCells(Container& page)
{
    showItemCells(page);
    showSkillCells(page);
    showBubbles(page);
    showNumbers(page);
    showTips(page);

    // Must be set before showLoading and before the timer starts, as both reach the panel through
    // api().
    api().waitingLoading = create<WaitingLoadingPanel>();
    api().waitingLoading->showLoading("Mochila", [] {});
    const auto progress = timerInGame(200);
    // The remainder makes the bar start over: a count of 99 shows 99 of 100, a count of 100 shows
    // 0.
    progress->on(ev::timer, [timer = progress.get()] { api().waitingLoading->setProgress(timer->count() % 100, 100); });
    progress->start();

    noticeText("Missão cumprida!");
    noticeText("Você ganhou <font color='#00e900'>350</font> moedas");
}

void showViews(Container& page)
{
    NetDelayPanel::inst().show();
    page.add(create<LocalStorePanel>());
    const auto input = place(page, 0, 0, create<InputView>(0, 20, "Quantos?"));
    // The moves wait so that they come after the placing done above and replace it. The copied Ref
    // keeps the input alive until then.
    afterInGame(100, [input] {
        input->move(40, 80);
        NetDelayPanel::inst().move(860, 80);
    });
    ReconnectView::inst().show();
    ReconnectView::inst().on(ev::click, [] { ReconnectView::hide(); });
}
