#pragma once

#include "game/core/common/Held.h"
#include "game/core/common/contracts.h"
#include "game/world/figure/ICharacter.h"
#include "game/world/figure/LayerCharacterLoader.h"

class BaseActionController;

// What sets a kind of figure apart, as far as it is no behaviour.
struct FigureKind {
    // By which the record tells its default action and the width of its picture frame.
    std::string_view layerType;
    // Which packages a record needs.
    FigureParts (*parts)(const ICharacterInfo&);
    int layerNum = 1;
    int lift = 7; // pixels by which all frames are drawn higher
    Point loadingAt{204, 116};
    int sceneType = 0; // for the default action; 1 is a battle
};

// A figure as a stack of bitmaps, each showing a frame of a package. The art faces right, and is mirrored for the left.
class LayerCharacter : public ICharacter {
public:
    // As a frame it empties all layers.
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

    // From its controller, once for each action.
    void actionStart(CharacterActionInfo& action);
    virtual void actionComplete(CharacterActionInfo&) {}

protected:
    using FrameTable = std::map<int, std::vector<int>>;

    virtual Ref<CharacterActionInfo> getDefaultActionInfo() const;
    // Gives the action the frames that the packages have for it, if they have a table.
    virtual void setActionFrame(CharacterActionInfo& action) const;
    // Under which an action's frames stand in the tables.
    virtual int tableKey(int actionType) const { return actionType; }
    // Fills the layers from the bottom up through drawLayer(); gives the number of those it has used.
    virtual size_t drawParts(int frame);
    // Where a part's frame comes to lie; mirrored, it reaches from there to the left.
    virtual Point placeOf(Point offset, int part) const;
    // The parts are asked for anew.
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
    Ref<CharacterActionInfo> recordAction_; // asked for while loading
    double picWidth_ = 0;
    int dir_ = 0;
    int currentFrame_ = -1; // none: the next one is drawn, whichever it is
    bool figureVisible_ = true;
    bool paused_ = false;
    bool loadComplete_ = false;
    bool dispatchInNextFrame_ = false;
};

// A player's figure: several parts, each with its own frame table, stacked by where it faces. Follows the player's
// look.
class MultiLayerCharacter : public LayerCharacter {
public:
    // Numbers of the parts from the bottom up. Those that aren't there leave no gap.
    using Order = std::array<int, 3>;

    // A change of the style slot `exceptStyleIndex` doesn't show in this kind.
    MultiLayerCharacter(Held<ICharacterInfo> info, const FigureKind& kind, int exceptStyleIndex = -1)
        : LayerCharacter(std::move(info), kind), exceptStyleIndex_(exceptStyleIndex)
    {
    }

    // Of the body, whichever layer has it.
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
    Look look_;                 // for which the parts were chosen
    std::vector<int> curFrame_; // of each part
};
