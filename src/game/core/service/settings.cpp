/*
 * Holds the rows of the settings table and the player's own list, and carries a changed value to
 * its effects. Reading the table yields both the rows and a list of defaults. Later values come
 * through addData() or setById(), and a changed one reaches SettingInfo::apply(), which sets the
 * sound and emits events. The sending to the server happens in setParam().
 */
#include "game/core/service/settings.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"
#include "game/core/net/messages/SettingMessages.h"
#include "game/core/service/MentionCacheManager.h"
#include "game/core/service/SoundManager.h"
#include "runtime/base/lists.h"

// --- Table ---

namespace {

PerGame<std::vector<SettingTemplateInfo>> templates;

} // namespace

void SettingTemplateList::parseData(ByteReader& in)
{
    std::vector<Ref<SettingInfo>> defaults;
    const bool ok = readTable(in, AlertTitle::none, [&](ByteReader& row) {
        SettingTemplateInfo info;
        info.templateId = row.i32();
        info.name = row.text();
        info.type = row.i32();
        info.param = row.i32();
        defaults.push_back(create<SettingInfo>());
        // An entry starts at 0, so a default other than 0 takes effect here at once, while the old
        // list is still in place.
        defaults.back()->setData(info.templateId, info.param);
        templates().push_back(std::move(info));
    });
    if (ok) game().setting->setList(std::move(defaults));
}

const SettingTemplateInfo* SettingTemplateList::getInfoById(int id)
{
    return firstWith(templates(), &SettingTemplateInfo::templateId, id);
}

const std::vector<SettingTemplateInfo>& SettingTemplateList::getList()
{
    // Sorting moves the rows themselves, so a pointer from getInfoById() may show another row
    // afterwards.
    sortBy(templates(), asc(&SettingTemplateInfo::templateId));
    return templates();
}

// --- One setting ---

namespace {

void setVolume(const SettingInfo& setting)
{
    // A value of 7 becomes the volume 0.7.
    const double volume = setting.param() / 10.0;
    if (setting.id == SettingType::MUSIC_TYPE) SoundManager::instance().setMusicVolumn(volume);
    if (setting.id == SettingType::SOUND_TYPE) SoundManager::instance().setSoundVolumn(volume);
}

} // namespace

void SettingInfo::setParam(int value)
{
    // An equal value ends here, and is neither sent nor announced.
    if (!changed(param_, value)) return;
    SettingChangeSocketHandler::send({this});
    apply(true);
}

void SettingInfo::setData(int newId, int value, bool sendEvent)
{
    // The id is set first, because apply() chooses the effect by it.
    id = newId;
    if (changed(param_, value)) apply(sendEvent);
    // setParam() also tells the server that the value is 0 again.
    if (id == SettingType::SKILL_EFFECT && param_ == 1) setParam(0);
}

void SettingInfo::apply(bool sendEvent)
{
    if (id == SettingType::NO_SOUND) {
        bus::common().emit(CommonModuleEvent::VOICE_CHANGE);
        SoundManager::instance().setMusicMute(param_ != 0);
        SoundManager::instance().setSoundMute(param_ != 0);
    }
    setVolume(*this);
    if (sendEvent) bus::setting().emit(SettingModuleEvent::UPDATE_SETTING, this);
}

// --- The player's list ---

SettingInfo* SettingList::find(int id) const
{
    return firstWith(list_, &SettingInfo::id, id);
}

SettingInfo* SettingList::getById(int id)
{
    if (auto* entry = find(id); entry || id == 0) return entry;
    return list_.emplace_back(create<SettingInfo>(id)).get();
}

void SettingList::addData(const SettingInfo& entry)
{
    auto* own = getById(entry.id);
    if (!own) return;
    own->setData(entry.id, entry.param());
    // setData() does nothing for an unchanged value. A new entry starts at 0, so a volume of 0
    // from the server would not reach the sound manager without this call.
    setVolume(*own);
}

void SettingList::setById(const SettingInfo& entry)
{
    auto* own = find(entry.id);
    if (!own) return;
    own->setParam(entry.param());
    const std::string key = std::to_string(entry.id);
    if (own->param() == 1)
        MentionCacheManager::notMention(key, 0);
    else
        MentionCacheManager::deleteNotMention(key);
}

const std::vector<Ref<SettingInfo>>& SettingList::list()
{
    // This moves just the references, so pointers from getById() stay valid.
    sortBy(list_, asc(&SettingInfo::id));
    return list_;
}
