/*
 * Collects requests to the player in one IconBar and runs a glowing button beside it. The
 * functions that add or remove records wrap their work in a function for withBar(), which runs it
 * at once or keeps it until setup() has built the bar. From then on, events from the buses, the
 * player and the friend list move the bar, hide it during a story and take out requests that no
 * longer matter. The button's visibility combines the wish in wanted_ with whether a story is
 * playing.
 */
#include "game/features/hud/SetIconBar.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/friend/FriendsRecommendInfo.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/hud/notices/noticeIcons.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/event/types.h"
#include "runtime/tween/Tween.h"

namespace {

class Notifications : public Object {
public:
    // The glow repeats without end, so it has to be stopped before its button goes.
    ~Notifications() override { stopGlow(); }

    void setup()
    {
        // A second call would build another bar and register the handlers twice.
        if (bar) return;
        bar = create<IconBar>(50, 50);
        recommend_ = create<ui::MBitmapButton>(AssetUtil::getAsset<Bitmap>("common.friendsRecommendIcon"));
        recommend_->setVisible(false);
        recommend_->on(ev::click, [] { SetModuleUtils::addFriendsRecommend(); });
        auto& panels = api().layerManager->getScenePanelModule();
        panels.add(bar);
        panels.add(recommend_);

        bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &Notifications::place);
        selfPlayer().on(TransportEvents::TRANSPORT_UPDATE, this, &Notifications::checkEscort);
        selfPlayer().on(PlayerInfoUpdateEvent::UPDATE_BASE_CLUB_INFO, this, &Notifications::checkInvitations);
        bus::plot().on(PlotModuleEvent::PLOT_PLAY_START, this, &Notifications::storyBegan);
        bus::plot().on(PlotModuleEvent::PLOT_PLAY_END, this, &Notifications::storyEnded);
        bus::scene().on(SceneModuleEvent::CHANGE_SCENE_COMPLETE, this, &Notifications::sceneChanged);
        game().imPlayList->on(FriendEvent::ADD_FRIEND, this, &Notifications::friendAdded);
        // These handlers use the bar and the button directly, so both must exist by now.
        checkEscort();
        place();
        // The queue is emptied before it is replayed. Since the bar is already set, a call made
        // during the replay runs directly instead of being queued.
        for (const auto& act : std::exchange(early_, {})) act(*bar);
        // Runs after the replay, so that a guild invitation queued early is removed too if the
        // player already has a guild.
        checkInvitations();
    }

    // Calls `act` now, or in setup() when there is no bar yet. The calls keep their order either way.
    void withBar(std::function<void(IconBar&)> act)
    {
        // The stored function outlives the caller, so whatever it captures must be held by value.
        if (bar)
            act(*bar);
        else
            early_.push_back(std::move(act));
    }

    void recommend(bool wanted)
    {
        // The wish is kept apart from the visibility, so that storyEnded() can restore it. A
        // plotId of -1 is the state in which the button may show.
        wanted_ = wanted;
        recommend_->setVisible(wanted && game().plotId == -1);
        if (!wanted)
            stopGlow();
        else if (!glow_)
            glow_ =
                Tween::to(recommend_, 0.5, {.filter = glow(0xFFFF00, 1, 9, 9, 2, 2)}, {.repeat = -1, .reverse = true});
    }

    Ref<IconBar> bar;

private:
    void place()
    {
        // Both are placed from the right edge: with a width of 1000 the bar begins at x = 342 and
        // the button at x = 700. Only the bar follows the height.
        bar->move(config().GAME_WIDTH - 658, config().GAME_HEIGHT - 120);
        recommend_->move(config().GAME_WIDTH - 300, 220);
    }

    void checkEscort()
    {
        if (selfPlayer().transportInfo.isTransporting())
            bar->addData<TransportIcon>(create<TransportData>());
        else
            bar->removeFirstData<TransportIcon>();
    }

    // A player who has a guild needs no invitations.
    void checkInvitations()
    {
        // Without a guild the icon is not even looked up, and the invitations stay.
        const auto icon = selfPlayer().hasJoinClub() ? bar->getIcon<ClubIcon>() : nullptr;
        if (icon) bar->removeIcon(icon.get());
    }

    void storyBegan()
    {
        bar->setVisible(false);
        // Hides the button but leaves wanted_ and the glow alone, so the end of the story has
        // nothing to rebuild.
        recommend_->setVisible(false);
    }

    void storyEnded()
    {
        bar->setVisible(true);
        recommend_->setVisible(wanted_);
    }

    // Each completed scene change decides the wish anew and so replaces what
    // showFriendsRecommendIcon() set before.
    void sceneChanged() { recommend(MapTemplateList::isInOpenCountry() && !game().friendsRecommendInfo->list.empty()); }

