#pragma once

#include "game/core/common/Held.h"
#include "game/core/common/contracts.h"
#include "game/world/figure/ICharacter.h"
#include "game/world/figure/LayerCharacterLoader.h"

class BaseActionController;

// The data in which the kinds of figures differ.
struct FigureKind {
    // The record is asked with this type for its default action and the width of its picture frame.
    std::string_view layerType;
    // Returns the packages that a record needs.
    FigureParts (*parts)(const ICharacterInfo&);
    int layerNum = 1;
    int lift = 7; // pixels by which all frames are drawn higher
    Point loadingAt{204, 116};
    int sceneType = 0; // for the default action; 1 is a battle
};

// A figure as a stack of bitmaps, each showing a frame of a package. The art faces right, and is mirrored for the left.
class LayerCharacter : public ICharacter {
public:
    // setFrame() empties all layers when it is given this number.
    static constexpr int clearMark = 100000;

    LayerCharacter(Held<ICharacterInfo> info, const FigureKind& kind);
    ~LayerCharacter() override;
    void init() override;

    ICharacterInfo* characterInfo() const override { return info_.get(); }
    void show(int dir = DirectType::RIGHT_BOTTOM) override;
    void doAction(const Ref<CharacterActionInfo>& action) override;
    CharacterActionInfo* currentAction() const override;
    void updateDir(int dir) override;
    int dir() const override { return dir_; }
    void setFrame(int frame) override;
    void setFigureVisible(bool visible) override;
    int currentX() const override;
    int currentY() const override;
    void pauseAction() override;
    void resumeAction() override;
    bool getIsAlpha(double x, double y) const override;
    void setMouseEnabeld(bool enabled) override;
    void dispose() override;

    // The controller calls each of these once for every action.
    void actionStart(CharacterActionInfo& action);
    virtual void actionComplete(CharacterActionInfo&) {}

protected:
    using FrameTable = std::map<int, std::vector<int>>;

    virtual Ref<CharacterActionInfo> getDefaultActionInfo() const;
    // Gives the action its frames from the packages, if a package has a frame table.
    virtual void setActionFrame(CharacterActionInfo& action) const;
    // Returns the key under which the frame tables hold an action.
    virtual int tableKey(int actionType) const { return actionType; }
    // Fills the layers from the bottom up through drawLayer(). Returns the number of layers that it has used.
    virtual size_t drawParts(int frame);
    // Returns where a part's frame is placed. A mirrored frame reaches from there to the left.
    virtual Point placeOf(Point offset, int part) const;
    virtual void load();

    void drawLayer(size_t layer, int part, int frame);
    bool mirrored() const { return dir_ >= DirectType::LEFT_TOP && dir_ <= DirectType::LEFT_BOTTOM; }
    const std::vector<Ref<PackageData>>& parts() const { return loader_.getContent(); }
    int currentStep() const;

    Held<ICharacterInfo> info_;
    std::vector<Ref<BitmapView>> layers_;

private:
    void loadComplete();
    void showLoadingAsset();
    void emptyLayers(size_t from = 0);

    const FigureKind kind_;
    Ref<BaseActionController> actionController_;
    LayerCharacterLoader loader_;
    Ref<BitmapView> loadingAsset_;
    Ref<CharacterActionInfo> recordAction_; // given while the parts load
    double picWidth_ = 0;
    int dir_ = 0;
    int currentFrame_ = -1; // −1: the next frame is drawn in any case
    bool figureVisible_ = true;
    bool loadComplete_ = false;
    bool dispatchInNextFrame_ = false;
};

// A player's figure: several parts, each with its own frame table, stacked in an order that depends on where the figure
// faces. The figure follows changes of the player's look.
class MultiLayerCharacter : public LayerCharacter {
public:
    // The numbers of the parts from the bottom up. A part that isn't there leaves no gap.
    using Order = std::array<int, 3>;

    // `exceptStyleIndex` is a style slot that this kind of figure doesn't show. Its changes are ignored.
    MultiLayerCharacter(Held<ICharacterInfo> info, const FigureKind& kind, int exceptStyleIndex = -1)
        : LayerCharacter(std::move(info), kind), exceptStyleIndex_(exceptStyleIndex)
    {
    }

    // Returns the top of the body, whichever layer shows it.
    int currentY() const override;
    void dispose() override;

protected:
    virtual Order layerSort() const { return {0, 1, 2}; }
    size_t drawParts(int frame) override;
    void load() override;

private:
    struct Look {
        int career = 0;
        int sex = 0;
        std::vector<int> style;

        bool operator==(const Look&) const = default;
    };

    Look lookOfRecord() const;
    void recordChanged();
    void fillCurFrame(const CharacterActionInfo& action);

    int exceptStyleIndex_;
    Look look_;                 // the look for which the parts were chosen
    std::vector<int> curFrame_; // the frame of each part
};
