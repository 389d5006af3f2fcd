/*
 * Shows who has written to the player as a row of flashing icons. addItem() puts a FlashIcon into
 * the row or wakes the one with the same id; setIsRead(false) then enters the icon in the tick
 * manager, whose updates make it pulse. A click asks the friends' or the guild's module for the
 * conversation and marks the icon as read, which ends the ticks. The row's form decides its layer,
 * its place, the direction it grows in and how many icons it holds.
 */
#include "game/features/hud/contacts/FriendIconList.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/art/ColorUtils.h"
#include "game/core/art/headIcons.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/friend/FriendModuleEvent.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/notices/IconBar.h"
#include "game/widgets/skin/HoverTip.h"
#include "game/widgets/ui/layout.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

// --- FlashIcon ---

FlashIcon::FlashIcon(int serverId, int iconType, int64_t id, std::string nick, int career, int level, bool sex)
    : iconType(iconType), id(id), serverId_(serverId), nick_(std::move(nick)), career_(career), level_(level), sex_(sex)
{
}

FlashIcon::~FlashIcon() = default;

void FlashIcon::init()
{
    setHandCursor(true);
    hitArea(graphics(), {0, 0, 30, 30}); // it can be clicked without its picture
    // Keeps the pointer events with the icon itself, whichever child lies under the pointer.
    setChildrenTakePointer(false);
    on(ev::click, this, &FlashIcon::maxChatPanel);
    tip_ = textTip(*this, [this] {
        return iconType == CLUB ? LanguageManager::getWord("qorv.core.view.FlashIcon.lan0") : escapeMarkup(nick_);
    });
    showPicture();
}

void FlashIcon::showPicture()
{
    if (iconType == CLUB)
        return picture_.load(api().pathManager->getOtherIconPath("141001"),
                             [this](const Ref<Bitmap>& picture) { add(create<BitmapView>(picture)); });
    // A contact in the player list gives the current career and sex; for a stranger the values
    // from the constructor must do.
    const auto contact = game().imPlayList->getPlayer(id);
    head_ = PlayerIconCaches::getRoleHeadIcon(RoleHeadIcon::SIZE_SMALL, contact ? contact->career : career_,
                                              contact ? contact->info->sex() : sex_);
    add(head_);
}

void FlashIcon::setIsRead(bool read)
{
    read_ = read;
    // Only an unread icon ticks. Reading it also restores the full alpha and phase 0, so the next
    // flashing starts from a whole pulse.
    if (!read) return api().tickManager->addTick(this);
    api().tickManager->removeTick(this);
    setAlpha(1);
    phase_ = 0;
}

void FlashIcon::update(int, double)
{
    constexpr int cycle = 25;
    // Phases 0 to 11 fade twelve times, from 1 to 0.04, and phases 12 to 24 brighten thirteen
    // times, to 1.08. The reset to 1 after the 25th step keeps that surplus from adding up.
    setAlpha(alpha() + (phase_ < cycle / 2 ? -0.08 : 0.08));
    if (++phase_ < cycle) return;
    setAlpha(1);
    phase_ = 0;
}

void FlashIcon::maxChatPanel()
{
    // A listener may drop the icon from the row during the event, and setIsRead() still needs it
    // afterwards.
    const Ref<FlashIcon> held(this);
    if (iconType == FRIEND)
        bus::friends().emit(FriendModuleEvent::MAX_CHAT_PANEL, record({{"serverId", serverId_},
                                                                       {"id", id},
                                                                       {"career", career_},
                                                                       {"sex", sex_},
                                                                       {"level", level_},
                                                                       {"nick", nick_}}));
    else if (iconType == CLUB)
        bus::club().emit(ClubModuleEvent::SHOW_CLUB_CHAT);
    setIsRead(true);
}

void FlashIcon::dispose()
{
    // Leaving the parent may release the last other reference while this method is still running.
    const Ref<FlashIcon> held(this);
    picture_.release();
    ui::disposePart(head_);
    api().tickManager->removeTick(this);
    off(ev::click, this, &FlashIcon::maxChatPanel);
    tip_ = nullptr;
    removeFromParent();
}

// --- FriendIconList ---

void FriendIconList::init()
{
    // The second event matters because the row's height depends on whether the notification bar
    // has icons.
    for (const auto type : {CommonModuleEvent::GAME_SIZE_CHANGE, CommonModuleEvent::UPDATE_SET_ICON_BAR})
        bus::common().on(type, this, &FriendIconList::place);
    api().panelCloseEffect->on(PanelCloseEffectEvent::LOC_EFFECT, this, &FriendIconList::panelClosing);
    setForm(NORMAL);
}

