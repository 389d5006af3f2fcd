#pragma once

#include "game/core/clock/ITick.h"
#include "game/features/result/rewards.h"
#include "runtime/display/Container.h"

#include <optional>

class TitleEffect;

// How the battle module uses a result panel, which it gets with the event "nextCache".
struct IAccountPanel {
    virtual ~IAccountPanel() = default;
    // Builds the panel and starts its countdown. A `result` of 1 is a victory, any other a defeat.
    virtual void setResult(int result) = 0;
    // Sets the rewards. Call this before setResult(): rewards that come later aren't shown.
    virtual void setData(RewardList rewards) = 0;
    // Sends "nextCache" without data and disposes of the panel. Does nothing before setResult(), or when called again.
    virtual void onPanelClose() = 0;
    // Places the content. Does nothing while the panel isn't on the stage.
    virtual void gameSizeChange() = 0;
    // Sets how many ticks are left of the countdown.
    virtual void setLastTime(int ticks) = 0;
};

// The base of the result panels: title, light and sound, and closing by a click, by the countdown or at the start of
// the next battle. A panel is shown once. It belongs to whoever takes it from "nextCache"; if nobody does, it is
// released.
class ResultPanel : public Container, public IAccountPanel, public ITick, public virtual IDispose {
public:
    ~ResultPanel() override;
    void init() override;

    void setResult(int result) final;
    void setData(RewardList rewards) override;
    void onPanelClose() final;
    void gameSizeChange() final;
    void setLastTime(int ticks) final { lastTime_ = ticks; }

    // Returns the rewards by ascending template id.
    const RewardList& rewards() const { return rewards_; }

    void update(int times, double dt) override;
    void onMouseClick() { onPanelClose(); }
    void dispose() final;

protected:
    explicit ResultPanel(int ticks, bool autoClose = true);

    virtual void build() = 0;
    virtual void place() = 0;
    // Called when the panel's pieces have been disposed of.
    virtual void disposed() {}

    bool won() const { return won_; }
    Container& content() const { return *content_; }
    // Returns the place of that name in the battle art, relative to the base point; the base point itself when the art
    // has no such place.
    Point placeOf(std::string_view name) const;

    // These add to the content. A piece without art is left out.
    void addPiece(const Ref<DisplayObject>& piece, Point at);
    void addArt(std::string_view name, Point at);
    void addBackground();
    // Without `at` these stand at the place that the battle art gives them.
    void addLight(std::optional<Point> at = {});
    void addTitle(std::optional<Point> at = {});
    // Adds the background of a line of money, and its name. Returns the place of the name.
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

// Gives the panel its rewards and sends it to the battle module, which knows who has won.
void queueResult(const Ref<ResultPanel>& panel, RewardList rewards);
