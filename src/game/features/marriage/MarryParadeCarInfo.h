#pragma once

#include "game/world/figure/BodyCharacterInfo.h"

// What the figure of the parade's car is drawn from.
class MarryParadeCarInfo : public Model, public BodyCharacterInfo {
public:
    // Type 1 is the small car, 2 the middle one, 3 the big one. Any other type has model 0.
    explicit MarryParadeCarInfo(int type = 0);

    int64_t characterId() const override { return 0; }
    const std::vector<int>& style() const override { return style_; }
    int getPicWidth(std::string_view) const override { return 800; }
    int getPicHeight(std::string_view) const override { return 800; }
    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;

private:
    std::vector<int> style_;
};