void FriendIconList::addItem(const Ref<FlashIcon>& icon)
{
    // Those that their makers have disposed of.
    std::erase_if(icons_, [this](const auto& held) { return held->parent() != this; });
    // The match is by id alone. The icon passed in is then not added, and the one in the row
    // flashes instead.
    if (auto* present = withId(icon->id)) {
        present->setIsRead(false);
    } else {
        // Makes room for one icon: the limits are two rows of four in a battle and two of five
        // otherwise. The guild's icon stands first, so it is the one to go if present. The new Ref
        // is needed because drop() erases the element that front() refers to.
        if (icons_.size() >= (inBattle_ ? 8U : 10U)) drop(Ref(icons_.front()));
        icons_.insert(icon->iconType == FlashIcon::CLUB ? icons_.begin() : icons_.end(), icon);
        add(icon);
        rearrange();
    }
    // Also brings back a row that was taken off the screen.
    show();
}

void FriendIconList::removeIcon(int iconType, int64_t id)
{
    // Every type other than FRIEND is treated as CLUB.
    if (auto* icon = getIcon(iconType == FlashIcon::FRIEND ? FlashIcon::FRIEND : FlashIcon::CLUB, id)) drop(icon);
    rearrange();
    if (icons_.empty()) removeFromParent();
}

// `icon` must not refer to an element of icons_, since the erasure would change it before
// dispose() is called.
void FriendIconList::drop(const Ref<FlashIcon>& icon)
{
    std::erase(icons_, icon);
    icon->dispose();
}

FlashIcon* FriendIconList::getIcon(int iconType, int64_t id) const
{
    for (const auto& icon : icons_)
        if (icon->iconType == iconType && (iconType == FlashIcon::CLUB || icon->id == id)) return icon.get();
    return nullptr;
}

FlashIcon* FriendIconList::withId(int64_t id) const
{
    const auto found = std::ranges::find(icons_, id, &FlashIcon::id);
    return found == icons_.end() ? nullptr : found->get();
}

void FriendIconList::setIconGray(int64_t id, bool isGray)
{
    if (auto* icon = withId(id)) isGray ? ColorUtils::setGray(*icon) : ColorUtils::setFiltersNull(*icon);
}

void FriendIconList::setForm(std::string_view form)
{
    // Any form but BATTLE counts as the normal one. Icons beyond the battle's limit stay, and
    // continue in further rows.
    inBattle_ = form == BATTLE;
    rearrange();
    show();
}

void FriendIconList::show()
{
    place();
    (inBattle_ ? api().layerManager->getBattleTip() : api().layerManager->getPopLayer()).add(this);
}

void FriendIconList::dispose()
{
    // The icons stay in the list, and those unread go on ticking.
    removeFromParent();
}

// Rows grow upwards; in a battle to the left.
void FriendIconList::rearrange()
{
    constexpr int side = 30;
    constexpr int gap = 2;
    // In the normal form, the guild's icon and four friends stand at x = 0, 38, 70, 102 and 134,
    // and the sixth icon at (0, -32). In a battle the first four stand at 0, -32, -64 and -96, and
    // the fifth at (0, -32).
    const size_t perRow = inBattle_ ? 4 : 5;
    Point at;
    for (size_t i = 0; i < icons_.size(); ++i) {
        icons_[i]->move(at);
        if (i % perRow == perRow - 1)
            at = {0, at.y - side - gap};
        else if (inBattle_)
            at.x -= side + gap;
        else
            at.x += (icons_[i]->iconType == FlashIcon::CLUB ? 36 : side) + gap;
    }
}

void FriendIconList::place()
{
    const auto& size = config();
    if (inBattle_) return move(halfDown(size.GAME_WIDTH) + 100, size.GAME_HEIGHT - 125);
    const auto* bar = SetIconBar::iconBar();
    // With a height of 600 the row lies at y = 480, or at 447 when the notification bar holds
    // icons. Before that bar is set up the pointer is null and the lower place is used.
    move(size.GAME_WIDTH - 652, size.GAME_HEIGHT - (bar && bar->allIconsNum() > 0 ? 153 : 120));
}

// A chat window shrinks into the row's last icon.
void FriendIconList::panelClosing(PanelCloseEffectEvent& event)
{
    if (ModuleGroup::getGroup(event.moduleId) != ModuleGroup::CHAT) return;
    // With no icons the target is the row's own origin. The position is relative to the row and so
    // has to be converted to the stage.
    const Point last = icons_.empty() ? Point{} : icons_.back()->position();
    api().panelCloseEffect->tween(event.bitmap, event.moduleId, toStage(last) + Point{20, 20});
}
