#pragma once

#include "game/widgets/cell/BaseCell.h"

namespace rt {
class TextField;
}

class BattleBuffItemInfo;
class BuffItemInfo;

// A buff outside battles, 15 × 15. Its picture is an item icon.
class BaseBuffCell : public BaseCell {
public:
    explicit BaseBuffCell(const ILayerInfo* info = nullptr, bool showLoading = true, bool autoDisposeLoader = true,
                          int fillBg = -1);
    ~BaseBuffCell() override;

    const Ref<BuffItemInfo>& buffItemInfo() const { return buff_; }
    void setBuffItemInfo(const Ref<BuffItemInfo>& buff);

protected:
    void showTipHandler(const PointerEvent* event) override;
    void hideTipHandler(const PointerEvent* event) override;

private:
    Ref<BuffItemInfo> buff_;
};

// A buff in a battle, 32 × 32, in a frame whose colour tells good from bad. The number of stacks appears at the
// record's next update, not before.
class BattleBuffCell : public BaseCell {
public:
    static constexpr int SIZE = 32;

    explicit BattleBuffCell(const ILayerInfo* info = nullptr, bool showLoading = true, bool autoDisposeLoader = true,
                            int fillBg = -1);
    ~BattleBuffCell() override;

    const Ref<BattleBuffItemInfo>& battleBuffItemInfo() const { return buff_; }
    void setBattleBuffItemInfo(const Ref<BattleBuffItemInfo>& buff);

    // The cell doesn't react to the pointer: its owner calls showTips() and hideTips(). Returns false without a buff.
    bool showTips();
    void hideTips();
    // Returns the buff's ids as text for traces.
    std::string print() const;

    void dispose() override;

protected:
    void initChildren() override;
    void createContent() override;

private:
    void follow(const Ref<BattleBuffItemInfo>& buff);
    void drawFrame(bool beneficial);
    void updated();

    Ref<BattleBuffItemInfo> buff_;
    Ref<TextField> stackTxt_;
    Ref<Shape> frame_;
};
