#include "data/config/config_store.h"

#include "data/config/game_flags.h"
#include "data/config/query_tools.h"
#include "data/records/account/meta_file.h"
#include "data/records/account/version.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "engine/platform/device.h"

namespace data::ConfigData {

namespace {

struct StoredFiles {
    Shared<MetaFileCollection> MetaFiles;
    Shared<CarConfig> PendingRoot;
    Shared<BattleConfig> Battle;
    Shared<CarConfig> Root;
    String ClientConfigId;
};

StoredFiles& Stored() {
    return Global<StoredFiles>();
}

String ConfigIdOf(const CarConfig& root) {
    if (root.ConfigInfo) return root.ConfigInfo->Id;

    Log::Error("Car Config khong co ConfigInfo");
    return "V00_0000";
}

}  // namespace

void SetMetaFileCollection(Shared<MetaFileCollection> config) {
    Stored().MetaFiles = std::move(config);
}
void SetCarConfig(Shared<CarConfig> config) {
    Stored().PendingRoot = std::move(config);
}
void SetBattleConfig(Shared<BattleConfig> config) {
    Stored().Battle = std::move(config);
}

void MergeDataFile() {
    auto& stored = Stored();
    if (!stored.PendingRoot) return;

    stored.PendingRoot->BattleConfig = stored.Battle;
    Install(stored.PendingRoot);
    stored.ClientConfigId = ConfigIdOf(*stored.Root);
}

void Install(Shared<CarConfig> root) {
    Stored().Root = std::move(root);
    Caches() = {};
}

Shared<CarConfig> GetConfigData() {
    return Stored().Root;
}
Shared<MetaFileCollection> GetMetaFileCollection() {
    return Stored().MetaFiles;
}
String GetClientConfigId() {
    return Stored().ClientConfigId;
}

String GetDataVersion() {
    return Root().VersionConfig->dataVersion;
}
String GetGameVersion() {
    return Root().VersionConfig->androidVersion;
}
String GetPVPDataVersion() {
    return Pvp().MultiPlayVersion;
}
String GetGameDataVersion() {
    return GetDataVersion() + Flags().BuildId;
}

bool NoInternet() {
    return Device::NetworkReachability() == Reachability::None;
}

}  // namespace data::ConfigData
