#pragma once

#include "game/widgets/ui/pane/StackContainer.h"

#include <map>

class BattleBuffCell;
class BattleBuffItemInfo;
class HoverTip;

// The buffs of a fighter as icons. Both views own their cells, pass over buffs that aren't active, and let a buff take
// the place of an earlier one of the same id.

// One at a time, the next every five seconds, while its owner has it on the frame clock.
class BuffContainer : public ui::StackContainer {
public:
    BuffContainer();
    ~BuffContainer() override;

    void addBuff(const Ref<BattleBuffItemInfo>& buff);
    void removeBuff(int onlyId);
    // Also the tooltip: the one that the pointer has opened stays while the icons change.
    void update(int times, double dt) override;
    void dispose() override;
    // For traces.
    std::string print() const;

private:
    void hideTips();

    std::map<int, Ref<BattleBuffCell>> cells_;
    Ref<BattleBuffCell> told_; // whose tooltip shows
};

// All in a row.
class BuffList : public Container, public virtual IDispose {
public:
    static constexpr int GAP = 2;

    // It grows to the right with DirectType::RIGHT, else to the left.
    explicit BuffList(int dir);
    ~BuffList() override;

    void addBuff(const Ref<BattleBuffItemInfo>& buff);
    void removeBuff(int onlyId) { drop(buffs_, onlyId); }
    // An immunity, by its template: active or not, it stays until all are removed.
    void addIMBuff(const Ref<BattleBuffItemInfo>& buff);
    // With their cells.
    void removeAll();
    void dispose() override { removeAll(); }
    // For traces; without the immunities.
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
