#pragma once

#include "game/widgets/cell/BaseCell.h"

namespace rt {
class TextField;
}

class BattleBuffItemInfo;
class BuffItemInfo;

// A buff outside battles, 15 × 15. Its picture lies among those of the items.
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

// A buff in a battle, 32 × 32, in a frame that tells good from bad. Its stacks show from the record's next update on.
class BattleBuffCell : public BaseCell {
public:
    static constexpr int SIZE = 32;

    explicit BattleBuffCell(const ILayerInfo* info = nullptr, bool showLoading = true, bool autoDisposeLoader = true,
                            int fillBg = -1);
    ~BattleBuffCell() override;

    const Ref<BattleBuffItemInfo>& battleBuffItemInfo() const { return buff_; }
    void setBattleBuffItemInfo(const Ref<BattleBuffItemInfo>& buff);

    // It has no hover of its own: its owner calls these. False without a record.
    bool showTips();
    void hideTips();
    // For traces.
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
