#pragma once

#include "game/core/common/contracts.h"
#include "runtime/base/numbers.h"

// The data of a figure that is one picture, without sex, career, mount or layers.
class BodyCharacterInfo : public ICharacterInfo {
public:
    static constexpr int usualPicSize = 500;

    int getSex() const override { return 0; }
    int getCareer() const override { return 0; }
    bool getMounts() const override { return false; }
    int getPicWidth(std::string_view) const override { return usualPicSize; }
    int getPicHeight(std::string_view) const override { return 0; }
    const ILayerInfo* getLayerInfoById(int) const override { return nullptr; }
    const ILayerInfo* getDefaultLayer(int) const override { return nullptr; }
};

// The data of a figure that is one picture, where the table has the picture's number as a text.
class PicturedCharacterInfo : public BodyCharacterInfo {
public:
    std::string picPath;

    // Returns a single number: the one in `picPath`, or 0 when the text is no number.
    const std::vector<int>& style() const override
    {
        picture_[0] = toInt(picPath);
        return picture_;
    }

private:
    mutable std::vector<int> picture_{0};
};
