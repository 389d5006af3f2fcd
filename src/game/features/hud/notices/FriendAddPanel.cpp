/*
 * Lists friend requests as rows and sends the player's answers. show() fills the game's one panel
 * and puts it on the module layer. An answer is sent first and then reported to SetIconBar; the
 * row itself goes when the bar's REMOVE_FRIEND_DATA event reaches requestWent(). The buttons
 * therefore don't touch the list, and a request that leaves the bar for another reason takes the
 * same path.
 */
#include "game/features/hud/notices/FriendAddPanel.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/DataEvent.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/characters.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/friend/FriendMessages.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/notices/IconBar.h"
#include "game/features/tips/menus/playerMenus.h"
#include "game/widgets/skin/bar/ScrollBar.h"
#include "game/widgets/skin/layout/layouts.h"
#include "runtime/event/types.h"

using LanguageManager::getWord;

namespace {

// Weak, so that this doesn't keep a closed panel alive. A panel may also be disposed of while
// something still refers to it, so show() checks for both cases.
PerGame<Weak<FriendAddPanel>> openPanel;

// Serves the row and the panel alike. The skin must hold a button of the given name, because the
// result is used at once.
template <class Owner> void setUpButton(Owner& owner, std::string_view name, std::string_view key, void (Owner::*act)())
{
    auto* button = skin::part<skin::Button>(owner, name);
    button->setLabelContent(getWord(key));
    button->on(ev::click, &owner, act);
}

} // namespace

// --- FriendAddItem ---

void FriendAddItem::configChildren()
{
    setUpButton(*this, "btnAgree", "tarne.friend.agree", &FriendAddItem::doAgree);
    setUpButton(*this, "btnReject", "tarne.friend.reject", &FriendAddItem::doReject);
    auto* name = skin::part<skin::Label>(*this, "EXPname");
    name->setEnabled(true);
    name->on(ev::link, this, &FriendAddItem::linkClicked);
    skin::part<skin::Image>(*this, "selectBg")->setVisible(false);
    for (const EventType type : {ev::rollOver, ev::rollOut}) on(type, this, &FriendAddItem::pointerCrossed);
}

void FriendAddItem::fillData(Ref<FriendData> request)
{
    info = std::move(request);
    skin::part<skin::Image>(*this, "sex")->setState(info->sex == CareerType::MALE ? "state1" : "state0");
    // The name comes from another player, so it is escaped before it goes into the markup. A click
    // on the link arrives as ev::link with the text after "event:", here "clickName", which
    // linkClicked() compares.
    skin::part<skin::Label>(*this, "EXPname")
        ->setSkinContent("<a href='event:clickName'><u>" + escapeMarkup(info->friendName) + "</u></a>");
    skin::part<skin::Label>(*this, "EXPlevel")
        ->setSkinContent(std::to_string(info->level) + getWord("qorv.core.view.iconBar.friends.AddFriendItem.lan2"));
}

void FriendAddItem::answer(bool accept)
{
    const auto request = info; // answering disposes of this row
    // A row that has been answered is disposed of, so a second call for it sends nothing.
    if (!request || isDisposed()) return;
    FriendAcceptSocketHandler::sendAccept(request->userID, accept);
    SetIconBar::removeFriendIcon(request);
}

void FriendAddItem::pointerCrossed(Event& event)
{
    if (auto* highlight = childByName("selectBg")) highlight->setVisible(event.type() == ev::rollOver);
}

void FriendAddItem::linkClicked(TextEvent& event)
{
    if (event.text != "clickName" || !info) return;
    PlayerTip::getInstance().showCommonTip(info->userID, info->friendName, info->career, info->sex == CareerType::MALE,
                                           info->level, api().layerManager->getTipLayer().pointer());
}

// --- FriendAddPanel ---

void FriendAddPanel::show(const Requests& dataList)
{
    auto panel = openPanel().lock();
    if (!panel || panel->isDisposed()) openPanel() = panel = create<FriendAddPanel>();
    panel->refreshView(dataList);
    api().layerManager->getModuleLayer().add(panel);
}

void FriendAddPanel::init()
{
    HPanel::init();
    setSkin(skin::layout("friendAddSkin"));
}

void FriendAddPanel::configChildren()
{
    HPanel::configChildren();
    list_ = skin::part<skin::List>(*this, "list");
    list_->verticalGap = 0;
    scrollBar_ = skin::part<skin::ScrollBar>(*this, "scrollBar1");
    scrollBar_->setTarget(list_);
    setUpButton(*this, "btnAgreeAll", "tarne.friend.agreeAll", &FriendAddPanel::agreeAll);
    setUpButton(*this, "btnNotAgree", "tarne.friend.NotAgree", &FriendAddPanel::rejectAll);
    // Without a bar the panel still shows what refreshView() gives it, but doesn't follow later
    // changes.
    if (auto* bar = SetIconBar::iconBar()) {
        bar->on(IconBarEvent::ADD_FRIEND_DATA, this, &FriendAddPanel::requestCame);
        bar->on(IconBarEvent::REMOVE_FRIEND_DATA, this, &FriendAddPanel::requestWent);
    }
}

void FriendAddPanel::refreshView(const Requests& dataList)
{
    // list_ is null until configChildren() has run and again after dispose(). The other methods
    // that work on the list check it for the same reason.
    if (!list_) return;
    list_->removeAllItem();
    for (const auto& request : dataList) addRow(request);
    scrollBar_->update();
}

void FriendAddPanel::addRow(const Ref<FriendData>& request)
{
    const auto row = create<FriendAddItem>();
    list_->add(row);
    row->fillData(request);
}

// Returns a new vector of references, so a caller can go on through it while rows leave the list.
std::vector<Ref<FriendAddItem>> FriendAddPanel::rows() const
{
    std::vector<Ref<FriendAddItem>> all;
    for (const auto& item : list_->itemList()) all.emplace_back(cast<FriendAddItem>(item));
    return all;
}

// Usually the last answer has closed the panel already.
void FriendAddPanel::answerAll(void (FriendAddItem::*answer)())
{
    if (!list_) return;
    // An answer can take its row out of the list through requestWent(), so the loop must not run
    // over the list itself. With three rows, the third answer empties the list and closes the
    // panel, but the copied references keep the rows valid until the loop ends.
    for (const auto& row : rows()) (row.get()->*answer)();
    if (!isDisposed()) doClose();
}

// --- Following the bar, until the disposal ---

void FriendAddPanel::requestCame(DataEvent& event)
{
    const auto request = event.data.as<FriendData>();
    if (!list_ || !request) return;
    addRow(request);
    scrollBar_->update();
}

void FriendAddPanel::requestWent(DataEvent& event)
{
    if (!list_) return;
    const auto all = rows();
    // Compares the user id in the event with that of each row. Reading info without a check is
    // possible because addRow() fills every row with a request, and requestCame() turns null away.
    const auto gone = std::ranges::find(all, event.data.toInt64(), [](const auto& row) { return row->info->userID; });
    if (gone != all.end()) (*gone)->dispose();
    // Must come before doClose(), since closing can lead to dispose(), which sets scrollBar_ to
    // null.
    scrollBar_->update();
    if (list_->itemsNum() == 0) doClose();
}

void FriendAddPanel::dispose()
{
    // Both pointers are cleared before the base class takes the panel apart, so a bar event that
    // comes in meanwhile stops at the check of list_.
    list_ = nullptr;
    scrollBar_ = nullptr;
    HPanel::dispose();
}
