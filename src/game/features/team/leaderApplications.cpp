// Members who want to lead the dungeon room.

#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/net/whenConnected.h"
#include "game/core/service/Words.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/widgets/ui/panel/TimedQuestion.h"
#include "runtime/base/Callback.h"

#include <deque>

namespace {

using Messages = MultiDupRequestLeaderSocketHandler;

// The leader is asked about the first; the others wait.
class Applications : public Object {
public:
    void add(int64_t userId, std::string name)
    {
        waiting_.push_back({userId, std::move(name)});
        if (!countdown_->running()) askAboutFirst();
    }

    void drop()
    {
        waiting_.clear();
        countdown_->close();
    }

private:
    struct Applicant {
        int64_t userId;
        std::string name;
    };

    // Past the queue of the other boxes: the time that agrees for the leader mustn't pass unseen.
    void askAboutFirst()
    {
        constexpr Words word{"qorv.core.socketHandlers.team.dup.MultiDupRequestLeaderSocketHandler."};
        countdown_->show(alert({.text = word(0) + escapeMarkup(waiting_.front().name) + word(1),
                                .title = word(2),
                                .flags = MAlertFlag::AGREE | MAlertFlag::REFUSE,
                                .close = Callback<CloseResult>(this, &Applications::pressed),
                                .textAlign = "left",
                                .mode = -1,
                                .atOnce = true}));
    }

    void pressed(CloseResult result) { answer(result.detail == MAlertFlag::AGREE); }
    void lapsed() { answer(true); }

    // Once the lead is handed over, the others get no answer.
    void answer(bool agree)
    {
        if (waiting_.empty()) return;
        whenConnected([agree, id = waiting_.front().userId] { Messages::responseApply(agree, id); });
        waiting_.pop_front();
        if (agree || waiting_.empty()) return drop();
        askAboutFirst();
    }

    std::deque<Applicant> waiting_;
    const Ref<ui::CountdownBox> countdown_ = create<ui::CountdownBox>(
        Messages::COUNT_TIME, ui::CountdownBox::Button::first,
        ui::countingCaption(&ui::LanguageUI::Captions::AGREE_LABEL), Callback<>(this, &Applications::lapsed));
};

PerGame<Applications> applications;

} // namespace

void MultiDupRequestLeaderSocketHandler::dropApplications()
{
    applications->drop();
}

void MultiDupRequestLeaderSocketHandler::handlePackage(PackageIn& in)
{
    const int64_t userId = in.readNumber();
    applications->add(userId, in.readString());
}
