/*
 * Finds and shows the picture of a game system. A fixed list gives the systems of the navigation
 * bar their names, which lead to both picture and caption; for other systems the path comes from
 * the system-open table. The icon loads its picture in init(), and show() builds and centres the
 * content once it has arrived.
 */
#include "game/features/hud/systemOpen/SystemOpenIcon.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/PathManager.h"
#include "game/widgets/ui/art.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Bitmap.h"

std::string_view SystemOpenStatic::getNameByModule(int systemId)
{
    using namespace ModuleType;
    constexpr std::pair<int, std::string_view> names[]{
        {ROLE, "Role"},       {BAG, "Bag"},           {SKILL, "Skill"},       {MATRIX, "Matrix"},
        {FURNACE, "Furnace"}, {SOUL, "Soul"},         {CLUB, "Club"},         {RIDE, "Ride"},
        {GARDEN, "Garden"},   {IMMORTAL, "Immortal"}, {SAINT_BEAST, "Beast"}, {GEM_FORGE, "GemForge"}};
    for (const auto& [id, name] : names)
        if (id == systemId) return name;
    return {};
}

std::string SystemOpenStatic::getPathByModule(int systemId)
{
    if (const auto name = getNameByModule(systemId); !name.empty())
        return api().pathManager->getNavigationPicPath(name);
    const auto* system = SystemOpenTemplateList::getTemplateById(systemId);
    return system ? api().pathManager->getActivityIconPath(std::to_string(system->iconPath)) : "";
}

void SystemOpenIcon::init()
{
    // A system without a path leaves the icon empty, and nothing is loaded.
    if (const auto path = SystemOpenStatic::getPathByModule(moduleId); !path.empty())
        picture_.load(path, [this](const Ref<Bitmap>& picture) { show(picture); });
}

void SystemOpenIcon::show(const Ref<Bitmap>& picture)
{
    using SystemOpenStatic::PIC_SIZE;
    add(create<BitmapView>(picture));
    const auto* system = SystemOpenTemplateList::getTemplateById(moduleId);
    const std::string name(SystemOpenStatic::getNameByModule(moduleId));
    // The caption needs a table row marked as navigation and art under the name, such as
    // "navigation.EXPFontRole". If either is missing, the picture stands alone.
    if (const auto letters =
            system && system->isNavigation() ? ui::sharedPicture("navigation.EXPFont" + name) : nullptr) {
        const auto caption = create<BitmapView>(letters);
        // The caption hangs 5 below the picture's area. One of 41 × 15 goes to x = 7 and y = 5 +
        // 55 - 15 = 45.
        caption->move(halfDown(PIC_SIZE.x - caption->width()), 5 + PIC_SIZE.y - caption->height());
        add(caption);
    }
    // Comes last, because width() and height() include the caption. Content of 55 × 60 goes to x =
    // 149 + 3 = 152 and y = 42 + 0.5 = 42.5.
    move(frame.x + (frame.width - width()) / 2, frame.y + (frame.height - height()) / 2);
}

void SystemOpenIcon::dispose()
{
    picture_.release();
    removeAll();
    removeFromParent();
}
