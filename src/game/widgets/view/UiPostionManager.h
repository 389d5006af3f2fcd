#pragma once

#include "game/widgets/view/IUiPostionManager.h"

#include <map>

// One table for all packages: of equal names the last one read holds.
class UiPostionManager : public IUiPostionManager {
public:
    void parserModuleUiPos(int moduleId, std::function<void()> done) override;
    void parserUiPos(std::string_view package, std::function<void()> done) override;
    bool setControlPos(Point pivot, std::string_view name, DisplayObject* object) const override;
    std::optional<Rect> getControlPos(Point pivot, std::string_view name) const override;

private:
    // False when its data ends inside a record; those before that one stay.
    bool read(std::string_view package);

    std::map<std::string, Rect, std::less<>> places_;
};
