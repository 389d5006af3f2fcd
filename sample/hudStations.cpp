/*
 * Leads a simulated visitor through the quest, its fight, the activity bar, skill and buffs, a
 * friend request, the timers and the age form. Each station acts on the stage as a user would,
 * then waits for a text, a named object or a change in the game's state. The stations share no
 * variables of their own, only what is left on the screen and in the game, so they depend on their
 * order: handIn needs the panel that reportBack has reached, and fillInName needs the timers
 * folded by foldTimers.
 */
#include "hudStations.h"

#include "Visitor.h"
#include "atlas.h"
#include "game/core/app/GlobalData.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/activity/bar/ActivityStrechBtn.h"
#include "game/features/activity/bar/IconView.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/hud/SceneCDGlobal.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/notices/noticeIcons.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/SkillItemList.h"

namespace {

constexpr auto target = "Vença o javali (0/1)";

// An icon counts only when it is attached and fully opaque. One at alpha 0.5 is not shown, so a
// wait for an icon lasts until its fade is over, while a wait for its absence may end as soon as
// the fade begins.
bool showsIcon(int id)
{
    const auto* icon = SetActivityIcon::inst().iconView()->icon(id);
    return icon && icon->parent() && icon->alpha() == 1;
}

// Writes into the field to the right of a caption.
void writeAfter(Visitor& v, const std::string& caption, std::string_view text)
{
    v.wait(caption);
    // The bounds are taken in stage coordinates because the click is too. A caption at x 100, y
    // 200, 60 wide and 20 high leads to a click at 200, 210. The text then goes to whatever that
    // click has focused.
    const Rect area = v.find(caption)->bounds(&*v.stage);
    v.stage.click(area.right() + 40, area.y + area.height / 2);
    v.stage.type(text);
}

} // namespace

namespace hudStations {

// --- The quest ---

// The player is on another map, so the quest's link leads through the door.
void returnToElder(Visitor& v)
{
    v.click("Fale com Ancião Wen");
    v.wait("Aceitar");
    v.pass(1000);
}

void takeQuest(Visitor& v)
{
    v.click("Aceitar");
    v.wait(target);
    v.wait("?"); // the sign over the elder
}

void followLink(Visitor& v)
{
    v.click(target);
    v.wait("the battle", [] { return game().isInBattleScene; });
    // Fighter::suffer gives this name to the number that it shows over a struck figure.
    v.wait("a wound", [&] { return v.find("damage") != nullptr; });
}

// The quest's fight brings two results. The second one appears when the first has been closed.
void winTwice(Visitor& v)
{
    v.wait("Clique para fechar");
    // Both results carry the same caption, so only the object's identity tells them apart. The
    // weak reference doesn't keep the closed one alive; once it is gone, lock() gives null and any
    // caption found counts as the second.
    const Weak<DisplayObject> first(v.find("Clique para fechar"));
    v.clickWhenStill("Clique para fechar");
    v.wait("the second result", [&] {
        const auto* shown = v.find("Clique para fechar");
        return shown && shown != first.lock().get();
    });
    v.pass(1500); // the title arrives
}

// After the fight the player walks back to the elder without a click.
void reportBack(Visitor& v)
{
    v.click("Clique para fechar");
    v.wait("Volte a Ancião Wen");
    v.wait("Entregar");
    v.pass(600);
}

void handIn(Visitor& v)
{
    if (hasIcon(atlas::openedByHunt)) throw Error("The tower is open too early");
    // Read before the click, which changes it. With 100 copper before and a reward of 50, the wait
    // ends at exactly 150.
    const int before = selfPlayer().userMoney->copper;
    v.click("Entregar");
    v.wait("the reward", [&] { return selfPlayer().userMoney->copper == before + atlas::huntCopper; });
    v.wait("Novidade: Torre");
    v.pass(600);
}

// --- The activity bar ---

void foldActivities(Visitor& v)
{
    v.click("Vamos lá!");
    v.wait("the tower's icon", [] { return showsIcon(atlas::openedByHunt); });
    v.click(*SetActivityIcon::inst().strechBtn());
    // This can hold at the first step of the fade, hence the pause after it.
    v.wait("the folded bar", [] { return !showsIcon(atlas::openedByHunt); });
    v.pass(1200);
}

void unfoldActivities(Visitor& v)
{
    v.click(*SetActivityIcon::inst().strechBtn());
    // Stricter than the wait in foldActivities, which watches the tower alone: every activity of
    // the atlas must be back.
    v.wait("the whole bar", [] { return std::ranges::all_of(atlas::activities, showsIcon, &atlas::Activity::id); });
    v.pass(1200);
}

// --- Skill, buffs, friend, timers ---

void pointAtSkill(Visitor& v)
{
    v.point("skill");
    v.wait("Um golpe em arco.");
    v.pass(200);
}

void useSkill(Visitor& v)
{
    v.click("skill");
    v.wait("the cooldown", [] { return game().skillInfo->getSkillById(atlas::moonSlash)->isInCooldown(); });
    v.pass(2000);
}

void pointAtBuff(Visitor& v)
{
    // A fixed point on the stage, so it has to follow any change in the place of the buff bar.
    v.stage.move(75, 152); // the first buff of the bar
    v.wait("Luz das lanternas");
    v.pass(200);
}

void openFriendRequest(Visitor& v)
{
    const auto icon = SetIconBar::iconBar()->getIcon<FriendIcon>();
    if (!icon) throw Error("Nobody asks to be a friend");
    v.click(*icon);
    v.wait("Aceitar todos");
    v.pass(600);
}

void acceptFriend(Visitor& v)
{
    v.click("btnAgree");
    v.wait("the friend", [] { return game().imPlayList->getFriendByNick("Lin Feng") != nullptr; });
    v.pass(600);
}

void foldTimers(Visitor& v)
{
    if (SceneCDGlobal::getCDTime(SceneCDId::GARDEN) <= 0) throw Error("The garden's timer doesn't run");
    v.click("minBtn");
    v.wait("maxBtn");
    v.pass(1200);
}

// --- The real name ---

void fillInName(Visitor& v)
{
    // foldTimers has waited for this button, so it must have run before.
    v.click("maxBtn");
    v.click("Idade");
    v.clickWhenStill("Preencher");
    v.pass(600);
    writeAfter(v, "Nome:", "Luna Lanterna");
    writeAfter(v, "Documento:", "000000000000000");
    v.pass(200);
}

void proveAge(Visitor& v)
{
    v.click("Enviar");
    v.wait("Idade confirmada. Bom jogo!");
    v.pass(600);
}

void walkOn(Visitor& v)
{
    constexpr auto closed = "Isto ainda não abriu nesta vila.";
    v.click("OK");
    // The icon is dereferenced without a check: the tower must be open and its icon in the bar, as
    // handIn and unfoldActivities leave it.
    v.click(*SetActivityIcon::inst().iconView()->icon(atlas::openedByHunt));
    v.wait(closed);
    v.waitGone(closed);
    v.clickMap(atlas::birthplace);
    v.wait("the way home", [&] { return v.place() == atlas::birthplace; });
}

} // namespace hudStations