    // Removes the request of somebody who has become a friend.
    void friendAdded(DataEvent& event)
    {
        const auto contact = event.data.as<ImPlayerInfo>();
        const auto icon = bar->getIcon<FriendIcon>();
        if (!contact || !icon) return;
        // The loop must end with the removal, because that changes the records it walks over.
        // removeFriendIcon() captures its own Ref, so the request outlives its place in the list.
        for (const auto& request : icon->records())
            if (request->userID == contact->userId()) return SetIconBar::removeFriendIcon(request);
    }

    // The filter goes too, because the next pulse would begin at whatever this one left.
    void stopGlow()
    {
        // Before setup() there is neither glow nor button, and this return keeps the destructor
        // from touching a null button.
        if (!glow_) return;
        // Clearing glow_ lets the next recommend(true) start a new tween.
        std::exchange(glow_, nullptr)->stop();
        recommend_->setFilters({});
    }

    std::vector<std::function<void(IconBar&)>> early_;
    Ref<ui::MBitmapButton> recommend_;
    Ref<Tween> glow_;
    bool wanted_ = false;
};

PerGame<Notifications> notifications;

template <class Icon> void addRecord(const Ref<typename Icon::Data>& record)
{
    // The Ref is captured by value because the call may not run until setup().
    notifications->withBar([record](IconBar& bar) { bar.addData<Icon>(record); });
}

void removeRecord(const Ref<BaseIconData>& record)
{
    // Removals are queued like additions, so a request that is added and withdrawn before setup()
    // is gone after the replay.
    notifications->withBar([record](IconBar& bar) { bar.removeData(record.get()); });
}

} // namespace

namespace SetIconBar {

void setup()
{
    notifications->setup();
}

IconBar* iconBar()
{
    return notifications->bar.get();
}

void addClubIcon(const Ref<ClubData>& invitation)
{
    addRecord<ClubIcon>(invitation);
}

void removeClubIcon(const Ref<ClubData>& invitation)
{
    removeRecord(invitation);
}

void addFriendIcon(const Ref<FriendData>& request)
{
    notifications->withBar([request](IconBar& bar) {
        // The event is sent only if the bar took the request, so listeners don't hear of a
        // repeated one.
        if (bar.addData<FriendIcon>(request)) bar.emit(DataEvent(IconBarEvent::ADD_FRIEND_DATA, request));
    });
}

void removeFriendIcon(const Ref<FriendData>& request)
{
    notifications->withBar([request](IconBar& bar) {
        bar.removeData(request.get());
        // Listeners get the user's id here, whereas the event for an addition carries the whole
        // record. This one is sent even if the bar did not hold the request.
        bar.emit(DataEvent(IconBarEvent::REMOVE_FRIEND_DATA, request->userID));
    });
}

void addDoubleSitIcon(const Ref<DoubleSitData>& invitation)
{
    notifications->withBar([invitation](IconBar& bar) {
        // The comparison goes through the icons' data rather than the identity of the record, so a
        // second invitation that compares equal adds no icon and sends no event.
        for (const auto& icon : bar.getAllIcon<DoubleSitIcon>())
            if (icon->compareData(*invitation)) return;
        bar.addData<DoubleSitIcon>(invitation, true);
        bus::scene().emit(SceneModuleEvent::DOUBLE_SIT_BTN_SHOW,
                          record({{"playerId", invitation->playerID}, {"platform", invitation->platform}}));
    });
}

void removeDoubleSitIcon(const Ref<DoubleSitData>& invitation)
{
    removeRecord(invitation);
}

void removeAllDoubleSit()
{
    notifications->withBar(&IconBar::removeFirstData<DoubleSitIcon>);
}

void addMarryIcon(const Ref<MarryIconData>& request)
{
    addRecord<MarryIcon>(request);
}

void addMarryDivorceIcon(const Ref<MarryDivorceData>& request)
{
    addRecord<MarryDivorceIcon>(request);
}

void addMarryDivorceAnswerIcon(const Ref<MarryDivorceAnswerData>& answer)
{
    addRecord<MarryDivorceAnswerIcon>(answer);
}

void removeIcon(BaseIcon* icon)
{
    // Needs no queue: while there is no bar there is no icon in it to remove.
    if (auto* bar = iconBar()) bar->removeIcon(icon);
}

void showFriendsRecommendIcon(bool wanted)
{
    // Goes through withBar() although it ignores the bar, because the button too is created in
    // setup().
    notifications->withBar([wanted](IconBar&) { notifications->recommend(wanted); });
}

} // namespace SetIconBar
