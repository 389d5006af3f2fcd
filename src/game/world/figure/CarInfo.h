#pragma once

#include "game/world/figure/BodyCharacterInfo.h"

class CarInfo : public Model, public BodyCharacterInfo {
public:
    // `quality` 0 is the battlefield's car, 1 to 5 are the escort cars, 6 is the car of the dream lake. Any other
    // quality has the model 0.
    explicit CarInfo(int quality = 0);

    int64_t characterId() const override { return 1; }
    const std::vector<int>& style() const override { return style_; }
    int getPicHeight(std::string_view) const override { return usualPicSize; }
    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;

    int getPartStyle(int) const { return 0; }
    int getWeaponStrength() const { return 0; }
    int getWindStrength() const { return 0; }

private:
    std::vector<int> style_;
};
