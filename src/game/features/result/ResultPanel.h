#pragma once

#include "game/core/clock/ITick.h"
#include "game/features/result/rewards.h"
#include "runtime/display/Container.h"

#include <optional>

class TitleEffect;

// What the battle module does with the panel that "nextCache" brings it.
struct IAccountPanel {
    virtual ~IAccountPanel() = default;
    // Builds the panel and starts its countdown: 1 is a victory, any other a defeat.
    virtual void setResult(int result) = 0;
    // Before setResult(); a later list isn't shown.
    virtual void setData(RewardList rewards) = 0;
    // Sends "nextCache" without data, once, and disposes. Does nothing before setResult().
    virtual void onPanelClose() = 0;
    // Places the content; only on the stage.
    virtual void gameSizeChange() = 0;
    // Replaces what is left of the countdown, in ticks.
    virtual void setLastTime(int ticks) = 0;
};

// What the result panels share: title, light and sound, and closing by a click, by the countdown or at the start of the
// next battle. A panel is shown once. It belongs to whoever takes it from "nextCache"; if nobody does, it is gone.
class ResultPanel : public Container, public IAccountPanel, public ITick, public virtual IDispose {
public:
    ~ResultPanel() override;
    void init() override;

    void setResult(int result) final;
    void setData(RewardList rewards) override;
    void onPanelClose() final;
    void gameSizeChange() final;
    void setLastTime(int ticks) final { lastTime_ = ticks; }

    // By ascending id.
    const RewardList& rewards() const { return rewards_; }

    void update(int times, double dt) override;
    void onMouseClick() { onPanelClose(); }
    void dispose() final;

protected:
    explicit ResultPanel(int ticks, bool autoClose = true);

    virtual void build() = 0;
    virtual void place() = 0;
    // The pieces are gone.
    virtual void disposed() {}

    bool won() const { return won_; }
    Container& content() const { return *content_; }
    // The place of that name in the battle art, seen from the base point; the base point itself when there is none.
    Point placeOf(std::string_view name) const;

    // These add to the content. Missing art leaves its piece out.
    void addPiece(const Ref<DisplayObject>& piece, Point at);
    void addArt(std::string_view name, Point at);
    void addBackground();
    // At their own places, unless told another.
    void addLight(std::optional<Point> at = {});
    void addTitle(std::optional<Point> at = {});
    // The ground of a line of money and its name; gives the place of that name.
    Point addLine(Point at, std::string_view name);
    void addAmount(int64_t amount, Point at);
    void addHint(std::string_view key);

private:
    enum class State { waiting, shown, closing, closed };

    RewardList rewards_;
    Ref<Container> content_;
    Ref<TitleEffect> title_;
    Point base_;
    int64_t lastTime_;
    bool autoClose_;
    bool won_ = false;
    State state_ = State::waiting;
};

// Gives the panel its list, and sends it to the battle module, which knows who has won.
void queueResult(const Ref<ResultPanel>& panel, RewardList rewards);
