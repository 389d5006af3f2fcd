#pragma once

#include "game/core/clock/timers.h"
#include "game/core/common/game.h"
#include "runtime/base/text.h"
#include "runtime/display/Container.h"
#include "runtime/text/TextField.h"

namespace rt {
class BitmapView;
}

namespace skin {
class ScaleImage;
}

// One row of a menu.
class MenuItem : public Container, public virtual IDispose {
public:
    static constexpr int XOFFSET = 2;
    static constexpr int YOFFSET = 1;
    static constexpr int WIDTH = 64 + XOFFSET;
    static constexpr int HEIGHT = 20;

    MenuItem(std::string_view label, int id, TextField::AutoSize alignment = TextField::AutoSize::centre);
    void init() override;

    const std::string& label() const { return field_->text(); }
    void setColor(uint32_t color) { field_->setTextColor(color); }
    // A disabled row is grey for good and no longer lights up, but still takes clicks.
    void setEnabled(bool enabled);
    bool selected() const { return selected_; }
    void setSelected(bool selected);
    void dispose() override;

    int id; // of its action

private:
    void light() { highlight_->setVisible(true); }
    void dim() { highlight_->setVisible(false); }
    void endHover();

    Ref<Shape> highlight_ = create<Shape>();
    Ref<TextField> field_;
    Ref<BitmapView> selectPicture_;
    bool selected_ = false;
};

// A column of rows that opens at a point of its layer, and closes with the next click anywhere: after the action, if
// that was on a row. Each kind of menu has one instance, which is filled anew each time.
class BaseMenuTip : public Container, public virtual IDispose {
public:
    BaseMenuTip();
    ~BaseMenuTip() override;

    // Replaces the rows. A label without an id is left out.
    virtual void setLabels(const Texts& labels, const std::vector<int>& ids);
    const std::vector<Ref<MenuItem>>& menus() const { return menus_; }
    // Closes it. An opening that waits still comes: the click that asks for a menu closes the one before.
    void dispose() override;
    // For a click that doesn't reach the stage.
    static void closeAll();

protected:
    struct Row {
        int id;
        std::string key; // of its label
        bool shown = true;
    };
    using Rows = std::vector<Row>;

    // 50 ms later, when the click that asks has passed. Until `prepare` has taken over the new target and named the
    // rows, those that are there act on the old one.
    void openAt(Point pos, std::function<Rows()> prepare);
    virtual Container& layer() const;

    virtual void initEvent();
    virtual void removeEvent();
    virtual void clickHandler(int /*id*/) {}

private:
    struct Contact {
        Weak<MenuItem> row;
        int64_t time = 0;

        bool isRecent(const MenuItem* on, int64_t milliseconds) const;
    };

    void open(Point pos, const Rows& rows);
    void dropRows();
    void noteClick(Event& event);
    void clicked(Event& event);
    void touched(Event& event);
    void clickForTouch();

    Ref<skin::ScaleImage> bg_;
    std::vector<Ref<MenuItem>> menus_;
    TimerId opening_ = 0;
    Contact lastClick_;
    Contact lastTouch_;
    TimerId touchTimer_ = 0;
};
