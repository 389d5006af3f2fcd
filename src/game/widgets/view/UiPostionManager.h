#pragma once

#include "game/widgets/view/IUiPostionManager.h"

#include <map>

// Keeps the positions of all packages in one table. Of two controls with one name, the one that was read last counts.
class UiPostionManager : public IUiPostionManager {
public:
    void parserModuleUiPos(int moduleId, std::function<void()> done) override;
    void parserUiPos(std::string_view package, std::function<void()> done) override;
    bool setControlPos(Point pivot, std::string_view name, DisplayObject* object) const override;
    std::optional<Rect> getControlPos(Point pivot, std::string_view name) const override;

private:
    // Returns false when the package's data ends inside a record. The records before that one are kept.
    bool read(std::string_view package);

    std::map<std::string, Rect, std::less<>> places_;
};
