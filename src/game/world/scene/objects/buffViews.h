#pragma once

#include "game/widgets/ui/pane/StackContainer.h"

#include <map>

class BattleBuffCell;
class BattleBuffItemInfo;
class HoverTip;

// The buffs of a fighter as icons. These views own their cells, pass over buffs that aren't active, and let a buff take
// the place of an earlier one of the same id.

// Shows one buff at a time, and the next one every five seconds. The owner puts it on the frame clock.
class BuffContainer : public ui::StackContainer {
public:
    BuffContainer();
    ~BuffContainer() override;

    void addBuff(const Ref<BattleBuffItemInfo>& buff);
    void removeBuff(int onlyId);
    // Also shows the tooltip of the icon under the pointer. An open tooltip stays while the icons change.
    void update(int times, double dt) override;
    void dispose() override;
    std::string print() const;

private:
    void hideTips();

    std::map<int, Ref<BattleBuffCell>> cells_;
    Ref<BattleBuffCell> told_; // whose tooltip shows
};

// Shows all buffs in a row.
class BuffList : public Container, public virtual IDispose {
public:
    static constexpr int GAP = 2;

    // With DirectType::RIGHT the row grows to the right, else to the left.
    explicit BuffList(int dir);
    ~BuffList() override;

    void addBuff(const Ref<BattleBuffItemInfo>& buff);
    void removeBuff(int onlyId) { drop(buffs_, onlyId); }
    // Adds an immunity, in place of an earlier one with the same template. It is shown whether active or not, and stays
    // until removeAll().
    void addIMBuff(const Ref<BattleBuffItemInfo>& buff);
    void removeAll();
    void dispose() override { removeAll(); }
    // Describes the buffs without the immunities, for traces.
    std::string print() const;

private:
    using Cells = std::map<int, Ref<BattleBuffCell>>;

    void append(Cells& cells, int id, const Ref<BattleBuffItemInfo>& buff);
    void drop(Cells& cells, int id);
    void layOut();

    int dir_;
    Cells buffs_;
    Cells immunities_;
    std::vector<std::pair<BattleBuffCell*, Ref<HoverTip>>> row_;
};
