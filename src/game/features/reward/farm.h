#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/common/tables.h"
#include "game/core/net/Handler.h"

class ItemTemplateInfo;

// Tables for the garden module. Of two rows with one id the later one counts.

struct GardenExpTemplateInfo {
    int level = 0;
    int exp = 0;
    int64_t totalExp = 0;
};

namespace GardenExpTemplateList {

void parseData(ByteReader& in);
const GardenExpTemplateInfo* getTemplate(int level);
const Table<int, GardenExpTemplateInfo>& list();

} // namespace GardenExpTemplateList

// A level of one plot.
struct LandLevelTemplateInfo {
    int level = 0;
    int cost = 0;
    int increaseOutput = 0;
    int reduceTime = 0;
};

namespace LandLevelTemplateList {

void parseData(ByteReader& in);
const LandLevelTemplateInfo* getTemplate(int level);
const Table<int, LandLevelTemplateInfo>& list();

} // namespace LandLevelTemplateList

struct SeedTemplateInfo {
    int templateId = 0;   // template of the seed's item
    int requireLevel = 0; // garden level that the seed needs
    int cost = 0;
    int growUpTime = 0;
    int bonusType = 0; // of the harvest
    int bonusNum = 0;
    std::string picPath;
    int category = 0;
    int index = 0;
    int offsetX = 0; // of the picture
    int offsetY = 0;

    ItemTemplateInfo* getTemplate() const;
};

namespace SeedTemplatesList {

void parseData(ByteReader& in);
const SeedTemplateInfo* getTemplate(int templateId);
// Returns the seeds sorted by `index`. Both bounds are included.
std::vector<const SeedTemplateInfo*> getSeedsByCategoryAndLevel(int category, int gardenLevelMin, int gardenLevelMax);

} // namespace SeedTemplatesList

// The times of the assistants, as the server last sent them.
class AssistInfo : public Model {
public:
    int assistAwardTime = 0; // for the bounties
    int assistGardenTime = 0;
};

struct AssistAwardInfoHandler : Handler<ProtocolType::PP_TASK_AD_ASSIST> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct AssistGardenInfohandler : Handler<ProtocolType::PP_FARMLAND_ASSIST> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};
